/*
 * Serves the robot's logs as text and packs the record of a run into a zip archive. The query
 * picks the parts: for each name set to `true`, the matching collector returns its files by their
 * path in the archive, and the results are merged.
 */
import { strToU8, zipSync } from 'fflate';
import { found, Reply } from '../http/replies.ts';
import { type Routes, routes } from '../http/routes.ts';
import type { Robot } from '../robot.ts';

/** What a run record may hold, by the name with which the query asks for it. */
type Collect = (runId: string) => Record<string, Uint8Array>;

export function downloadRoutes({ journal, runs, protocols, dataFiles }: Robot): Routes {
  const getRun = (id: string) => found(runs.get(id), `run ${id}`);
  const toJson = (value: unknown) => strToU8(JSON.stringify(value, null, 2));

  // Makes a collector for one folder, which takes those of the run's files that pass the test.
  // Files with the same name in one folder overwrite each other, and the last one stays.
  const collectFiles =
    (folder: string, fits: (file: { mimeType?: string; source?: string }) => boolean): Collect =>
    runId =>
      Object.fromEntries(
        dataFiles
          .ofRun(runId)
          .filter(fits)
          .map(({ name, bytes }) => [`${folder}/${name}`, bytes]),
      );

  // The keys are the names that the query uses, so a new entry here is a new part that clients can
  // ask for.
  const contents: Record<string, Collect> = {
    protocol: runId => {
      // A run whose protocol can't be found adds no files, and the download goes on without them.
      const protocol = protocols.get(getRun(runId).describe().protocolId ?? '');
      return Object.fromEntries(
        (protocol?.files ?? []).map(({ name, text }) => [`protocol/${name}`, strToU8(text)]),
      );
    },
    images: collectFiles('images', ({ mimeType }) => mimeType === 'image/jpeg'),
    runLog: runId => {
      const run = getRun(runId);
      return { 'run-log.json': toJson({ data: run.describe(), commands: run.commands }) };
    },
    labwareOffsets: runId => ({ 'labware-offsets.json': toJson(getRun(runId).details.labwareOffsets) }),
    csvInput: collectFiles('csv-input', file => file.mimeType === 'text/csv' && file.source === 'uploaded'),
    csvOutput: collectFiles(
      'csv-output',
      file => file.mimeType === 'text/csv' && file.source === 'generated',
    ),
  };

  return routes({
    'GET /logs/:name': ({ params: { name } }) =>
      new Reply(200, strToU8(found(journal.read(name.replace(/\.log$/, '')), `log ${name}`)), {
        'content-type': 'text/plain',
      }),
    'GET /runs/:runId/download': ({ params: { runId }, query }) => {
      // Refuses an unknown run up front. The file collectors don't look up the run, so without
      // this line it could pass for a run with nothing to download.
      getRun(runId);
      const wanted = Object.entries(contents).filter(([name]) => query.get(name) === 'true');
      // With `runLog=true&images=true` and one image `a.jpg`, this holds `run-log.json` and
      // `images/a.jpg`. The folders keep the parts from overwriting each other.
      const files = Object.assign({}, ...wanted.map(([, collect]) => collect(runId))) as object;
      // Covers both a query that asks for no part and parts that turn out empty.
      if (Object.keys(files).length === 0) return new Reply(204);
      return new Reply(200, zipSync(files as Record<string, Uint8Array>), {
        'content-type': 'application/zip',
      });
    },
  });
}
