/*
 * Joins the run's tip status with the recovery option to tell which pipette the user has to do
 * with now. Pipettes whose tips are dealt with enter a queue, and its head is the one that waits
 * for new tips. Each time new tips are resolved the head leaves, until the queue is empty. Apart
 * from this, the robot can be asked directly whether a given pipette holds a tip.
 */
import { useState } from 'react';
import type { PipetteData } from '#contract/robot-api/hardware.ts';
import type { RobotRun } from '#contract/robot-api/runs.ts';
import { useApiHost } from '#core/api/host-context.ts';
import { getRunCurrentState } from '#core/api/runs.ts';
import { getPipetteSpecsByModel } from '#definitions/pipettes/names.ts';
import { useTipAttachmentStatus } from '#renderer/runs/useTipAttachmentStatus.ts';
import type { TipStatusUtils } from './recovery-props.ts';
import type { RecoveryOption } from './route-map.ts';

/** Options that go on with new tips in place of those that the failed step used. */
const NEW_TIP_OPTIONS: readonly RecoveryOption[] = [
  'retry-new-tips',
  'skip-to-next-step-new-tips',
  'manual-fill-well-and-retry-new-tips',
];

/**
 * Before an option is chosen the answer is false, and the first pipette with a tip is then the
 * relevant one.
 */
export function getsNewTips(option: RecoveryOption | null): boolean {
  return option !== null && NEW_TIP_OPTIONS.includes(option);
}

export interface RecoveryTipStatusOptions {
  runId: string;
  runRecord: RobotRun | null;
  selectedRecoveryOption: RecoveryOption | null;
  /** Of the failed step. */
  failedPipetteId: string | null;
  failedPipetteInfo: PipetteData | null;
}

/** Which pipettes hold tips, and which of them the user has to do with now. */
export function useRecoveryTipStatus({
  runId,
  runRecord,
  selectedRecoveryOption,
  failedPipetteId,
  failedPipetteInfo,
}: RecoveryTipStatusOptions): TipStatusUtils {
  const host = useApiHost();
  const status = useTipAttachmentStatus({ runId, runRecord });
  const [emptiedPipetteIds, setEmptiedPipetteIds] = useState<readonly string[]>([]);
  const [isLoadingTipStatus, setIsLoadingTipStatus] = useState(false);

  const first = status.aPipetteWithTip;
  // The tip status tells the mount and not the run's pipette id, so the id is found by mount.
  // Without a match the pipette counts as absent.
  const firstId = runRecord?.pipettes.find(({ mount }) => mount === first?.mount)?.id;
  const firstPipetteWithTip =
    first !== null && firstId !== undefined ? { id: firstId, mount: first.mount, specs: first.specs } : null;

  // With no pipette info or no specs for its model there is no failed pipette, and aPipetteWithTip
  // falls back to the first one with tips.
  const specs = failedPipetteInfo && getPipetteSpecsByModel(failedPipetteInfo.instrumentModel);
  const failedPipette =
    specs && failedPipetteId !== null ? { id: failedPipetteId, mount: failedPipetteInfo.mount, specs } : null;

  return {
    isTipStatusKnown: status.initialPipettesWithTipsCount !== null && status.tipStatusFailure === null,
    isLoadingTipStatus,
    tipStatusFailure: status.tipStatusFailure,
    determineTipStatus: async () => {
      setIsLoadingTipStatus(true);
      await status.determineTipStatus();
      setIsLoadingTipStatus(false);
    },
    areTipsAttached: firstPipetteWithTip !== null,
    aPipetteWithTip: (getsNewTips(selectedRecoveryOption) && failedPipette) || firstPipetteWithTip,
    setTipStatusResolved: (onEmpty, onTipsRemaining) => {
      if (firstPipetteWithTip !== null) {
        const { id } = firstPipetteWithTip;
        // A pipette already in the queue moves to its end and is not listed twice: ['p1', 'p2']
        // with 'p1' resolved again becomes ['p2', 'p1'].
        setEmptiedPipetteIds(ids => [...ids.filter(other => other !== id), id]);
      }
      void status.setTipStatusResolved(onEmpty, onTipsRemaining);
    },
    leaveTipsOn: status.leaveTipsOn,
    askAgain: status.askAgain,
    pipetteIdWithoutTips: emptiedPipetteIds[0] ?? null,
    setNewTipsResolved: (onEmpty, onOthersWaiting) => {
      // Worked out here because the new state is not visible until the next render. ['p1', 'p2']
      // leaves ['p2'] and calls onOthersWaiting; the next call leaves [] and calls onEmpty, as
      // does a call on an empty queue.
      const waiting = emptiedPipetteIds.slice(1);
      setEmptiedPipetteIds(waiting);
      if (waiting.length === 0) onEmpty();
      else onOthersWaiting();
    },
    // Asks the robot afresh and bypasses the status held above, which may be older than the last
    // command. A pipette that the answer does not list counts as holding no tip.
    reportsTips: async pipetteId => {
      const { tipStates } = (await getRunCurrentState(host, runId)).data.data;
      return tipStates[pipetteId]?.hasTip === true;
    },
  };
}
