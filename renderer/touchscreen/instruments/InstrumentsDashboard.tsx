/*
 * Lists the robot's mounts with what is attached to them and refreshes that list by polling. A
 * mount item asks for a wizard through openWizard, and the request is kept here, beside the list,
 * so the wizard doesn't depend on the item that opened it.
 */
import { type ReactElement, useState } from 'react';
import { useInstrumentsQuery } from '#core/data/hardware-queries.ts';
import { hasInconsistentPipetteOffset } from '#renderer/devices/instruments/pipette-offsets.ts';
import { Navigation } from '../chrome/Navigation.tsx';
import { AttachedInstrumentMountItem } from './AttachedInstrumentMountItem.tsx';
import { InstrumentWizard, type WizardRequest } from './InstrumentWizard.tsx';
import styles from './instruments.module.css';
import { findInstrument, type InstrumentMount } from './instruments.ts';
import { PipetteRecalibrationODDWarning } from './PipetteRecalibrationODDWarning.tsx';

/**
 * Ten seconds, in milliseconds.
 */
const INSTRUMENTS_DASHBOARD_POLL_MS = 10000;

/** What is on the robot's mounts. */
export function InstrumentsDashboard(): ReactElement {
  const { data: instruments } = useInstrumentsQuery({ refetchInterval: INSTRUMENTS_DASHBOARD_POLL_MS });
  const [wizardRequest, setWizardRequest] = useState<WizardRequest | null>(null);

  // Null while the query has no data yet, in which case all three mounts are listed, each without
  // an instrument.
  const left = findInstrument(instruments, 'left');
  const isLeftOnBothMounts = left?.instrumentType === 'pipette' && left.data.channels === 96;
  // A 96-channel pipette is found under "left" but takes up the right mount too. With one attached
  // the rows are left and extension; with an 8-channel pipette on the left they are left, right
  // and extension.
  const mounts: InstrumentMount[] = isLeftOnBothMounts
    ? ['left', 'extension']
    : ['left', 'right', 'extension'];
  return (
    <>
      <Navigation />
      <div className={styles.mounts}>
        {hasInconsistentPipetteOffset(instruments) && <PipetteRecalibrationODDWarning />}
        {mounts.map(mount => (
          <AttachedInstrumentMountItem
            key={mount}
            mount={mount}
            attachedInstrument={findInstrument(instruments, mount)}
            openWizard={setWizardRequest}
          />
        ))}
      </div>
      {wizardRequest && <InstrumentWizard request={wizardRequest} closeFlow={() => setWizardRequest(null)} />}
    </>
  );
}
