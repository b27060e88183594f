/*
 * Places a label over a labware or module that says what the current step does to it. Both
 * summaries work out a box in deck coordinates, one from the labware's bounding box and the other
 * from the module's definition and slot, and leave the drawing to a shared label. That label
 * measures its own height after mounting and then moves by that amount, so it is rendered a second
 * time once the height is known.
 */
import { type ReactElement, useCallback, useState } from 'react';
import { getCommandTypeSummary } from '#components/deck-labels/command-type-summary.ts';
import { DeckLabelSet } from '#components/deck-labels/DeckLabelSet.tsx';
import { CenterLabwareInSlot } from '#components/space/CenterLabwareInSlot.tsx';
import {
  type ModuleModel,
  STANDARD_FOOTPRINT_X,
  STANDARD_FOOTPRINT_Y,
  TEMPERATURE_MODULE_TYPE,
  VACUUM_MODULE_TYPE,
  ZEVO_STACKER_MODULE_TYPE,
} from '#definitions/constants.ts';
import type { Coordinates } from '#definitions/deck/types.ts';
import { getLabwareBoundingBox } from '#definitions/geometry/labware-size.ts';
import type { LabwareDefinition } from '#definitions/labware/types.ts';
import {
  getModuleDefinition,
  getModuleType,
  inferModuleOrientationFromX,
} from '#definitions/modules/helpers.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { useDeckView } from './deck-view-context.ts';

const DECK_RISER_LOAD_NAME = 'quillmark_zevo_deck_riser';
const DECK_RISER_X_SHIFT = 12;
const DECK_RISER_HEIGHT_TRIM = 2;

/** These work on the labware in the hopper, not on that in the slot. */
const STACKER_HOPPER_COMMAND_TYPES: readonly string[] = [
  'zevoStacker/fill',
  'zevoStacker/empty',
  'zevoStacker/setStoredLabware',
];

/** Says over a labware what the step does to it. */
export function LabwareCommandSummary({
  definition,
  position: [x, y],
  commandType,
}: {
  definition: LabwareDefinition;
  position: Coordinates;
  commandType: string;
}): ReactElement {
  // The bounding box need not start at the labware's origin, so minX and minY are added to the
  // position below.
  const { minX, minY, xDimension, yDimension } = getLabwareBoundingBox(definition);
  const isRiser = definition.parameters.loadName === DECK_RISER_LOAD_NAME;
  return (
    <CenterLabwareInSlot definition={definition}>
      <SummaryLabel
        x={x + minX - (isRiser ? DECK_RISER_X_SHIFT : 0)}
        y={y + minY}
        width={xDimension}
        height={yDimension - (isRiser ? DECK_RISER_HEIGHT_TRIM : 0)}
        commandType={commandType}
      />
    </CenterLabwareInSlot>
  );
}

/** Says over a module what the step does to it. */
export function ModuleCommandSummary({
  model,
  position,
  slot,
  commandType,
}: {
  model: ModuleModel;
  position: Coordinates;
  slot: string;
  commandType: string;
}): ReactElement {
  const { deck } = useDeckView();
  return (
    <SummaryLabel
      {...getModuleBox(model, position, deck.qmId, slot, commandType)}
      commandType={commandType}
      moduleModel={model}
    />
  );
}

/**
 * Finds the box in deck coordinates. The cases are ordered: the vacuum module returns before any
 * slot offset is applied, and the hopper of the stacker before the side of the deck is considered.
 */
function getModuleBox(
  model: ModuleModel,
  [x, y]: Coordinates,
  deckId: string,
  slot: string,
  commandType: string,
): { x: number; y: number; width: number; height: number } {
  const { dimensions, cornerOffsetFromSlot, slotTransforms } = getModuleDefinition(model);
  const { xDimension, yDimension, footprintXDimension = xDimension } = dimensions;
  const type = getModuleType(model);
  // Centered on the standard footprint, half of the difference in size goes to each side. A module
  // wider than the footprint gets a negative shift and so sticks out evenly.
  if (type === VACUUM_MODULE_TYPE) {
    return {
      x: x + (STANDARD_FOOTPRINT_X - xDimension) / 2,
      y: y + (STANDARD_FOOTPRINT_Y - yDimension) / 2,
      width: xDimension + 2,
      height: yDimension + 2,
    };
  }
  // The fourth column of the transform holds the shift, with x in row 0 and y in row 1. A deck or
  // slot without a transform shifts by 0.
  const transform = slotTransforms[deckId]?.[slot]?.cornerOffsetFromSlot;
  // Starting 1 further left and being 2 wider leaves a margin of 1 on both the left and the right.
  const box = {
    x: x + cornerOffsetFromSlot.x + (transform?.[0][3] ?? 0) - 1,
    y: y + cornerOffsetFromSlot.y + (transform?.[1][3] ?? 0),
    width: xDimension + 2,
    height: yDimension + 2,
  };
  // The same module gets a different box depending on the command, as the hopper lies beside the
  // slot.
  if (type === ZEVO_STACKER_MODULE_TYPE && STACKER_HOPPER_COMMAND_TYPES.includes(commandType)) {
    return { x: box.x + 190, y: box.y - 5, width: xDimension - 15, height: yDimension + 10 };
  }
  // Judged by the slot's x, not by box.x, which already has the offsets in it.
  const isOnTheRight = inferModuleOrientationFromX(x) === 'right';
  // The footprint falls back to the full width, which makes the shift 0. With a width of 200 and a
  // footprint of 130, a module on the right moves by 70.
  if (type === TEMPERATURE_MODULE_TYPE) {
    return { ...box, x: box.x + (isOnTheRight ? xDimension - footprintXDimension : 0), y: box.y - 1 };
  }
  return type === 'heaterShakerModuleType' && isOnTheRight ? { ...box, x: box.x + 7 } : box;
}

/**
 * Takes y out of the box, since it is the one value that depends on the measured height; the rest
 * is passed on as it came.
 */
function SummaryLabel({
  commandType,
  moduleModel,
  y,
  ...box
}: {
  x: number;
  y: number;
  width: number;
  height: number;
  commandType: string;
  moduleModel?: ModuleModel;
}): ReactElement {
  const { t } = useTranslation();
  const [labelHeight, setLabelHeight] = useState(0);
  // The callback must keep its identity: React would otherwise detach and attach a new ref on each
  // render. On unmount it is called with null, which is ignored.
  const measure = useCallback((labels: HTMLElement | null) => {
    if (labels) setLabelHeight(labels.offsetHeight);
  }, []);
  const text = getCommandTypeSummary(commandType, t);
  // Without pointer events, the label doesn't block hovering and clicking on what lies under it.
  return (
    <g pointerEvents="none">
      <DeckLabelSet
        ref={measure}
        {...box}
        y={y - labelHeight}
        deckLabels={[{ text, isSelected: true, isZoomed: false, moduleModel }]}
      />
    </g>
  );
}
