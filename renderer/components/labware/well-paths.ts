import type { LabwareDefinition, LabwareWell } from '#definitions/labware/types.ts';
import { drawCircle, drawRectangle } from '../space/shapes.ts';

/** A well's half width and half depth. */
export function getWellRadii(well: LabwareWell): { x: number; y: number } {
  return well.shape === 'circular'
    ? { x: well.diameter / 2, y: well.diameter / 2 }
    : { x: well.xDimension / 2, y: well.yDimension / 2 };
}

/** The outline of a well, made smaller by the inset. */
export function drawWell(well: LabwareWell, inset = 0): string {
  const radii = getWellRadii(well);
  if (well.shape === 'circular') return drawCircle(well.x, well.y, radii.x - inset);
  return drawRectangle({
    x: well.x - radii.x + inset,
    y: well.y - radii.y + inset,
    width: 2 * (radii.x - inset),
    height: 2 * (radii.y - inset),
  });
}

/** Wells that the definition lacks are left out: the names may come from a protocol or a robot. */
export function drawWells({ wells }: LabwareDefinition, names: readonly string[]): string {
  return names.map(name => (wells[name] ? drawWell(wells[name]) : '')).join('');
}

export interface WellPaths {
  outlines: string;
  /** The openings of tips, within the round wells of a tip rack. */
  tips: string;
}

const pathsByDefinition = new WeakMap<LabwareDefinition, WellPaths>();

/** All wells at once. Plates are drawn again and again from the same definition. */
export function getWellPaths(definition: LabwareDefinition): WellPaths {
  let paths = pathsByDefinition.get(definition);
  if (!paths) {
    const wells = definition.ordering.flat().flatMap(name => definition.wells[name] ?? []);
    paths = {
      outlines: wells.map(well => drawWell(well)).join(''),
      tips: definition.parameters.isTiprack ? wells.map(drawTip).join('') : '',
    };
    pathsByDefinition.set(definition, paths);
  }
  return paths;
}

export function drawTip(well: LabwareWell): string {
  return well.shape === 'circular' ? drawWell(well, 1) : '';
}
