/*
 * Shows the wizard's frame and picks the one screen that fits its present state. It first waits
 * for the robot's list of instruments, then fixes what was attached at that moment and hands it to
 * the state hook, which supplies the steps, the run and the errors. Leaving, a silent robot and
 * errors take precedence over the screen of the current step. The step screens get the wizard
 * through a context, while the frame's exit button is worked out here from the run, the error and
 * the position in the steps.
 */
import { type ReactElement, useState } from 'react';
import { useConditionalConfirm } from '#components/pointer/useConditionalConfirm.ts';
import { COLORS } from '#components/styles/tokens.ts';
import { useInstrumentsQuery } from '#core/data/hardware-queries.ts';
import { useAttachedPipettes } from '#core/robots/useAttachedPipettes.ts';
import { NINETY_SIX_CHANNEL } from '#definitions/constants.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { FirmwareUpdateFailed } from '../firmware/FirmwareUpdateFailed.tsx';
import { FirmwareUpdateModal } from '../firmware/FirmwareUpdateModal.tsx';
import { SelectCalibrationSlot } from '../frame/SelectCalibrationSlot.tsx';
import { SimpleWizardBody, SimpleWizardInProgressBody } from '../frame/SimpleWizardBody.tsx';
import { UnansweredStep } from '../frame/UnansweredStep.tsx';
import { WizardButton } from '../frame/WizardButton.tsx';
import { WizardFrame } from '../frame/WizardFrame.tsx';
import type { AttachedPipettes, PipetteWizardStep } from './pipette-steps.ts';
import { getPipetteWizardTitle } from './pipette-titles.ts';
import { BeforeBeginning } from './screens/BeforeBeginning.tsx';
import { Carriage, MountingPlate } from './screens/Carriage.tsx';
import { ExitModal } from './screens/ExitModal.tsx';
import { DetachPipette, MountPipette } from './screens/MountPipette.tsx';
import { AttachProbe, Calibrating, DetachProbe, ProbeNotAttached } from './screens/Probe.tsx';
import { InMotion } from './screens/parts.tsx';
import { Results } from './screens/Results.tsx';
import { type PipetteWizardFlowsProps, usePipetteWizardState } from './usePipetteWizardState.ts';
import { PipetteWizardContext } from './wizard-context.ts';

/** Attaches, detaches or calibrates a pipette of the newer robot, or brings a protocol's pipette onto its mount. */
export function PipetteWizardFlows(props: PipetteWizardFlowsProps): ReactElement {
  const { t } = useTranslation('pipette_wizard_flows');
  const isKnown = useInstrumentsQuery().data !== undefined;
  const pipettes = useAttachedPipettes();
  // Wizard keeps the pipettes of its first render, so it must not be mounted before the
  // instruments are known. Otherwise it would plan its steps from an answer that hasn't come yet.
  if (isKnown) return <Wizard {...props} pipettes={pipettes} />;
  // What is to be done follows from what is attached.
  return (
    <WizardFrame title={t('before_you_begin')} onExit={props.closeFlow}>
      <SimpleWizardInProgressBody />
    </WizardFrame>
  );
}

function Wizard({
  pipettes,
  ...props
}: PipetteWizardFlowsProps & { pipettes: AttachedPipettes }): ReactElement | null {
  const { t } = useTranslation(['pipette_wizard_flows', 'device_details']);
  // State without a setter: later values of the prop are ignored. The steps and the title thus
  // stay the same while pipettes come off and go on during the wizard.
  const [pipettesAtOpening] = useState(pipettes);
  const state = usePipetteWizardState({ ...props, pipettesAtOpening });
  const { wizard, run, error, firmwareFailure, stepIndex, steps } = state;
  // The same confirm is used by the frame's exit button, to ask, and by the modal's proceed
  // button, to go through with closing the run.
  const { confirm, showConfirmation, cancel } = useConditionalConfirm(() => run.close(), true);
  // Stays below the hooks, which have to run in the same order on each render.
  if (!wizard) return null;

  const { step, kind } = wizard;
  // The run can't go on: it has failed, or an error came up while there was no run at all.
  const isLost = run.runStatus === 'failed' || (error !== null && run.runId === null);
  // No question is asked when the run is lost, or when there is no error and the user is on the
  // first or last step. An error in a run that still exists does lead to the question, even on the
  // first step.
  const isLeftAtOnce = isLost || (error === null && (stepIndex === 0 || wizard.isLastStep));
  const leave = isLeftAtOnce ? () => run.close() : confirm;
  // getExit may return a function other than leave. The comparisons with leave below find that
  // out, and then neither a firmware update nor a running check blocks the exit.
  const exit = run.getExit(leave);
  // Firmware that is half written leaves an instrument dead. Without the robot there is nothing to wait for.
  const isUpdating =
    step.section === 'FIRMWARE_UPDATE' && (firmwareFailure ?? error) === null && exit === leave;

  // The order of the checks is the precedence. A run that is being closed hides the question about
  // leaving, that question hides a lost connection, and the lost connection hides errors and the
  // step itself.
  function getContent(): ReactElement | null {
    if (run.isExiting) return <InMotion />;
    if (showConfirmation) {
      return (
        <ExitModal
          flowType={step.flowType}
          isUnskippable={isUnskippable(step, kind === NINETY_SIX_CHANNEL)}
          goBack={cancel}
          proceed={confirm}
        />
      );
    }
    if (run.silence.error !== null) return <UnansweredStep silence={run.silence} />;
    // A failed run may come without an error object, so isLost has to be asked as well.
    return error || isLost ? <ErrorScreen {...state} /> : <StepScreen {...state} step={step} />;
  }

  // The title is made from the pipettes at opening, like the steps. stepIndex counts from 0 and
  // the frame from 1. A null onExit takes the exit away during a firmware update, whereas a
  // running check just disables it.
  return (
    <WizardFrame
      title={getPipetteWizardTitle({ ...props, attachedPipettes: pipettesAtOpening }, t)}
      currentStep={stepIndex + 1}
      totalSteps={steps.length}
      onExit={isUpdating ? null : exit}
      exitDisabled={wizard.isChecking && exit === leave}
    >
      <PipetteWizardContext value={wizard}>{getContent()}</PipetteWizardContext>
    </WizardFrame>
  );
}

/**
 * True for work on the carriage and the mounting plate, and for detaching if the pipette is the
 * 96-channel one. The exit question is told so by this flag.
 */
function isUnskippable({ section }: PipetteWizardStep, is96Channel: boolean): boolean {
  return (
    section === 'CARRIAGE' || section === 'MOUNTING_PLATE' || (section === 'DETACH_PIPETTE' && is96Channel)
  );
}

type State = ReturnType<typeof usePipetteWizardState>;

/**
 * Clearing the error is what brings the step's screen back, so the kinds that can be repeated
 * offer a button for it. The others have no button in the body and leave just the frame's exit.
 */
function ErrorScreen({ error, setError, wizard }: State): ReactElement {
  const { t } = useTranslation(['pipette_wizard_flows', 'shared']);
  const look = { isSuccess: false, iconColor: COLORS.red50 };
  const dismiss = () => setError(null);
  switch (error?.kind) {
    case 'doorOpen':
      return (
        <SimpleWizardBody
          {...look}
          header={t('door_is_open')}
          subHeader={t('close_door_and_try_again')}
          justifyContentForOddButton="flex-end"
        >
          <WizardButton text={t('try_again')} onClick={dismiss} />
        </SimpleWizardBody>
      );
    case 'noProbe':
      return (
        <ProbeNotAttached
          dismissError={dismiss}
          handleOnClick={() => {
            // Cleared before the new attempt starts, so that clearing can't wipe out an error
            // which this attempt reports.
            dismiss();
            wizard?.calibrate();
          }}
        />
      );
    case 'attachment':
      return (
        <SimpleWizardBody
          {...look}
          header={t('pipette_attachment_error')}
          subHeader={t('pipette_attachment_error_message')}
        />
      );
    // Also reached without an error, when the run itself has failed. The text below the header is
    // then undefined.
    default:
      return <SimpleWizardBody {...look} header={t('shared:error_encountered')} subHeader={error?.message} />;
  }
}

/**
 * Wizard renders this after its check for null, which is why wizard! holds here. The step is
 * passed separately because it is known to exist there.
 */
function StepScreen({
  step,
  wizard,
  run,
  firmwareFailure,
  setFirmwareFailure,
  setSlot,
  hasWasteChute,
}: State & { step: PipetteWizardStep }): ReactElement | null {
  const { t } = useTranslation('pipette_wizard_flows');
  switch (step.section) {
    case 'BEFORE_BEGINNING':
      return <BeforeBeginning />;
    case 'SELECT_SLOT':
      // Calibrating starts from the slot screen and stays on this step while the robot moves, so
      // the same step shows two screens.
      return run.isRobotMoving ? (
        <Calibrating />
      ) : (
        <SelectCalibrationSlot
          header={t('select_deck_slot')}
          selectedSlot={wizard!.slot}
          setSelectedSlot={setSlot}
          proceed={wizard!.calibrate}
        />
      );
    case 'ATTACH_PROBE':
      return <AttachProbe hasWasteChute={hasWasteChute} />;
    case 'DETACH_PROBE':
      return <DetachProbe />;
    case 'RESULTS':
      // One for each step: retries are counted anew.
      return <Results key={`${step.mount} ${step.flowType}`} />;
    case 'MOUNT_PIPETTE':
      return <MountPipette />;
    case 'DETACH_PIPETTE':
      return <DetachPipette key={step.mount} />;
    case 'CARRIAGE':
      return <Carriage />;
    case 'MOUNTING_PLATE':
      return <MountingPlate />;
    case 'FIRMWARE_UPDATE':
      // A failure replaces the modal and thereby unmounts it. Trying again clears the failure,
      // which mounts a new modal and so starts another update.
      return firmwareFailure !== null ? (
        <FirmwareUpdateFailed reason={firmwareFailure} tryAgain={() => setFirmwareFailure(null)} />
      ) : (
        <FirmwareUpdateModal
          subsystem={step.mount === 'left' ? 'pipette_left' : 'pipette_right'}
          description={t('firmware_updating')}
          proceedDescription={t('firmware_up_to_date')}
          proceed={wizard!.proceed}
          onUnauthorized={() => run.close({ homesFirst: false })}
          onFailure={setFirmwareFailure}
        />
      );
  }
}
