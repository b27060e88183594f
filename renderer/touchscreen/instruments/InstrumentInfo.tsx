/*
 * Lists an instrument's calibration time, firmware and serial number, with buttons to detach or
 * calibrate it. The buttons don't run anything themselves: they build a WizardRequest and hand it
 * to openWizard, whose owner renders the wizard. Grippers and pipettes need differently shaped
 * requests, so both builders branch on isGripper.
 */
import type { ReactElement } from 'react';
import { useNavigate } from 'react-router';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { MediumButton } from '#components/touchscreen/MediumButton.tsx';
import { formatTimestampUtc } from '#core/helpers/times.ts';
import { formatText } from '#renderer/localization/formats.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { getPipetteKind } from '#renderer/wizards/pipette/pipette-steps.ts';
import type { WizardRequest } from './InstrumentWizard.tsx';
import styles from './instruments.module.css';
import { type AttachedInstrument, isCalibrated } from './instruments.ts';

export interface InstrumentInfoProps {
  instrument: AttachedInstrument;
  openWizard: (request: WizardRequest) => void;
}

export function InstrumentInfo({ instrument, openWizard }: InstrumentInfoProps): ReactElement {
  const { t } = useTranslation('instruments_dashboard');
  const navigate = useNavigate();
  // TypeScript narrows the instrument through this constant, which lets the pipette branches below
  // read data.channels.
  const isGripper = instrument.instrumentType === 'gripper';
  // The same field that isCalibrated checks. When it is missing, the page shows the "no_cal_data"
  // text in place of a time.
  const calibratedAt = instrument.data.calibratedOffset?.last_modified;

  // The gripper's request leaves out the mount, because InstrumentWizard takes a request with a
  // mount for a pipette's.
  function detach(): void {
    // Goes one step back in the history, since this page has nothing left to show for a detached
    // instrument.
    const onComplete = () => void navigate(-1);
    openWizard(
      isGripper
        ? { flowType: 'DETACH', onComplete }
        : {
            flowType: 'DETACH',
            mount: instrument.mount,
            selectedPipette: getPipetteKind(instrument.data.channels),
            onComplete,
          },
    );
  }

  // A gripper gets RECALIBRATE even for its first calibration, and a pipette gets CALIBRATE even
  // when it was calibrated before. There is no onComplete here, so the user stays on this page.
  function calibrate(): void {
    openWizard(
      isGripper
        ? { flowType: 'RECALIBRATE' }
        : {
            flowType: 'CALIBRATE',
            mount: instrument.mount,
            selectedPipette: getPipetteKind(instrument.data.channels),
          },
    );
  }
  return (
    <>
      <div className={styles.facts}>
        <InfoItem
          label={t('last_calibrated')}
          value={calibratedAt ? formatTimestampUtc(calibratedAt) : formatText(t('no_cal_data'), 'capitalize')}
        />
        {instrument.firmwareVersion && (
          <InfoItem label={t('firmware_version')} value={instrument.firmwareVersion} />
        )}
        <InfoItem label={t('serial_number')} value={instrument.serialNumber} />
      </div>
      <div className={styles.detail_buttons}>
        <MediumButton flex="1" buttonType="secondary" buttonText={t('detach')} onClick={detach} />
        {/* That of a calibrated pipette is in its menu. */}
        {(isGripper || !isCalibrated(instrument)) && (
          <MediumButton
            flex="1"
            buttonText={t(isCalibrated(instrument) ? 'recalibrate' : 'calibrate')}
            onClick={calibrate}
          />
        )}
      </div>
    </>
  );
}

/**
 * One row of the facts, with the label and its value as sibling texts.
 */
function InfoItem({ label, value }: { label: string; value: string }): ReactElement {
  return (
    <div className={styles.fact}>
      <StyledText oddStyle="level4HeaderSemiBold">{label}</StyledText>
      <StyledText oddStyle="level4HeaderRegular" className={styles.fact_value}>
        {value}
      </StyledText>
    </div>
  );
}
