import { useEffect } from 'react';
import { fetchCustomLabware } from '#contract/actions/labware.ts';
import type { StoredProtocolData } from '#contract/protocols.ts';
import { getFileNameFromPath } from '#core/helpers/file-names.ts';
import { getValidCustomLabwareFiles } from '#core/selectors/custom-labware.ts';
import { useAppDispatch, useAppSelector } from '#core/store/hooks.ts';

/** What a robot needs of a protocol: its source, and the user's own labware, since the source may name it. */
export function useProtocolFiles(): (protocol: StoredProtocolData) => File[] {
  const dispatch = useAppDispatch();
  const labwareFiles = useAppSelector(getValidCustomLabwareFiles);
  // The analysis finds what the user has put into the labware folder by hand, and so should the robot.
  useEffect(() => {
    dispatch(fetchCustomLabware());
  }, [dispatch]);
  return ({ srcFiles, srcFileNames }) => [
    ...srcFiles.map(
      (bytes, index) =>
        new File([bytes as Uint8Array<ArrayBuffer>], getFileNameFromPath(srcFileNames[index] ?? '')),
    ),
    ...labwareFiles,
  ];
}
