/*
 * Connects a maintenance run with the state of the drop-tip steps and shows the screen that fits
 * both. The run and the state need each other: the run's callbacks reach the state, and the state
 * sends its commands through the run. How the user leaves is kept in two refs, which the run's
 * closing callbacks read to choose between `closeFlow`, `onRefused` and `onComplete`.
 * `DropTipContent` gets everything else from the context, so error recovery can show the same
 * content over a run of another kind.
 */
import { type ReactElement, useRef } from 'react';
import { useConditionalConfirm } from '#components/pointer/useConditionalConfirm.ts';
import { COLORS } from '#components/styles/tokens.ts';
import { upperCaseFirst } from '#renderer/localization/formats.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { SimpleWizardBody, SimpleWizardInProgressBody } from '../frame/SimpleWizardBody.tsx';
import { UnansweredStep } from '../frame/UnansweredStep.tsx';
import { WizardButton } from '../frame/WizardButton.tsx';
import { WizardFrame } from '../frame/WizardFrame.tsx';
import { useWizardRun } from '../run/useWizardRun.ts';
import { Step } from './screens.tsx';
import {
  CLOSING_COMMANDS,
  DropTipContext,
  type DropTipProps,
  useDropTip,
  useDropTipState,
} from './useDropTipState.ts';

export interface DropTipWizardFlowsProps extends Omit<DropTipProps, 'fixit'> {
  /** Removes the wizard. */
  closeFlow: (wasTakenOver?: boolean) => void;
  /** Called before `closeFlow` when the user has dropped the tips or had the pipette homed. */
  onComplete?: () => void;
  /** Called instead of `closeFlow` when the user would not log in or write the note that the robot demands. */
  onRefused?: () => void;
}

/** Gets tips off a pipette that still holds them, and before that the liquid out of them. */
export function DropTipWizardFlows({
  closeFlow,
  onComplete,
  onRefused = closeFlow,
  ...props
}: DropTipWizardFlowsProps): ReactElement {
  const { t } = useTranslation('drop_tip_wizard');
  // Stays false unless the wizard itself has asked to close, which is how a refused login or note
  // is told from an ordinary exit.
  const hasLeft = useRef(false);
  const hasGivenUp = useRef(false);
  // The callbacks use `wizard`, a constant declared further down. They may run only after this
  // render has got there; a call from within `useWizardRun` itself would throw.
  const run = useWizardRun({
    startAction: 'drop_tips',
    endAction: 'end_drop_tips',
    createsAtOnce: true,
    onCreateError: cause => wizard.showError(cause, 'create'),
    closeFlow: wasTakenOver => {
      // A run taken over by someone else counts as closed, not as refused, even though the user
      // never left.
      if (wasTakenOver || hasLeft.current) closeFlow(wasTakenOver);
      else onRefused();
    },
    onComplete: () => {
      if (!hasGivenUp.current) onComplete?.();
    },
    onLeaving: () => wizard.endJogging(),
    closingCommands: CLOSING_COMMANDS,
    onCancelled: () => wizard.stopWaiting(),
  });
  const wizard = useDropTipState(props, {
    ...run,
    close: (options = {}) => {
      // Both refs must be set before `run.close`, whose callbacks read them. Only an explicit
      // `homesFirst: false` counts as giving up: closing with no options still leads to
      // `onComplete`.
      hasLeft.current = true;
      hasGivenUp.current = options.homesFirst === false;
      run.close(options);
    },
  });
  const { route, step, error } = wizard;
  // The first `confirm` brings up the question; the second, from the question's own exit button,
  // leaves.
  const { confirm, showConfirmation, cancel } = useConditionalConfirm(() => wizard.leave(false), true);
  // Success after a blowout isn't the end, since the tips are still on the pipette, so leaving at
  // that point asks first.
  const isDone = step === 'success' && route === 'drop_tips';

  function leave(): void {
    // An error skips the question and leaves with `true`, which ends the wizard without homing.
    if (error !== null) wizard.leave(true);
    else if (isDone) wizard.leave(false);
    else confirm();
  }
  const exit = run.getExit(leave);
  // An error or an exit under way takes the question's place. While it's shown, the frame loses
  // its exit if that is `leave`, so the question's two buttons decide; any other exit the run
  // supplies stays.
  const isAsking = showConfirmation && error === null && !run.isExiting;
  return (
    <WizardFrame
      title={upperCaseFirst(t('drop_tips'))}
      minHeight="26.75rem"
      onExit={isAsking && exit === leave ? null : exit}
    >
      <DropTipContext value={wizard}>
        <DropTipContent
          exitQuestion={isAsking ? <ExitConfirmation goBack={cancel} exit={confirm} /> : null}
        />
      </DropTipContext>
    </WizardFrame>
  );
}

/** What the wizard's frame holds. */
export function DropTipContent({ exitQuestion }: { exitQuestion: ReactElement | null }): ReactElement {
  const { t } = useTranslation('drop_tip_wizard');
  const { run, error, activity } = useDropTip();
  // The order of these checks is the order of precedence. Movement comes first, so that the
  // warning to stand back isn't hidden by an error, a question or a step.
  if (activity === 'blowout') return <SimpleWizardInProgressBody description={t('stand_back_blowing_out')} />;
  if (activity === 'drop_tips') {
    return <SimpleWizardInProgressBody description={t('stand_back_dropping_tips')} />;
  }
  if (activity !== null || run.isRobotMoving) {
    return <SimpleWizardInProgressBody description={t('stand_back_robot_in_motion')} />;
  }
  if (error !== null) return <ErrorInfo />;
  if (exitQuestion) return exitQuestion;
  // A silence without an error is no reason to interrupt; the steps stay on screen.
  if (run.silence && run.silence.error !== null) return <UnansweredStep silence={run.silence} />;
  // No step may show before there is a run to send its commands to.
  if (run.runId === null) return <SimpleWizardInProgressBody description={t('getting_ready')} />;
  return <Step />;
}

function ErrorInfo(): ReactElement {
  const { t } = useTranslation('drop_tip_wizard');
  const { error, clearError, homeAndLeave, leave } = useDropTip();
  const look = { isSuccess: false, iconColor: COLORS.red50 };
  // `DropTipContent` renders this only with an error set, which the assertions below rely on.
  switch (error!.type) {
    // The one error that can be cleared here; the other two lead out of the wizard.
    case 'door':
      return (
        <SimpleWizardBody {...look} header={t('door_is_open')} subHeader={t('close_door_and_try_again')}>
          <WizardButton look="warning" text={t('try_again')} onClick={clearError} />
        </SimpleWizardBody>
      );
    // Homing waits for the user to confirm that the tips have been removed by hand.
    case 'mustHome':
      return (
        <SimpleWizardBody
          {...look}
          header={t('cant_safely_drop_tips')}
          subHeader={t('remove_the_tips_manually')}
        >
          <WizardButton look="warning" text={t('confirm_removal_and_home')} onClick={homeAndLeave} />
        </SimpleWizardBody>
      );
    default:
      return (
        <SimpleWizardBody
          {...look}
          header={t('cant_safely_drop_tips')}
          subHeader={
            <>
              {t('drop_tip_failed')}
              <br />
              {error!.message}
            </>
          }
        >
          <WizardButton text={t('exit')} onClick={() => leave(true)} />
        </SimpleWizardBody>
      );
  }
}

/**
 * `exit` is the second `confirm`, so it leaves with `false`, unlike the exit after an error.
 */
function ExitConfirmation({ goBack, exit }: { goBack: () => void; exit: () => void }): ReactElement {
  const { t } = useTranslation(['drop_tip_wizard', 'device_details', 'shared']);
  const { mount } = useDropTip();
  return (
    <SimpleWizardBody
      isSuccess={false}
      iconColor={COLORS.yellow50}
      header={t('remove_any_attached_tips')}
      subHeader={t.rich(
        'liquid_damages_this_pipette',
        { mount: <strong /> },
        { mount: t(`device_details:${mount}`) },
      )}
    >
      <WizardButton look="secondary" text={t('shared:go_back')} onClick={goBack} />
      <WizardButton look="warning" text={t('exit_and_home_pipette')} onClick={exit} />
    </SimpleWizardBody>
  );
}
