/*
 * Draws one labware of the deck with its liquids, missing tips and highlighted well. The outer
 * component reads the shared deck view and picks out what concerns its labware, then hands those
 * pieces as props to a memoized inner component, which derives the colors and tips and passes them
 * to the renderer. The split matters: a change in the context runs the outer part again, while the
 * inner one is skipped as long as its props are identical by reference.
 */
import { memo, type ReactElement, useMemo } from 'react';
import { LabwareRender } from '#components/labware/LabwareRender.tsx';
import type { LabwareDefinition } from '#definitions/labware/types.ts';
import type { LiquidState, TipState } from '#renderer/step-generation/robot-state/types.ts';
import { getPipettesByUse } from '../pipettes-by-use.ts';
import {
  getMissingTipsForTiprack,
  getWellContentsByLabware,
  getWellFillColors,
} from '../wells/well-contents.ts';
import { useDeckView } from './deck-view-context.ts';

/** A labware with its liquids, the tips that were taken, and the well under a pipette. */
export function LabwareOnDeck({ labwareId }: { labwareId: string }): ReactElement | null {
  const { robotState, labwareDetails, colorByLiquid, command } = useDeckView();
  const details = labwareDetails[labwareId];
  // Without details there is no definition to draw from.
  if (details === undefined) return null;
  const { tipState, liquidState } = robotState;
  // If both pipettes stand here, the one that the step uses is found first and its well is shown.
  // With none here, the empty array leaves pipette undefined.
  const [, pipette] =
    getPipettesByUse(robotState, command).find(([, { entityId }]) => entityId === labwareId) ?? [];
  return (
    <LabwareWithContents
      labwareId={labwareId}
      definition={details.definition}
      wells={liquidState.labware[labwareId]}
      tips={tipState.tipracks[labwareId]}
      colorByLiquid={colorByLiquid}
      wellInUse={pipette?.wellName}
    />
  );
}

interface LabwareWithContentsProps {
  labwareId: string;
  definition: LabwareDefinition;
  wells: LiquidState['labware'][string] | undefined;
  tips: TipState['tipracks'][string] | undefined;
  colorByLiquid: Readonly<Record<string, string>>;
  wellInUse: string | undefined;
}

/** Most labware stays as it is from one step to the next, and isn't drawn anew. */
const LabwareWithContents = memo(function LabwareWithContents({
  labwareId,
  definition,
  wells,
  tips,
  colorByLiquid,
  wellInUse,
}: LabwareWithContentsProps): ReactElement {
  const wellFill = useMemo(() => {
    // The helper expects a map of labware, so this one is wrapped alone. Depending on the whole
    // map instead would recompute the colors when another labware changes.
    const contents = wells && getWellContentsByLabware({ [labwareId]: wells }, definition)[labwareId];
    return contents && getWellFillColors(contents, colorByLiquid);
  }, [labwareId, wells, definition, colorByLiquid]);
  const missingTips = useMemo(
    () => getMissingTipsForTiprack(tips && { pipettes: {}, tipracks: { [labwareId]: tips } }, labwareId),
    [tips, labwareId],
  );
  // Only a well that the definition itself has may be highlighted.
  const isWellKnown = wellInUse !== undefined && Object.hasOwn(definition.wells, wellInUse);
  return (
    <LabwareRender
      definition={definition}
      positioningMode="passThrough"
      wellFill={wellFill}
      missingTips={missingTips}
      highlightedWells={isWellKnown ? { [wellInUse]: null } : undefined}
    />
  );
});
