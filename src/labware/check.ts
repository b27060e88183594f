/*
 * Sorts labware files into invalid, standard, valid and duplicate ones. Each file is first checked
 * by itself; only those found valid are then compared by the URI of their definition, either among
 * themselves or with the files already there.
 */
import {
  type CheckedLabwareFile,
  DUPLICATE_LABWARE_FILE,
  INVALID_LABWARE_FILE,
  QUILLMARK_LABWARE_FILE,
  type UncheckedLabwareFile,
  VALID_LABWARE_FILE,
  type ValidLabwareFile,
} from '#contract/labware-files.ts';
import { validateCustomLabwareHelper } from '#definitions/labware/custom-labware.ts';
import { getLabwareDefIsStandard, getLabwareDefURI } from '#definitions/labware/uri.ts';
import { validateLabwareDefinition } from './schema-check.ts';

/** Of several files that define the same labware the oldest one counts; of equally old ones the first. */
export function validateLabwareFiles(files: readonly UncheckedLabwareFile[]): CheckedLabwareFile[] {
  const checked = files.map(checkFile);
  const oldest = new Map<string, ValidLabwareFile>();
  for (const file of checked) {
    if (file.type !== VALID_LABWARE_FILE) continue;
    const uri = getLabwareDefURI(file.definition);
    const other = oldest.get(uri);
    // With modified times 30, 10 and 10 for one URI, the second file replaces the first and the
    // third doesn't replace the second, so the first and third become duplicates.
    if (!other || file.modified < other.modified) oldest.set(uri, file);
  }
  return checked.map(file => {
    // Compares the objects themselves, as the map holds the very ones from `checked`.
    const isDuplicate =
      file.type === VALID_LABWARE_FILE && oldest.get(getLabwareDefURI(file.definition)) !== file;
    return isDuplicate ? { ...file, type: DUPLICATE_LABWARE_FILE } : file;
  });
}

/** A new file is a duplicate of whatever is there, however old it is. */
export function validateNewLabwareFile(
  existing: readonly CheckedLabwareFile[],
  newFile: UncheckedLabwareFile,
): CheckedLabwareFile {
  const checked = checkFile(newFile);
  // Existing files of any type count if they have a definition, even those marked as duplicates.
  const isDuplicate =
    checked.type === VALID_LABWARE_FILE && existing.some(file => sameIdentity(file, checked));
  return isDuplicate ? { ...checked, type: DUPLICATE_LABWARE_FILE } : checked;
}

/** Whether both files define the same labware in the same version. */
export function sameIdentity(a: CheckedLabwareFile, b: CheckedLabwareFile): boolean {
  return (
    'definition' in a &&
    'definition' in b &&
    getLabwareDefURI(a.definition) === getLabwareDefURI(b.definition)
  );
}

function checkFile({ filename, modified, data }: UncheckedLabwareFile): CheckedLabwareFile {
  const definition = validateLabwareDefinition(data);
  if (!definition || !validateCustomLabwareHelper(definition)) {
    // Leaves the definition out, so that `sameIdentity` never matches an invalid file.
    return { type: INVALID_LABWARE_FILE, filename, modified };
  }
  const type = getLabwareDefIsStandard(definition) ? QUILLMARK_LABWARE_FILE : VALID_LABWARE_FILE;
  return { type, filename, modified, definition };
}
