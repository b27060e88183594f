import { useEffect, useRef, useState } from 'react';
import { useNavigate } from 'react-router';
import type { StoredProtocolData } from '#contract/protocols.ts';
import type { LegacyLabwareOffsetCreateData } from '#contract/robot-api/runs.ts';
import { useDocumentationState, useReusableDocumentationState } from '#core/access/useDocumentationState.ts';
import { useTrackCreateProtocolRunEvent } from '#core/analytics/run-events.ts';
import { useApiHost } from '#core/api/host-context.ts';
import { getErrorDetailOrDefault, isInsufficientScopeError } from '#core/api/refusals.ts';
import { getErrorMessage, getErrorStatus, isRequestError } from '#core/api/request-error.ts';
import type { DocumentedAction } from '#core/data/documentation-state.ts';
import { isDocumentedMutationError } from '#core/data/documented-mutation.ts';
import { useCreateProtocolMutation, useUploadCsvFileMutation } from '#core/data/protocol-writes.ts';
import { useCreateRunMutation } from '#core/data/run-writes.ts';
import { createLogger } from '#core/helpers/logger.ts';
import {
  getRunTimeParameterFileIds,
  getRunTimeParameterValueOverrides,
} from '#core/helpers/run-time-parameters.ts';
import { getRobotPath } from '#core/robots/robot-path.ts';
import type { RunTimeParameter } from '#definitions/protocol/types.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { useProtocolFiles } from './protocol-files.ts';

const log = createLogger('run creation');

export interface RunContents {
  parameters: readonly RunTimeParameter[];
  /** Of earlier runs. */
  labwareOffsets: readonly LegacyLabwareOffsetCreateData[];
}

export interface RunCreation {
  /** Opens the new run's page when the robot has made the run. Does nothing while another one is being made. */
  createRunFromProtocolSource: (contents: RunContents) => Promise<void>;
  /** Whether the robot has told what it demands for changes. Before that it can't be asked for a run. */
  isReady: boolean;
  isCreatingRun: boolean;
  /** What the user should know of the last failure. */
  runCreationError: string | null;
  /** The status that the robot refused with. */
  runCreationErrorCode: number | null;
  /** Forgets the last failure. What is still going on stops before its next request. */
  reset: () => void;
}

/**
 * Puts a stored protocol on the page's robot and makes a run of it: first the files for its parameters, then the
 * protocol, then the run. Nothing is taken back when one of them fails; another attempt sends all again.
 */
export function useCreateRunFromProtocolSource(
  protocol: StoredProtocolData | null,
  extraInteractionNames: readonly DocumentedAction[] = [],
): RunCreation {
  const host = useApiHost();
  const robotName = host?.robotName ?? null;
  const navigate = useNavigate();
  const getFiles = useProtocolFiles();
  const { trackCreateProtocolRunEvent } = useTrackCreateProtocolRunEvent(protocol, robotName);
  const describeFailure = useDescribeFailure(host?.hostname ?? '');

  const attempt = useRef<AbortController | null>(null);
  const [isCreatingRun, setIsCreatingRun] = useState(false);
  const [failure, setFailure] = useState<unknown>(null);
  useEffect(() => () => attempt.current?.abort(), []);

  const { documentationState, clearDocreport } = useReusableDocumentationState(
    [...extraInteractionNames, 'create_protocol', 'create_run'],
    robotName,
  );
  const { uploadCsvFile } = useUploadCsvFileMutation(useDocumentationState());
  const { mutateAsync: createProtocol } = useCreateProtocolMutation(documentationState);
  const { mutateAsync: createRun } = useCreateRunMutation(
    documentationState,
    { onError: error => trackResponse({ success: false, error: error.message }) },
    undefined,
    extraInteractionNames,
  );

  function trackResponse(properties: Record<string, unknown>): void {
    trackCreateProtocolRunEvent({ name: 'createProtocolRecordResponse', properties });
  }

  /** One after another: the robot may ask for a login, and for a note with each. */
  async function uploadFiles(
    parameters: readonly RunTimeParameter[],
    signal: AbortSignal,
  ): Promise<Record<string, string>> {
    const ids: Record<string, string> = {};
    for (const parameter of parameters) {
      const file = parameter.type === 'csv_file' ? parameter.file?.file : null;
      if (!(file instanceof File)) continue;
      await checkReadable(file);
      ids[parameter.variableName] = (await uploadCsvFile(file)).data.id;
      signal.throwIfAborted();
    }
    return ids;
  }

  async function createRunFromProtocolSource({ parameters, labwareOffsets }: RunContents): Promise<void> {
    if (protocol === null || robotName === null || attempt.current !== null) return;
    const thisAttempt = new AbortController();
    const { signal } = thisAttempt;
    attempt.current = thisAttempt;
    setIsCreatingRun(true);
    setFailure(null);
    clearDocreport();
    trackCreateProtocolRunEvent({ name: 'createProtocolRecordRequest' });

    try {
      const fileIds = await uploadFiles(parameters, signal);
      const values = {
        runTimeParameterValues: getRunTimeParameterValueOverrides(parameters),
        runTimeParameterFiles: getRunTimeParameterFileIds(parameters, fileIds),
      };
      const { protocolKey } = protocol;
      const files = getFiles(protocol);
      const protocolId = (await createProtocol({ files, protocolKey, ...values })).data.id;
      signal.throwIfAborted();

      const offsets = labwareOffsets.map(({ definitionUri, location, vector }) => ({
        definitionUri,
        location,
        vector,
      }));
      const runId = (await createRun({ protocolId, labwareOffsets: offsets, ...values })).data.id;
      trackResponse({ success: true });
      signal.throwIfAborted();
      navigate(`${getRobotPath(robotName)}/protocol-runs/${runId}`);
    } catch (error) {
      if (signal.aborted) return;
      if (!isDocumentedMutationError(error)) log.error(getErrorMessage(error));
      setFailure(error);
      clearDocreport();
    } finally {
      if (attempt.current === thisAttempt) {
        attempt.current = null;
        setIsCreatingRun(false);
      }
    }
  }

  function reset(): void {
    attempt.current?.abort();
    attempt.current = null;
    setIsCreatingRun(false);
    setFailure(null);
    clearDocreport();
  }

  return {
    createRunFromProtocolSource,
    isReady: !documentationState.isLoading,
    isCreatingRun,
    runCreationError: describeFailure(failure),
    runCreationErrorCode: getErrorStatus(failure),
    reset,
  };
}

/** Its message is the file's name. */
class UnreadableFileError extends Error {}

/** Sending a file that is gone or has changed since it was chosen fails like a robot that doesn't answer. */
async function checkReadable(file: File): Promise<void> {
  try {
    // A file that is gone counts as empty, and reading a part of nothing never fails.
    await (file.size === 0 ? file : file.slice(0, 1)).arrayBuffer();
  } catch (error) {
    if (error instanceof DOMException) throw new UnreadableFileError(file.name);
  }
}

function useDescribeFailure(hostname: string): (failure: unknown) => string | null {
  const { t } = useTranslation(['shared', 'protocol_info']);
  return failure => {
    if (failure instanceof UnreadableFileError)
      return t('protocol_info:file_unreadable', { file: failure.message });
    // The user has cancelled, or has been told already that the login has no right to do this.
    if (failure === null || isDocumentedMutationError(failure) || isInsufficientScopeError(failure)) {
      return null;
    }
    const hasNoAnswer = isRequestError(failure) && failure.response === undefined;
    if (hasNoAnswer) return t('robot_was_seen_but_is_unreachable', { hostname });
    return getErrorDetailOrDefault(failure, t('protocol_run_general_error_msg'));
  };
}
