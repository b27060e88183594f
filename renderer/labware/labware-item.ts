import type { LabwareDefinition } from '#definitions/labware/types.ts';

/** A labware of the catalogue; `modified` and `filename` belong to the user's own definitions. */
export interface LabwareItem {
  definition: LabwareDefinition;
  modified?: number;
  filename?: string;
}
