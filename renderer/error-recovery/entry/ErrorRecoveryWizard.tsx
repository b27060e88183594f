/*
 * Frames the current recovery screen in a modal, with a heading and a switch for the error
 * details. The route and step in the props decide which screen is shown, but a door that is open
 * where it must not be takes precedence over both. The frame keeps no place in the flow itself:
 * its one piece of state is whether the details are shown.
 */
import { type ReactElement, useEffect, useEffectEvent, useState } from 'react';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import type { RecoveryRouteProps } from '../core/recovery-props.ts';
import { getRecoveryScreen } from '../routes/recovery-screens.ts';
import { RecoveryDoorOpen } from '../screens/DoorViews.tsx';
import { ErrorDetailsModal } from '../screens/ErrorDetailsModal.tsx';
import { RecoveryInterventionModal } from '../screens/kit/RecoveryInterventionModal.tsx';

/** Leads a user out of an error. */
export function ErrorRecoveryWizard(props: RecoveryRouteProps): ReactElement {
  const { t } = useTranslation('error_recovery');
  const { recoveryMap, doorStatusUtils, hasLaunchedRecovery, isOnDevice, analytics } = props;
  const { route, step } = recoveryMap;
  const [areDetailsShown, setAreDetailsShown] = useState(false);
  const toggleDetails = () => setAreDetailsShown(!areDetailsShown);

  // An effect event sees the newest analytics function without being a dependency. Views are thus
  // reported when the details open, and again when route or step changes while they are open, but
  // not on every render.
  const report = useEffectEvent(analytics.reportViewErrorDetailsEvent);
  useEffect(() => {
    if (areDetailsShown) report(route, step);
  }, [areDetailsShown, route, step]);

  const isDoorInTheWay = doorStatusUtils.isProhibitedDoorOpen;
  // The large modal is for the tip dropping screens after the opening question. With the door in
  // the way the small one is used, even in the middle of dropping tips.
  const isDroppingTips = !isDoorInTheWay && route === 'drop-tip' && step !== 'begin-removal';
  const desktopType = isDroppingTips ? 'desktop-large' : 'desktop-small';
  // The door view is another component in the same place, so the screen of the step is unmounted
  // while the door is open and starts afresh once it is closed.
  const Screen = isDoorInTheWay ? RecoveryDoorOpen : getRecoveryScreen(recoveryMap);
  return (
    <RecoveryInterventionModal
      desktopType={desktopType}
      isOnDevice={isOnDevice}
      titleHeading={
        <StyledText as="h1" desktopStyle="bodyLargeSemiBold" oddStyle="level4HeaderBold">
          {t(hasLaunchedRecovery ? 'recovery_mode' : 'cancel_run')}
        </StyledText>
      }
      iconName="information"
      iconHeading={
        <StyledText as="span" desktopStyle="bodyDefaultSemiBold" oddStyle="bodyTextSemiBold">
          {t('view_error_details')}
        </StyledText>
      }
      iconHeadingOnClick={toggleDetails}
    >
      {areDetailsShown && (
        <ErrorDetailsModal {...props} toggleModal={toggleDetails} desktopType={desktopType} />
      )}
      {/* Routes share screens, which begin anew in each step. */}
      <Screen key={`${route}/${step}`} {...props} />
    </RecoveryInterventionModal>
  );
}
