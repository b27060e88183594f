/*
 * Draws the nozzles named in nozzleStatus as clickable icons, at places worked out from the
 * pipette's nozzle map. It is memoized, so a parent that passes a new handler or status object
 * each time makes it render again.
 */
import { memo, type ReactElement } from 'react';
import type { LabwareWell } from '#definitions/labware/types.ts';
import type { PipetteV2Specs } from '#definitions/pipettes/types.ts';
import type { TipState } from '../labware/well-icons/tip-states.ts';
import { WellStateIcon } from '../labware/well-icons/WellIcons.tsx';

export interface NozzleMapRenderProps {
  pipetteSpecs: Pick<PipetteV2Specs, 'nozzleMap' | 'pipetteBoundingBoxOffsets'>;
  /** Only the nozzles named here are drawn. */
  nozzleStatus: Readonly<Record<string, TipState>>;
  handleClickNozzle: (nozzleName: string) => void;
}

/** A pipette's nozzles as seen from below, to pick some of them. */
export const NozzleMapRender = memo(function NozzleMapRender({
  pipetteSpecs: { nozzleMap, pipetteBoundingBoxOffsets },
  nozzleStatus,
  handleClickNozzle,
}: NozzleMapRenderProps): ReactElement {
  const [cornerX, cornerY] = pipetteBoundingBoxOffsets.backLeftCorner;
  // Moves the origin to the back left corner and flips y, which grows downwards in SVG. With a
  // corner at (-8, -16), a nozzle at (1, -25) lands at x = 1 + 8 = 9 and y = -16 + 25 = 9.
  const nozzles: Record<string, LabwareWell> = Object.fromEntries(
    Object.entries(nozzleMap).map(([name, [x, y]]) => [
      name,
      {
        shape: 'circular',
        diameter: 20,
        x: x - cornerX,
        y: cornerY - y,
        z: 0,
        depth: 0,
        totalLiquidVolume: 0,
        geometryDefinitionId: 'conicalWell',
      },
    ]),
  );
  return (
    <>
      {Object.entries(nozzleStatus).map(([name, type]) => {
        // Undefined for a name that the nozzle map doesn't have; nothing is drawn for it then.
        const nozzle = nozzles[name];
        return (
          nozzle && (
            // biome-ignore lint/a11y/useKeyWithClickEvents: as the wells of a labware
            <svg
              key={name}
              x={nozzle.x - 5}
              y={nozzle.y - 5}
              role="img"
              aria-label={name}
              onClick={() => handleClickNozzle(name)}
            >
              <WellStateIcon
                type={type}
                size="8"
                wellMap={nozzles}
                showStroke
                parentType="nozzleMap"
                wellName={name}
              />
            </svg>
          )
        );
      })}
    </>
  );
});
