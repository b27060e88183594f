/*
 * Pins down how formatText changes capitals, with the cases where its word patterns are easiest to
 * break.
 */
import { expect, it } from 'vitest';
import { formatText, type TextFormat } from './formats.ts';

// In "pick up and", "up" stays small because it is inside the text, but "and" ends it and gets a
// capital. The colon in "ratio:high" has no space after it, so "ratio" is left alone. Sentence
// case splits "QMLabware" before the capital that a small letter follows, giving "QM" and
// "Labware".
it.each<[TextFormat, string, string]>([
  ['upperCase', 'try again', 'TRY AGAIN'],
  ['lowerCase', 'Try Again', 'try again'],
  ['capitalize', 'move the Z-axis. Open the CSV file.', 'Move the Z-axis. Open the CSV file.'],
  ['titleCase', 'the name of the labware', 'The Name of the Labware'],
  ['titleCase', 'drop tip in trash bin', 'Drop Tip in Trash Bin'],
  ['titleCase', 'pick up and', 'Pick up And'],
  ['titleCase', 'VA-2 pipette', 'VA-2 Pipette'],
  ['titleCase', 'step 1: aspirate', 'Step 1: Aspirate'],
  ['titleCase', 'ratio:high', 'ratio:High'],
  ['titleCase', 'e.g. water', 'e.g. Water'],
  ['titleCase', '3rd step', '3rd Step'],
  ['titleCase', '暂停 - 门已打开', '暂停 - 门已打开'],
  ['sentenceCase', 'left + right mount', 'Left Right Mount'],
  ['sentenceCase', "don't show me again", 'Dont Show Me Again'],
  ['sentenceCase', 'calibrateGripper', 'Calibrate Gripper'],
  ['sentenceCase', 'P300 pipette', 'P 300 Pipette'],
  ['sentenceCase', 'QMLabware café 2nd_try', 'QM Labware Cafe 2nd Try'],
  ['sentenceCase', '暂停 - 门已打开', '暂停 门已打开'],
])('%s: %s', (format, text, formatted) => {
  expect(formatText(text, format)).toBe(formatted);
});
