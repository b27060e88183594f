import type { ReactElement } from 'react';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { StepText } from '#renderer/wizards/frame/step-parts.tsx';
import type { RecoveryRouteProps } from '../core/recovery-props.ts';
import { InstructionView } from './InstructionView.tsx';

export function VacuumCheckCollar({ routeUpdateActions }: RecoveryRouteProps): ReactElement {
  const { t } = useTranslation('error_recovery');
  return (
    <InstructionView
      routeUpdateActions={routeUpdateActions}
      headline={t('check_collar')}
      message={t('proper_seal_required')}
      scene="Vacuum_CheckCollar"
    />
  );
}

export function VacuumCheckTubeConnections({ routeUpdateActions }: RecoveryRouteProps): ReactElement {
  const { t } = useTranslation('error_recovery');
  return (
    <InstructionView
      routeUpdateActions={routeUpdateActions}
      headline={t('check_tube_connections')}
      message={t('tubes_must_be_secured')}
      notificationHeader={t('push_tube')}
      scene="Vacuum_CheckConnections"
    />
  );
}

export function VacuumDisconnectEmptyCarboy({ routeUpdateActions }: RecoveryRouteProps): ReactElement {
  const { t } = useTranslation('error_recovery');
  return (
    <InstructionView
      routeUpdateActions={routeUpdateActions}
      headline={t('disconnect_and_empty_carboy')}
      message={<StepText>{t.rich('carefully_unscrew_and_empty_carboy', { block: <p /> })}</StepText>}
      scene="Vacuum_DetachCarboyCap"
    />
  );
}

export function VacuumReconnectWasteTube({ routeUpdateActions }: RecoveryRouteProps): ReactElement {
  const { t } = useTranslation('error_recovery');
  return (
    <InstructionView
      routeUpdateActions={routeUpdateActions}
      headline={t('reconnect_waste_tube_to_carboy')}
      message={t('secure_connection_needed')}
      scene="Vacuum_AttachCarboyCap"
    />
  );
}
