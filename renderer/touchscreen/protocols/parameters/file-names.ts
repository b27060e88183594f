import { truncateString } from '#components/pointer/truncate-string.ts';
import type { CsvParameterFile } from '#definitions/protocol/types.ts';

const MAX_LENGTH = 52;
const KEPT_BEGINNING = 42;

export function shortenFileName(name: string): string {
  return truncateString(name, MAX_LENGTH, KEPT_BEGINNING);
}

export function getFileName(path: string): string {
  return path.slice(path.lastIndexOf('/') + 1);
}

/** What lay on a drive is gone with it. */
export function isFileGone(file: CsvParameterFile | null | undefined, usbPaths: readonly string[]): boolean {
  return file?.filePath !== undefined && !usbPaths.includes(file.filePath);
}

/** By name, and those of one name by the number at its end: run, run2, run10. */
export function sortCsvPaths(paths: readonly string[]): string[] {
  const numbered = paths.map(path => {
    const [, base = '', digits = ''] = /^(.+?)(\d*)(?:\.csv)?$/i.exec(getFileName(path)) ?? [];
    return { path, base, number: Number(digits) };
  });
  // Made once: `localeCompare` looks for the language at each of a million comparisons.
  const { compare } = new Intl.Collator();
  return numbered.sort((a, b) => compare(a.base, b.base) || a.number - b.number).map(({ path }) => path);
}
