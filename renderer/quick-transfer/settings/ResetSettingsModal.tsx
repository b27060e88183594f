/*
 * Asks for confirmation before the settings of one side, aspirate or dispense, are replaced by
 * those of the chosen liquid class. Continuing works out the values, dispatches them and closes
 * the dialog. Cancelling or tapping outside closes it and leaves the settings alone.
 */
import type { Dispatch, ReactElement } from 'react';
import { createPortal } from 'react-dom';
import { LayoutBox } from '#components/primitives/LayoutBox.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { COLORS } from '#components/styles/tokens.ts';
import { OddModal } from '#components/touchscreen/OddModal.tsx';
import { SmallButton } from '#components/touchscreen/SmallButton.tsx';
import { useNotifyDeckConfigurationQuery } from '#core/data/notified-queries.ts';
import { getTopPortalEl } from '#core/frame/portals.tsx';
import { getAllLiquidClassDefinitions } from '#definitions/liquid-classes/registry.ts';
import { formatText } from '#renderer/localization/formats.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { getLiquidClassSettingValues } from '../model/liquid-class-values.ts';
import type { QuickTransferSummaryAction, QuickTransferSummaryState, SettingsSide } from '../types.ts';

interface ResetSettingsModalProps {
  state: QuickTransferSummaryState;
  /**
   * Picks the side to reset and is also the translation key for its name.
   */
  kind: SettingsSide;
  dispatch: Dispatch<QuickTransferSummaryAction>;
  onClose: () => void;
}

export function ResetSettingsModal({
  state,
  kind,
  dispatch,
  onClose,
}: ResetSettingsModalProps): ReactElement {
  const { t } = useTranslation(['quick_transfer', 'shared']);
  // Counts as an empty deck until the query has data.
  const { data: deckConfig = [] } = useNotifyDeckConfigurationQuery();
  const transferName = formatText(t(kind), 'lowerCase');
  // Undefined when the registry has no definition under this name. The text below then leaves the
  // liquid class out.
  const liquidClassName = getAllLiquidClassDefinitions()[state.liquidClassName]?.displayName;
  // Rendered into the top portal, so the dialog isn't bound to the layout of the list that opened
  // it.
  return createPortal(
    <OddModal
      header={{
        title: t('reset_kind_settings', { transferName }),
        iconName: 'qm-alert',
        iconColor: COLORS.yellow50,
      }}
      onOutsideClick={onClose}
    >
      <LayoutBox flexDirection="column" gap="2rem">
        <StyledText oddStyle="bodyTextRegular">
          {liquidClassName
            ? t('reset_settings_with_liquid_class_description', { transferName, liquidClassName })
            : t('reset_settings_description', { transferName })}
        </StyledText>
        <LayoutBox gap="0.5rem">
          <SmallButton
            flex="1"
            buttonType="secondary"
            buttonText={formatText(t('shared:cancel'), 'capitalize')}
            onClick={onClose}
          />
          <SmallButton
            flex="1"
            buttonText={formatText(t('shared:continue'), 'capitalize')}
            onClick={() => {
              // Worked out on the tap rather than on each render, from the state and deck that the
              // dialog shows at that time.
              const liquidClassValues = getLiquidClassSettingValues(state, kind, deckConfig);
              // The values go out in one action, so the side isn't left half reset between
              // several.
              dispatch({ type: 'SET_LIQUID_CLASS_VALUES', liquidClassValues });
              onClose();
            }}
          />
        </LayoutBox>
      </LayoutBox>
    </OddModal>,
    getTopPortalEl(),
  );
}
