import { type ReactElement, useState } from 'react';
import { isDocumentedMutationError } from '#core/data/documented-mutation.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { StepText } from '#renderer/wizards/frame/step-parts.tsx';
import type { RecoveryRouteProps } from '../core/recovery-props.ts';
import { getNeighbour } from '../core/route-map.ts';
import { InstructionView } from './InstructionView.tsx';
import { LeftColumnLabwareInfo } from './kit/LeftColumnLabwareInfo.tsx';
import { RecoveryTwoColumnContentWrapper } from './kit/RecoveryContentWrapper.tsx';
import { RightColumnAnimation } from './kit/RightColumnAnimation.tsx';
import { isLatchRoute } from './stacker-routes.ts';

export function StackerEmptyHopper({ recoveryMap, routeUpdateActions }: RecoveryRouteProps): ReactElement {
  const { t } = useTranslation('error_recovery');
  return (
    <InstructionView
      routeUpdateActions={routeUpdateActions}
      headline={t('empty_stacker_of_labware_above_latch')}
      message={
        <StepText>
          <p>{t('empty_stacker_of_all_labware')}</p>
          <p>
            {t(
              isLatchRoute(recoveryMap.route)
                ? 'labware_stuck_on_latch'
                : 'close_robot_and_stacker_door_before_proceeding',
            )}
          </p>
        </StepText>
      }
      scene="ZevoStacker_EmptyHopper"
    />
  );
}

export function StackerEnsureShuttleEmpty({
  recoveryMap: { route },
  routeUpdateActions,
}: RecoveryRouteProps): ReactElement {
  const { t } = useTranslation('error_recovery');
  const isStore = route === 'stacker-stalled-store-skip' || route === 'stacker-shuttle-empty-store-skip';
  return (
    <InstructionView
      routeUpdateActions={routeUpdateActions}
      headline={t('ensure_stacker_shuttle_empty')}
      message={t(isStore ? 'empty_shuttle_to_retry_store' : 'empty_shuttle_to_retry_retrieve')}
      scene="stacker_shuttle_empty"
      sceneLabel="Stacker shuttle empty"
    />
  );
}

/** Goes on also when the shuttle hasn't got home: the next steps check on it. */
export function StackerHomeShuttle({
  recoveryMap,
  routeUpdateActions,
  recoveryCommands,
}: RecoveryRouteProps): ReactElement {
  const { t } = useTranslation('error_recovery');
  const isClearing = recoveryMap.step === 'clear-track-of-obstructions';

  async function homeShuttle(): Promise<void> {
    const next = getNeighbour(recoveryMap, 1);
    const hasTried = await routeUpdateActions.moveRobot(() =>
      recoveryCommands.homeShuttle().catch(error => {
        // Nothing has been tried then, and the user is back at this step.
        if (isDocumentedMutationError(error)) throw error;
      }),
    );
    if (hasTried) await routeUpdateActions.proceedToRouteAndStep(next.route, next.step);
  }

  return (
    <InstructionView
      routeUpdateActions={routeUpdateActions}
      headline={t(isClearing ? 'clear_track_of_obstructions' : 'prepare_track_for_homing')}
      message={
        <StepText>
          {t.rich(isClearing ? 'clear_track_of_obstructions_and_close_door' : 'carefully_clear_track', {
            block: <p />,
          })}
        </StepText>
      }
      scene="ZevoStacker_ClearObstructions"
      primaryButton={{
        primaryBtnTextOverride: t('home_now'),
        primaryBtnOnClick: () => void homeShuttle(),
      }}
    />
  );
}

export function StackerReengageLatch({
  routeUpdateActions,
  recoveryCommands,
}: RecoveryRouteProps): ReactElement {
  const { t } = useTranslation('error_recovery');
  const [isClosing, setIsClosing] = useState(false);

  function closeLatch(): void {
    setIsClosing(true);
    recoveryCommands
      .closeLabwareLatch()
      .then(routeUpdateActions.proceedNextStep)
      // The failure is on show already.
      .catch(() => setIsClosing(false));
  }

  return (
    <InstructionView
      routeUpdateActions={routeUpdateActions}
      headline={t('prepare_for_stacker_latch_reengage')}
      message={t('stacker_latch_will_reengage')}
      scene="zevo_stacker_reengage_latch"
      sceneLabel="Visual preview of re-engaging the Zevo Stacker latch"
      primaryButton={{
        primaryBtnTextOverride: t('re_engage_latch'),
        primaryBtnOnClick: closeLatch,
        primaryBtnDisabled: isClosing,
        isLoadingPrimaryBtnAction: isClosing,
      }}
    />
  );
}

export function StackerLoadShuttle({ routeUpdateActions }: RecoveryRouteProps): ReactElement {
  const { t } = useTranslation('error_recovery');
  return (
    <InstructionView
      routeUpdateActions={routeUpdateActions}
      headline={t('load_labware_shuttle_onto_track')}
      message={t('take_any_necessary_precautions_before_loading_shuttle')}
      scene="ZevoStacker_InstallShuttle"
    />
  );
}

export function StackerShuttleLwInfo(props: RecoveryRouteProps): ReactElement {
  const { t } = useTranslation('error_recovery');
  const { proceedNextStep, goBackPrevStep } = props.routeUpdateActions;
  return (
    <RecoveryTwoColumnContentWrapper
      footerDetails={{ primaryBtnOnClick: proceedNextStep, secondaryBtnOnClick: goBackPrevStep }}
    >
      <LeftColumnLabwareInfo
        {...props}
        title={t('load_labware_into_labware_shuttle')}
        type="location"
        layout="default"
        showQuantity={false}
      />
      <RightColumnAnimation scene="ZevoStacker_LoadLabwareOnShuttle" />
    </RecoveryTwoColumnContentWrapper>
  );
}

export function StackerFillHopper(props: RecoveryRouteProps): ReactElement {
  const { t } = useTranslation('error_recovery');
  const { proceedNextStep, goBackPrevStep } = props.routeUpdateActions;
  return (
    <RecoveryTwoColumnContentWrapper
      footerDetails={{ primaryBtnOnClick: proceedNextStep, secondaryBtnOnClick: goBackPrevStep }}
    >
      <LeftColumnLabwareInfo
        {...props}
        title={t('ensure_stacker_has_labware')}
        bannerText={t('make_sure_loaded_correct_number_of_labware_stacker')}
        type="location"
        layout="stacked"
      />
      <RightColumnAnimation scene="ZevoStacker_FillHopper" />
    </RecoveryTwoColumnContentWrapper>
  );
}
