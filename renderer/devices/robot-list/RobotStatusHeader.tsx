/*
 * Shows who a robot is and what it does. Name, model and whether it is local come as props, while
 * access control, network interfaces and the current run are asked of the robot by hooks.
 * ConnectionIcon compares the addresses that the robot reports with those that discovery has found
 * healthy. CurrentRun goes from the run id to the run, and from there to the protocol. Both draw
 * nothing as long as they have nothing certain to show.
 */
import type { ReactElement } from 'react';
import { Link } from 'react-router';
import { Chip } from '#components/choices/Chip.tsx';
import { Icon } from '#components/icons/Icon.tsx';
import { Tooltip } from '#components/pointer/Tooltip.tsx';
import { useHoverTooltip } from '#components/pointer/useHoverTooltip.ts';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { linkTextClass } from '#components/styles/text-styles.ts';
import { QUILLMARK_USB } from '#contract/robot-address.ts';
import { useAccessControlEnabledQuery } from '#core/data/access-queries.ts';
import { useNotifyRunQuery } from '#core/data/notified-queries.ts';
import { useProtocolQuery } from '#core/data/protocol-queries.ts';
import { RUN_STATUS_POLL_MS, useCurrentRunId } from '#core/data/run-status-hooks.ts';
import { listRobotAddresses } from '#core/robots/discovered-robots.ts';
import { getRobotPath } from '#core/robots/robot-path.ts';
import { getRunStatusText } from '#core/runs/run-status-text.ts';
import { useAppSelector } from '#core/store/hooks.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { useRobotNetworkInterfaces } from '#renderer/robot-settings/network-interfaces.ts';
import styles from './RobotStatusHeader.module.css';

/**
 * How often ConnectionIcon asks for the interfaces, in milliseconds.
 */
const INTERFACES_POLL_MS = 5000;
/**
 * In characters, with the three dots of a shortened name included.
 */
const LONGEST_PROTOCOL_NAME = 68;

interface RobotStatusHeaderProps {
  name: string;
  /** Whether the robot hangs directly on this computer. */
  local: boolean | null;
  /** As users know it. */
  robotModel: string;
  /** Where the robot's name leads. */
  pagePath?: string;
}

/** Who a robot is, how it is connected, and what it does right now. */
export function RobotStatusHeader({
  name,
  local,
  robotModel,
  pagePath,
}: RobotStatusHeaderProps): ReactElement {
  const { t } = useTranslation('device_details');
  // Without an answer, be it still on its way or failed, there is no chip. An answer whose inner
  // data is null throws here while drawing, which RobotCard catches to show its faulty card
  // instead.
  const hasAccessControl = useAccessControlEnabledQuery().data?.data.accessControlEnabled === true;
  return (
    <div className={styles.header}>
      <div className={styles.robot}>
        <StyledText as="p" desktopStyle="captionRegular" className={styles.model}>
          {robotModel}
        </StyledText>
        <div className={styles.name_line}>
          <StyledText as="h2" desktopStyle="bodyLargeSemiBold" className={styles.name} title={name}>
            {pagePath === undefined ? name : <Link to={pagePath}>{name}</Link>}
          </StyledText>
          <ConnectionIcon robotName={name} isLocal={local === true} />
          {hasAccessControl && <Chip type="info" chipSize="small" hasIcon={false} text={t('tallyguard')} />}
        </div>
      </div>
      <CurrentRun robotName={name} />
    </div>
  );
}

/**
 * Shows one way of connection even if several work. The order decides: Ethernet, then Wi-Fi, then
 * USB, so a robot that is healthy by both cable network and Wi-Fi gets the Ethernet icon. If none
 * of them holds, there is no icon and no link to the network settings.
 */
function ConnectionIcon({
  robotName,
  isLocal,
}: {
  robotName: string;
  isLocal: boolean;
}): ReactElement | null {
  const { t } = useTranslation('device_settings');
  const [targetProps, tooltipProps] = useHoverTooltip({ placement: 'top' });
  const { ethernet, wifi } = useRobotNetworkInterfaces({ refetchInterval: INTERFACES_POLL_MS });
  const addresses = useAppSelector(state => listRobotAddresses(state, robotName));
  // An address that the robot reports is not enough: discovery must know the same one for this
  // robot, with a health status of ok.
  const isHealthy = (address: string | null | undefined) =>
    addresses.some(({ ip, healthStatus }) => ip === address && healthStatus === 'ok');

  let icon: 'ethernet' | 'wifi' | 'usb';
  if (isHealthy(ethernet?.ipAddress)) icon = 'ethernet';
  else if (isHealthy(wifi?.ipAddress)) icon = 'wifi';
  else if (isLocal || isHealthy(QUILLMARK_USB)) icon = 'usb';
  else return null;

  // For Ethernet and Wi-Fi the icon's name is also the key of its text; USB alone needs another
  // key.
  const text = t(icon === 'usb' ? 'wired_usb' : icon);
  return (
    <>
      <Link
        to={`${getRobotPath(robotName)}/robot-settings/networking`}
        className={styles.connection}
        {...targetProps}
      >
        <Icon name={icon} size="1rem" role="img" aria-label={text} />
      </Link>
      <Tooltip tooltipProps={tooltipProps}>{text}</Tooltip>
    </>
  );
}

/**
 * Tells the protocol and status of the current run, with a link to it.
 */
function CurrentRun({ robotName }: { robotName: string }): ReactElement | null {
  const { t } = useTranslation(['run_details', 'devices_landing']);
  // Asked again at the usual pace for run statuses, so the status text follows the run.
  const run = useNotifyRunQuery(useCurrentRunId(), { refetchInterval: RUN_STATUS_POLL_MS }).data?.data;
  // A protocol once fetched does not turn stale, so the polling of the run does not fetch it again
  // and again.
  const protocol = useProtocolQuery(run?.protocolId, { staleTime: Infinity }).data?.data;
  // A run without a protocol gets a fixed text. Otherwise the name in the metadata goes first,
  // then the name of the first file. While the protocol is still loading the name is undefined,
  // and the check below keeps the whole block away until it is there.
  const protocolName =
    run?.protocolId == null
      ? t('run_without_protocol')
      : (protocol?.metadata.protocolName ?? protocol?.files[0]?.name);
  if (!run || !protocolName) return null;

  // An idle run has not been started, so its link leads to the setup; with any other status it
  // leads to the preview.
  const tab = run.status === 'idle' ? 'setup' : 'run-preview';
  return (
    <div className={styles.run}>
      <StyledText as="p" desktopStyle="bodyDefaultRegular" title={protocolName}>
        {shorten(protocolName)}; {getRunStatusText(run.status, t).toLowerCase()}
      </StyledText>
      <Link
        to={`${getRobotPath(robotName)}/protocol-runs/${run.id}/${tab}`}
        className={linkTextClass('link')}
      >
        {t('devices_landing:go_to_run')}
      </Link>
    </div>
  );
}

/**
 * The result is at most 68 characters long: a name of 68 stays whole, one of 69 is cut to its
 * first 65 and gets three dots.
 */
function shorten(name: string): string {
  return name.length > LONGEST_PROTOCOL_NAME ? `${name.slice(0, LONGEST_PROTOCOL_NAME - 3)}...` : name;
}
