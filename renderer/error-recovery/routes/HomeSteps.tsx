import { type ReactElement, useEffect, useEffectEvent } from 'react';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { StepText } from '#renderer/wizards/frame/step-parts.tsx';
import { isPickUpBy } from '../core/failed-labware.ts';
import type { RecoveryRouteProps } from '../core/recovery-props.ts';
import { TwoColLwInfoAndDeck } from '../screens/kit/TwoColLwInfoAndDeck.tsx';
import { TwoColTextAndFailedStepNextStep } from '../screens/kit/TwoColTextAndFailedStepNextStep.tsx';
import { RetryStepInfo } from '../screens/RetryScreens.tsx';
import { SelectTips } from '../screens/SelectTips.tsx';
import { useOnceTipsAreKnown } from '../screens/useOnceTipsAreKnown.ts';

/*
 * After a stall the robot doesn't know where its gantry is, so it homes before it tries again, plungers included. No
 * tip may hold liquid then: all come off first, and every pipette that had some gets new ones.
 */

export function PrepareDeckForHome(props: RecoveryRouteProps): ReactElement {
  const { t } = useTranslation('error_recovery');
  const { routeUpdateActions, tipStatusUtils } = props;
  const { areTipsAttached, pipetteIdWithoutTips } = tipStatusUtils;
  // Who comes back here may think otherwise of tips that were to stay on.
  const askAgain = useEffectEvent(tipStatusUtils.askAgain);
  useEffect(() => askAgain(), []);

  const { isWaiting, request } = useOnceTipsAreKnown(
    tipStatusUtils,
    () => {
      const afterRemoval = pipetteIdWithoutTips === null ? 'home-before-retry' : 'replace-tips';
      const next = areTipsAttached ? 'remove-tips-from-pipette' : afterRemoval;
      void routeUpdateActions.proceedToRouteAndStep('home-and-retry', next);
    },
    failure => void routeUpdateActions.showFailure(failure),
  );
  return (
    <TwoColTextAndFailedStepNextStep
      {...props}
      leftColTitle={t('prepare_deck_for_homing')}
      leftColBodyText={<StepText>{t.rich('carefully_move_labware', { block: <p /> })}</StepText>}
      primaryBtnCopy={t('continue')}
      primaryBtnOnClick={request}
      isPrimaryBtnBusy={isWaiting}
    />
  );
}

/** A failed pick-up is tried again after the homing, so that its pipette only needs tips in the rack. */
export function ReplaceTipsBeforeHoming(props: RecoveryRouteProps): ReactElement {
  const { t } = useTranslation('error_recovery');
  const { routeUpdateActions, tipStatusUtils, failedCommand } = props;
  const getsTipsByRetry = isPickUpBy(tipStatusUtils.pipetteIdWithoutTips, failedCommand.byRunRecord);
  return (
    <TwoColLwInfoAndDeck
      {...props}
      bannerTextOverride={getsTipsByRetry ? t('replace_tips_for_retry') : undefined}
      routeUpdateActions={{
        ...routeUpdateActions,
        proceedNextStep: getsTipsByRetry
          ? () => endTipReplacement(props)
          : routeUpdateActions.proceedNextStep,
        // The tips are off already.
        goBackPrevStep: () => routeUpdateActions.proceedToRouteAndStep('home-and-retry'),
      }}
    />
  );
}

export function SelectTipsBeforeHoming(props: RecoveryRouteProps): ReactElement {
  const proceedNextStep = () => endTipReplacement(props);
  return <SelectTips {...props} routeUpdateActions={{ ...props.routeUpdateActions, proceedNextStep }} />;
}

async function endTipReplacement({ routeUpdateActions, tipStatusUtils }: RecoveryRouteProps): Promise<void> {
  const { proceedToRouteAndStep } = routeUpdateActions;
  tipStatusUtils.setNewTipsResolved(
    () => void proceedToRouteAndStep('home-and-retry', 'home-before-retry'),
    () => void proceedToRouteAndStep('home-and-retry', 'replace-tips'),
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
