/*
 * Works out how much a pipette takes up with the tips of a given rack: the smaller of the tip's
 * volume and the pipette's own maximum, so a 200 µL tip on a 1000 µL pipette gives 200.
 */
import { getTiprackVolume } from '#definitions/labware/properties.ts';
import { logError } from '#definitions/log.ts';
import type { InvariantContext } from '../robot-state/types.ts';

/** What the pipette holds with tips of the rack, in µL; not a number when nobody knows. */
export function getPipetteEffectiveMaxVol(
  pipetteId: string,
  { pipetteEntities }: InvariantContext,
  tiprackDefURI: string,
): number {
  const { spec, tiprackDefURI: uris, tiprackLabwareDef: definitions } = pipetteEntities[pipetteId]!;
  // An unknown URI has index -1, which finds nothing, so the first definition stands in. The two
  // lists must be in the same order.
  const tiprackDef = definitions[uris.indexOf(tiprackDefURI)] ?? definitions[0];
  const tipVolume = tiprackDef ? getTiprackVolume(tiprackDef) : 0;
  const { maxVolume } = spec.liquids.default;
  if (tipVolume > 0 && maxVolume > 0) return Math.min(tipVolume, maxVolume);
  logError(
    `getPipetteEffectiveMaxVol expected tiprackMaxVol and pipette maxVolume to be > 0, got ${tipVolume} and ${maxVolume}`,
  );
  return Number.NaN;
}
