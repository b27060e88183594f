import { type ReactElement, useEffect, useEffectEvent, useState } from 'react';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { InterventionHeadline } from '#renderer/runs/interventions/kit/InterventionContent.tsx';
import { getRecoveryOptions } from '../core/error-kinds.ts';
import type { RecoveryRouteProps } from '../core/recovery-props.ts';
import type { RecoveryOption } from '../core/route-map.ts';
import { RecoverySingleColumnContentWrapper } from './kit/RecoveryContentWrapper.tsx';
import styles from './kit/recovery-kit.module.css';
import { RecoveryOptions } from './RecoveryOptions.tsx';

/** Where every recovery begins, and where it comes back to. */
export function SelectRecoveryOption(props: RecoveryRouteProps): ReactElement | null {
  const { t } = useTranslation('error_recovery');
  const { errorKind, failedCommand, routeUpdateActions, currentRecoveryOptionUtils, analytics } = props;
  const options = getRecoveryOptions(errorKind, failedCommand.byRunRecord.commandType);
  const [selectedRoute, setSelectedRoute] = useState<RecoveryOption>(options[0]!);

  // Later steps depend on whether pipettes hold tips.
  const determineTipStatus = useEffectEvent(() => props.tipStatusUtils.determineTipStatus());
  useEffect(() => void determineTipStatus(), []);

  function goOn(route: RecoveryOption): void {
    analytics.reportActionSelectedEvent(route);
    currentRecoveryOptionUtils.setSelectedRecoveryOption(route);
    void routeUpdateActions.proceedToRouteAndStep(route);
  }
  const onlyOption = options.length === 1 ? options[0]! : null;
  const goOnAtOnce = useEffectEvent(goOn);
  useEffect(() => {
    if (onlyOption !== null) goOnAtOnce(onlyOption);
  }, [onlyOption]);
  if (onlyOption !== null) return null;

  return (
    <RecoverySingleColumnContentWrapper footerDetails={{ primaryBtnOnClick: () => goOn(selectedRoute) }}>
      <div className={styles.choices}>
        <InterventionHeadline>{t('choose_a_recovery_action')}</InterventionHeadline>
        <RecoveryOptions
          {...props}
          validRecoveryOptions={options}
          selectedRoute={selectedRoute}
          setSelectedRoute={setSelectedRoute}
        />
      </div>
    </RecoverySingleColumnContentWrapper>
  );
}
