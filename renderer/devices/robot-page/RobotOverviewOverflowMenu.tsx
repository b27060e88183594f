/*
 * Builds the menu of actions that concern the robot as a whole, from software update to power and
 * settings. State from discovery, the current run, the emergency stop and the update offer is
 * reduced to a few flags, and these decide for each entry whether it is left out or greyed out.
 * Choosing an entry starts a write, navigates, or opens a dialog that is rendered beside the menu.
 */
import { type ReactElement, useEffect, useState } from 'react';
import { createPortal } from 'react-dom';
import { useNavigate } from 'react-router';
import { OverflowBtn } from '#components/pointer/OverflowBtn.tsx';
import { PopupMenu, type PopupMenuEntry } from '#components/pointer/PopupMenu.tsx';
import { useDocumentationState } from '#core/access/useDocumentationState.ts';
import { isDoorOpenConflictError } from '#core/api/refusals.ts';
import { useCurrentRunId } from '#core/data/run-status-hooks.ts';
import { useFailureToast } from '#core/frame/failures.ts';
import { getTopPortalEl } from '#core/frame/portals.tsx';
import { useToaster } from '#core/frame/toaster-context.ts';
import { useIsRobotUpdateAvailable } from '#core/robot-update/offers.ts';
import { getRobotPath } from '#core/robots/robot-path.ts';
import { CONNECTABLE, UNREACHABLE, type ViewableRobot } from '#core/robots/viewable-robot.ts';
import { useHomeGantry } from '#core/runs/useMaintenanceCommandExecutor.ts';
import { useAppDispatch } from '#core/store/hooks.ts';
import { checkShellUpdate } from '#core/store/shell-slice.ts';
import { useIsEstopEngaged } from '#core/upkeep/useIsEstopEngaged.ts';
import { QM3_ROBOT_TYPE } from '#definitions/constants.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { DisconnectModal } from '#renderer/robot-settings/network/DisconnectModal.tsx';
import { useCanDisconnect } from '#renderer/robot-settings/network/wifi-networks.ts';
import { showRobotUpdateModal } from '#renderer/robot-settings/update/robot-update-dialog.tsx';
import { useIsRobotBusy } from '#renderer/run-setup/readiness/useIsRobotBusy.ts';
import { useProtocolChoice } from '../robot-list/useProtocolChoice.tsx';
import { useRobotRestart, useRobotShutdown } from '../robot-power.ts';

/** What the whole robot can be told to do. */
export function RobotOverviewOverflowMenu({ robot }: { robot: ViewableRobot }): ReactElement {
  const { t } = useTranslation(['devices_landing', 'robot_controls', 'shared']);
  const dispatch = useAppDispatch();
  const navigate = useNavigate();
  const { makeSnackbar } = useToaster();
  const documentationState = useDocumentationState();
  const onError = useFailureToast();
  const { restart } = useRobotRestart(documentationState, robot.name, { onError });
  const { mutate: shutDown } = useRobotShutdown(documentationState, { onError });
  // An open door is something the user can mend at once, so that refusal gets a short hint of its
  // own. Other errors go to the same toast as those of restart and shutdown.
  const { homeGantry, isHoming } = useHomeGantry({
    onError: error => {
      if (isDoorOpenConflictError(error)) makeSnackbar(t('close_door_to_home'));
      else onError(error);
    },
  });
  const { chooseProtocol, protocolChoice } = useProtocolChoice(robot);

  const canDisconnect = useCanDisconnect(robot.name);
  const [isDisconnectShown, setIsDisconnectShown] = useState(false);

  const isConnectable = robot.status === CONNECTABLE;
  const hasRun = useCurrentRunId() !== null;
  const isBusy = useIsRobotBusy();
  const isEstopEngaged = useIsEstopEngaged(robot.name);
  const isUpdateAvailable = useIsRobotUpdateAvailable(robot.name);
  // The emergency stop is deliberately not part of isBlocked: restart checks isBlocked alone and
  // so stays available while the stop is engaged, whereas homing and turning off test for it
  // separately.
  const isBlocked = isBusy || !isConnectable;

  // The check is asked for as the menu button mounts, not at each opening, since dispatch keeps
  // its identity.
  useEffect(() => {
    dispatch(checkShellUpdate());
  }, [dispatch]);

  // Hidden entries are filtered out below, disabled ones stay visible. Take a connectable, idle
  // robot without a run and with an update on offer: the update entry shows, and running a
  // protocol is greyed out with a hint that names the update. Once the robot is busy the update
  // entry disappears, but the hint remains. A current run hides the protocol entry altogether,
  // even if the robot isn't busy.
  const entries: (PopupMenuEntry & { isHidden?: boolean })[] = [
    {
      text: t('update_robot_software'),
      isHidden: !isUpdateAvailable || isBlocked || isEstopEngaged,
      onClick: () => showRobotUpdateModal(robot),
    },
    {
      text: t('run_a_protocol'),
      isHidden: !isConnectable || hasRun,
      isDisabled: isUpdateAvailable || isBusy || isEstopEngaged,
      hint: isUpdateAvailable ? t('shared:a_software_update_is_available') : null,
      onClick: chooseProtocol,
    },
    {
      text: t('home_gantry'),
      isDisabled: isBlocked || isEstopEngaged || isHoming,
      onClick: () => void homeGantry(),
    },
    {
      text: t('disconnect_from_network'),
      isHidden: !isConnectable,
      isDisabled: isBusy || !canDisconnect || isEstopEngaged,
      onClick: () => setIsDisconnectShown(true),
    },
    {
      text: t('robot_controls:restart_label'),
      isDisabled: isBlocked,
      // The wrapper keeps the click's arguments away from the write, which takes none.
      onClick: () => restart(),
    },
    {
      text: t('robot_controls:turn_off_label'),
      isHidden: robot.robotModel !== QM3_ROBOT_TYPE,
      isDisabled: isBlocked || isEstopEngaged,
      onClick: () => shutDown(),
    },
    {
      text: t('robot_settings'),
      hasDividerAbove: true,
      isDisabled: robot.status === UNREACHABLE || (!isConnectable && robot.serverHealthStatus !== 'ok'),
      // Settings ask for less than the other entries: a robot that isn't connectable still offers
      // them if its serverHealthStatus is 'ok', unless its status is UNREACHABLE.
      onClick: () => navigate(`${getRobotPath(robot.name)}/robot-settings`),
    },
  ];
  // The slideout and the dialogs are siblings of the menu, not children of an entry, so they stay
  // when the menu closes after the click.
  return (
    <>
      <PopupMenu entries={entries.filter(({ isHidden }) => !isHidden)}>
        {buttonProps => (
          <OverflowBtn
            {...buttonProps}
            aria-label={robot.name}
            menuOf={robot.name}
            data-testid="RobotOverviewOverflowMenu_overflowBtn"
          />
        )}
      </PopupMenu>
      {protocolChoice}
      {isDisconnectShown &&
        createPortal(
          <DisconnectModal robotName={robot.name} onCancel={() => setIsDisconnectShown(false)} />,
          getTopPortalEl(),
        )}
    </>
  );
}
