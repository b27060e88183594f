import { useEffect, useRef, useState } from 'react';
import { useDocumentationState } from '#core/access/useDocumentationState.ts';
import { useCreateProtocolAnalysisMutation, useUploadCsvFileMutation } from '#core/data/protocol-writes.ts';
import { useCreateRunMutation } from '#core/data/run-writes.ts';
import { useFailureToast } from '#core/frame/failures.ts';
import {
  getRunTimeParameterFileIds,
  getRunTimeParameterValueOverrides,
} from '#core/helpers/run-time-parameters.ts';
import type { RunTimeParameter } from '#definitions/protocol/types.ts';

/**
 * Makes a run of the protocol with these values. First come the files from the USB drive, then an analysis with the
 * values. Once the run is there its own page takes the screen; until then further calls do nothing.
 */
export function useConfirmParameters(protocolId: string): {
  confirm: (parameters: readonly RunTimeParameter[]) => Promise<void>;
  isStarting: boolean;
} {
  const documentationState = useDocumentationState();
  const { uploadCsvFile } = useUploadCsvFileMutation(documentationState);
  const { mutateAsync: createAnalysis } = useCreateProtocolAnalysisMutation(protocolId);
  const { mutateAsync: createRun } = useCreateRunMutation(documentationState, undefined, undefined, [
    'confirm_parameters',
  ]);
  const showFailure = useFailureToast();
  const attempt = useRef<AbortController | null>(null);
  const [isStarting, setIsStarting] = useState(false);
  // Whoever leaves the page meanwhile doesn't want the run any more.
  useEffect(() => () => attempt.current?.abort(), []);

  /** One after another: the robot may ask for a login, and for a note with each. */
  async function uploadFiles(
    parameters: readonly RunTimeParameter[],
    signal: AbortSignal,
  ): Promise<Record<string, string>> {
    const ids: Record<string, string> = {};
    for (const parameter of parameters) {
      const file = parameter.type === 'csv_file' ? parameter.file : null;
      if (!file || file.id !== undefined) continue;
      const source = file.file instanceof File ? file.file : file.filePath;
      if (source === undefined) continue;
      ids[parameter.variableName] = (await uploadCsvFile(source)).data.id;
      signal.throwIfAborted();
    }
    return ids;
  }

  async function confirm(parameters: readonly RunTimeParameter[]): Promise<void> {
    if (attempt.current !== null) return;
    const thisAttempt = new AbortController();
    const { signal } = thisAttempt;
    attempt.current = thisAttempt;
    setIsStarting(true);
    try {
      const fileIds = await uploadFiles(parameters, signal);
      const values = {
        runTimeParameterValues: getRunTimeParameterValueOverrides(parameters),
        runTimeParameterFiles: getRunTimeParameterFileIds(parameters, fileIds),
      };
      await createAnalysis({ protocolKey: protocolId, ...values });
      signal.throwIfAborted();
      await createRun({ protocolId, ...values });
    } catch (error) {
      if (signal.aborted) return;
      showFailure(error);
      attempt.current = null;
      setIsStarting(false);
    }
  }
  return { confirm, isStarting };
}
