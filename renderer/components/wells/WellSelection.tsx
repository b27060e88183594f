/*
 * Draws a labware and lets the user choose where the pipette goes, by drag, by keyboard or, for
 * 384 wells, by step buttons. The caller holds only the primary wells; these are expanded to every
 * well the pipette reaches for colouring and for the spoken descriptions. While a drag or the
 * arrow keys point at wells, the expanded set is kept as a preview, and only the primary wells are
 * handed over once the user chooses.
 */
import { type ReactElement, useMemo, useState } from 'react';
import { getLabwareBoundingBox } from '#definitions/geometry/labware-size.ts';
import type { LabwareDefinition } from '#definitions/labware/types.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { Labware } from '../labware/Labware.tsx';
import type { WellGroup } from '../labware/well-types.ts';
import { RobotCoordinateSpace } from '../space/RobotCoordinateSpace.tsx';
import { formatViewBox } from '../space/view-box.ts';
import { COLORS } from '../styles/tokens.ts';
import { getCollidingWells, type SelectionRectangle } from './colliding-wells.ts';
import { Selection384Wells } from './Selection384Wells.tsx';
import { SelectionRect } from './SelectionRect.tsx';
import { WellsByKeyboard } from './WellsByKeyboard.tsx';
import { expandPrimaryWells, type Pipette, toPrimaryWells, wellsToSelection } from './well-sets.ts';

export interface WellSelectionProps extends Pipette {
  definition: LabwareDefinition;
  /** Where the pipette's first nozzle goes. The caller keeps them. */
  selectedPrimaryWells: WellGroup;
  /**
   * Receives just the new places, so the caller has to merge them with those it holds. Replacing
   * them would lose the earlier steps made with the 384 well buttons.
   */
  selectWells: (wells: WellGroup) => void;
  /**
   * The names may include wells that are not selected, up to the whole plate, and the caller has
   * to cope with them.
   */
  deselectWells: (wells: string[]) => void;
  allowSelect?: boolean;
  /** Whether one drag may pick several places for the pipette. */
  allowMultiDrag?: boolean;
}

/**
 * One shared object, so clearing a preview that is already clear sets the same state and changes
 * nothing.
 */
const NOTHING: WellGroup = {};

/** Lets the user pick wells or tips, in the sets that the pipette reaches at once. */
export function WellSelection({
  definition,
  channels,
  pipetteNozzleDetails,
  selectedPrimaryWells,
  selectWells,
  deselectWells,
  allowSelect = true,
  allowMultiDrag = true,
}: WellSelectionProps): ReactElement {
  const { t } = useTranslation('protocol_visualization');
  const [preview, setPreview] = useState(NOTHING);
  const pipette = { channels, pipetteNozzleDetails };
  // With eight channels {A2: null} also covers B2 and the other wells that the nozzles reach in
  // that column.
  const selectedWells = expandPrimaryWells(definition, selectedPrimaryWells, pipette);

  const findPrimaryWells = (rectangle: SelectionRectangle) =>
    toPrimaryWells(definition, getCollidingWells(rectangle), pipette, allowMultiDrag);

  const drawing = (
    <LabwareToPick definition={definition} selectedWells={selectedWells} previewedWells={preview} />
  );
  // This return comes after the hooks, which React needs to be called in the same order on each
  // render.
  if (definition.parameters.format === '384Standard') {
    return (
      <Selection384Wells
        allSelectedWells={selectedWells}
        channels={channels}
        definition={definition}
        deselectWells={deselectWells}
        selectWells={selectWells}
        labwareRender={drawing}
      />
    );
  }
  const selectionByPointer = (
    <SelectionRect
      onSelectionMove={rectangle => {
        if (allowSelect) setPreview(expandPrimaryWells(definition, findPrimaryWells(rectangle), pipette));
      }}
      onSelectionDone={rectangle => {
        if (!allowSelect) return;
        // Worked out again from the final rectangle, because the preview holds expanded wells and
        // the caller expects primary ones.
        selectWells(findPrimaryWells(rectangle));
        setPreview(NOTHING);
      }}
    >
      {drawing}
    </SelectionRect>
  );
  if (!allowSelect) return selectionByPointer;

  // Treats the one well under the keyboard as if a drag had touched it, so both ways lead to the
  // same sets.
  const findSet = (wellName: string) =>
    toPrimaryWells(definition, wellsToSelection([wellName]), pipette, allowMultiDrag);
  return (
    <WellsByKeyboard
      definition={definition}
      describe={wellName => t(wellName in selectedWells ? 'chosen_well' : 'well_name', { wellName })}
      onEnterWell={wellName => setPreview(expandPrimaryWells(definition, findSet(wellName), pipette))}
      onLeaveWell={() => setPreview(NOTHING)}
      onChooseWell={wellName => selectWells(findSet(wellName))}
    >
      {selectionByPointer}
    </WellsByKeyboard>
  );
}

function LabwareToPick({
  definition,
  selectedWells,
  previewedWells,
}: {
  definition: LabwareDefinition;
  selectedWells: WellGroup;
  previewedWells: WellGroup;
}): ReactElement {
  const { minX, minY, xDimension, yDimension } = getLabwareBoundingBox(definition);
  const wellNames = Object.keys(definition.wells);
  // Depends on the definition alone, so the object stays the same while a drag changes the
  // preview. The fill below has to be rebuilt each time.
  const wellStroke = useMemo(
    () => Object.fromEntries(Object.keys(definition.wells).map(name => [name, COLORS.transparent])),
    [definition],
  );
  // Only the presence of a name counts, as the values in these groups may be null. Previewed and
  // chosen wells get the same colour.
  const wellFill = Object.fromEntries(
    wellNames.map(name => [
      name,
      name in selectedWells || name in previewedWells ? COLORS.blue50 : COLORS.blue35,
    ]),
  );
  return (
    <RobotCoordinateSpace
      viewBox={formatViewBox({ x: minX, y: minY, width: xDimension, height: yDimension })}
    >
      <Labware
        definition={definition}
        positioningMode="passThrough"
        hideOutline
        isInteractive
        showLabels
        wellFill={wellFill}
        wellStroke={wellStroke}
      />
    </RobotCoordinateSpace>
  );
}
