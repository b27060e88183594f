/*
 * Shows one instrument that a protocol needs, whether it is calibrated, and a button for the next
 * step. Three states follow from attachedInstrument: absent, attached without calibration, and
 * calibrated. They steer the button's text, the icon and the flow that openWizard requests. The
 * wizard is rendered inside the item and closes by clearing wizardRequest.
 */
import clsx from 'clsx';
import { type ReactElement, useState } from 'react';
import { Icon } from '#components/icons/Icon.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { SmallButton } from '#components/touchscreen/SmallButton.tsx';
import type { Instrument } from '#contract/robot-api/hardware.ts';
import { useGripperDisplayName, usePipetteNameSpecs } from '#core/robots/instrument-names.ts';
import { NINETY_SIX_CHANNEL, SINGLE_AND_8_CHANNEL_MOUNT } from '#definitions/constants.ts';
import { formatText } from '#renderer/localization/formats.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { is96ChannelName, type ProtocolPipette } from '#renderer/wizards/pipette/pipette-steps.ts';
import { InstrumentWizard, type WizardRequest } from './InstrumentWizard.tsx';
import styles from './instruments.module.css';
import { type InstrumentMount, isCalibrated } from './instruments.ts';

export interface ProtocolInstrumentMountItemProps {
  mount: InstrumentMount;
  /** What the protocol needs there: a pipette's name, or "gripperV1". */
  speccedName: string;
  /** What is there, if it is the right one. */
  attachedInstrument: Instrument | null;
  /**
   * Handed to the wizard as its onComplete, so that the owner of the data can fetch it again.
   */
  instrumentsRefetch?: () => void;
  /** The protocol's pipettes. */
  pipetteInfo?: readonly ProtocolPipette[];
}

/** An instrument that a run needs, attached and calibrated from here. */
export function ProtocolInstrumentMountItem({
  mount,
  speccedName,
  attachedInstrument,
  instrumentsRefetch,
  pipetteInfo,
}: ProtocolInstrumentMountItemProps): ReactElement {
  // Keys without a prefix come from the first namespace; "device_details:" reaches the second.
  const { t } = useTranslation(['protocol_setup', 'device_details']);
  // Both lookups run whatever the mount is, as hooks can't be conditional. The mount decides which
  // result is shown.
  const gripperName = useGripperDisplayName(speccedName);
  const pipette = usePipetteNameSpecs(speccedName);
  const is96Channel = is96ChannelName(speccedName);
  // An instrument that reports not ok counts as absent, so its button says "attach". The check
  // also narrows the type to what isCalibrated accepts.
  const instrument = attachedInstrument?.ok ? attachedInstrument : null;
  // False for null too, so an empty mount shows the same "no_data" status as an uncalibrated
  // instrument.
  const isReady = isCalibrated(instrument);
  const [wizardRequest, setWizardRequest] = useState<WizardRequest | null>(null);

  function openWizard(): void {
    const onComplete = instrumentsRefetch;
    // A gripper's request carries no mount, which is how InstrumentWizard tells it from a
    // pipette's.
    if (mount === 'extension') {
      setWizardRequest({ flowType: instrument ? 'RECALIBRATE' : 'ATTACH', onComplete });
      return;
    }
    // CALIBRATE covers both a first calibration and a repeated one; just the button's text
    // differs. For "p200_96" the selected pipette is NINETY_SIX_CHANNEL, for "p1000_single_zevo"
    // it is SINGLE_AND_8_CHANNEL_MOUNT.
    setWizardRequest({
      flowType: instrument ? 'CALIBRATE' : 'ATTACH',
      mount,
      selectedPipette: is96Channel ? NINETY_SIX_CHANNEL : SINGLE_AND_8_CHANNEL_MOUNT,
      pipetteInfo,
      onComplete,
    });
  }

  function getLabel(): string {
    // Comes first because a 96-channel pipette is listed under one mount, such as "left", yet its
    // label has to name both.
    if (is96Channel) return t('96_mount');
    return mount === 'extension' ? t('extension_mount') : t('mount', { mount: t(`device_details:${mount}`) });
  }

  // Without an instrument this gives "attach", with an uncalibrated one "calibrate", and with a
  // calibrated one "recalibrate".
  function getAction(): string {
    if (isReady) return t('recalibrate');
    return t(instrument ? 'calibrate' : 'attach');
  }
  return (
    <div className={clsx(styles.needed, isReady && styles.ready)}>
      <div className={styles.needed_names}>
        <StyledText oddStyle="bodyTextRegular" className={styles.needed_mount}>
          {formatText(getLabel(), 'titleCase')}
        </StyledText>
        <StyledText oddStyle="level4HeaderSemiBold">
          {mount === 'extension' ? gripperName : (pipette?.displayName ?? speccedName)}
        </StyledText>
      </div>
      <div className={styles.needed_status}>
        <Icon name={isReady ? 'qm-check' : 'qm-alert'} size="1.5rem" />
        <StyledText oddStyle="bodyTextSemiBold">
          {formatText(t(isReady ? 'calibrated' : 'no_data'), 'capitalize')}
        </StyledText>
      </div>
      <SmallButton
        buttonCategory="rounded"
        buttonText={formatText(getAction(), 'capitalize')}
        onClick={openWizard}
      />
      {wizardRequest && <InstrumentWizard request={wizardRequest} closeFlow={() => setWizardRequest(null)} />}
    </div>
  );
}
