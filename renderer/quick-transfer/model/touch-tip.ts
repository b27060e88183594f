import { hasLabwareQuirk } from '#definitions/labware/properties.ts';
import type { LabwareDefinition } from '#definitions/labware/types.ts';

/** Takes a destination, too, which may be the source labware itself. */
export function isTouchTipAllowed(labware: LabwareDefinition | 'source'): boolean {
  return labware === 'source' || !hasLabwareQuirk(labware, 'touchTipDisabled');
}
