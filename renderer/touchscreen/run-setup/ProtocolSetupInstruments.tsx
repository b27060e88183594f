/*
 * Lists the instruments that a run's protocol needs, with one row for each pipette and one for the
 * gripper if it is used. The needs come from the run's latest analysis and the attached
 * instruments from a query of the robot; the page joins the two and hands each row either the
 * matching instrument or null. The rows also get a function that fetches the instruments again, so
 * that they can bring the list up to date after a change.
 */
import type { ReactElement } from 'react';
import { StyledText } from '#components/primitives/StyledText.tsx';
import type { Instrument } from '#contract/robot-api/hardware.ts';
import { useInstrumentsQuery } from '#core/data/hardware-queries.ts';
import { useMostRecentRunAnalysis } from '#core/runs/run-protocol.ts';
import { isNeededPipette } from '#definitions/pipettes/names.ts';
import { hasInconsistentPipetteOffset } from '#renderer/devices/instruments/pipette-offsets.ts';
import { formatText } from '#renderer/localization/formats.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import {
  isUsableGripper,
  isUsablePipette,
  usesGripper,
} from '#renderer/run-setup/readiness/calibration-status.ts';
import { PipetteRecalibrationODDWarning } from '../instruments/PipetteRecalibrationODDWarning.tsx';
import { ProtocolInstrumentMountItem } from '../instruments/ProtocolInstrumentMountItem.tsx';
import { ODDBackButton } from '../shared/ODDBackButton.tsx';
import styles from './run-setup.module.css';
import type { SetupScreenProps } from './setup-screen.ts';

/**
 * One shared empty list, so the fallback is the same object on each render.
 */
const NO_INSTRUMENTS: Instrument[] = [];

/** The pipettes and the gripper that the protocol needs, to be attached and calibrated. */
export function ProtocolSetupInstruments({ runId, setSetupScreen }: SetupScreenProps): ReactElement {
  const { t } = useTranslation('protocol_setup');
  const { data, refetch } = useInstrumentsQuery();
  // Before the first answer nothing counts as attached, so the rows already appear, each with a
  // null instrument.
  const instruments = data?.data ?? NO_INSTRUMENTS;
  const analysis = useMostRecentRunAnalysis(runId);
  // Without an analysis there are no pipette rows.
  const pipettes = analysis?.pipettes ?? [];
  // Drops the promise, so callers can use it as a plain callback and can't wait for the new data.
  const instrumentsRefetch = () => void refetch();
  // A pipette fills a row only if it is usable, sits on the row's mount and fits the needed name.
  // If the protocol wants one on the left and a fitting one hangs on the right, the left row gets
  // null. The gripper needs no mount check, so the first usable one is taken. The mount is also
  // the React key, which relies on the analysis naming each mount once.
  return (
    <div className={styles.screen}>
      <header className={styles.header}>
        <ODDBackButton
          label={formatText(t('instruments'), 'capitalize')}
          onClick={() => setSetupScreen('prepare to run')}
        />
      </header>
      {data && hasInconsistentPipetteOffset(data) && <PipetteRecalibrationODDWarning />}
      <div className={styles.rows}>
        <div className={styles.instrument_columns}>
          {(['location', 'calibration_status'] as const).map(key => (
            <StyledText key={key} oddStyle="bodyTextSemiBold">
              {formatText(t(key), 'capitalize')}
            </StyledText>
          ))}
        </div>
        {pipettes.map(({ mount, pipetteName }) => (
          <ProtocolInstrumentMountItem
            key={mount}
            mount={mount}
            speccedName={pipetteName}
            attachedInstrument={
              instruments.find(
                instrument =>
                  isUsablePipette(instrument) &&
                  instrument.mount === mount &&
                  isNeededPipette(instrument.instrumentName, pipetteName),
              ) ?? null
            }
            instrumentsRefetch={instrumentsRefetch}
            pipetteInfo={pipettes}
          />
        ))}
        {usesGripper(analysis) && (
          <ProtocolInstrumentMountItem
            mount="extension"
            speccedName="gripperV1"
            attachedInstrument={instruments.find(isUsableGripper) ?? null}
            instrumentsRefetch={instrumentsRefetch}
          />
        )}
      </div>
    </div>
  );
}
