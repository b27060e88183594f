/*
 * Provides the gripper wizard's screens for preparing, mounting or unmounting, moving the pin and
 * calibrating. They take the state and the actions from `useGripperWizard` and so must stand
 * inside its context. Their buttons either turn to the next step or have the robot move first.
 * Only `MountGripper` keeps state of its own, for the outcome of its last check.
 */
import { type ReactElement, useState } from 'react';
import { Instruction, type SceneName } from '#components/scenes/Instruction.tsx';
import { COLORS } from '#components/styles/tokens.ts';
import type { CreateCommand } from '#contract/robot-api/commands.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { GenericWizardTile } from '../frame/GenericWizardTile.tsx';
import { SimpleWizardBody, SimpleWizardInProgressBody } from '../frame/SimpleWizardBody.tsx';
import { StepPicture, StepText } from '../frame/step-parts.tsx';
import { WizardButton } from '../frame/WizardButton.tsx';
import {
  type RequiredEquipment,
  WizardRequiredEquipmentList,
} from '../frame/WizardRequiredEquipmentList.tsx';
import { MOVE_TO_FRONT, useGripperWizard } from './useGripperWizardState.ts';

/**
 * Sent before the gantry moves to the front, and again once the gripper is off.
 */
const HOME_ALL: CreateCommand = { commandType: 'home', params: {} };

const BODY_TEXTS = {
  ATTACH: 'remove_labware_to_get_started_attaching',
  DETACH: 'remove_labware_to_get_started_detaching',
  RECALIBRATE: 'remove_labware_to_get_started_recalibrating',
} as const;

export function BeforeBeginning(): ReactElement {
  const { t } = useTranslation(['gripper_wizard_flows', 'branded']);
  const { flowType, run, moveAndProceed } = useGripperWizard();
  // `loadName` finds the picture, while `displayName` is what the user reads.
  const gripper: RequiredEquipment = { loadName: 'zevo_gripper', displayName: t('branded:gripper') };
  const pin: RequiredEquipment = { loadName: 'calibration_pin', displayName: 'Calibration Pin' };
  const screwdriver: RequiredEquipment = {
    loadName: 'hex_screwdriver',
    displayName: '2.5 mm Hex Screwdriver',
    subtitle: t('provided_with_robot_use_right_size'),
  };
  // The pin is listed where a calibration follows, and the screwdriver where the gripper is
  // mounted or removed. `RECALIBRATE` therefore needs no screwdriver, and `DETACH` no pin.
  const equipment = {
    ATTACH: [gripper, screwdriver, pin],
    DETACH: [screwdriver],
    RECALIBRATE: [gripper, pin],
  }[flowType];
  // The commands need a run, so the button waits for its id. Homing comes first, then the move to
  // the front.
  return (
    <GenericWizardTile
      header={t('before_you_begin')}
      bodyText={<StepText>{t.rich(BODY_TEXTS[flowType], { block: <p /> })}</StepText>}
      rightHandBody={<WizardRequiredEquipmentList width="100%" equipmentList={equipment} />}
      proceed={() => moveAndProceed(HOME_ALL, MOVE_TO_FRONT)}
      proceedIsDisabled={run.runId === null}
      proceedButtonText={t('move_gantry_to_front')}
    />
  );
}

/** The robot must see the gripper, or see it gone, before the wizard goes on. */
export function MountGripper({ isMounting }: { isMounting: boolean }): ReactElement {
  const { t } = useTranslation(['gripper_wizard_flows', 'branded', 'shared']);
  const { checkGripper, isChecking, proceed, goBack, moveAndProceed } = useGripperWizard();
  // It is lost when another screen takes the place of this one, such as the question before
  // leaving; the user then returns to the instructions.
  const [hasFailed, setHasFailed] = useState(false);

  // Serves both directions. A gripper with `isThere` true and `isOk` false passes when mounting
  // and also when detaching. A `null` from `checkGripper` passes in neither.
  async function check(): Promise<void> {
    const gripper = await checkGripper();
    // One that waits for its firmware counts as there when it is mounted, and as gone when it is taken off.
    const isDone = gripper !== null && (isMounting ? gripper.isThere : !gripper.isOk);
    // Set on success too, so that a second try that works clears the earlier failure.
    setHasFailed(!isDone);
    if (!isDone) return;
    // After mounting, the wizard just goes on; after detaching, the robot homes first.
    if (isMounting) proceed();
    else moveAndProceed(HOME_ALL);
  }

  // This screen stays up during a new try, so both buttons are disabled until the answer is in.
  if (hasFailed) {
    return (
      <SimpleWizardBody
        isSuccess={false}
        iconColor={COLORS.red50}
        header={t(isMounting ? 'unable_to_detect_gripper' : 'branded:gripper_still_attached')}
      >
        <WizardButton
          look="text"
          text={t('shared:go_back')}
          disabled={isChecking}
          onClick={() => setHasFailed(false)}
        />
        <WizardButton text={t('try_again')} disabled={isChecking} onClick={() => void check()} />
      </SimpleWizardBody>
    );
  }
  // Going back is blocked during the check: a late success would otherwise move the wizard on from
  // a step the user has already left.
  return (
    <GenericWizardTile
      header={t(isMounting ? 'branded:connect_and_screw_in_gripper' : 'branded:loosen_screws_and_detach')}
      bodyText={
        <StepText>
          {t(isMounting ? 'attached_gripper_and_screw_in' : 'hold_gripper_and_loosen_screws')}
        </StepText>
      }
      rightHandBody={<StepPicture scene={isMounting ? 'MOUNT_GRIPPER' : 'UNMOUNT_GRIPPER'} />}
      back={isMounting ? undefined : goBack}
      backIsDisabled={isChecking}
      proceed={() => void check()}
      proceedIsDisabled={isChecking}
      proceedButtonText={t('continue')}
    />
  );
}

/**
 * The keys are step names, which lets `MovePin` look up its texts by step. `satisfies` checks the
 * scene names but keeps the exact strings for `t`.
 */
const PIN_STEPS = {
  movePinToFrontJaw: {
    header: 'insert_pin_into_front_jaw',
    body: 'move_pin_from_storage_to_front_jaw',
    button: 'continue',
    scene: 'PIN_FROM_STORAGE_TO_FRONT_JAW',
  },
  movePinToRearJaw: {
    header: 'insert_pin_into_rear_jaw',
    body: 'move_pin_from_front_to_rear_jaw',
    button: 'continue_calibration',
    scene: 'PIN_FROM_FRONT_TO_REAR_JAW',
  },
  removePin: {
    header: 'remove_calibration_pin',
    body: 'move_pin_from_rear_jaw_to_storage',
    button: 'complete_calibration',
    scene: 'PIN_FROM_REAR_TO_STORAGE',
  },
} as const satisfies Record<string, { scene: SceneName } & Record<'header' | 'body' | 'button', string>>;

export function MovePin({ step }: { step: keyof typeof PIN_STEPS }): ReactElement {
  const { t } = useTranslation('gripper_wizard_flows');
  const { run, proceed, goBack, calibrate } = useGripperWizard();
  const { header, body, button, scene } = PIN_STEPS[step];
  // Only the step for the rear jaw starts a calibration from here. After the front jaw the user
  // first chooses a slot, and `removePin` leads to the end. The first pin step has no way back.
  return (
    <GenericWizardTile
      header={t(header)}
      bodyText={<StepText>{t(body)}</StepText>}
      rightHandBody={<StepPicture scene={scene} />}
      back={step === 'movePinToFrontJaw' ? undefined : goBack}
      proceed={() => (step === 'movePinToRearJaw' ? calibrate('rear') : proceed())}
      proceedIsDisabled={run.runId === null}
      proceedButtonText={t(button)}
    />
  );
}

export function CalibratingJaw({ jaw }: { jaw: 'front' | 'rear' }): ReactElement {
  const { t } = useTranslation('gripper_wizard_flows');
  // Chosen once in `selectSlot` and named for both jaws.
  const { slot } = useGripperWizard();
  return (
    <SimpleWizardInProgressBody
      alternativeSpinner={
        <Instruction
          scene={jaw === 'front' ? 'CALIBRATING_FRONT_JAW' : 'CALIBRATING_REAR_JAW'}
          label={`calibrating ${jaw} jaw`}
          style={{ width: '15.3rem', height: '10.2rem' }}
        />
      }
      description={t('stand_back_gripper_is_calibrating')}
      body={t('calibration_pin_touching', { slot })}
    />
  );
}
