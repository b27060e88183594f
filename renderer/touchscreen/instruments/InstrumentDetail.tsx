/*
 * Draws the page for the mount named in the route, from the polled or cached instruments query.
 * The header and facts follow the live instrument, while two pieces of state decide which wizard
 * is open: wizardRequest for attaching and calibrating flows, pipetteWithTips for dropping tips.
 * InstrumentInfo and the overflow menu only ask, through callbacks that set this state, and each
 * wizard's closeFlow sets it back to null. Until the query has data, or when nothing working is on
 * the mount, the name is blank and the facts and menu button are absent.
 */
import { type ReactElement, Suspense, useState } from 'react';
import { useParams } from 'react-router';
import { Icon } from '#components/icons/Icon.tsx';
import { Btn } from '#components/primitives/Btn.tsx';
import { BackButton } from '#components/touchscreen/BackButton.tsx';
import type { PipetteData } from '#contract/robot-api/hardware.ts';
import { useInstrumentsQuery } from '#core/data/hardware-queries.ts';
import { lazyPage } from '#core/frame/lazy-page.ts';
import { QM3_ROBOT_TYPE } from '#definitions/constants.ts';
import { getPipetteSpecsByModel } from '#definitions/pipettes/names.ts';
import type { DropTipWizardFlowsProps } from '#renderer/wizards/drop-tip/DropTipWizardFlows.tsx';
import { getPipetteKind } from '#renderer/wizards/pipette/pipette-steps.ts';
import { InstrumentDetailOverflowMenu } from './InstrumentDetailOverflowMenu.tsx';
import { InstrumentInfo } from './InstrumentInfo.tsx';
import { InstrumentWizard, type WizardRequest } from './InstrumentWizard.tsx';
import styles from './instruments.module.css';
import { findInstrument, useInstrumentName } from './instruments.ts';

/**
 * Loaded on first render, which is why the element below sits in a Suspense; the type import above
 * adds nothing to the bundle.
 */
const DropTipWizardFlows = lazyPage<'DropTipWizardFlows', DropTipWizardFlowsProps>(
  () => import('#renderer/wizards/drop-tip/DropTipWizardFlows.tsx'),
  'DropTipWizardFlows',
);

/** One attached instrument, with what can be done with it. */
export function InstrumentDetail(): ReactElement {
  const { mount } = useParams();
  const { data: instruments } = useInstrumentsQuery();
  const instrument = findInstrument(instruments, mount);
  // Null for a gripper, which therefore gets no overflow menu.
  const pipette = instrument?.instrumentType === 'pipette' ? instrument : null;
  // Out here, since a wizard goes on when its instrument has come off.
  const [wizardRequest, setWizardRequest] = useState<WizardRequest | null>(null);
  const [isMenuOpen, setIsMenuOpen] = useState(false);
  // Keeps the pipette as it was when the menu item was pressed, so a later refetch that no longer
  // finds it doesn't end the drop-tip wizard.
  const [pipetteWithTips, setPipetteWithTips] = useState<PipetteData | null>(null);
  // Looked up from the kept pipette, not the live one. Without specs for its model, the wizard
  // isn't shown.
  const pipetteSpecs = getPipetteSpecsByModel(pipetteWithTips?.instrumentModel);

  // The header calls the hook useInstrumentName inline, so an early return above this line would
  // change the order of hooks between renders.
  return (
    <div className={styles.detail}>
      <div className={styles.detail_header}>
        <BackButton>{useInstrumentName(instrument) ?? ''}</BackButton>
        {pipette && (
          <Btn
            type="button"
            className={styles.menu_button}
            aria-label="overflow menu button"
            onClick={() => setIsMenuOpen(true)}
          >
            <Icon name="overflow-btn-touchscreen" width="3.75rem" height="3rem" />
          </Btn>
        )}
      </div>
      {instrument && <InstrumentInfo instrument={instrument} openWizard={setWizardRequest} />}
      {isMenuOpen && pipette && (
        <InstrumentDetailOverflowMenu
          instrument={pipette}
          onRecalibrate={() =>
            setWizardRequest({
              flowType: 'CALIBRATE',
              mount: pipette.mount,
              selectedPipette: getPipetteKind(pipette.data.channels),
            })
          }
          onDropTips={() => setPipetteWithTips(pipette)}
          onClose={() => setIsMenuOpen(false)}
        />
      )}
      {wizardRequest && <InstrumentWizard request={wizardRequest} closeFlow={() => setWizardRequest(null)} />}
      {pipetteWithTips && pipetteSpecs && (
        <Suspense>
          <DropTipWizardFlows
            robotType={QM3_ROBOT_TYPE}
            mount={pipetteWithTips.mount}
            pipetteSpecs={pipetteSpecs}
            closeFlow={() => setPipetteWithTips(null)}
          />
        </Suspense>
      )}
    </div>
  );
}
