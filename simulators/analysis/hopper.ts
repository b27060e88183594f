import { getLabwareOffsetOnLabware } from '#definitions/geometry/labware-offsets.ts';
import { getLabwareDimensions } from '#definitions/geometry/labware-size.ts';
import type { LabwareDefinition } from '#definitions/labware/types.ts';
import { getModuleDefinition } from '#definitions/modules/helpers.ts';

/** What a stacker holds many of. */
export interface HopperContent {
  primary: LabwareDefinition;
  lid: LabwareDefinition | null;
}

/** As many as fit in height, each with its lid and partly sunk into the one below. */
export function getHopperCapacity({ primary, lid }: HopperContent): number {
  const set = lid == null ? [primary] : [primary, lid];
  const { maxStackerFillHeight = 0 } = getModuleDefinition('zevoStackerModuleV1').dimensions;
  const topHeight = getLabwareDimensions(set.at(-1)!).zDimension;
  const heightToTop = lid == null ? 0 : getLabwareOffsetOnLabware(primary, lid).z;
  const step = heightToTop + getLabwareOffsetOnLabware(set.at(-1)!, primary).z;
  return 1 + Math.floor((maxStackerFillHeight - heightToTop - topHeight) / step);
}
