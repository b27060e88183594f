/*
 * Chooses the pictures that go with a labware's height, well spacing and well depth. Each exported
 * function narrows the category and shape down to picture names, by table or by template text, and
 * a shared helper turns those into image addresses. Absent input leads to an empty list wherever
 * the choice depends on it.
 */
import type { LabwareDisplayCategory, WellBottomShape } from '#definitions/labware/types.ts';
import { getLabwarePicture, type LabwarePictureName } from './labware-pictures.ts';

/*
 * Which pictures explain the measurements of a labware. Each function gives the addresses of two of them, or an
 * empty list where there is nothing to explain.
 */

type WellShape = 'circular' | 'rectangular';
type Pictures = Partial<Record<LabwareDisplayCategory, LabwarePictureName>>;

/**
 * An aluminium block has no entry, because its picture depends on what it holds and comes from the
 * next table.
 */
const HEIGHTS: Pictures = {
  wellPlate: 'height-plate-and-reservoir',
  tipRack: 'height-tip-rack',
  tubeRack: 'height-tube-rack',
  reservoir: 'height-plate-and-reservoir',
  adapter: 'height-plate-and-reservoir',
  lid: 'height-plate-and-reservoir',
};

/** By what an aluminium block holds. */
const BLOCK_HEIGHTS: Pictures = {
  tubeRack: 'height-alum-block-tubes',
  wellPlate: 'height-alum-block-plate',
};

/**
 * A full Record, so a known bottom shape cannot miss; the partial tables above can give undefined.
 */
const PLATE_DEPTHS: Record<WellBottomShape, LabwarePictureName> = {
  flat: 'depth-plate-flat',
  u: 'depth-plate-round',
  v: 'depth-plate-v',
};

const TUBE_DEPTHS: Record<WellBottomShape, LabwarePictureName> = {
  flat: 'depth-reservoir-and-tubes-flat',
  u: 'depth-reservoir-and-tubes-round',
  v: 'depth-reservoir-and-tubes-v',
};

export function getLabwareHeightDiagrams({
  category,
  insertCategory,
  irregular = false,
}: {
  category?: LabwareDisplayCategory | null;
  insertCategory?: LabwareDisplayCategory | null;
  irregular?: boolean;
}): string[] {
  if (category == null) return [];
  // Only a tube rack has a picture of its own for irregular labware; for other categories the flag
  // changes nothing.
  if (category === 'tubeRack' && irregular) return toAddresses('footprint', 'height-tube-rack-irregular');
  // A block without an insert gives null or undefined here, which the next line turns into an
  // empty list.
  const height =
    category === 'aluminumBlock' ? insertCategory && BLOCK_HEIGHTS[insertCategory] : HEIGHTS[category];
  return height ? toAddresses('footprint', height) : [];
}

export function getWellSpacingDiagrams({
  category,
  isMultiRow = false,
  shape,
}: {
  category?: LabwareDisplayCategory | null;
  isMultiRow?: boolean;
  shape?: WellShape | null;
}): string[] {
  if (category === 'reservoir') {
    // Reservoirs are handled before the shape is looked at, so they get pictures even when it is
    // null.
    return toAddresses('offset-reservoir', isMultiRow ? 'spacing-reservoir-multi-row' : 'spacing-reservoir');
  }
  return shape == null ? [] : toAddresses(`offset-well-${shape}`, `spacing-well-${shape}`);
}

export function getWellDepthDiagrams({
  category,
  wellBottomShape,
  shape,
}: {
  category?: LabwareDisplayCategory | null;
  wellBottomShape?: WellBottomShape | null;
  shape?: WellShape | null;
}): string[] {
  // Must precede the null check, since a tip rack needs neither a bottom shape nor a well shape.
  if (category === 'tipRack') return toAddresses('length-tip-rack', 'shape-circular');
  if (wellBottomShape == null || shape == null) return [];
  // Everything but a well plate takes the tube pictures, a missing category included. A tube rack
  // with bottom v and circular wells gives depth-reservoir-and-tubes-v and shape-circular.
  const depths = category === 'wellPlate' ? PLATE_DEPTHS : TUBE_DEPTHS;
  return toAddresses(depths[wellBottomShape], `shape-${shape}`);
}

function toAddresses(...names: LabwarePictureName[]): string[] {
  return names.map(getLabwarePicture);
}
