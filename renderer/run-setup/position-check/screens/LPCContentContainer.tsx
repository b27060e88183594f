/*
 * Frames the content of a check's screen, with one layout for the touchscreen and one for the
 * desktop. The wizard context decides which is drawn, and both take the step count from the store
 * by run id. Each frame reads just the props that concern it, so a screen can pass those for both
 * at once. The desktop frame also decides what leaving means, from the current step, the trouble
 * reported by the commands and whether the robot is gone.
 */
import type { ReactElement, ReactNode } from 'react';
import { truncateString } from '#components/pointer/truncate-string.ts';
import { StepMeter } from '#components/status/StepMeter.tsx';
import { useAppSelector } from '#core/store/hooks.ts';
import { HANDLE_LABWARE_SUBSTEPS, LPC_STEP } from '#core/store/position-check/state.ts';
import { LABWARE_OFFSETS_HELP_URL } from '#core/web-addresses.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { ChildNavigation } from '#renderer/touchscreen/chrome/ChildNavigation.tsx';
import { NeedHelpLink } from '#renderer/wizards/frame/GenericWizardTile.tsx';
import { WizardButton } from '#renderer/wizards/frame/WizardButton.tsx';
import { WizardFrame } from '#renderer/wizards/frame/WizardFrame.tsx';
import { useIsRobotGone } from '#renderer/wizards/run/robot-watch.ts';
import { selectCurrentStep, selectCurrentSubstep, selectSteps } from '../selectors.ts';
import styles from './screens.module.css';
import { useLPCWizard } from './wizard-context.ts';

/**
 * Passed to truncateString as the limit for the title on the touchscreen.
 */
const MAX_HEADER_LENGTH = 40;

interface ButtonProps {
  text: string;
  onClick: () => void;
}

export interface LPCContentContainerProps {
  /** The touchscreen's title; the desktop always shows that of the check. */
  header?: string;
  /** What leads on: below the content, on the touchscreen above it. */
  button?: ButtonProps & { disabled?: boolean; isWarning?: boolean };
  /** Before that button, on the touchscreen. */
  touchSecondaryButton?: ButtonProps;
  /** Before that button, on the desktop. */
  desktopSecondaryButton?: ButtonProps;
  /** The touchscreen's arrow. */
  onClickBack?: () => void;
  /** What the desktop's way out is called. */
  exitText?: string;
  /** Of the desktop's dialog. */
  height?: string;
  children: ReactNode;
}

/** What every screen of the check stands in. */
export function LPCContentContainer(props: LPCContentContainerProps): ReactElement {
  // Props meant for the other layout are dropped silently: header and onClickBack have no effect
  // on the desktop, exitText and height none on the touchscreen.
  const { isOnDevice } = useLPCWizard();
  return isOnDevice ? <TouchFrame {...props} /> : <DesktopFrame {...props} />;
}

function TouchFrame({
  header,
  button,
  touchSecondaryButton,
  onClickBack,
  children,
}: LPCContentContainerProps): ReactElement {
  const { t } = useTranslation('labware_position_check');
  const { runId } = useLPCWizard();
  // The index counts from 0 and the meter from 1, hence the addition below.
  const { currentStepIndex, totalStepCount } = useAppSelector(state => selectSteps(state, runId));
  return (
    <div className={styles.touch_page}>
      <div className={styles.touch_meter}>
        <StepMeter currentStep={currentStepIndex + 1} totalSteps={totalStepCount} />
      </div>
      <ChildNavigation
        header={truncateString(header ?? t('labware_position_check_title'), MAX_HEADER_LENGTH)}
        onClickBack={onClickBack}
        buttonText={button?.text}
        onClickButton={button?.onClick}
        buttonIsDisabled={button?.disabled}
        secondaryButtonProps={
          touchSecondaryButton && {
            buttonText: touchSecondaryButton.text,
            buttonCategory: 'rounded',
            buttonType: 'tertiaryLowLight',
            // The wrapper keeps the arguments of the click away from a handler that expects none.
            onClick: () => touchSecondaryButton.onClick(),
          }
        }
      />
      <div className={styles.touch_content}>{children}</div>
    </div>
  );
}

function DesktopFrame({
  button,
  desktopSecondaryButton,
  exitText,
  height = '28.125rem',
  children,
}: LPCContentContainerProps): ReactElement {
  const { t } = useTranslation('labware_position_check');
  const { runId, commandUtils } = useLPCWizard();
  const { currentStepIndex, totalStepCount } = useAppSelector(state => selectSteps(state, runId));
  const step = useAppSelector(state => selectCurrentStep(state, runId));
  const substep = useAppSelector(state => selectCurrentSubstep(state, runId));
  const isRobotGone = useIsRobotGone();
  // An error or an open door counts as trouble, whatever the step. It rules out the ways out that
  // send commands to the robot first.
  const hasTrouble = commandUtils.errorMessage !== null || commandUtils.isDoorOpenError;
  // On this screen the measured offset still waits for the continue button, so the way out is
  // withheld and the help link hidden.
  const isSuccess =
    !hasTrouble &&
    step === LPC_STEP.HANDLE_LABWARE &&
    substep === HANDLE_LABWARE_SUBSTEPS.EDIT_OFFSET_SUCCESS;
  const { handleNavToDetachProbe, handleCloseAndHome, handleCloseWithoutHome } = commandUtils.headerCommands;

  // The order matters: a robot that is gone comes first, as homing or moving to the probe's
  // removal needs one that answers. While labware is handled, leaving does not close the check but
  // leads to detaching the probe; from there it homes and closes. Before the probe is in use,
  // after completion and in trouble, it closes without homing.
  function exit(): void {
    if (isRobotGone) handleCloseWithoutHome();
    else if (!hasTrouble && step === LPC_STEP.HANDLE_LABWARE) void handleNavToDetachProbe();
    else if (!hasTrouble && step === LPC_STEP.DETACH_PROBE) void handleCloseAndHome();
    else handleCloseWithoutHome();
  }

  // No exit handler is given while the robot moves or after a success, unless the robot is gone;
  // otherwise the user would be stuck waiting for a movement whose end is never reported. The
  // footer with its buttons disappears during movement too, which keeps a second command from
  // being started there.
  return (
    <WizardFrame
      title={t('labware_position_check_title')}
      currentStep={currentStepIndex + 1}
      totalSteps={totalStepCount}
      hideStepText
      height={height}
      exitButtonCopy={exitText ?? t('exit')}
      onExit={!isRobotGone && (commandUtils.isRobotMoving || isSuccess) ? null : exit}
    >
      <div className={styles.desktop_body}>
        <div className={styles.desktop_content}>{children}</div>
        {!commandUtils.isRobotMoving && (
          <div className={styles.desktop_footer}>
            {step !== LPC_STEP.LPC_COMPLETE && !isSuccess && !hasTrouble && (
              <NeedHelpLink href={LABWARE_OFFSETS_HELP_URL} />
            )}
            <div className={styles.desktop_buttons}>
              {desktopSecondaryButton && <WizardButton look="secondary" {...desktopSecondaryButton} />}
              {button && (
                <WizardButton
                  look={button.isWarning ? 'warning' : 'primary'}
                  text={button.text}
                  disabled={button.disabled}
                  onClick={button.onClick}
                />
              )}
            </div>
          </div>
        )}
      </div>
    </WizardFrame>
  );
}
