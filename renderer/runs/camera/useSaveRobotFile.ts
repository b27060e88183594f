/*
 * Hands a robot path and a file name to the bridge for saving, and keeps track of whether a save
 * is under way.
 */
import { useState } from 'react';
import { useApiHost } from '#core/api/host-context.ts';
import { saveFileFromUrl } from '#core/bridge/requests.ts';
import { useFailureToast } from '#core/frame/failures.ts';
import { isFileSaveCanceledError } from '#core/helpers/file-save.ts';

/** Saves what the robot gives out at a path, where the user wants it. A failure is told. */
export function useSaveRobotFile(): { save: (name: string, source: string) => void; isSaving: boolean } {
  const host = useApiHost();
  const showFailure = useFailureToast();
  const [isSaving, setIsSaving] = useState(false);

  async function save(name: string, source: string): Promise<void> {
    // Without a host there is nowhere to fetch from, and a second call during a save is dropped,
    // not queued.
    if (host === null || isSaving) return;
    const { hostname, port = null } = host;
    setIsSaving(true);
    try {
      await saveFileFromUrl({ name, source, hostname, port });
    } catch (error) {
      // Cancelling is the user's own decision, so it raises no failure toast.
      if (!isFileSaveCanceledError(error)) showFailure(error);
    } finally {
      setIsSaving(false);
    }
  }
  return { save: (name, source) => void save(name, source), isSaving };
}
