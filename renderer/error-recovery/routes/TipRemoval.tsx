import { type ReactElement, useEffect, useEffectEvent } from 'react';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { FixitDropTip } from '#renderer/wizards/drop-tip/FixitDropTip.tsx';
import type { DropTipPosition } from '#renderer/wizards/drop-tip/fixit.ts';
import { isPickUpBy } from '../core/failed-labware.ts';
import type { RecoveryPipette, RecoveryRouteProps } from '../core/recovery-props.ts';
import type { RecoveryMap } from '../core/route-map.ts';
import { getsNewTips } from '../core/useRecoveryTipStatus.ts';
import { RecoveryAlertContent } from '../screens/kit/RecoveryContentWrapper.tsx';

/*
 * Gets tips off a pipette: on the way to new ones, or before a run is cancelled. The option that the user has chosen
 * decides where that leads.
 */

interface WayOn {
  /** Once the tips are off. */
  afterRemoval: RecoveryMap;
  /** When there are none, or the user would leave them on. */
  withoutRemoval: RecoveryMap;
}

/** Null: the run is to be cancelled. */
function getWayOn({ currentRecoveryOptionUtils, tipStatusUtils }: RecoveryRouteProps): WayOn | null {
  const option = currentRecoveryOptionUtils.selectedRecoveryOption;
  switch (option) {
    case 'retry-new-tips':
    case 'skip-to-next-step-new-tips':
    case 'manual-fill-well-and-retry-new-tips': {
      const replaceTips = { route: option, step: 'replace-tips' } as const;
      return { afterRemoval: replaceTips, withoutRemoval: replaceTips };
    }
    case 'home-and-retry':
      return {
        afterRemoval: { route: option, step: 'replace-tips' },
        withoutRemoval: {
          route: option,
          step: tipStatusUtils.pipetteIdWithoutTips === null ? 'home-before-retry' : 'replace-tips',
        },
      };
    default:
      return null;
  }
}

function goTo({ routeUpdateActions }: RecoveryRouteProps, { route, step }: RecoveryMap): void {
  void routeUpdateActions.proceedToRouteAndStep(route, step);
}

/** A step without a screen: tips that are to be replaced are removed right away. */
export function StartTipRemoval(props: RecoveryRouteProps): null {
  const start = useEffectEvent(() => goTo(props, { route: 'drop-tip', step: 'before-beginning' }));
  useEffect(() => start(), []);
  return null;
}

interface TipScreenProps extends RecoveryRouteProps {
  pipette: RecoveryPipette;
}

/** Shows a screen for the pipette that holds tips. Without one there is nothing to remove, and the user goes on. */
function forPipette(Screen: (props: TipScreenProps) => ReactElement) {
  return function TipRemoval(props: RecoveryRouteProps): ReactElement | null {
    const pipette = props.tipStatusUtils.aPipetteWithTip;
    const hasNothingToRemove = pipette === null;
    const goOn = useEffectEvent(() =>
      goTo(props, getWayOn(props)?.withoutRemoval ?? { route: 'cancel-run', step: 'confirm-cancel' }),
    );
    useEffect(() => {
      if (hasNothingToRemove) goOn();
    }, [hasNothingToRemove]);
    return pipette && <Screen {...props} pipette={pipette} />;
  };
}

export const BeginRemoval = forPipette(function BeginRemoval({ pipette, ...props }) {
  const { t } = useTranslation(['error_recovery', 'device_details']);
  const { recoveryCommands, routeUpdateActions, tipStatusUtils, currentRecoveryOptionUtils } = props;
  const wayOn = getWayOn(props);

  async function skip(): Promise<void> {
    // What follows moves the plungers of both pipettes, so that the user is asked about each of them.
    if (!getsNewTips(currentRecoveryOptionUtils.selectedRecoveryOption)) {
      return tipStatusUtils.leaveTipsOn(
        () => (wayOn ? goTo(props, wayOn.withoutRemoval) : void recoveryCommands.cancelRun()),
        () => goTo(props, { route: 'drop-tip', step: 'begin-removal' }),
      );
    }
    let hasTips = true;
    const isHome = await routeUpdateActions.moveRobot(async () => {
      await recoveryCommands.homePipetteZAxes();
      hasTips = await tipStatusUtils.reportsTips(pipette.id);
    });
    if (!isHome || wayOn === null) return;
    // New tips don't go on top of the old ones, so that another option is needed.
    goTo(props, hasTips ? { route: 'error', step: 'tips-still-attached' } : wayOn.withoutRemoval);
  }
  return (
    <RecoveryAlertContent
      title={t('remove_any_attached_tips')}
      text={t.rich(
        'homing_pipette_dangerous',
        { bold: <strong /> },
        { mount: t(`device_details:${pipette.mount}`) },
      )}
      footerDetails={{
        primaryBtnTextOverride: t('begin_removal'),
        primaryBtnOnClick: () => goTo(props, { route: 'drop-tip', step: 'before-beginning' }),
        secondaryAsTertiary: true,
        secondaryBtnTextOverride: t('skip_and_home_pipette'),
        secondaryBtnOnClick: () => void skip(),
      }}
    />
  );
});

const FAILURE_STEPS = {
  general: 'drop-tip-general-error',
  blowout: 'drop-tip-blowout-failed',
  drop_tips: 'drop-tip-tip-drop-failed',
} as const;

export const DropTips = forPipette(function DropTips({ pipette, ...props }) {
  const { t } = useTranslation('error_recovery');
  const { subMap, updateSubMap } = props.subMapUtils;
  const wayOn = getWayOn(props);
  const begin = () => goTo(props, { route: 'drop-tip', step: 'begin-removal' });

  function getDoneText(): string {
    if (wayOn === null) return t('proceed_to_cancel');
    const getsTipsByRetry = isPickUpBy(pipette.id, props.failedCommand.byRunRecord);
    return t(getsTipsByRetry ? 'proceed_to_home' : 'proceed_to_tip_selection');
  }
  function goOn(): void {
    if (wayOn) goTo(props, wayOn.afterRemoval);
    else void props.recoveryCommands.cancelRun();
  }
  function finish(): void {
    // New tips are for one pipette. Everything else moves both.
    if (getsNewTips(props.currentRecoveryOptionUtils.selectedRecoveryOption)) goOn();
    else props.tipStatusUtils.setTipStatusResolved(goOn, begin);
  }
  return (
    <FixitDropTip
      robotType={props.robotType}
      mount={pipette.mount}
      pipetteSpecs={pipette.specs}
      fixit={{
        runId: props.runId,
        failedCommandId: props.failedCommand.byRunRecord.id,
        pipetteId: pipette.id,
        question: t('do_you_need_to_blowout'),
        doneText: getDoneText(),
        start: subMap ?? getStart(props.recoveryMap),
        reportPosition: updateSubMap,
        goBack: begin,
        onDone: finish,
        onFailure: (task, failure) => void props.routeUpdateActions.showFailure(failure, FAILURE_STEPS[task]),
        // The tips are still on.
        onCancelled: () => {
          if (wayOn) begin();
          else goTo(props, { route: 'cancel-run', step: 'confirm-cancel' });
        },
      }}
    />
  );
});

function getStart({ step }: RecoveryMap): DropTipPosition | null {
  if (step === 'choose-blowout') return { route: 'blowout', step: 'location' };
  return step === 'choose-tip-drop' ? { route: 'drop_tips', step: 'location' } : null;
}
