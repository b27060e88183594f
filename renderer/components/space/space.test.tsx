/*
 * Checks the coordinate arithmetic of the deck drawings by reading the `viewBox` and `transform`
 * attributes that end up in the rendered SVG.
 */
import { render } from '@testing-library/react';
import { expect, test } from 'vitest';
import { qm3StandardDeck } from '#definitions/deck/qm3-standard.ts';
import { getSampleLabware } from '../labware/sample-labware.ts';
import { CenterLabwareInSlot } from './CenterLabwareInSlot.tsx';
import { RobotCoordinateSpaceWithRef } from './RobotCoordinateSpaceWithRef.tsx';
import { RobotWorkSpace } from './RobotWorkSpace.tsx';

// The shift is -(height + 2 * y). For y = -10 and height 100 that is -80, so y = -10 lands on 90
// and y = 90 on -10: the range maps onto itself.
test.each([
  ['0 0 100 50', 'scale(1, -1) translate(0, -50)'],
  ['-20 -10 200 100', 'scale(1, -1) translate(0, -80)'],
])('turns the view box %s onto itself', (viewBox, transform) => {
  const { container } = render(<RobotWorkSpace viewBox={viewBox} />);
  expect(container.querySelector('g')?.getAttribute('transform')).toBe(transform);
});

test('shows a part of the deck only when zoomed, and more of it beside a stacker', () => {
  const getViewBox = (props: Parameters<typeof RobotCoordinateSpaceWithRef>[0]) =>
    render(<RobotCoordinateSpaceWithRef {...props} />)
      .container.querySelector('svg')
      ?.getAttribute('viewBox');

  // Without `zoomed` the given view box is ignored in favour of the deck's.
  expect(getViewBox({ deckDef: qm3StandardDeck, viewBox: '1 2 3 4' })).toBe('-204.31 -76.59 854.995 581.74');
  expect(getViewBox({ deckDef: qm3StandardDeck, viewBox: '1 2 3 4', zoomed: true })).toBe('1 2 3 4');
  // The stacker adjustment applied to the deck's box above: x -204.31 + 260, y -76.59 - 25, width
  // 854.995 - 255, height 581.74 + 105.
  expect(getViewBox({ deckDef: qm3StandardDeck, adjustViewBoxForStacker: true })).toBe(
    '55.69 -101.59 599.995 686.74',
  );
  // With neither a deck nor a view box the component returns null, so there is no svg to query.
  expect(getViewBox({})).toBeUndefined();
});

test('lets labware that is larger than a slot overhang evenly', () => {
  const plate = getSampleLabware('biorad_96_wellplate_200ul_pcr');
  const adapter = { ...plate, dimensions: { xDimension: 147.76, yDimension: 95.48, zDimension: 10 } };
  const { container } = render(
    <svg>
      <title>Slot</title>
      <CenterLabwareInSlot definition={adapter} />
    </svg>,
  );
  const transform = container.querySelector('g')!.getAttribute('transform')!;
  // The middles of labware and slot coincide, so about 10 over the left edge and 5 over the front
  // mean as much on the opposite sides. Rounding absorbs floating-point noise.
  expect(transform.match(/-?[\d.]+/g)!.map(value => Math.round(Number(value)))).toEqual([-10, -5]);
});
