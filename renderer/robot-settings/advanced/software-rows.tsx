/*
 * Shows which software the robot runs and lets the user replace it. The robot comes from discovery
 * by name, and a value that can't be found is replaced by a text for unknown. What the store says
 * about updates decides between a banner and a reinstall button, and whether a file may be used.
 * An update from a file passes through state first: the chosen path is kept until the access check
 * has loaded, and an effect then starts the update and opens its dialog.
 */
import { type ChangeEvent, type ReactElement, useEffect, useRef, useState } from 'react';
import { ExternalLink } from '#components/buttons/ExternalLink.tsx';
import { TertiaryButton } from '#components/buttons/TertiaryButton.tsx';
import { Banner } from '#components/notices/Banner.tsx';
import { Tooltip } from '#components/pointer/Tooltip.tsx';
import { useHoverTooltip } from '#components/pointer/useHoverTooltip.ts';
import { LayoutBox } from '#components/primitives/LayoutBox.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { appShellRemote } from '#core/bridge/remote.ts';
import { isRunTerminal } from '#core/data/run-status.ts';
import { useCurrentRunRecord } from '#core/data/run-status-hooks.ts';
import { getRobotUpdateDisplayInfo } from '#core/robot-update/offers.ts';
import { useDiscoveredRobot, useIsZevo } from '#core/robots/hooks.ts';
import {
  getRobotApiVersion,
  robotFirmwareVersionOf,
  robotProtocolApiRangeOf,
  robotSerialNumberOf,
} from '#core/robots/robot-software.ts';
import { Setting } from '#core/settings/Setting.tsx';
import { useAppSelector } from '#core/store/hooks.ts';
import { APP_RELEASES_URL, ROBOT_RELEASE_NOTES_URL_BASE } from '#core/web-addresses.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { showRobotUpdateModal } from '../update/robot-update-dialog.tsx';
import { UpdateRobotBanner } from '../update/UpdateRobotBanner.tsx';
import { useRobotUpdateWithAccessCheck } from '../update/useRobotUpdateWithAccessCheck.ts';

/**
 * Shows either the update banner above the row or the reinstall button within it, never both.
 */
export function RobotServerVersion({ robotName }: { robotName: string }): ReactElement {
  const { t } = useTranslation(['device_settings', 'shared', 'branded']);
  const robot = useDiscoveredRobot(robotName);
  const isZevo = useIsZevo(robotName);
  const { autoUpdateAction } = useAppSelector(state => getRobotUpdateDisplayInfo(state, robotName));
  const version = robot && getRobotApiVersion(robot);
  // Reinstall is the one action that counts as up to date. With any other the banner stands above
  // the row and the button is gone. The button also needs a discovered robot, as the dialog is
  // opened with it.
  const isUpToDate = autoUpdateAction === 'reinstall';
  return (
    <>
      {!isUpToDate && <UpdateRobotBanner robot={robot} marginBottom="1rem" />}
      <Setting
        title={t('robot_server_version')}
        description={version === null ? t('robot_settings_advanced_unknown') : `v${version}`}
        control={
          robot &&
          isUpToDate && (
            <LayoutBox alignItems="center" gap="1rem">
              <StyledText desktopStyle="bodyDefaultRegular">{t('up_to_date')}</StyledText>
              <TertiaryButton onClick={() => showRobotUpdateModal(robot)}>{t('reinstall')}</TertiaryButton>
            </LayoutBox>
          )
        }
      >
        {isZevo && (
          <StyledText as="p" desktopStyle="bodyDefaultRegular">
            {t('branded:robot_server_version_qm3_description')}
          </StyledText>
        )}
        <StyledText as="p" desktopStyle="bodyDefaultRegular">
          {t('shared:view_latest_release_notes')}{' '}
          <ExternalLink href={ROBOT_RELEASE_NOTES_URL_BASE}>{t('shared:github')}</ExternalLink>
        </StyledText>
      </Setting>
    </>
  );
}

/**
 * Lists three facts about the robot. A null, false or empty value is replaced by the text for
 * unknown at the end, so the steps before needn't agree on how they say that something is missing.
 */
export function RobotInformation({ robotName }: { robotName: string }): ReactElement {
  const { t } = useTranslation('device_settings');
  const robot = useDiscoveredRobot(robotName);
  // Without a robot the empty object leaves both undefined, and the defaults make them null, so a
  // single comparison with null covers that case and a range with no known ends.
  const { min = null, max = null } = robot ? robotProtocolApiRangeOf(robot) : {};
  // A range from 2.0 to 2.15 reads "v2.0 - v2.15"; with both ends at 2.15 it is just "v2.15". If
  // either end is null the result is false, which is then shown as unknown.
  const range = min !== null && max !== null && (min === max ? `v${min}` : `v${min} - v${max}`);
  // The titles also serve as React keys, so they have to differ from one another.
  const values: [title: string, value: string | null | false][] = [
    [t('robot_serial_number'), robot && robotSerialNumberOf(robot)],
    [t('firmware_version'), robot && robotFirmwareVersionOf(robot)],
    [t('supported_protocol_api_versions'), range],
  ];
  return (
    <LayoutBox flexWrap="wrap" gap="1rem 4rem">
      {values.map(([title, value]) => (
        <div key={title}>
          <StyledText as="h2" desktopStyle="bodyDefaultSemiBold">
            {title}
          </StyledText>
          <StyledText as="p" desktopStyle="bodyDefaultRegular">
            {value || t('robot_settings_advanced_unknown')}
          </StyledText>
        </div>
      ))}
    </LayoutBox>
  );
}

/** Updates the robot from a file of the user's own. */
export function UpdateRobotSoftware({ robotName }: { robotName: string }): ReactElement {
  const { t } = useTranslation(['device_settings', 'branded']);
  // The file input is hidden, and the visible button opens its file chooser by clicking it through
  // this ref.
  const fileInput = useRef<HTMLInputElement>(null);
  // The target props go on a span around the button, since a disabled button may not report
  // hovering, and that is just when the reason has to be shown.
  const [targetProps, tooltipProps] = useHoverTooltip({ placement: 'top' });
  const { updateFromFileDisabledReason: reason } = useAppSelector(state =>
    getRobotUpdateDisplayInfo(state, robotName),
  );
  const currentRun = useCurrentRunRecord()?.data ?? null;
  // No current run counts as not going. A run that is going disables the button but brings no
  // tooltip, as the tooltip shows only the store's reason.
  const isRunGoing = currentRun !== null && !isRunTerminal(currentRun.status);
  const { isLoading, startUpdate } = useRobotUpdateWithAccessCheck(robotName);
  // The path of the chosen file from the moment it is known until the update is started; null when
  // nothing is waiting.
  const [pendingFile, setPendingFile] = useState<string | null>(null);

  // Has no dependency list, so it runs after each render with the current isLoading and
  // startUpdate. A file chosen while the check is loading waits here until that is done. The path
  // is cleared before the start, so the next pass returns early and the same file isn't started
  // twice. The dialog opens only if startUpdate returns a truthy value.
  useEffect(() => {
    if (pendingFile === null || isLoading) return;
    setPendingFile(null);
    if (startUpdate(pendingFile)) showRobotUpdateModal({ name: robotName });
  });

  // The file is taken out first, because clearing the input's value also empties its list of
  // files.
  async function choose({ currentTarget }: ChangeEvent<HTMLInputElement>): Promise<void> {
    const file = currentTarget.files?.[0];
    // The same file can be chosen again.
    currentTarget.value = '';
    // Nothing happens if no file was chosen, if updating from a file is ruled out, or if an
    // earlier file is still waiting; the earlier one is kept.
    if (!file || reason !== null || pendingFile !== null) return;
    // An empty path becomes null, which the effect takes as nothing to do.
    setPendingFile((await appShellRemote.getFilePathFrom(file)) || null);
  }

  return (
    <>
      <Setting
        title={t('update_robot_software')}
        description={t('branded:update_robot_software_description')}
        control={
          <>
            <span {...targetProps}>
              <TertiaryButton
                disabled={reason !== null || isRunGoing}
                onClick={() => fileInput.current?.click()}
              >
                {t('browse_file_system')}
              </TertiaryButton>
            </span>
            {reason && <Tooltip tooltipProps={tooltipProps}>{t(reason)}</Tooltip>}
            <input
              ref={fileInput}
              type="file"
              hidden
              disabled={reason !== null}
              data-testid="UpdateRobotSoftware_fileInput"
              onChange={choose}
            />
          </>
        }
      >
        <ExternalLink href={APP_RELEASES_URL}>{t('branded:update_robot_software_link')}</ExternalLink>
      </Setting>
      <Banner type="warning" marginTop="1rem">
        {t('you_should_not_downgrade')}
      </Banner>
    </>
  );
}
