import type { OffsetLocationSequence, OffsetLocationSequenceItem } from '#contract/robot-api/runs.ts';
import type { LoadedLabware, LoadedModule, RunLocationSequence } from '#definitions/protocol/types.ts';

/** What a labware stands on, named by definitions in place of a run's ids, so that it is the same in every run. */
export function getOffsetLocationSequence(
  sequence: RunLocationSequence,
  labware: readonly LoadedLabware[],
  modules: readonly LoadedModule[],
): OffsetLocationSequence {
  const supports = sequence.flatMap((item): OffsetLocationSequenceItem[] => {
    switch (item.kind) {
      case 'onModule': {
        const module = modules.find(({ id }) => id === item.moduleId);
        return module ? [{ kind: item.kind, moduleModel: module.model }] : [];
      }
      case 'onLabware': {
        const support = labware.find(({ id }) => id === item.labwareId);
        return support ? [{ kind: item.kind, labwareUri: support.definitionUri }] : [];
      }
      default:
        return [];
    }
  });
  const area = sequence.findLast(({ kind }) => kind === 'onAddressableArea');
  return area ? [...supports, area as OffsetLocationSequenceItem] : supports;
}
