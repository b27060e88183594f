/*
 * Reads a run, its commands and its protocol from the robot and saves them as one JSON file. The
 * hook looks after the toasts and the loading flag, while readRunLog does the requests and puts
 * name and contents together.
 */
import { useState } from 'react';
import type { HostConfig } from '#core/api/host.ts';
import { useApiHost } from '#core/api/host-context.ts';
import { getProtocol } from '#core/api/protocols.ts';
import { getCommands, getRun } from '#core/api/runs.ts';
import { saveFileFromBuffer } from '#core/bridge/requests.ts';
import { useFailureToast } from '#core/frame/failures.ts';
import { useToaster } from '#core/frame/toaster-context.ts';
import { isFileSaveCanceledError } from '#core/helpers/file-save.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { getRunLogFileName } from './run-record-files.ts';

/** Saves a run with all commands that it has done. */
export function useDownloadRunLog(
  robotName: string,
  runId: string,
): { downloadRunLog: () => Promise<void>; isRunLogLoading: boolean } {
  const { t } = useTranslation(['run_details', 'device_details']);
  const { makeToast } = useToaster();
  const showFailure = useFailureToast();
  const host = useApiHost();
  const [isRunLogLoading, setIsRunLogLoading] = useState(false);

  async function downloadRunLog(): Promise<void> {
    // Without a host there is nothing to ask, so the call ends with no toast and no change of the
    // flag.
    if (host === null) return;
    setIsRunLogLoading(true);
    makeToast(t('downloading_run_log'), 'info', { icon: { name: 'qm-spinner', spin: true } });
    try {
      await saveFileFromBuffer(await readRunLog(host, robotName, runId));
      makeToast(t('device_details:files_successfully_downloaded'), 'success');
    } catch (error) {
      // Closing the save dialog is the user's own choice and isn't reported as a failure.
      if (!isFileSaveCanceledError(error)) showFailure(error);
    } finally {
      // Runs after success, failure and cancellation alike, so the flag can't stay on.
      setIsRunLogLoading(false);
    }
  }
  return { downloadRunLog, isRunLogLoading };
}

async function readRunLog(
  host: HostConfig,
  robotName: string,
  runId: string,
): Promise<{ name: string; buffer: Uint8Array }> {
  const includeFixitCommands = true;
  // Asks for an empty page just to learn the total: if it is 250, the next request asks for 250
  // commands from cursor 0. Both requests need the same includeFixitCommands, or the total would
  // not fit the list.
  const count = await getCommands(host, runId, { pageLength: 0, includeFixitCommands });
  const pageLength = count.data.meta.totalLength;
  const { data: commands } = await getCommands(host, runId, { cursor: 0, pageLength, includeFixitCommands });
  const { data: run } = await getRun(host, runId);
  const { protocolId } = run.data;
  // A run without a protocol skips this request, and its file name then has no protocol in it.
  const protocol = protocolId ? (await getProtocol(host, protocolId)).data.data : null;
  // The run is spread with its envelope, so in the file the commands stand beside 'data', not
  // inside it.
  return {
    name: getRunLogFileName(robotName, run.data, protocol),
    buffer: new TextEncoder().encode(JSON.stringify({ ...run, commands })),
  };
}
