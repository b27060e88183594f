/*
 * Takes a new name for the robot, checks it on each keystroke and again on submitting, and hands
 * it to the rename hook. The same page serves the first start and the settings; isFirstStart picks
 * the header, the step, the way back and what follows a success. In the first start a success
 * swaps the form for a closing screen, while from the settings it leads back there.
 */
import { type FormEvent, type ReactElement, useRef, useState } from 'react';
import { useNavigate } from 'react-router';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { FinishPicture } from '#components/scenes/pictures/RobotPictures.tsx';
import { StepMeter } from '#components/status/StepMeter.tsx';
import { MediumButton } from '#components/touchscreen/MediumButton.tsx';
import { TouchInputField } from '#components/touchscreen/TouchInputField.tsx';
import { ANALYTICS_RENAME_ROBOT } from '#core/analytics/event-names.ts';
import { useTrackEvent } from '#core/analytics/useTrackEvent.ts';
import { useNewsHold } from '#core/frame/toaster-context.ts';
import { getConnectableRobots, getLocalRobot, getReachableRobots } from '#core/robots/discovered-robots.ts';
import { useAppSelector } from '#core/store/hooks.ts';
import { QM3_ROBOT_TYPE } from '#definitions/constants.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { useRenameRobot } from '#renderer/robot-settings/useRenameRobot.ts';
import { AlphanumericKeyboard } from '../keyboards/AlphanumericKeyboard.tsx';
import { OnboardingPage } from '../shared/OnboardingPage.tsx';
import { useIsUnboxingFlowOngoing } from '../useIsUnboxingFlowOngoing.ts';
import styles from './onboarding.module.css';
import { getRobotNameError } from './robot-name-rules.ts';

/** Names the robot: at its first start, and whenever its settings lead here. */
export function RenameRobotPage(): ReactElement {
  const { t } = useTranslation(['device_settings', 'shared']);
  const navigate = useNavigate();
  const trackEvent = useTrackEvent();
  const isFirstStart = useIsUnboxingFlowOngoing();
  // May be null while the robot isn't among the discovered ones; previousRobotName is then null as
  // well.
  const localRobot = useAppSelector(getLocalRobot);
  const connectableRobots = useAppSelector(getConnectableRobots);
  const reachableRobots = useAppSelector(getReachableRobots);
  const fieldRef = useRef<HTMLInputElement>(null);
  const [newRobotName, setNewRobotName] = useState('');
  // The text of the broken rule, or null. It starts as null although the empty field breaks the
  // length rule, so no complaint shows before the user has typed or submitted.
  const [error, setError] = useState<string | null>(null);
  // Set only by a successful rename in the first start; from then on the closing screen takes the
  // place of the form.
  const [confirmedName, setConfirmedName] = useState<string | null>(null);
  const previousRobotName = localRobot?.name ?? null;
  // The callback gets the name from the hook rather than reading the field, which the user may
  // have edited since.
  const { renameRobot, isRenaming, isReady } = useRenameRobot(previousRobotName, name => {
    if (isFirstStart) setConfirmedName(name);
    else void navigate('/robot-settings');
  });
  // A robot may stand in both lists without harm, as the check only asks whether some other robot
  // has the name. The screen's own robot is told apart by its address, so it doesn't block its own
  // name.
  const validate = (name: string) =>
    getRobotNameError(name, localRobot, [...connectableRobots, ...reachableRobots], t);

  // Serves both the form, when the keyboard's enter key submits it, and the confirm button of the
  // page, hence the optional event.
  function submit(event?: FormEvent): void {
    // Without this the browser would submit the form itself and load the page anew.
    event?.preventDefault();
    // Nothing is checked, reported or sent until the rename hook is ready.
    if (!isReady) return;
    // Checked again because the field may never have changed: submitting at once validates '' and
    // shows the length error. The other robots may also have changed since the last keystroke.
    const problem = validate(newRobotName);
    setError(problem);
    trackEvent({
      name: ANALYTICS_RENAME_ROBOT,
      properties: { previousRobotName, newRobotName, robotType: QM3_ROBOT_TYPE },
    });
    if (problem === null) renameRobot(newRobotName);
  }

  // Has to stay below the hooks, as React needs them called in the same order on each render.
  if (confirmedName !== null) return <ConfirmRobotName robotName={confirmedName} />;
  return (
    <OnboardingPage
      step={isFirstStart ? 5 : undefined}
      header={t(isFirstStart ? 'name_your_robot' : 'rename_robot')}
      onClickBack={() => void navigate(isFirstStart ? '/emergency-stop' : '/robot-settings')}
      buttonText={t('shared:confirm')}
      isButtonBusy={isRenaming}
      onClickButton={submit}
    >
      <form className={styles.name_form} onSubmit={submit}>
        {isFirstStart && (
          <StyledText as="p" oddStyle="bodyTextRegular">
            {t('name_your_robot_description')}
          </StyledText>
        )}
        <div className={styles.name_field}>
          <TouchInputField
            ref={fieldRef}
            testId="name-robot_input"
            aria-label={t('robot_name')}
            type="text"
            textAlign="center"
            autoFocus
            autoComplete="off"
            spellCheck={false}
            value={newRobotName}
            // The message has more room below.
            error={error === null ? null : ''}
            onChange={event => {
              setNewRobotName(event.target.value);
              // Uses the value from the event, since newRobotName still holds the previous text
              // until the next render. After typing the last letter of a taken name, the old state
              // would still pass.
              setError(validate(event.target.value));
            }}
          />
        </div>
        <StyledText as="p" oddStyle="bodyTextRegular" className={styles.hint}>
          {t('name_rule_description')}
        </StyledText>
        <StyledText as="p" role="alert" oddStyle="bodyTextRegular" className={styles.error}>
          {error}
        </StyledText>
      </form>
      <div className={styles.keyboard}>
        <AlphanumericKeyboard inputElementRef={fieldRef} />
      </div>
    </OnboardingPage>
  );
}

/**
 * Closes the first start at the last of six steps, one after the form's step 5, and leads to the
 * dashboard.
 */
function ConfirmRobotName({ robotName }: { robotName: string }): ReactElement {
  useNewsHold();
  const { t } = useTranslation('device_settings');
  const navigate = useNavigate();
  return (
    <div className={styles.greeting}>
      <div className={styles.step_meter}>
        <StepMeter currentStep={6} totalSteps={6} />
      </div>
      <StyledText as="h1" oddStyle="level2HeaderBold">
        {t('name_love_it', { name: robotName })}
      </StyledText>
      <FinishPicture />
      <StyledText as="p" oddStyle="level4HeaderRegular">
        {t('your_robot_is_ready_to_go')}
      </StyledText>
      <MediumButton
        buttonCategory="rounded"
        buttonText={t('finish_setup')}
        onClick={() => void navigate('/dashboard')}
      />
    </div>
  );
}
