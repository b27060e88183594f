/*
 * Turns the wish to run something on a robot into one of two views, both driven by a single state:
 * the protocol slideout, or a dialog about full storage that can lead on to the robot's file
 * manager. The caller gets a function that opens the right view and a node that it must render
 * itself, since nothing appears without it.
 */
import { type ReactNode, useState } from 'react';
import { createPortal } from 'react-dom';
import { useNavigate } from 'react-router';
import { getTopPortalEl } from '#core/frame/portals.tsx';
import { getRobotPath } from '#core/robots/robot-path.ts';
import type { ViewableRobot } from '#core/robots/viewable-robot.ts';
import { ChooseProtocolSlideout } from '#renderer/protocols/run/ChooseProtocolSlideout.tsx';
import { useIsInSight } from '#renderer/protocols/run/useIsInSight.ts';
import { RobotOutOfStorageModal } from '../RobotOutOfStorageModal.tsx';
import { useIsRobotStorageFull } from '../useIsRobotStorageFull.ts';

/** Lets the user choose what a robot runs next, unless the robot has no room for another run. */
export function useProtocolChoice(robot: ViewableRobot): {
  chooseProtocol: () => void;
  /** Belongs into the page, outside of the menu that asks. */
  protocolChoice: ReactNode;
} {
  const navigate = useNavigate();
  const isStorageFull = useIsRobotStorageFull();
  const [shown, setShown] = useState<'protocols' | 'storage' | null>(null);
  // Mounting follows isInSight while showSlideout follows the state itself, so the slideout can be
  // told to close while it is still mounted.
  const isInSight = useIsInSight(shown === 'protocols');
  const close = () => setShown(null);

  const protocolChoice = (
    <>
      {isInSight && (
        <ChooseProtocolSlideout robot={robot} showSlideout={shown === 'protocols'} onCloseClick={close} />
      )}
      {shown === 'storage' &&
        createPortal(
          <RobotOutOfStorageModal
            onClose={close}
            onConfirm={() => navigate(`${getRobotPath(robot.name)}/robot-settings/file-manager`)}
          />,
          getTopPortalEl(),
        )}
    </>
  );
  // Storage is judged when the choice is asked for, so a later change doesn't swap a view that is
  // already open.
  return { chooseProtocol: () => setShown(isStorageFull ? 'storage' : 'protocols'), protocolChoice };
}
