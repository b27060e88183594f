/*
 * Warns the user and then sends the commands that prepare a stacker, within the given run. The
 * commands are derived from the module, and home sends them when the user confirms. The loading
 * flag of the same hook locks the modal while they run: both buttons are disabled and a tap
 * outside does nothing. The modal has no open state of its own, so the parent must remove it when
 * onClose is called.
 */
import type { ReactElement } from 'react';
import { createPortal } from 'react-dom';
import { LayoutBox } from '#components/primitives/LayoutBox.tsx';
import { OddModal } from '#components/touchscreen/OddModal.tsx';
import { SmallButton } from '#components/touchscreen/SmallButton.tsx';
import type { AttachedModule } from '#contract/robot-api/hardware.ts';
import { isDocumentedMutationError } from '#core/data/documented-mutation.ts';
import { getTopPortalEl } from '#core/frame/portals.tsx';
import { createLogger } from '#core/helpers/logger.ts';
import { useChainLiveCommands } from '#core/runs/command-hooks.ts';
import { getStackerPrepareCommands } from '#renderer/devices/modules/module-preparation.ts';
import { formatText } from '#renderer/localization/formats.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { OddInfoScreen } from '../../chrome/OddInfoScreen.tsx';

const log = createLogger('modules');

export interface HomeStackerWarningModalProps {
  module: AttachedModule;
  runId: string;
  onClose: () => void;
}

/** Keeps hands off a stacker before its shuttle moves. */
export function HomeStackerWarningModal({
  module,
  runId,
  onClose,
}: HomeStackerWarningModalProps): ReactElement {
  const { t } = useTranslation(['protocol_setup', 'shared']);
  const commands = getStackerPrepareCommands(module);
  const { chainLiveCommands, isCommandMutationLoading: isHoming } = useChainLiveCommands(commands, runId);

  // Catches its own errors, which is why the button can drop the promise with void.
  async function home(): Promise<void> {
    try {
      // Waits for the whole chain, so that the modal doesn't close while the stacker may still be
      // moving.
      await chainLiveCommands(commands, true);
    } catch (error) {
      // Whoever cancels the note may want another try.
      if (isDocumentedMutationError(error)) return;
      // Other failures go to the log only; the modal then closes as it does after success.
      log.error('error homing stacker:', error);
    }
    // Not reached after a documented mutation error, which leaves the modal open with its buttons
    // ready again.
    onClose();
  }
  // The portal takes the modal out of the table row that renders it, so the row's layout can't
  // confine it.
  return createPortal(
    <OddModal header={{ title: t('home_stacker') }} onOutsideClick={isHoming ? undefined : onClose}>
      <LayoutBox flexDirection="column" gap="2rem">
        <OddInfoScreen
          type="warning"
          header={t('home_stacker_warning_title')}
          subText={t('home_stacker_warning_description')}
        />
        <LayoutBox gap="0.5rem">
          <SmallButton
            flex="1"
            buttonType="secondary"
            buttonText={formatText(t('shared:cancel'), 'capitalize')}
            disabled={isHoming}
            onClick={onClose}
          />
          <SmallButton
            flex="1"
            buttonText={t('home_stacker')}
            disabled={isHoming}
            {...(isHoming && { iconName: 'qm-spinner', iconPlacement: 'startIcon' })}
            onClick={() => void home()}
          />
        </LayoutBox>
      </LayoutBox>
    </OddModal>,
    getTopPortalEl(),
  );
}
