/*
 * Opens the update dialog for a robot and decides which modal it shows at each moment. A session
 * in the store comes first and leads to the progress view; without one, a reachable robot is led
 * through the application's update, a migration warning where it applies, and then the offer.
 * Starting an update needs no call back to the dialog: the new session in the store makes it
 * switch. The end works the same way, since clearing the session is what closes the dialog.
 */
import { type ReactElement, type ReactNode, useEffect, useRef, useState } from 'react';
import { createPortal } from 'react-dom';
import { PrimaryButton } from '#components/buttons/PrimaryButton.tsx';
import { SecondaryButton } from '#components/buttons/SecondaryButton.tsx';
import { Modal } from '#components/overlays/Modal.tsx';
import { LayoutBox } from '#components/primitives/LayoutBox.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { showModal } from '#core/frame/modals.tsx';
import { getModalPortalEl } from '#core/frame/portals.tsx';
import { UpdateAppModal } from '#core/frame/UpdateAppModal.tsx';
import {
  robotUpdateClearSession,
  robotUpdateIgnored,
  robotUpdateSetUpdateSeen,
} from '#core/robot-update/actions.ts';
import { getRobotUpdateType } from '#core/robot-update/offers.ts';
import {
  getRobotSystemType,
  getRobotUpdateDownloadError,
  getRobotUpdateInfo,
  getRobotUpdateRobot,
  getRobotUpdateSession,
  QM2_BALENA,
} from '#core/robot-update/selectors.ts';
import { ApiHostProvider } from '#core/robots/ApiHostProvider.tsx';
import { useDiscoveredRobot } from '#core/robots/hooks.ts';
import { UNREACHABLE, type ViewableRobot } from '#core/robots/viewable-robot.ts';
import { getAvailableShellUpdate } from '#core/selectors/shell.ts';
import { useAppDispatch, useAppSelector } from '#core/store/hooks.ts';
import { formatText } from '#renderer/localization/formats.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { RobotUpdateProgressModal } from './RobotUpdateProgressModal.tsx';
import { UpdateRobotModal } from './UpdateRobotModal.tsx';

/** Offers a robot its update and follows it to the end; where one is under way already, it shows that one. */
export function showRobotUpdateModal({ name }: Pick<ViewableRobot, 'name'>): void {
  void showModal(close => <RobotUpdateDialog robotName={name} close={close} />);
}

function RobotUpdateDialog({ robotName, close }: { robotName: string; close: () => void }): ReactNode {
  const dispatch = useAppDispatch();
  const robot = useDiscoveredRobot(robotName);
  const session = useAppSelector(getRobotUpdateSession);
  const updatedRobotName = useAppSelector(state => getRobotUpdateRobot(state)?.name);
  // A ref and not state, since it is read only inside the effect and a change needn't cause a
  // render.
  const hasShownSession = useRef(false);

  useEffect(() => {
    dispatch(robotUpdateSetUpdateSeen(robotName));
  }, [dispatch, robotName]);

  // A null session means two things: no update has begun, or the one on show was cleared. The ref
  // tells them apart, or the dialog would close as soon as it opened to make an offer.
  useEffect(() => {
    if (session !== null) hasShownSession.current = true;
    else if (hasShownSession.current) close();
  }, [session, close]);

  // Every way of declining passes through here, from the offer as well as from the migration
  // warning, and is recorded as ignored before the dialog closes.
  function ignore(): void {
    dispatch(robotUpdateIgnored(robotName));
    close();
  }

  // This comes before the test for reachability, because a robot restarts during its update and
  // would otherwise lose its progress view at that point.
  if (session !== null) {
    // The running update may belong to another robot than the one asked for. If the dialog is
    // opened for B while A is being updated, the name is A's. The `||` also passes over an empty
    // name in the session and falls back to the robot asked for.
    const name = updatedRobotName ?? (session.robotName || robotName);
    // The portal puts the modal elsewhere in the page, but React context still follows the
    // component tree, so the modal inside gets the host of the named robot.
    return createPortal(
      <ApiHostProvider robotName={name}>
        <RobotUpdateProgressModal
          robotName={name}
          session={session}
          closeRobotUpdate={() => dispatch(robotUpdateClearSession())}
        />
      </ApiHostProvider>,
      getModalPortalEl(),
    );
  }
  // Nothing is drawn, but the dialog stays mounted. If the robot becomes reachable again, the
  // offer appears.
  if (robot === null || robot.status === UNREACHABLE) return null;
  return createPortal(
    <ApiHostProvider robotName={robotName}>
      <RobotUpdateModalSwitch robot={robot} closeModal={ignore} />
    </ApiHostProvider>,
    getModalPortalEl(),
  );
}

/** What stands before the offer: the application's own update, and a warning for the oldest robots. */
function RobotUpdateModalSwitch({
  robot,
  closeModal,
}: {
  robot: ViewableRobot;
  closeModal: () => void;
}): ReactNode {
  // The empty string stands in when there is no update information, since the modal below requires
  // a string.
  const releaseNotes = useAppSelector(state => getRobotUpdateInfo(state, robot.name)?.releaseNotes ?? '');
  const updateType = useAppSelector(state => getRobotUpdateType(state, robot));
  const appUpdate = useAppSelector(getAvailableShellUpdate);
  // Both flags live only as long as this component, so the steps before the offer come again the
  // next time the dialog is opened.
  const [isAppUpdateSeen, setIsAppUpdateSeen] = useState(false);
  const [isMigrationSeen, setIsMigrationSeen] = useState(false);
  const systemType = getRobotSystemType(robot);

  // The setter itself is passed as the callback, so the value that `UpdateAppModal` calls it with
  // becomes the flag. Only true leads on to the next step. Unlike the other modals here, this one
  // doesn't have the robot's update ignored when it closes.
  if (appUpdate && !isAppUpdateSeen) return <UpdateAppModal closeModal={setIsAppUpdateSeen} />;
  if (systemType === QM2_BALENA && !isMigrationSeen) {
    return (
      <MigrationWarningModal
        robotName={robot.name}
        close={closeModal}
        proceed={() => setIsMigrationSeen(true)}
      />
    );
  }
  // Without a known system type there is no offer. The test stands after the application's update,
  // which is shown for such a robot too.
  if (systemType === null) return null;
  return (
    <UpdateRobotModal
      robotName={robot.name}
      releaseNotes={releaseNotes}
      updateType={updateType}
      closeModal={closeModal}
    />
  );
}

function MigrationWarningModal({
  robotName,
  close,
  proceed,
}: {
  robotName: string;
  close: () => void;
  proceed: () => void;
}): ReactElement {
  const { t } = useTranslation(['device_settings', 'shared']);
  // Changes only the label of the left button, from "not now" to "close". Both labels run the same
  // `close`, and going on remains possible after a failed download.
  const hasDownloadError = useAppSelector(state => getRobotUpdateDownloadError(state, robotName) !== null);
  return (
    <Modal type="warning" title={t('robot_operating_update_available')} onClose={close}>
      <LayoutBox flexDirection="column" gap="1.5rem">
        <StyledText as="p" desktopStyle="bodyDefaultRegular">
          {t('update_requires_restarting_robot')} {t('do_not_turn_off', { minutes: 15 })}
        </StyledText>
        <LayoutBox justifyContent="flex-end" gap="0.5rem">
          <SecondaryButton onClick={close}>
            {hasDownloadError ? formatText(t('shared:close'), 'capitalize') : t('not_now')}
          </SecondaryButton>
          <PrimaryButton onClick={proceed}>{formatText(t('shared:continue'), 'capitalize')}</PrimaryButton>
        </LayoutBox>
      </LayoutBox>
    </Modal>
  );
}
