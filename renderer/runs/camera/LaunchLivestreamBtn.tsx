/*
 * A button that asks the shell to open the live video of a robot, addressed by the hostname of the
 * current API host. Without a host the button is disabled, and over USB a click brings a snackbar
 * instead of a window. Usage is reported just for launches that reach the dispatch.
 */
import type { ReactElement } from 'react';
import { SecondaryButton } from '#components/buttons/SecondaryButton.tsx';
import { Icon } from '#components/icons/Icon.tsx';
import { openCameraStream } from '#contract/actions/shell.ts';
import { QUILLMARK_USB } from '#contract/robot-address.ts';
import { RUN_RECORD_PHOTO_SOURCE } from '#core/analytics/robot-analytics.ts';
import { useCameraAnalytics } from '#core/analytics/useCameraAnalytics.ts';
import { useApiHost } from '#core/api/host-context.ts';
import { useToaster } from '#core/frame/toaster-context.ts';
import { useRobotType } from '#core/robots/hooks.ts';
import { useAppDispatch } from '#core/store/hooks.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import styles from './RunCamera.module.css';

/** Opens the window with the live video of a run. */
export function LaunchLivestreamBtn({
  runId,
  robotName,
}: {
  runId: string;
  robotName: string;
}): ReactElement {
  const { t } = useTranslation(['run_details', 'branded']);
  const dispatch = useAppDispatch();
  const { makeSnackbar } = useToaster();
  const hostname = useApiHost()?.hostname;
  const { reportLiveFeedUsage } = useCameraAnalytics({
    robotType: useRobotType(robotName),
    source: RUN_RECORD_PHOTO_SOURCE,
  });

  function launch(): void {
    // Also narrows hostname to a string for the calls below; the disabled button covers the same
    // case for the user.
    if (hostname === undefined) return;
    // Has to come before the dispatch: live video needs the robot on a network, as the message
    // tells the user.
    if (hostname === QUILLMARK_USB) {
      makeSnackbar(t('connect_to_network_for_live_camera'));
      return;
    }
    const windowTitle = t('branded:livestream_window_title', { robotName });
    dispatch(openCameraStream({ hostname, robotName, windowTitle }));
    reportLiveFeedUsage({ runId });
  }
  return (
    <SecondaryButton type="button" className={styles.live} disabled={hostname === undefined} onClick={launch}>
      {t('live_camera')}
      <Icon name="open-in-new" size="1rem" />
    </SecondaryButton>
  );
}
