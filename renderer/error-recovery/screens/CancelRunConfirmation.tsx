import { type ReactElement, useEffect, useEffectEvent, useState } from 'react';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import type { RecoveryRouteProps } from '../core/recovery-props.ts';
import { RecoveryAlertContent } from './kit/RecoveryContentWrapper.tsx';

export function CancelRunConfirmation(props: RecoveryRouteProps): ReactElement {
  const { t } = useTranslation('error_recovery');
  const { showBtnLoadingState, handleCancelRunClick } = useCancelRunConfirmation(props);
  return (
    <RecoveryAlertContent
      title={t('are_you_sure_you_want_to_cancel')}
      text={t('if_tips_are_attached')}
      footerDetails={{
        primaryBtnTextOverride: t('confirm'),
        primaryBtnOnClick: handleCancelRunClick,
        isLoadingPrimaryBtnAction: showBtnLoadingState,
        secondaryBtnOnClick: props.routeUpdateActions.goBackPrevStep,
      }}
    />
  );
}

/** Cancels the run as soon as it is known that no pipette holds tips. Where one does, they are removed first. */
function useCancelRunConfirmation({
  tipStatusUtils: { isTipStatusKnown, isLoadingTipStatus, areTipsAttached, determineTipStatus },
  routeUpdateActions,
  recoveryCommands,
}: RecoveryRouteProps): { showBtnLoadingState: boolean; handleCancelRunClick: () => void } {
  const [isRequested, setIsRequested] = useState(false);
  const isReady = isTipStatusKnown && !isLoadingTipStatus;

  const goOn = useEffectEvent(() => {
    if (areTipsAttached) void routeUpdateActions.proceedToRouteAndStep('drop-tip');
    else void recoveryCommands.cancelRun();
  });
  useEffect(() => {
    if (isRequested && isReady) goOn();
  }, [isRequested, isReady]);

  return {
    showBtnLoadingState: isRequested && !isReady,
    handleCancelRunClick: () => {
      setIsRequested(true);
      // Users who only come to cancel have passed by the check.
      if (!isTipStatusKnown && !isLoadingTipStatus) void determineTipStatus();
    },
  };
}
