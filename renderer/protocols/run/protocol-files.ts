import type { StoredProtocolData } from '#contract/protocols.ts';
import { getFileNameFromPath } from '#core/helpers/file-names.ts';
import { getValidCustomLabwareFiles } from '#core/selectors/custom-labware.ts';
import { useAppSelector } from '#core/store/hooks.ts';

/** What a robot needs of a protocol: its source, and the user's own labware, since the source may name it. */
export function useProtocolFiles(): (protocol: StoredProtocolData) => File[] {
  const labwareFiles = useAppSelector(getValidCustomLabwareFiles);
  return ({ srcFiles, srcFileNames }) => [
    ...srcFiles.map(
      (bytes, index) =>
        new File([bytes as Uint8Array<ArrayBuffer>], getFileNameFromPath(srcFileNames[index] ?? '')),
    ),
    ...labwareFiles,
  ];
}
