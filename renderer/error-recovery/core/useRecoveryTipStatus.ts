import { useState } from 'react';
import type { PipetteData } from '#contract/robot-api/hardware.ts';
import type { RobotRun } from '#contract/robot-api/runs.ts';
import { getPipetteSpecsByModel } from '#definitions/pipettes/names.ts';
import { useTipAttachmentStatus } from '#renderer/runs/useTipAttachmentStatus.ts';
import type { RecoveryPipette, TipStatusUtils } from './recovery-props.ts';
import type { RecoveryOption } from './route-map.ts';

/** Options that go on with new tips in place of those that the failed step used. */
const NEW_TIP_OPTIONS: readonly RecoveryOption[] = [
  'retry-new-tips',
  'skip-to-next-step-new-tips',
  'manual-fill-well-and-retry-new-tips',
  'home-and-retry',
];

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
}: RecoveryTipStatusOptions): TipStatusUtils & { firstPipetteWithTip: RecoveryPipette | null } {
  const status = useTipAttachmentStatus({ runId, runRecord });
  const [isLoadingTipStatus, setIsLoadingTipStatus] = useState(false);

  const first = status.aPipetteWithTip;
  const firstId = runRecord?.pipettes.find(({ mount }) => mount === first?.mount)?.id;
  const firstPipetteWithTip =
    first !== null && firstId !== undefined ? { id: firstId, mount: first.mount, specs: first.specs } : null;

  const specs = failedPipetteInfo && getPipetteSpecsByModel(failedPipetteInfo.instrumentModel);
  const failedPipette =
    specs && failedPipetteId !== null ? { id: failedPipetteId, mount: failedPipetteInfo.mount, specs } : null;

  return {
    isTipStatusKnown: status.initialPipettesWithTipsCount !== null,
    isLoadingTipStatus,
    determineTipStatus: async () => {
      setIsLoadingTipStatus(true);
      await status.determineTipStatus();
      setIsLoadingTipStatus(false);
    },
    areTipsAttached: firstPipetteWithTip !== null,
    firstPipetteWithTip,
    aPipetteWithTip: (getsNewTips(selectedRecoveryOption) && failedPipette) || firstPipetteWithTip,
    setTipStatusResolved: (onEmpty, onTipsRemaining) =>
      void status.setTipStatusResolved(onEmpty, onTipsRemaining),
  };
}
