import { getLabwareBoundingBox } from '#definitions/geometry/labware-size.ts';
import type { LabwareDefinition } from '#definitions/labware/types.ts';

/** These adapters are drawn a little narrower than they are. */
export const UNIVERSAL_FLAT_ADAPTER_VIEW_WIDTH = 127.4;

const UNIVERSAL_FLAT_ADAPTERS = [
  'quillmark_universal_flat_adapter',
  'quillmark_universal_flat_adapter_type_b',
];

/** The view box in which one labware fills its picture. */
export function getLabwareViewBox(definition: LabwareDefinition): string {
  const { minX, minY, xDimension, yDimension } = getLabwareBoundingBox(definition);
  const isFlatAdapter = UNIVERSAL_FLAT_ADAPTERS.includes(definition.parameters.loadName);
  return [minX, minY, isFlatAdapter ? UNIVERSAL_FLAT_ADAPTER_VIEW_WIDTH : xDimension, yDimension].join(' ');
}
