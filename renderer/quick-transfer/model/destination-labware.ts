import type { LabwareDefinition } from '#definitions/labware/types.ts';

/** The labware that takes the liquid, which may be the one that it comes from. */
export function getDestinationLabware({
  source,
  destination,
}: {
  source: LabwareDefinition;
  destination: LabwareDefinition | 'source';
}): LabwareDefinition {
  return destination === 'source' ? source : destination;
}
