/*
 * Loads the data of one protocol's slot over the bridge and hands it to SlotDetails. The key in
 * the route says which data to request; a message with the same key makes the viewer request them
 * again. A skeleton stands in until the first request has ended.
 */
import { type ReactElement, useEffect, useState } from 'react';
import { useParams } from 'react-router';
import { Skeleton } from '#components/status/Skeleton.tsx';
import { MESSAGES } from '#contract/channels.ts';
import type { StepDetailViewerData } from '#contract/windows.ts';
import { appShellRemote } from '#core/bridge/remote.ts';
import { getStepDetailData } from '#core/bridge/requests.ts';
import { logError } from '#definitions/log.ts';
import type { InvariantContext, RobotState } from '#renderer/step-generation/robot-state/types.ts';
import { SlotDetails } from './SlotDetails.tsx';
import styles from './viewer.module.css';

type ViewerData = StepDetailViewerData<RobotState, InvariantContext>;

/** The small window that shows one slot, and follows the steps of the page from which it was opened. */
export function StepDetailViewer(): ReactElement {
  const { protocolKey = '' } = useParams();
  const [data, setData] = useState<ViewerData | null>(null);
  // Never set back to true, so later updates replace the picture without a flash of the skeleton.
  const [isLoading, setIsLoading] = useState(true);

  useEffect(() => {
    // Cleared on unmount or a change of key, so that a late answer can't overwrite the data of the
    // new key.
    let isActive = true;
    async function read(): Promise<void> {
      try {
        const answer = await getStepDetailData(protocolKey);
        if (isActive) setData((answer as ViewerData | undefined) ?? null);
      } catch (error) {
        // After a failed update the previous data stay on screen.
        if (isActive) logError('Could not read what the slot holds', error);
      }
      if (isActive) setIsLoading(false);
    }
    function handleChange(_event: unknown, changedKey: string): void {
      // The message names only the key; the data are fetched separately.
      if (changedKey === protocolKey) void read();
    }
    // Subscribed before the first read, so that no change falls between the two.
    appShellRemote.ipc.on(MESSAGES.stepDetailDataUpdated, handleChange);
    void read();
    return () => {
      isActive = false;
      appShellRemote.ipc.removeListener(MESSAGES.stepDetailDataUpdated, handleChange);
    };
  }, [protocolKey]);

  if (isLoading) return <SkeletonForSlotDetail />;
  if (data === null) return <div className={styles.page}>no data found</div>;
  const { slot, robotState, invariantContext, analysis, liquids, command } = data;
  return <SlotDetails slotId={slot} {...{ robotState, invariantContext, analysis, liquids, command }} />;
}

function SkeletonForSlotDetail(): ReactElement {
  return (
    <div className={styles.page}>
      <Skeleton width="23px" height="20px" backgroundSize="24rem" />
      <Skeleton width="100%" height="100%" backgroundSize="24rem" />
    </div>
  );
}
