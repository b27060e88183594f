/*
 * Loads one run through a query and, when cloneRun is called, creates a new run from its protocol,
 * labware offsets and run-time parameters. Everything sent comes from that query, so cloneRun can
 * do its work only once the source run has arrived. With triggerAnalysis set, an analysis with the
 * same parameters is requested just before the run is created, and neither request waits for the
 * other. Success refreshes the protocol's cache entry and hands the new run to the caller.
 */
import { useDocumentationState } from '../access/useDocumentationState.ts';
import { useApiHost } from '../api/host-context.ts';
import type { RunBody } from '../api/runs.ts';
import { useNotifyRunQuery } from '../data/notified-queries.ts';
import { useCreateProtocolAnalysisMutation } from '../data/protocol-writes.ts';
import { useRobotCache } from '../data/robot-cache.ts';
import type { Id } from '../data/robot-query.ts';
import { useCreateRunMutation } from '../data/run-writes.ts';
import { dedupeLabwareOffsetsByLocation } from '../helpers/labware-offsets.ts';
import { createLogger } from '../helpers/logger.ts';
import {
  getRunTimeParameterFileIds,
  getRunTimeParameterValueOverrides,
} from '../helpers/run-time-parameters.ts';

const log = createLogger('runs');

export interface CloneRunOptions {
  onSuccess?: (run: RunBody) => void;
  /** Also gets the error of a user who cancelled the login or the note. */
  onError?: (error: Error) => void;
  /** Has the robot analyse the protocol anew with the run's parameters. */
  triggerAnalysis?: boolean;
}

/** Prepares a protocol for another run, with the offsets and parameters that an earlier run had. */
export function useCloneRun(
  runId: Id,
  { onSuccess, onError, triggerAnalysis = false }: CloneRunOptions = {},
): {
  cloneRun: (callOptions?: Pick<CloneRunOptions, 'onError'>) => void;
  isLoadingRun: boolean;
  isCloning: boolean;
} {
  const cache = useRobotCache(useApiHost());
  const { data: runBody, isLoading: isLoadingRun } = useNotifyRunQuery(runId);
  const run = runBody?.data;
  const protocolId = run?.protocolId ?? null;
  const { createProtocolAnalysis } = useCreateProtocolAnalysisMutation(protocolId);
  const { createRun, isLoading: isCloning } = useCreateRunMutation(useDocumentationState(), {
    onSuccess: newRun => {
      void cache.refresh(['protocols', protocolId], 'protocol');
      onSuccess?.(newRun);
    },
    onError,
  });

  function cloneRun(callOptions?: Pick<CloneRunOptions, 'onError'>): void {
    // Neither onSuccess nor onError is called on this path, so callers should wait for
    // isLoadingRun to turn false and not rely on a callback.
    if (run === undefined) {
      log.warn('failed to clone run record, source run record not found');
      return;
    }
    const { labwareOffsets, runTimeParameters = [] } = run;
    const parameters = {
      runTimeParameterValues: getRunTimeParameterValueOverrides(runTimeParameters),
      runTimeParameterFiles: getRunTimeParameterFileIds(runTimeParameters),
    };
    // A run without a protocol has nothing to analyse, so the option is then ignored.
    if (triggerAnalysis && protocolId !== null) {
      createProtocolAnalysis({ protocolKey: protocolId, ...parameters });
    }
    // Spreading false or undefined adds no key, so absent values are left out and not sent as
    // null. A run with protocolId null and no labwareOffsets gives a body of just the two
    // parameter fields; an empty offsets array still counts as present and is sent.
    createRun(
      {
        ...(protocolId !== null && { protocolId }),
        ...(labwareOffsets && { labwareOffsets: dedupeLabwareOffsetsByLocation(labwareOffsets) }),
        ...parameters,
      },
      { onError: callOptions?.onError },
    );
  }
  return { cloneRun, isLoadingRun, isCloning };
}
