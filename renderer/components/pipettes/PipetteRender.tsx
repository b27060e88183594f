import type { ReactElement } from 'react';
import type { LabwareDefinition } from '#definitions/labware/types.ts';
import { getPipetteNameSpecs } from '#definitions/pipettes/names.ts';
import { RobotCoordsForeignDiv } from '../space/RobotCoordsForeignDiv.tsx';
import { EmanatingNozzle, EmanatingNozzleColumn, NOZZLE_PITCH } from './EmanatingNozzle.tsx';

/* The markers stand in a box over the labware, in millimetres. */

const COLUMN_WIDTH = 18.7;
const SINGLE_HEIGHT = 30.5;
const COLUMN_HEIGHT = 90.3;
const NINETY_SIX_WIDTH = 117.7;
/** The box of a column has the same place over every labware. */
const COLUMN_BOX_Y = -2.5;
const FIRST_MARKER_Y = 13.3;
/** From the first nozzle of a column to the one that holds the probe. */
const PROBE_LIFT = 63;
const PROBE_LIFT_384 = 65.75;
/** Half of the eleven pitches between the outer columns, from the middle of a single well. */
const NINETY_SIX_SHIFT = (11 * NOZZLE_PITCH) / 2;

export interface PipetteRenderProps {
  labwareDef: LabwareDefinition;
  pipetteName: string;
  /** A probe hangs on one nozzle in place of the tips. */
  usingMetalProbe?: boolean;
}

/** Marks where the nozzles meet the labware when the pipette goes to its first well. */
export function PipetteRender({
  labwareDef,
  pipetteName,
  usingMetalProbe = false,
}: PipetteRenderProps): ReactElement | null {
  const { A1 } = labwareDef.wells;
  if (!A1) return null;
  const channels = getPipetteNameSpecs(pipetteName)?.channels;
  const wellCount = Object.keys(labwareDef.wells).length;
  const isSingle = channels === 1;
  const isWide = channels !== 1 && channels !== 8;
  const markerX = COLUMN_WIDTH / 2;
  const markerY = isSingle ? SINGLE_HEIGHT / 2 : FIRST_MARKER_Y;
  const multiChannelLift = isWide && wellCount === 384 ? PROBE_LIFT_384 : PROBE_LIFT;
  const probeLift = usingMetalProbe && !isSingle ? multiChannelLift : 0;
  return (
    <RobotCoordsForeignDiv
      x={A1.x - markerX - (isWide && wellCount === 1 ? NINETY_SIX_SHIFT : 0)}
      y={isSingle ? A1.y - SINGLE_HEIGHT / 2 : COLUMN_BOX_Y}
      width={isWide ? NINETY_SIX_WIDTH : COLUMN_WIDTH}
      height={isSingle ? SINGLE_HEIGHT : COLUMN_HEIGHT}
      outerProps={{ overflow: 'visible' }}
      innerDivProps={{ overflow: 'visible' }}
    >
      <svg overflow="visible" aria-hidden="true">
        {isSingle || usingMetalProbe ? (
          <EmanatingNozzle cx={markerX} cy={markerY + probeLift} />
        ) : (
          <EmanatingNozzleColumn cx={markerX} initialCy={markerY} />
        )}
      </svg>
    </RobotCoordsForeignDiv>
  );
}
