/*
 * Derives sorted and filtered lists of custom labware from the labware state, along with the
 * outcome of the last additions. The selectors build on each other: all files, then the valid
 * ones, then those as File objects, so each step is computed anew only when the one before has
 * changed. A filename without an entry in filesByName drops out at the first step.
 */
import { createSelector } from '@reduxjs/toolkit';
import type { CheckedLabwareFile, FailedLabwareFile, ValidLabwareFile } from '#contract/labware-files.ts';
import { getFileNameFromPath } from '../helpers/file-names.ts';
import type { State } from '../store/state.ts';

/** Every file of the custom labware folder, by category and name. */
export const getCustomLabware = createSelector(
  (state: State) => state.labware.filenames,
  (state: State) => state.labware.filesByName,
  (filenames, filesByName): CheckedLabwareFile[] =>
    filenames
      .flatMap(filename => filesByName[filename] ?? [])
      .sort((a, b) => {
        // A file without a definition gets two empty texts and so comes before those with a
        // category. Names are compared only when the categories are equal, since localeCompare
        // then gives 0.
        const [first, second] = [sortTexts(a), sortTexts(b)];
        return first.category.localeCompare(second.category) || first.name.localeCompare(second.name);
      }),
);

function sortTexts(file: CheckedLabwareFile): { category: string; name: string } {
  const metadata = 'definition' in file ? file.definition.metadata : null;
  return { category: metadata?.displayCategory ?? '', name: metadata?.displayName ?? '' };
}

export const getValidCustomLabware = createSelector(getCustomLabware, (files): ValidLabwareFile[] =>
  files.filter(file => file.type === 'VALID_LABWARE_FILE'),
);

/** The valid definitions as files, to be sent to a robot together with a protocol. */
export const getValidCustomLabwareFiles = createSelector(getValidCustomLabware, (files): File[] =>
  files.map(
    ({ filename, definition }) => new File([JSON.stringify(definition)], getFileNameFromPath(filename)),
  ),
);

export interface AddLabwareFailure {
  file: FailedLabwareFile | null;
  errorMessage: string | null;
}

/**
 * Memoized because it builds an object: while both inputs stay the same, subscribers get the same
 * reference and needn't render again.
 */
export const getAddLabwareFailure = createSelector(
  (state: State) => state.labware.addFailureFile,
  (state: State) => state.labware.addFailureMessage,
  (file, errorMessage): AddLabwareFailure => ({ file, errorMessage }),
);

/** The file that the labware builder has just saved. */
export const getAddNewLabwareName = createSelector(
  (state: State) => state.labware.newLabwareName,
  filename => ({ filename }),
);
