/*
 * Starts a run over by sending the user to the setup page of the old run, or shows a storage
 * warning if the robot is full. The caller gets a function for its button and an element that it
 * must render itself, since the warning appears only through that element.
 */
import { type ReactElement, useState } from 'react';
import { createPortal } from 'react-dom';
import { useNavigate } from 'react-router';
import { ANALYTICS_PROCEED_TO_RUN, ANALYTICS_RUN_EVENTS } from '#core/analytics/event-names.ts';
import { useTrackProtocolRunEvent } from '#core/analytics/run-events.ts';
import { useTrackEvent } from '#core/analytics/useTrackEvent.ts';
import { getTopPortalEl } from '#core/frame/portals.tsx';
import { useDiscoveredRobot } from '#core/robots/hooks.ts';
import { getRobotPath } from '#core/robots/robot-path.ts';
import { robotSerialNumberOf } from '#core/robots/robot-software.ts';
import { RobotOutOfStorageModal } from '../RobotOutOfStorageModal.tsx';
import { useIsRobotStorageFull } from '../useIsRobotStorageFull.ts';

/** Repeats a run on the run's own page, unless the robot has no room for another one: that is told at once. */
export function useRunAgain(
  runId: string,
  robotName: string,
  sourceLocation: string,
): { runAgain: () => void; storageWarning: ReactElement | false } {
  const navigate = useNavigate();
  const trackEvent = useTrackEvent();
  const { trackProtocolRunEvent } = useTrackProtocolRunEvent(runId, robotName);
  const robot = useDiscoveredRobot(robotName);
  const isStorageFull = useIsRobotStorageFull();
  const [isWarningShown, setIsWarningShown] = useState(false);
  const robotPath = getRobotPath(robotName);

  function runAgain(): void {
    // Checked before the events are sent, so an attempt that ends at the warning isn't counted as
    // a run.
    if (isStorageFull) {
      setIsWarningShown(true);
      return;
    }
    // A robot that isn't found leaves the serial number empty, and the event is sent all the same.
    const robotSerialNumber = robot && robotSerialNumberOf(robot);
    trackEvent({
      name: ANALYTICS_PROCEED_TO_RUN,
      properties: { sourceLocation, robotSerialNumber },
    });
    trackProtocolRunEvent({ name: ANALYTICS_RUN_EVENTS.AGAIN });
    // Nothing is created on the robot here: pendingRerun travels in the router's state and tells
    // the page that a rerun is wanted.
    navigate(`${robotPath}/protocol-runs/${runId}/setup`, { state: { pendingRerun: true } });
  }

  // False until runAgain has met a full storage, and false again once the modal is closed; React
  // renders nothing for it. Confirming leads to the robot's file manager.
  const storageWarning =
    isWarningShown &&
    createPortal(
      <RobotOutOfStorageModal
        onClose={() => setIsWarningShown(false)}
        onConfirm={() => navigate(`${robotPath}/robot-settings/file-manager`)}
      />,
      getTopPortalEl(),
    );
  return { runAgain, storageWarning };
}
