/*
 * Defines the pages of the labware builder in their order and finds the next page worth showing. A
 * page is a list entry with its content and the fields that hold the user back. The search moves
 * through the list in either direction and skips pages whose fields are all hidden for the current
 * labware. The position in the list is the step number, so moving an entry changes where the user
 * is taken.
 */
import type { ReactElement } from 'react';
import { areAllFieldsHidden } from './model/autofills.ts';
import type { LabwareField, LabwareFields } from './model/fields.ts';
import { getStackingChoices } from './model/stacking.ts';
import { Description, File } from './sections/names.tsx';
import { Footprint, Grid, Height, Regularity } from './sections/outer-dimensions.tsx';
import { Preview } from './sections/Preview.tsx';
import { StackingOffsets } from './sections/StackingOffsets.tsx';
import { CustomTiprackWarning, HandPlacedTipFit } from './sections/tip-racks.tsx';
import { GridOffset, Volume, WellBottomAndDepth, WellShapeAndSides, WellSpacing } from './sections/wells.tsx';

export interface WizardStep {
  name: string;
  content: ReactElement | null;
  /** The user can go on once none of them has an error. */
  fields: readonly LabwareField[];
}

/**
 * The elements are created once, when the module loads, and take no props.
 */
export const WIZARD_STEPS: readonly WizardStep[] = [
  {
    name: 'intro',
    content: null,
    fields: ['labwareType', 'tubeRackInsertLoadName', 'aluminumBlockType', 'aluminumBlockChildType'],
  },
  {
    name: 'regularity',
    content: (
      <>
        <CustomTiprackWarning />
        <HandPlacedTipFit />
        <Regularity />
      </>
    ),
    fields: ['homogeneousWells'],
  },
  { name: 'footprint', content: <Footprint />, fields: ['footprintXDimension', 'footprintYDimension'] },
  { name: 'height', content: <Height />, fields: ['labwareZDimension'] },
  {
    name: 'grid',
    content: <Grid />,
    fields: ['gridColumns', 'gridRows', 'regularColumnSpacing', 'regularRowSpacing'],
  },
  { name: 'volume', content: <Volume />, fields: ['wellVolume'] },
  {
    name: 'shape',
    content: <WellShapeAndSides />,
    fields: ['wellDiameter', 'wellXDimension', 'wellYDimension'],
  },
  { name: 'depth', content: <WellBottomAndDepth />, fields: ['wellDepth'] },
  { name: 'spacing', content: <WellSpacing />, fields: ['gridSpacingX', 'gridSpacingY'] },
  { name: 'gridOffset', content: <GridOffset />, fields: ['gridOffsetX', 'gridOffsetY'] },
  { name: 'stackingOffset', content: <StackingOffsets />, fields: [] },
  {
    name: 'preview',
    content: (
      <>
        <Preview />
        <Description />
        <File />
      </>
    ),
    fields: [],
  },
];

/**
 * The highest valid step number: with the 12 entries above it is 11, the preview.
 */
export const LAST_STEP: number = WIZARD_STEPS.length - 1;

/** The next step, or with -1 the one before, that has something to ask of this labware. */
export function findStep(from: number, direction: 1 | -1, values: LabwareFields): number {
  // There is no check of the bounds, so the caller must not ask for a step after the last or
  // before the first. Going forward, the search ends at the preview at the latest, because it has
  // no fields. From gridOffset (9), labware without stacking choices skips 10 and lands on 11.
  let step = from + direction;
  while (!hasQuestions(WIZARD_STEPS[step]!, values)) step += direction;
  return step;
}

function hasQuestions({ name, fields }: WizardStep, values: LabwareFields): boolean {
  // This must come before the general rule: the step lists no fields and would otherwise be shown
  // even with no adapter or module to choose.
  if (name === 'stackingOffset') {
    const { adapters, modules } = getStackingChoices(values);
    return adapters.length + modules.length > 0;
  }
  // Tip racks have notices in place of their question.
  return name === 'regularity' || fields.length === 0 || !areAllFieldsHidden(fields, values);
}
