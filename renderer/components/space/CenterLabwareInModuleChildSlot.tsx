/*
 * Places labware on a module by two nested moves: the outer one goes from the module's slot to the
 * spot where the module carries labware, and the inner one centres the labware's bounding box on a
 * slot footprint there.
 */
import type { ReactElement } from 'react';
import type { LabwareDefinition } from '#definitions/labware/types.ts';
import { AlignToModuleChildSlot, type AlignToModuleChildSlotProps } from './AlignToModuleChildSlot.tsx';
import { CenterLabwareInSlot } from './CenterLabwareInSlot.tsx';

export interface CenterLabwareInModuleChildSlotProps extends AlignToModuleChildSlotProps {
  labwareDefinition: LabwareDefinition;
}

export function CenterLabwareInModuleChildSlot({
  labwareDefinition,
  children,
  ...seat
}: CenterLabwareInModuleChildSlotProps): ReactElement {
  return (
    <AlignToModuleChildSlot {...seat}>
      <CenterLabwareInSlot definition={labwareDefinition}>{children}</CenterLabwareInSlot>
    </AlignToModuleChildSlot>
  );
}
