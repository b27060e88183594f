/*
 * Shows how a firmware update has ended, in a modal in the top portal. Whether updateError is set
 * decides between the two forms: a confirmation that names the instrument, or the robot's own
 * message with a button to try again. Both share the button that ends this subsystem's turn. The
 * component keeps no state; the parent decides what happens after onClose and tryAgain.
 */
import type { ReactPortal } from 'react';
import { createPortal } from 'react-dom';
import { Icon } from '#components/icons/Icon.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { COLORS } from '#components/styles/tokens.ts';
import { OddModal } from '#components/touchscreen/OddModal.tsx';
import { SmallButton } from '#components/touchscreen/SmallButton.tsx';
import type { Instrument, Subsystem } from '#contract/robot-api/hardware.ts';
import { getTopPortalEl } from '#core/frame/portals.tsx';
import { usePipetteModelSpecs } from '#core/robots/instrument-names.ts';
import { formatText } from '#renderer/localization/formats.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import styles from './firmware.module.css';

export interface FirmwareUpdateResultModalProps {
  /** What the robot says of an update that has failed. */
  updateError: string | null | undefined;
  tryAgain: () => void;
  /** No other instrument follows. */
  shouldExit: boolean;
  subsystem: Subsystem;
  /** The robot may need a moment to know it again. */
  instrument: Instrument | undefined;
  onClose: () => void;
}

export function FirmwareUpdateResultModal({
  updateError,
  tryAgain,
  shouldExit,
  subsystem,
  instrument,
  onClose,
}: FirmwareUpdateResultModalProps): ReactPortal {
  const { t } = useTranslation(['firmware_update', 'branded', 'shared']);
  // Hooks have to run on every render, so null is passed when the instrument is missing or not yet
  // ok, instead of skipping the call.
  const pipette = usePipetteModelSpecs(instrument?.ok ? instrument.instrumentModel : null);
  // Falls back step by step: the display name of the pipette model, then the branded name for a
  // gripper, then the translated subsystem. A left pipette that the robot doesn't know again yet
  // is thus named by t('pipette_left').
  const name = pipette?.displayName ?? (subsystem === 'gripper' ? t('branded:gripper') : t(subsystem));
  // It reads Close for the last instrument in the queue and Next when another follows. After a
  // failure it is secondary, as it then stands beside Try again.
  const button = (
    <SmallButton
      width="100%"
      buttonType={updateError ? 'secondary' : 'primary'}
      buttonText={formatText(t(shouldExit ? 'shared:close' : 'shared:next'), 'capitalize')}
      onClick={onClose}
    />
  );

  return createPortal(
    !updateError ? (
      <OddModal className={styles.notice}>
        <Icon name="qm-check" size="3.75rem" color={COLORS.green50} />
        <StyledText as="h2" oddStyle="level4HeaderBold">
          {t('successful_update')}
        </StyledText>
        <StyledText oddStyle="bodyTextRegular">
          {t.rich('ready_to_use', { bold: <strong /> }, { instrument: name })}
        </StyledText>
        {button}
      </OddModal>
    ) : (
      <OddModal
        header={{ title: t('update_failed'), iconName: 'qm-alert', iconColor: COLORS.red50 }}
        className={styles.content}
      >
        <StyledText oddStyle="bodyTextSemiBold">{updateError}</StyledText>
        <StyledText oddStyle="bodyTextRegular">{t('branded:firmware_update_download_logs')}</StyledText>
        <div className={styles.buttons}>
          {button}
          <SmallButton
            width="100%"
            buttonText={formatText(t('shared:try_again'), 'capitalize')}
            onClick={tryAgain}
          />
        </div>
      </OddModal>
    ),
    getTopPortalEl(),
  );
}
