import type { ReactElement } from 'react';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import type { RecoveryRouteProps } from '../core/recovery-props.ts';
import { RecoveryAlertContent } from './kit/RecoveryContentWrapper.tsx';
import { useOnceTipsAreKnown } from './useOnceTipsAreKnown.ts';

/** Cancels the run as soon as it is known that no pipette holds tips. Where one does, they are removed first. */
export function CancelRunConfirmation(props: RecoveryRouteProps): ReactElement {
  const { t } = useTranslation('error_recovery');
  const { routeUpdateActions, recoveryCommands, tipStatusUtils } = props;
  const cancelRun = () => void recoveryCommands.cancelRun();
  const { isWaiting, request } = useOnceTipsAreKnown(
    tipStatusUtils,
    () => {
      if (tipStatusUtils.areTipsAttached) void routeUpdateActions.proceedToRouteAndStep('drop-tip');
      else cancelRun();
    },
    // Nothing may keep a user from cancelling.
    cancelRun,
  );
  return (
    <RecoveryAlertContent
      title={t('are_you_sure_you_want_to_cancel')}
      text={t('if_tips_are_attached')}
      footerDetails={{
        primaryBtnTextOverride: t('confirm'),
        primaryBtnOnClick: request,
        isLoadingPrimaryBtnAction: isWaiting,
        secondaryBtnOnClick: routeUpdateActions.goBackPrevStep,
      }}
    />
  );
}
