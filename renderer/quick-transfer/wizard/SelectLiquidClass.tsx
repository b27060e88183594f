/*
 * Offers the predefined liquid classes, or none, and stores the chosen name. Each entry is checked
 * against the answers given so far; one that doesn't go with them stays in the list but can't be
 * chosen, and touching it shows the reason in a snackbar. Only the name is dispatched here, not
 * the settings that belong to the class.
 */
import { type ReactElement, useState } from 'react';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { useToaster } from '#core/frame/toaster-context.ts';
import { getAllLiquidClassDefinitions, NO_LIQUID_CLASS } from '#definitions/liquid-classes/registry.ts';
import type { Translate } from '#renderer/localization/keys.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import {
  checkLiquidClassCompatibility,
  type LiquidClassCompatibility,
} from '../model/liquid-class-compatibility.ts';
import type { WizardScreenProps } from '../types.ts';
import { ChoiceScreen } from './ChoiceScreen.tsx';

export function SelectLiquidClass({
  state,
  dispatch,
  onBack,
  onNext,
  exitButtonProps,
}: WizardScreenProps): ReactElement {
  const { t } = useTranslation('quick_transfer');
  const { makeSnackbar } = useToaster();
  // Undefined means no answer yet, which is not the same as NO_LIQUID_CLASS: going without a class
  // has to be chosen too. The stored name isn't read, so the screen opens with nothing selected.
  const [liquidClassName, setLiquidClassName] = useState<string>();
  const liquidClasses = Object.values(getAllLiquidClassDefinitions()).map(
    ({ liquidClassName: value, displayName: label, description: subLabel }) => ({ value, label, subLabel }),
  );
  return (
    <ChoiceScreen
      title={t('select_liquid_class')}
      choices={[
        { value: NO_LIQUID_CLASS, label: t('do_not_use_liquid_class'), subLabel: t('default') },
        ...liquidClasses,
      ].map(choice => {
        // The entry for no class goes through the same check as the others.
        const compatibility = checkLiquidClassCompatibility(choice.value, state);
        const refuse = () => {
          const reason = getReason(compatibility, state.pipette?.displayName ?? '', t);
          if (reason !== null) makeSnackbar(reason);
        };
        // For a compatible entry onRefuse must be undefined rather than an empty function, because
        // ChoiceScreen takes its mere presence as the sign of a disabled choice.
        return {
          ...choice,
          isSubLabelBeside: true,
          isSelected: choice.value === liquidClassName,
          onRefuse: compatibility.incompatible ? refuse : undefined,
        };
      })}
      onChoose={setLiquidClassName}
      onBack={onBack}
      exitButtonProps={exitButtonProps}
      onContinue={
        liquidClassName === undefined
          ? undefined
          : () => {
              dispatch({ type: 'SET_LIQUID_CLASS', liquidClassName });
              onNext();
            }
      }
    >
      <StyledText oddStyle="level4HeaderRegular">{t('apply_predefined_settings')}</StyledText>
    </ChoiceScreen>
  );
}

/**
 * Picks a single reason when several apply: volume first, then path, then pipette or tip rack,
 * which share a text. A class that fits neither the path nor the tip rack is thus explained by the
 * path alone. Null if none of these four flags is set, and then no snackbar appears.
 */
function getReason(
  compatibility: LiquidClassCompatibility,
  pipetteOrLabware: string,
  t: Translate<'quick_transfer'>,
): string | null {
  if (compatibility.volumeIncompatible) return t('transfer_volumes_incompatible');
  if (compatibility.pipettePathIncompatible) return t('transfer_pipette_path_incompatible');
  return compatibility.pipetteIncompatible || compatibility.tipRackIncompatible
    ? t('compatibility_error', { pipetteOrLabware })
    : null;
}
