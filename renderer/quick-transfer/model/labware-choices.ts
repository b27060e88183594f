import { LABWARE_BLOCKLIST } from '#definitions/labware/load-name-lists.ts';
import { getAllDefinitions } from '#definitions/labware/registry.ts';
import type { LabwareDefinition } from '#definitions/labware/types.ts';
import type { PipetteChannels } from '#definitions/pipettes/types.ts';
import {
  EIGHT_CHANNEL_LABWARE_URIS,
  NINETY_SIX_CHANNEL_LABWARE_URIS,
  SINGLE_CHANNEL_LABWARE_URIS,
} from './labware-uris.ts';

export type LabwareTab = 'all' | 'wellPlate' | 'reservoir' | 'tubeRack';

const LABWARE_URIS: Record<PipetteChannels, readonly string[]> = {
  1: SINGLE_CHANNEL_LABWARE_URIS,
  8: EIGHT_CHANNEL_LABWARE_URIS,
  96: NINETY_SIX_CHANNEL_LABWARE_URIS,
};

/** The labware that a pipette can take liquid from or give it to. */
export function getQuickTransferLabware(channels: PipetteChannels, tab: LabwareTab): LabwareDefinition[] {
  const definitions = getAllDefinitions(LABWARE_BLOCKLIST);
  const categories: readonly string[] = tab === 'all' ? ['wellPlate', 'reservoir', 'tubeRack'] : [tab];
  return LABWARE_URIS[channels].flatMap(uri => {
    const definition = definitions[uri];
    return definition && categories.includes(definition.metadata.displayCategory) ? [definition] : [];
  });
}

const WELL_MAP_96_CIRCULAR_URI = 'quillmark/thermoscientificnunc_96_wellplate_2000ul/1';
const WELL_MAP_96_RECTANGULAR_URI = 'quillmark/usascientific_96_wellplate_2.4ml_deep/1';

/** The labware in whose picture wells are picked. Of all plates with 96 wells one has wells that are easy to hit. */
export function getWellMapDefinition(labware: LabwareDefinition): LabwareDefinition {
  if (labware.parameters.format !== '96Standard') return labware;
  const [firstWell] = Object.values(labware.wells);
  const isCircular = firstWell?.shape === 'circular';
  return getAllDefinitions()[isCircular ? WELL_MAP_96_CIRCULAR_URI : WELL_MAP_96_RECTANGULAR_URI]!;
}
