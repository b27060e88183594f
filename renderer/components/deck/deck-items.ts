import type { MouseEventHandler, ReactNode } from 'react';
import type { ModuleModel } from '#definitions/constants.ts';
import type { LabwareDefinition } from '#definitions/labware/types.ts';
import type { LabwareLocation } from '#definitions/protocol/types.ts';
import type { WellFill, WellGroup } from '../labware/well-types.ts';
import type { ModuleInnerProps } from '../modules/Module.tsx';

/** What pages hand to the deck drawing. Further fields of an item are theirs. */
export interface ModuleOnDeckItem {
  moduleModel: ModuleModel;
  /** For a stacker its slot in column 3. */
  moduleLocation: { slotName: string };
  /** Adapter, labware, lid. */
  nestedLabwareDefsBottomToTop?: LabwareDefinition[];
  /** The wells of the bottom one. */
  nestedLabwareWellFill?: WellFill;
  innerProps?: ModuleInnerProps;
  moduleChildren?: ReactNode;
  onLabwareClick?: MouseEventHandler;
  highlightLabware?: boolean;
  highlightShadowLabware?: boolean;
  stacked?: boolean;
}

export interface LabwareOnDeckItem {
  /** Only labware in a slot is drawn. */
  labwareLocation: LabwareLocation;
  definition: LabwareDefinition;
  labwareChildren?: ReactNode;
  wellFill?: WellFill | null;
  missingTips?: WellGroup;
  onLabwareClick?: MouseEventHandler;
  highlight?: boolean;
  highlightShadow?: boolean;
  stacked?: boolean;
}
