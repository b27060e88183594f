/*
 * Checks where `PipetteRender` puts its markers over sample labware, and which accessible name
 * `InstrumentDiagram` gives its picture. The marker cases vary the channels, the number of wells
 * and the probe, since these decide the box's place, the lift and whether one marker or a column
 * is shown.
 */
import { render, screen } from '@testing-library/react';
import { expect, test } from 'vitest';
import { getSampleLabware } from '../labware/sample-labware.ts';
import { InstrumentDiagram } from './InstrumentDiagram.tsx';
import { PipetteRender } from './PipetteRender.tsx';

const PLATE = getSampleLabware('biorad_96_wellplate_200ul_pcr');
const PLATE_384 = getSampleLabware('biorad_384_wellplate_50ul');
/**
 * One well is enough to stand for a reservoir: the component reads only A1 and the number of
 * wells.
 */
const RESERVOIR = { ...PLATE, wells: { A1: PLATE.wells.A1! } };

// The last row moves left by half of eleven 9 mm pitches: 14.38 - 49.5 = -35.12.
test.each([
  ['p1000_single_zevo', PLATE, false, 14.38, [74.24]],
  ['p1000_multi_zevo', PLATE, false, 14.38, [10.8, 19.8, 28.8, 37.8, 46.8, 55.8, 64.8, 73.8]],
  ['p1000_multi_zevo', PLATE_384, true, 12.13, [73.8]],
  ['p1000_96', PLATE_384, true, 12.13, [76.55]],
  ['p1000_96', RESERVOIR, true, -35.12, [73.8]],
])('%s marks the wells that its nozzles meet', (pipetteName, labwareDef, usingMetalProbe, x, ys) => {
  const { container } = render(
    <svg>
      <title>Labware</title>
      <PipetteRender labwareDef={labwareDef} pipetteName={pipetteName} usingMetalProbe={usingMetalProbe} />
    </svg>,
  );
  const box = container.querySelector('foreignObject')!;
  // Markers are placed relative to their box, so its offset is added.
  const markers = screen.getAllByTestId('origin_circle').map(marker => ({
    x: Number(box.getAttribute('x')) + Number(marker.getAttribute('cx')),
    y: Number(box.getAttribute('y')) + Number(marker.getAttribute('cy')),
  }));
  // Rounding removes floating-point noise; comparing the whole list also checks the number of
  // markers.
  expect(markers.map(({ y }) => Math.round(100 * y) / 100)).toEqual(ys);
  expect(markers[0]!.x).toBeCloseTo(x);
});

test.each([
  [{ displayCategory: 'ZEVO', channels: 96 }, '96 Channel Pipette'],
  [{ displayCategory: 'ZEVO', channels: 8 }, 'Eight Channel Zevo Pipette'],
  [{ displayCategory: 'GEN2', channels: 1 }, 'Single Channel GEN2 Pipette'],
  [undefined, 'Multi Channel GEN1 Pipette'],
] as const)('%o is a %s', (pipetteSpecs, label) => {
  render(<InstrumentDiagram pipetteSpecs={pipetteSpecs} />);
  expect(screen.getByRole('img').getAttribute('aria-label')).toBe(label);
});
