import type { ReactElement } from 'react';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { StepText } from '#renderer/wizards/frame/step-parts.tsx';
import type { RecoveryRouteProps } from '../core/recovery-props.ts';
import { TwoColTextAndFailedStepNextStep } from '../screens/kit/TwoColTextAndFailedStepNextStep.tsx';
import { RetryStepInfo } from '../screens/RetryScreens.tsx';

/* After a stall the robot doesn't know where its gantry is, so it homes before it tries again. */

export function PrepareDeckForHome(props: RecoveryRouteProps): ReactElement {
  const { t } = useTranslation('error_recovery');
  const { routeUpdateActions, tipStatusUtils } = props;
  const next = tipStatusUtils.areTipsAttached ? 'remove-tips-from-pipette' : 'home-before-retry';
  return (
    <TwoColTextAndFailedStepNextStep
      {...props}
      leftColTitle={t('prepare_deck_for_homing')}
      leftColBodyText={<StepText>{t.rich('carefully_move_labware', { block: <p /> })}</StepText>}
      primaryBtnCopy={t('continue')}
      primaryBtnOnClick={() => void routeUpdateActions.proceedToRouteAndStep('home-and-retry', next)}
    />
  );
}

export function HomeGantryBeforeRetry(props: RecoveryRouteProps): ReactElement {
  const { t } = useTranslation('error_recovery');
  const { proceedToRouteAndStep } = props.routeUpdateActions;
  const former = props.tipStatusUtils.areTipsAttached ? 'remove-tips-from-pipette' : 'prepare-deck-for-home';
  return (
    <TwoColTextAndFailedStepNextStep
      {...props}
      leftColTitle={t('home_gantry')}
      leftColBodyText={<StepText>{t.rich('take_necessary_actions_home', { block: <p /> })}</StepText>}
      primaryBtnCopy={t('home_now')}
      primaryBtnOnClick={() => void proceedToRouteAndStep('home-and-retry', 'close-door-and-home')}
      secondaryBtnOnClickOverride={() => void proceedToRouteAndStep('home-and-retry', former)}
    />
  );
}

/** The way back doesn't lead through the step before, which homes by itself. */
export function RetryAfterHoming(props: RecoveryRouteProps): ReactElement {
  return (
    <RetryStepInfo
      {...props}
      secondaryBtnOnClickOverride={() =>
        void props.routeUpdateActions.proceedToRouteAndStep('home-and-retry', 'home-before-retry')
      }
    />
  );
}
