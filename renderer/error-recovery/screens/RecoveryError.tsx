/*
 * Picks an error screen by the current step and offers one button that leads out of it. General
 * failures and those while dropping tips share a common content, which swaps its text when the
 * robot gave no answer; the note on tips still attached stands apart from that. Most ways out lead
 * to the option selection, but a failed blowout goes on to dropping the tips.
 */
import { type ReactElement, useEffect, useEffectEvent } from 'react';
import { hasNoAnswer } from '#core/api/request-error.ts';
import { UnansweredPressError } from '#core/data/unanswered-press.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import type { RecoveryRouteProps } from '../core/recovery-props.ts';
import { RecoveryAlertContent } from './kit/RecoveryContentWrapper.tsx';

/** Says what has gone wrong during the recovery itself. */
export function RecoveryError(props: RecoveryRouteProps): ReactElement {
  switch (props.recoveryMap.step) {
    case 'drop-tip-general-error':
    case 'drop-tip-tip-drop-failed':
    case 'drop-tip-blowout-failed':
      return <RecoveryDropTipFlowErrors {...props} />;
    case 'tips-still-attached':
      return <TipsStillAttached {...props} />;
    // Takes 'recovery-action-failed' and any step added later without a case of its own.
    default:
      return <ErrorRecoveryFlowError {...props} />;
  }
}

function ErrorRecoveryFlowError(props: RecoveryRouteProps): ReactElement {
  const { t } = useTranslation('error_recovery');
  const { routeUpdateActions, recoveryCommands } = props;
  const action = useAction(props);
  async function goBackToMenu(): Promise<void> {
    // The pipettes are raised before the menu appears, as the text above the button announces. If
    // the move does not succeed, the menu is not opened from here.
    if (await routeUpdateActions.moveRobot(recoveryCommands.homePipetteZAxes)) {
      await routeUpdateActions.proceedToRouteAndStep('option-selection');
    }
  }
  return (
    <ErrorContent
      {...props}
      title={t('recovery_action_failed', { action })}
      subTitle={t('next_try_another_action_pipettes_move')}
      btnText={t('back_to_menu')}
      btnOnClick={() => void goBackToMenu()}
    />
  );
}

function RecoveryDropTipFlowErrors(props: RecoveryRouteProps): ReactElement {
  const { t } = useTranslation('error_recovery');
  const { proceedToRouteAndStep } = props.routeUpdateActions;
  // Needed only for the general text further down, but it calls a hook and so must run before the
  // early return.
  const action = useAction(props);
  // Clears the sub map, so that no leftover position in the tip flow remains when the user enters
  // it again. The effect event reads the current props without making them a dependency.
  const startOver = useEffectEvent(() => props.subMapUtils.updateSubMap(null));
  // Runs on mount only; with the props as dependencies it could reset the sub map again on later
  // renders.
  useEffect(() => startOver(), []);

  const { step } = props.recoveryMap;
  // The one failure here after which the flow continues: the user goes straight to
  // 'choose-tip-drop' and need not pass the menu.
  if (step === 'drop-tip-blowout-failed') {
    return (
      <ErrorContent
        {...props}
        title={t('blowout_failed')}
        subTitle={t('you_can_still_drop_tips')}
        btnText={t('continue_to_drop_tip')}
        btnOnClick={() => void proceedToRouteAndStep('drop-tip', 'choose-tip-drop')}
      />
    );
  }
  return (
    <ErrorContent
      {...props}
      title={
        step === 'drop-tip-tip-drop-failed' ? t('tip_drop_failed') : t('recovery_action_failed', { action })
      }
      subTitle={t('next_try_another_action')}
      btnText={t('return_to_menu')}
      btnOnClick={() => void proceedToRouteAndStep('option-selection')}
    />
  );
}

function TipsStillAttached({ routeUpdateActions }: RecoveryRouteProps): ReactElement {
  const { t } = useTranslation('error_recovery');
  return (
    <RecoveryAlertContent
      title={t('tips_still_attached')}
      text={t('new_tips_need_removal')}
      footerDetails={{
        primaryBtnTextOverride: t('return_to_menu'),
        // Without a step only the route is named, unlike the jump to 'choose-tip-drop' after a
        // failed blowout.
        primaryBtnOnClick: () => void routeUpdateActions.proceedToRouteAndStep('option-selection'),
      }}
    />
  );
}

/** Until the user has chosen an option, only the way into the recovery itself can have failed. */
function useAction({
  getRecoveryOptionCopy,
  currentRecoveryOptionUtils: { selectedRecoveryOption },
  errorKind,
}: RecoveryRouteProps): string {
  const { t } = useTranslation('error_recovery');
  // With null the title speaks of 'launch_recovery_mode'; otherwise the option's own name is used,
  // which can depend on the kind of error.
  return selectedRecoveryOption === null
    ? t('launch_recovery_mode')
    : getRecoveryOptionCopy(selectedRecoveryOption, errorKind);
}

/** Without an answer nobody knows whether anything has failed: then it says that. */
function ErrorContent({
  failure,
  title,
  subTitle,
  btnText,
  btnOnClick,
}: Pick<RecoveryRouteProps, 'failure'> & {
  title: string;
  subTitle: string;
  btnText: string;
  /**
   * Stays the same whether or not the robot answered, so a lost connection does not take away the
   * way out.
   */
  btnOnClick: () => void;
}): ReactElement {
  const { t } = useTranslation(['error_recovery', 'shared']);
  // Covers both a request that got no answer and a press reported as unanswered. The title is then
  // replaced, while the subtitle stays, after a warning that the robot may have gone on.
  const isUnanswered = hasNoAnswer(failure) || failure instanceof UnansweredPressError;
  return (
    <RecoveryAlertContent
      testId="recovery_error_alert_icon"
      title={isUnanswered ? t('shared:connection_lost') : title}
      text={isUnanswered ? `${t('robot_may_have_gone_on')} ${subTitle}` : subTitle}
      footerDetails={{ primaryBtnTextOverride: btnText, primaryBtnOnClick: btnOnClick }}
    />
  );
}
