/*
 * Shows the position check as a wizard whose state lives in useLegacyCheck. The outer component
 * adds an error boundary; the inner one picks a screen and an exit action from the same state.
 * Failures, the exit question, an open door and robot motion take precedence over the current
 * step, which is otherwise mapped to its screen by section.
 */
import type { ReactElement } from 'react';
import { useConditionalConfirm } from '#components/pointer/useConditionalConfirm.ts';
import { ErrorBoundary } from '#core/frame/ErrorBoundary.tsx';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { SimpleWizardInProgressBody } from '#renderer/wizards/frame/SimpleWizardBody.tsx';
import { WizardFrame } from '#renderer/wizards/frame/WizardFrame.tsx';
import { IntroScreen } from './screens/IntroScreen.tsx';
import { DoorOpen, ExitConfirmation, FatalError, FatalErrorModal } from './screens/messages.tsx';
import { CheckItem, PickUpTip, ReturnTip } from './screens/placement-screens.tsx';
import { ResultsSummary } from './screens/ResultsSummary.tsx';
import { type LegacyCheck, type LegacyLabwarePositionCheckProps, useLegacyCheck } from './useLegacyCheck.ts';

/** The older robot's check: with a nozzle, then with a tip, at the top of each labware's first well. */
export function LegacyLabwarePositionCheck(props: LegacyLabwarePositionCheckProps): ReactElement {
  // The hook runs in a child component because an error boundary catches render errors from below
  // it, not from the component that renders it.
  return (
    <ErrorBoundary
      Fallback={({ error }) => <FatalErrorModal errorMessage={error.message} onClose={props.onCloseClick} />}
    >
      <LegacyLabwarePositionCheckComponent {...props} />
    </ErrorBoundary>
  );
}

function LegacyLabwarePositionCheckComponent(props: LegacyLabwarePositionCheckProps): ReactElement | null {
  const { t } = useTranslation(['labware_position_check', 'shared']);
  const check = useLegacyCheck(props);
  // Leaving goes through a confirmation: the first call of confirm shows the question, the second
  // runs check.exit.
  const { confirm, showConfirmation, cancel } = useConditionalConfirm(check.exit, true);
  const { step, fatalError, hindrance, exitState, isRobotMoving, isRobotGone, onCloseClick } = check;
  // Must stay below the hooks, which have to run in the same order on every render.
  if (step === undefined) return null;

  // Null means that the frame gets no exit action. A robot that is gone comes first, so the wizard
  // can be closed even after a fatal error. With a hindrance, an exit already begun is given up
  // instead of being asked about again.
  function getExit(): (() => void) | null {
    if (isRobotGone) return onCloseClick;
    if (fatalError !== null || showConfirmation) return null;
    if (hindrance !== null) return exitState === 'none' ? confirm : hindrance.giveUp;
    return isRobotMoving || exitState !== 'none' ? null : confirm;
  }

  // The order of the checks matters, as several conditions can hold at once: a fatal error hides
  // everything else, and the exit question hides an open door.
  function renderScreen(): ReactElement {
    if (fatalError !== null) return <FatalError errorMessage={fatalError} onClose={onCloseClick} />;
    if (showConfirmation) return <ExitConfirmation onGoBack={cancel} onConfirmExit={confirm} />;
    if (hindrance !== null) return <DoorOpen onRetry={hindrance.retry} />;
    if (isRobotMoving) {
      return <SimpleWizardInProgressBody description={t('shared:stand_back_robot_is_in_motion')} />;
    }
    // The robot has not let go of its run.
    if (exitState === 'cleaned up') return <ExitConfirmation onConfirmExit={onCloseClick} />;
    // The key remounts the screen for each step, so local state doesn't carry over. The assertion
    // is needed because the check for undefined above doesn't narrow the type inside a hoisted
    // function.
    return <Step key={check.stepIndex} check={check} step={step!} />;
  }

  // The index starts at 0, so the total is one less than the count: of 10 steps the last is 9 of
  // 9. A fatal error removes the progress.
  const progress =
    fatalError === null ? { currentStep: check.stepIndex, totalSteps: check.stepCount - 1 } : {};
  return (
    <WizardFrame title={t('labware_position_check_title')} {...progress} onExit={getExit()}>
      {renderScreen()}
    </WizardFrame>
  );
}

function Step({ check, step }: { check: LegacyCheck; step: NonNullable<LegacyCheck['step']> }): ReactElement {
  // There is no default, so under strict checking a new section without a case fails to compile.
  switch (step.section) {
    case 'BEFORE_BEGINNING':
      return <IntroScreen check={check} />;
    case 'CHECK_TIP_RACKS':
    case 'CHECK_LABWARE':
      return <CheckItem check={check} step={step} />;
    case 'PICK_UP_TIP':
      return <PickUpTip check={check} step={step} />;
    case 'RETURN_TIP':
      return <ReturnTip check={check} step={step} />;
    case 'RESULTS_SUMMARY':
      return <ResultsSummary check={check} />;
  }
}
