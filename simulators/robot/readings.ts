/*
 * Turns a successful plate reader command into CSV files in the store, linked to the run and the
 * command.
 */
import type { RunCommandSummary } from '#contract/robot-api/runs.ts';
import type { DataFiles } from './data-files.ts';
import type { Run } from './runs/run.ts';

type Readings = Record<string, Record<string, number>>;

/** Keeps what the plate reader has measured, a file for each wavelength, when the protocol names one. */
export function keepReadings(
  dataFiles: DataFiles,
  run: Run,
  { id, commandType, status, params, result }: RunCommandSummary,
): void {
  const { fileName } = params as { fileName?: unknown };
  if (commandType !== 'absorbanceReader/read' || status !== 'succeeded' || typeof fileName !== 'string')
    return;
  // A result without data yields no files instead of an error.
  const { data = {} } = (result ?? {}) as { data?: Readings };
  for (const [wavelength, values] of Object.entries(data)) {
    // `plate.csv` and `plate` both become `plate_450nm.csv` for wavelength 450, so the files of
    // one reading don't share a name.
    const name = `${fileName.replace(/\.csv$/, '')}_${wavelength}nm.csv`;
    // Values of `{ A1: 0.5 }` give the lines `well,absorbance` and `A1,0.5`.
    const rows = [['well', 'absorbance'], ...Object.entries(values)];
    dataFiles.add({
      runIds: [run.id],
      name,
      filename: name,
      mimeType: 'text/csv',
      source: 'generated',
      commandId: id,
      bytes: Buffer.from(rows.map(row => `${row.join(',')}\n`).join('')),
    });
  }
}
