/*
 * Offers two ways to look into a robot's trouble: its Jupyter notebooks, opened in a new window,
 * and its logs, which can be downloaded or made more detailed. The notebook button depends on the
 * robot's access control as well as on the caller. The log part reports through toasts and keeps
 * no state of its own; its button follows the download mutation, and its switch follows the log
 * level query.
 */
import type { ReactElement } from 'react';
import { ExternalLink } from '#components/buttons/ExternalLink.tsx';
import { TertiaryButton } from '#components/buttons/TertiaryButton.tsx';
import { Tooltip } from '#components/pointer/Tooltip.tsx';
import { useHoverTooltip } from '#components/pointer/useHoverTooltip.ts';
import { useDocumentationState } from '#core/access/useDocumentationState.ts';
import { ANALYTICS_JUPYTER_OPEN } from '#core/analytics/event-names.ts';
import { useTrackEvent } from '#core/analytics/useTrackEvent.ts';
import { useAccessControlEnabledQuery } from '#core/data/access-queries.ts';
import { useLocalLogLevelQuery } from '#core/data/system-queries.ts';
import { usePostLogLevelMutation } from '#core/data/system-writes.ts';
import { useFailureToast } from '#core/frame/failures.ts';
import { useToaster } from '#core/frame/toaster-context.ts';
import { isFileSaveCanceledError } from '#core/helpers/file-save.ts';
import { useDiscoveredRobot } from '#core/robots/hooks.ts';
import { Setting, ToggleSetting } from '#core/settings/Setting.tsx';
import { JUPYTER_HELP_URL } from '#core/web-addresses.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { useDownloadRobotLogs } from '../../devices/robot-downloads.ts';
import { SectionHeading } from './setting-rows.tsx';

const JUPYTER_PORT = 48888;

/** Opens the notebooks on the robot, which know of no logins. */
export function OpenJupyterControl({
  robotName,
  disabled,
}: {
  robotName: string;
  disabled: boolean;
}): ReactElement {
  const { t } = useTranslation('device_settings');
  const trackEvent = useTrackEvent();
  const [targetProps, tooltipProps] = useHoverTooltip({ placement: 'top' });
  const ip = useDiscoveredRobot(robotName)?.ip ?? '';
  // Becomes true once the query has answered with an explicit true. It then disables the button
  // and puts the tooltip in place that says why; when disabled comes from the caller, there is no
  // tooltip.
  const isProtected = useAccessControlEnabledQuery().data?.data.accessControlEnabled === true;

  // With noopener the notebook page gets no reference back to this window.
  function open(): void {
    trackEvent({ name: ANALYTICS_JUPYTER_OPEN, properties: {} });
    window.open(`http://${ip}:${JUPYTER_PORT}`, '_blank', 'noopener');
  }

  return (
    <Setting
      title={t('jupyter_notebook')}
      description={t('jupyter_notebook_description')}
      control={
        <>
          <span {...targetProps}>
            <TertiaryButton disabled={disabled || isProtected} onClick={open}>
              {t('launch_jupyter_notebook')}
            </TertiaryButton>
          </span>
          {isProtected && (
            <Tooltip tooltipProps={tooltipProps}>
              {t('jupyter_notebook_unavailable_when_tgs_enabled')}
            </Tooltip>
          )}
        </>
      }
    >
      <ExternalLink href={JUPYTER_HELP_URL}>{t('jupyter_notebook_link')}</ExternalLink>
    </Setting>
  );
}

export function Troubleshooting({ robotName }: { robotName: string }): ReactElement {
  const { t } = useTranslation(['device_settings', 'device_details']);
  const { makeToast, eatToast } = useToaster();
  const showFailure = useFailureToast();
  const { mutateAsync: download, isPending, canDownload } = useDownloadRobotLogs(robotName);
  const { data: level, isLoading, isError } = useLocalLogLevelQuery();
  // The switch doesn't show the value being written, unlike those in robot-setting-toggles.ts: it
  // changes when the log level query brings another level.
  const { postLogLevel } = usePostLogLevelMutation(useDocumentationState(), { onError: showFailure });
  // Two levels count as on, but the switch writes only debug or warning. A robot at info therefore
  // shows on, one click sets it to warning, and the next sets debug, not info. Without a known
  // level this is false, and the switch is disabled while the query loads or has failed, so no
  // level is written on a guess.
  const isDebugging = level?.log_level === 'info' || level?.log_level === 'debug';

  // A download can end in success, in failure or in the user cancelling the save, and the progress
  // toast has to go in all three.
  async function downloadLogs(): Promise<void> {
    // With its timeout disabled the toast stays until it is removed by this id.
    const toastId = makeToast(t('downloading_logs'), 'info', {
      disableTimeout: true,
      icon: { name: 'qm-spinner', spin: true },
    });
    try {
      // A failure can come back as a value as well as by rejection. Throwing it sends both to the
      // same catch and skips the success toast.
      const { failure } = await download({});
      if (failure !== null) throw failure;
      makeToast(t('device_details:files_successfully_downloaded'), 'success');
    } catch (error) {
      // Cancelling the save is the user's own choice, so it isn't shown as a failure.
      if (!isFileSaveCanceledError(error)) showFailure(error);
    } finally {
      eatToast(toastId);
    }
  }

  return (
    <>
      <SectionHeading>{t('troubleshooting')}</SectionHeading>
      <Setting
        title={t('download_logs')}
        control={
          <TertiaryButton
            data-testid="RobotSettings_Troubleshooting_Download"
            disabled={!canDownload || isPending}
            onClick={downloadLogs}
          >
            {t('download_logs')}
          </TertiaryButton>
        }
      />
      <div style={{ marginTop: '1rem' }}>
        <ToggleSetting
          title={t('debug_logging')}
          description={t('debug_logging_description')}
          label="debug_logs_enabled"
          isOn={isDebugging}
          disabled={isLoading || isError}
          onToggle={() => postLogLevel(isDebugging ? 'warning' : 'debug')}
        />
      </div>
    </>
  );
}
