import { warn } from '#definitions/log.ts';

/** Row letters: A to Z, then AA, AB and so on. */
function toRowLetters(row: number): string {
  const last = String.fromCharCode(65 + (row % 26));
  return row < 26 ? last : toRowLetters(Math.floor(row / 26) - 1) + last;
}

function toRowIndex(letters: string): number {
  return [...letters].reduce((sum, letter) => sum * 26 + letter.charCodeAt(0) - 64, 0) - 1;
}

/** The well in the given row and column, both counted from 0. */
export function toWellName(rowNum: number, colNum: number): string {
  return `${toRowLetters(rowNum)}${colNum + 1}`;
}

/** Row and column of a well, both counted from 0; null when its name lacks letters or a number. */
export function parseWellName(name: string): { row: number; column: number } | null {
  const { letters, number } = splitWellName(name);
  return letters && number ? { row: toRowIndex(letters), column: number - 1 } : null;
}

/** Sorts well names column by column, each column from its first row. */
export function compareWellNames(a: string, b: string): -1 | 1 {
  const first = splitWellName(a);
  const second = splitWellName(b);
  const unreadable = [a, b].filter(name => parseWellName(name) === null);
  unreadable.forEach(warnOfUnreadableName);
  if (unreadable.length > 0) return -1;
  const difference =
    first.number - second.number ||
    first.letters.length - second.letters.length ||
    (first.letters > second.letters ? 1 : -1);
  return difference > 0 ? 1 : -1;
}

function splitWellName(name: string): { letters: string; number: number } {
  return { letters: /[A-Z]+/.exec(name)?.[0] ?? '', number: Number(/[0-9]+/.exec(name)?.[0] ?? 0) };
}

function warnOfUnreadableName(name: string): void {
  const { letters, number } = splitWellName(name);
  warn(`Could not parse well ${name}. Got letters: "${letters || 'void'}", number: "${number || 'void'}"`);
}

/** All wells in one list: column by column, each from its top ("t2b") or from its bottom ("b2t"). */
export function getWellsInOrder(
  ordering: readonly (readonly string[])[],
  direction: 't2b' | 'b2t',
): string[] {
  return ordering.flatMap(column => (direction === 't2b' ? column : column.toReversed()));
}
