/*
 * Draws the menu button of one robot and picks the entries by its status: a connectable robot can
 * run a protocol or be set up, any other can be explained or forgotten. The two menus are separate
 * components, so the run and busy hooks work only while the robot is connectable, and a change of
 * status drops the state of the menu that goes. The choice of a protocol is held one level above
 * them and survives that change. Both menus are drawn by Menu.
 */
import { type ReactElement, useState } from 'react';
import { createPortal } from 'react-dom';
import { useNavigate } from 'react-router';
import { OverflowBtn } from '#components/pointer/OverflowBtn.tsx';
import { PopupMenu, type PopupMenuEntry } from '#components/pointer/PopupMenu.tsx';
import { removeDiscoveredRobot } from '#contract/actions/discovery.ts';
import { useCurrentRunId } from '#core/data/run-status-hooks.ts';
import { getTopPortalEl } from '#core/frame/portals.tsx';
import { useIsRobotUpdateAvailable } from '#core/robot-update/offers.ts';
import { getRobotPath } from '#core/robots/robot-path.ts';
import { CONNECTABLE, type ViewableRobot } from '#core/robots/viewable-robot.ts';
import { useAppDispatch } from '#core/store/hooks.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { useIsRobotBusy } from '#renderer/run-setup/readiness/useIsRobotBusy.ts';
import { ConnectionTroubleshootingModal } from './ConnectionTroubleshootingModal.tsx';
import { useProtocolChoice } from './useProtocolChoice.tsx';

/** What can be done with a robot from the list. */
export function RobotOverflowMenu({ robot }: { robot: ViewableRobot }): ReactElement {
  // Not in the menu that it is opened from: the user goes on choosing while the robot is lost for a moment.
  const { chooseProtocol, protocolChoice } = useProtocolChoice(robot);
  return (
    <>
      {robot.status === CONNECTABLE ? (
        <ConnectableRobotMenu robot={robot} chooseProtocol={chooseProtocol} />
      ) : (
        <UnavailableRobotMenu robotName={robot.name} />
      )}
      {protocolChoice}
    </>
  );
}

/**
 * A robot with a current run offers its settings only. Without one, running a protocol comes first
 * and the settings follow.
 */
function ConnectableRobotMenu({
  robot,
  chooseProtocol,
}: {
  robot: ViewableRobot;
  chooseProtocol: () => void;
}): ReactElement {
  const { t } = useTranslation(['devices_landing', 'shared']);
  const navigate = useNavigate();
  // Like useIsRobotBusy below, this hook gets no robot name: it asks the robot of the surrounding
  // host provider, which therefore has to be the one in the robot prop.
  const hasRun = useCurrentRunId() !== null;
  const isUpdateAvailable = useIsRobotUpdateAvailable(robot.name);
  const isBusy = useIsRobotBusy({ poll: true });

  // Comes into play only if no update is available.
  const busyHint = isBusy ? t('shared:robot_is_busy') : null;
  // Either reason disables the entry, but only one is told, and the update goes first: a busy
  // robot with an update on offer shows the hint about the update.
  const runEntry: PopupMenuEntry = {
    text: t('run_a_protocol'),
    isDisabled: isUpdateAvailable || isBusy,
    hint: isUpdateAvailable ? t('shared:a_software_update_is_available') : busyHint,
    onClick: chooseProtocol,
  };
  // The divider separates the settings from the run entry, so it is left out when a run exists and
  // this entry stands alone.
  const settingsEntry: PopupMenuEntry = {
    text: t('robot_settings'),
    hasDividerAbove: !hasRun,
    onClick: () => navigate(`${getRobotPath(robot.name)}/robot-settings`),
  };
  return <Menu robotName={robot.name} entries={hasRun ? [settingsEntry] : [runEntry, settingsEntry]} />;
}

/**
 * Forgetting goes by name, through an action to the store, and asks for no confirmation here.
 */
function UnavailableRobotMenu({ robotName }: { robotName: string }): ReactElement {
  const { t } = useTranslation('devices_landing');
  const dispatch = useAppDispatch();
  // Held beside the menu, not in it. If the robot becomes connectable while the help is open, this
  // component is unmounted and the dialog goes with it.
  const [isHelpShown, setIsHelpShown] = useState(false);
  const entries: PopupMenuEntry[] = [
    { text: t('why_is_this_robot_unavailable'), onClick: () => setIsHelpShown(true) },
    { text: t('forget_unavailable_robot'), onClick: () => dispatch(removeDiscoveredRobot(robotName)) },
  ];
  return (
    <>
      <Menu robotName={robotName} entries={entries} />
      {isHelpShown &&
        createPortal(
          <ConnectionTroubleshootingModal onClose={() => setIsHelpShown(false)} />,
          getTopPortalEl(),
        )}
    </>
  );
}

/**
 * The props from PopupMenu are spread first, so those written after them win if both carry the
 * same name.
 */
function Menu({ robotName, entries }: { robotName: string; entries: PopupMenuEntry[] }): ReactElement {
  return (
    <PopupMenu entries={entries}>
      {buttonProps => (
        <OverflowBtn
          {...buttonProps}
          aria-label={robotName}
          menuOf={robotName}
          data-testid="RobotOverflowMenu_overflowBtn"
        />
      )}
    </PopupMenu>
  );
}
