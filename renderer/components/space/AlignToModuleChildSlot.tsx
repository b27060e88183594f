import type { ReactElement, ReactNode } from 'react';
import { getModuleLabwareOffset } from '#definitions/geometry/labware-offsets.ts';
import type { ModuleDefinition } from '#definitions/modules/types.ts';

export interface AlignToModuleChildSlotProps {
  deckId: string | null;
  /** Where the module stands. */
  slotId: string | null;
  moduleDefinition: ModuleDefinition;
  children?: ReactNode;
}

/** In the coordinates of a module's slot: moves to the place where the module carries labware. */
export function AlignToModuleChildSlot({
  deckId,
  slotId,
  moduleDefinition,
  children,
}: AlignToModuleChildSlotProps): ReactElement {
  const { x, y } = getModuleLabwareOffset(deckId, slotId, moduleDefinition);
  return <g transform={`translate(${x}, ${y})`}>{children}</g>;
}
