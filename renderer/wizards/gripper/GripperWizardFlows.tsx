/*
 * Runs the gripper wizard on screen: it holds the frame, decides how the user may leave, and picks
 * the screen to show. The state is created once in `GripperWizardFlows` and reaches the screens
 * through the context, so they all see the same run and step. `Content` first handles whatever
 * takes precedence over a step, such as movement, an open door or a failure, and only then lets
 * `Step` choose by the current step.
 */
import type { ReactElement } from 'react';
import { useConditionalConfirm } from '#components/pointer/useConditionalConfirm.ts';
import { COLORS } from '#components/styles/tokens.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { FirmwareUpdateFailed } from '../firmware/FirmwareUpdateFailed.tsx';
import { FirmwareUpdateModal } from '../firmware/FirmwareUpdateModal.tsx';
import { SelectCalibrationSlot } from '../frame/SelectCalibrationSlot.tsx';
import { SimpleWizardBody, SimpleWizardInProgressBody } from '../frame/SimpleWizardBody.tsx';
import { UnansweredStep } from '../frame/UnansweredStep.tsx';
import { WizardButton } from '../frame/WizardButton.tsx';
import { WizardFrame } from '../frame/WizardFrame.tsx';
import { BeforeBeginning, CalibratingJaw, MountGripper, MovePin } from './screens.tsx';
import {
  GripperWizardContext,
  type GripperWizardFlowsProps,
  useGripperWizard,
  useGripperWizardState,
} from './useGripperWizardState.ts';

/**
 * Also used within the question before leaving, except for `RECALIBRATE`, which has a text of its
 * own there.
 */
const TITLES = {
  ATTACH: 'attach_gripper',
  DETACH: 'detach_gripper',
  RECALIBRATE: 'calibrate_gripper',
} as const;

/** Attaches, detaches or calibrates the gripper of the newer robot. */
export function GripperWizardFlows(props: GripperWizardFlowsProps): ReactElement {
  const { t } = useTranslation('gripper_wizard_flows');
  const wizard = useGripperWizardState(props);
  const { run, step, stepIndex, error, firmwareFailure } = wizard;
  // The frame's exit and the Exit button of the question share `confirm`: the first call asks, the
  // second closes the run.
  const { confirm, showConfirmation, cancel } = useConditionalConfirm(() => run.close(), true);
  // At the start, at the end and after a failure there is no progress to lose, so nothing is
  // asked.
  const isLeftAtOnce = stepIndex === 0 || step === 'done' || error !== null || run.runStatus === 'failed';
  const leave = isLeftAtOnce ? () => run.close() : confirm;
  // The result is compared with `leave` below to learn whether the ordinary exit applies. `leave`
  // is a new function on each render, so both must come from the same one.
  const exit = run.getExit(leave);
  // Firmware that is half written leaves the gripper dead. Without the robot there is nothing to wait for.
  const isUpdating = step === 'updateFirmware' && (firmwareFailure ?? error) === null && exit === leave;
  // The header counts steps from 1, `stepIndex` from 0. While the gripper is being checked the
  // ordinary exit is disabled, as the answer may still move the wizard on; a different exit from
  // `getExit` stays usable. Once the run is exiting, the question gives way to `Content`, which
  // can show the movement.
  return (
    <WizardFrame
      title={t(TITLES[props.flowType])}
      currentStep={stepIndex + 1}
      totalSteps={wizard.stepCount}
      onExit={isUpdating ? null : exit}
      exitDisabled={wizard.isChecking && exit === leave}
    >
      <GripperWizardContext value={wizard}>
        {showConfirmation && !run.isExiting ? (
          <ExitConfirmation goBack={cancel} exit={confirm} />
        ) : (
          <Content />
        )}
      </GripperWizardContext>
    </WizardFrame>
  );
}

/**
 * It reads the flow from the context, so it must be rendered inside the provider.
 */
function ExitConfirmation({ goBack, exit }: { goBack: () => void; exit: () => void }): ReactElement {
  const { t } = useTranslation(['gripper_wizard_flows', 'shared']);
  const { flowType } = useGripperWizard();
  const flow = t(flowType === 'RECALIBRATE' ? 'gripper_recalibration' : TITLES[flowType]);
  return (
    <SimpleWizardBody
      isSuccess={false}
      iconColor={COLORS.yellow50}
      header={t('progress_will_be_lost', { flow })}
      subHeader={t('are_you_sure_exit', { flow })}
    >
      <WizardButton look="secondary" text={t('shared:go_back')} onClick={goBack} />
      <WizardButton look="warning" text={t('shared:exit')} onClick={exit} />
    </SimpleWizardBody>
  );
}

/**
 * The order of the checks decides what the user sees, since the first match wins: movement, open
 * door, silence, failure, and last the step itself.
 */
function Content(): ReactElement {
  const { t } = useTranslation(['gripper_wizard_flows', 'shared', 'pipette_wizard_flows']);
  const { run, step, error, isDoorOpen, dismissDoor } = useGripperWizard();
  const look = { isSuccess: false, iconColor: COLORS.red50 };
  // The firmware step is left out here, so that its own screen isn't replaced while the robot
  // counts as moving.
  if (run.isRobotMoving && step !== 'updateFirmware') {
    // A movement on the way out or after an error is no calibration, even if the step is still
    // `selectSlot`.
    if (run.isExiting || error !== null) return <InMotion />;
    // The step doesn't change while a jaw is being calibrated: the front jaw is started from
    // `selectSlot`, the rear one from `movePinToRearJaw`.
    if (step === 'selectSlot') return <CalibratingJaw jaw="front" />;
    return step === 'movePinToRearJaw' ? <CalibratingJaw jaw="rear" /> : <InMotion />;
  }
  if (isDoorOpen) {
    return (
      <SimpleWizardBody
        {...look}
        header={t('pipette_wizard_flows:door_is_open')}
        subHeader={t('pipette_wizard_flows:close_door_and_try_again')}
      >
        <WizardButton text={t('try_again')} onClick={dismissDoor} />
      </SimpleWizardBody>
    );
  }
  // In these steps the pin sits in a jaw. In `movePinToFrontJaw` it is still in its storage, so no
  // reminder is needed.
  const hasPin = ['selectSlot', 'movePinToRearJaw', 'removePin'].includes(step);
  const withPin = (text: string) =>
    hasPin ? t.rich('return_pin_error', { block: <p />, bold: <strong /> }, { error: text }) : text;
  // Comes before the general failure because it offers another try, which the screen below
  // doesn't.
  if (run.silence.error !== null) return <UnansweredStep silence={run.silence} describe={withPin} />;
  // There are no buttons here: the way out is the frame's exit, which asks nothing in these same
  // cases. A failed run without an error text shows the header alone.
  if (error !== null || run.runStatus === 'failed') {
    return (
      <SimpleWizardBody
        {...look}
        header={t('shared:error_encountered')}
        subHeader={error && withPin(error)}
      />
    );
  }
  return <Step />;
}

function InMotion(): ReactElement {
  const { t } = useTranslation('shared');
  return <SimpleWizardInProgressBody description={t('stand_back_robot_is_in_motion')} />;
}

function Step(): ReactElement {
  const { t } = useTranslation('gripper_wizard_flows');
  const { step, run, slot, setSlot, proceed, calibrate, firmwareFailure, setFirmwareFailure } =
    useGripperWizard();
  switch (step) {
    case 'beforeBeginning':
      return <BeforeBeginning />;
    case 'mountGripper':
      return <MountGripper isMounting />;
    case 'unmountGripper':
      return <MountGripper isMounting={false} />;
    case 'updateFirmware':
      // A failure replaces the update screen, and trying again clears it. That mounts the update
      // screen anew, so the update begins afresh.
      return firmwareFailure !== null ? (
        <FirmwareUpdateFailed reason={firmwareFailure} tryAgain={() => setFirmwareFailure(null)} />
      ) : (
        <FirmwareUpdateModal
          subsystem="gripper"
          description={t('firmware_updating')}
          proceedDescription={t('firmware_up_to_date')}
          proceed={proceed}
          onUnauthorized={() => run.close({ homesFirst: false })}
          onFailure={setFirmwareFailure}
        />
      );
    // Proceeding starts the calibration of the front jaw with the chosen slot, instead of just
    // turning to the next step.
    case 'selectSlot':
      return (
        <SelectCalibrationSlot
          header={t('select_deck_slot')}
          selectedSlot={slot}
          setSelectedSlot={setSlot}
          proceed={() => calibrate('front')}
        />
      );
    case 'attached':
    case 'done':
      return <Success isAttached={step === 'attached'} />;
    // Only the three pin steps are left here. `MovePin` accepts no others, so a new step without a
    // case of its own fails the type check.
    default:
      return <MovePin step={step} />;
  }
}

/**
 * For the end of a flow. The `attached` step in the middle has its own text.
 */
const SUCCESS_TEXTS = {
  ATTACH: 'branded:gripper_successfully_attached_and_calibrated',
  DETACH: 'branded:gripper_successfully_detached',
  RECALIBRATE: 'branded:gripper_successfully_calibrated',
} as const;

function Success({ isAttached }: { isAttached: boolean }): ReactElement {
  const { t } = useTranslation(['gripper_wizard_flows', 'shared']);
  const { flowType, run, proceed, isGripperReady, mountAgain } = useGripperWizard();
  // Asked only after attaching: at the end of `DETACH` a missing gripper is what the user wanted.
  if (isAttached && !isGripperReady) {
    return (
      <SimpleWizardBody isSuccess={false} iconColor={COLORS.red50} header={t('unable_to_detect_gripper')}>
        <WizardButton text={t('try_again')} onClick={mountAgain} />
      </SimpleWizardBody>
    );
  }
  // After `attached` the flow runs on into the calibration, so the button proceeds; at `done` it
  // closes the run.
  return (
    <SimpleWizardBody
      isSuccess
      iconColor={COLORS.green50}
      header={t(isAttached ? 'gripper_successfully_attached' : SUCCESS_TEXTS[flowType])}
      subHeader={isAttached ? undefined : t('shared:gantry_moves_next')}
      justifyContentForOddButton="flex-end"
    >
      {isAttached ? (
        <WizardButton text={t('calibrate_gripper')} onClick={proceed} />
      ) : (
        <WizardButton text={t('shared:exit')} onClick={() => run.close()} />
      )}
    </SimpleWizardBody>
  );
}
