import { useMemo } from 'react';
import type { DataFile } from '#contract/robot-api/runs.ts';
import { useAllDataFilesQuery } from '#core/data/protocol-queries.ts';
import type { Id } from '#core/data/robot-query.ts';

/** The ids of the files that a run has left on the robot. */
export function useRunDataFilesByType(runId: Id): { csv: string[]; jpeg: string[] } {
  const files = useAllDataFilesQuery(runId, { enabled: true }).data?.data;
  return useMemo(() => {
    const idsOf = (mimeType: DataFile['mimeType']) =>
      (files ?? []).filter(file => file.mimeType === mimeType).map(({ id }) => id);
    return { csv: idsOf('text/csv'), jpeg: idsOf('image/jpeg') };
  }, [files]);
}
