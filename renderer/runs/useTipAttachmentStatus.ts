import { useState } from 'react';
import type { RobotRun } from '#contract/robot-api/runs.ts';
import { getInstruments } from '#core/api/hardware.ts';
import type { ApiHost } from '#core/api/host.ts';
import { useApiHost } from '#core/api/host-context.ts';
import { getErrorMessage } from '#core/api/request-error.ts';
import { getCommands, getRunCurrentState } from '#core/api/runs.ts';
import { createLogger } from '#core/helpers/logger.ts';
import { getPipetteSpecsByModel } from '#definitions/pipettes/names.ts';
import type { PipetteModelSpecs } from '#definitions/pipettes/types.ts';
import type { RunTimeCommand } from '#definitions/protocol/types.ts';

const log = createLogger('tip attachment');

export interface PipetteWithTip {
  specs: PipetteModelSpecs;
  mount: 'left' | 'right';
  hasTip: boolean;
}

export interface TipAttachmentStatus {
  /** On pipettes that the user has not been asked about. */
  areTipsAttached: boolean;
  /** The one to free next. */
  aPipetteWithTip: PipetteWithTip | null;
  /** Null until it has been determined. */
  initialPipettesWithTipsCount: number | null;
  /** Why the robot has not told it when it was last asked; null when it has. */
  tipStatusFailure: unknown;
  /** Asks the robot. Never rejects: what can't be found out counts as no tips. */
  determineTipStatus: () => Promise<PipetteWithTip[]>;
  /** Forgets everything, as before a new run. */
  resetTipStatus: () => void;
  /** All pipettes are free. */
  resolveAllTips: () => void;
  /** The first pipette is free. Resolves with the next one. */
  setTipStatusResolved: (
    onEmpty?: () => void,
    onTipsRemaining?: () => void,
  ) => Promise<PipetteWithTip | null>;
  /** The user leaves the tips on the first pipette, which isn't asked about again before `askAgain`. */
  leaveTipsOn: (onEmpty: () => void, onTipsRemaining: () => void) => void;
  askAgain: () => void;
}

/** Which pipettes still hold tips when a run has ended or failed. */
export function useTipAttachmentStatus({
  runId,
  runRecord,
}: {
  runId: string;
  runRecord: RobotRun | null;
}): TipAttachmentStatus {
  const host = useApiHost();
  const [pipettesWithTip, setPipettesWithTip] = useState<PipetteWithTip[]>([]);
  const [keptMounts, setKeptMounts] = useState<readonly string[]>([]);
  const [initialCount, setInitialCount] = useState<number | null>(null);
  const [tipStatusFailure, setTipStatusFailure] = useState<unknown>(null);
  const waiting = pipettesWithTip.filter(({ mount }) => !keptMounts.includes(mount));

  async function determineTipStatus(): Promise<PipetteWithTip[]> {
    try {
      const found = await findPipettesWithTip(host, runId, runRecord);
      setPipettesWithTip(found);
      setKeptMounts([]);
      setTipStatusFailure(null);
      setInitialCount(count => count ?? found.length);
      return found;
    } catch (error) {
      log.error(`Error during tip status check: ${getErrorMessage(error)}`);
      setTipStatusFailure(error);
      setInitialCount(count => count ?? 0);
      return [];
    }
  }

  async function setTipStatusResolved(onEmpty?: () => void, onTipsRemaining?: () => void) {
    const [free, next = null] = waiting;
    setPipettesWithTip(pipettesWithTip.filter(pipette => pipette !== free));
    if (next === null) onEmpty?.();
    else onTipsRemaining?.();
    return next;
  }

  function leaveTipsOn(onEmpty: () => void, onTipsRemaining: () => void): void {
    const [kept, next] = waiting;
    if (kept) setKeptMounts([...keptMounts, kept.mount]);
    if (next) onTipsRemaining();
    else onEmpty();
  }

  return {
    areTipsAttached: waiting.length > 0,
    aPipetteWithTip: waiting[0] ?? null,
    initialPipettesWithTipsCount: initialCount,
    tipStatusFailure,
    determineTipStatus,
    resetTipStatus: () => {
      setPipettesWithTip([]);
      setKeptMounts([]);
      setTipStatusFailure(null);
      setInitialCount(null);
    },
    resolveAllTips: () => setPipettesWithTip([]),
    setTipStatusResolved,
    leaveTipsOn,
    askAgain: () => setKeptMounts([]),
  };
}

async function findPipettesWithTip(
  host: ApiHost,
  runId: string,
  runRecord: RobotRun | null,
): Promise<PipetteWithTip[]> {
  const [instruments, currentState, commands] = await Promise.all([
    getInstruments(host),
    getRunCurrentState(host, runId),
    getCommands(host, runId, { includeFixitCommands: false, pageLength: 1 }),
  ]);
  if (instruments.data.data == null) {
    throw new Error('Attached instrument pipettes differ from current state pipettes.');
  }
  const lastCommand = commands.data.data[0];

  return Object.entries(currentState.data.data.tipStates).flatMap(([pipetteId, state]) => {
    const mount = runRecord?.pipettes.find(({ id }) => id === pipetteId)?.mount;
    for (const instrument of instruments.data.data) {
      if (!instrument.ok || instrument.instrumentType !== 'pipette' || instrument.mount !== mount) continue;
      const specs = getPipetteSpecsByModel(instrument.instrumentModel);
      const hasTip = state.hasTip || mayHaveGotTips(pipetteId, lastCommand);
      return specs !== null && hasTip ? [{ specs, mount: instrument.mount, hasTip }] : [];
    }
    return [];
  });
}

/** The robot counts tips only when it has picked them up, and forgets those that it doesn't feel. */
function mayHaveGotTips(pipetteId: string, lastCommand: RunTimeCommand | undefined): boolean {
  const { pipetteId: lastPipetteId = pipetteId } = (lastCommand?.params ?? {}) as { pipetteId?: string };
  if (lastPipetteId !== pipetteId) return false;
  return lastCommand?.commandType === 'pickUpTip' || lastCommand?.error?.errorType === 'tipPhysicallyMissing';
}
