/*
 * Shows a waiting step with one button that vents the vacuum module and, only once that has
 * succeeded, moves on to the next step of the current route.
 */
import type { ReactElement } from 'react';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import type { RecoveryRouteProps } from '../core/recovery-props.ts';
import { TwoColTextAndFailedStepNextStep } from '../screens/kit/TwoColTextAndFailedStepNextStep.tsx';

export function VacuumVentAndWait(props: RecoveryRouteProps): ReactElement {
  const { t } = useTranslation('error_recovery');
  const { routeUpdateActions, recoveryCommands } = props;
  async function vent(): Promise<void> {
    // moveRobot gets the command itself, not a started call, so venting begins inside it. On a
    // falsy result the route is left alone here.
    if (await routeUpdateActions.moveRobot(recoveryCommands.ventVacuumModule)) {
      await routeUpdateActions.proceedNextStep();
    }
  }
  return (
    <TwoColTextAndFailedStepNextStep
      {...props}
      leftColTitle={t('vent_and_wait_title')}
      leftColBodyText={t('vent_and_wait_message')}
      primaryBtnCopy={t('continue')}
      primaryBtnOnClick={() => void vent()}
    />
  );
}
