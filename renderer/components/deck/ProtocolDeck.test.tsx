/*
 * Tests the protocol deck as users meet it: colours, names, buttons and the empty case. The tests
 * share one analysis with a labelled plate on a thermocycler, holding a single liquid, and change
 * nothing in it.
 */
import { fireEvent, render, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import {
  buildAnalysis,
  finishedCommand,
  loadLabware,
  numberCommands,
  onSlot,
} from '#definitions/protocol/fixtures/build.ts';
import { getSampleLabware } from '../labware/sample-labware.ts';
import { ProtocolDeck } from './ProtocolDeck.tsx';

const PLATE = getSampleLabware('biorad_96_wellplate_200ul_pcr');

/**
 * The plain colour name "red" lets the first test find the filled well by its style. The
 * thermocycler is loaded in B1 but also covers A1, which shows in the location key below.
 */
const analysis = buildAnalysis({
  robotType: 'RU-3 Voziredu',
  liquids: [{ id: 'buffer', displayName: 'Buffer', description: '', displayColor: 'red' }],
  commands: numberCommands([
    finishedCommand(
      'loadModule',
      { model: 'thermocyclerModuleV2', location: { slotName: 'B1' } },
      { moduleId: 'thermocycler' },
    ),
    loadLabware(
      'plate',
      PLATE,
      { moduleId: 'thermocycler' },
      [{ kind: 'onModule', moduleId: 'thermocycler' }, ...onSlot('B1')],
      'Samples',
    ),
    finishedCommand('loadLiquid', { liquidId: 'buffer', labwareId: 'plate', volumeByWell: { A1: 1 } }),
  ]),
});

test('shows liquids, and names labware where it stands on its module', () => {
  const { container } = render(<ProtocolDeck protocolAnalysis={analysis} showLabwareLabels />);
  expect(container.querySelector<SVGPathElement>('path[style*="red"]')).not.toBeNull();
  // The nearest group around the name carries the shift to the module's child slot. Its two
  // numbers are read from the transform string and compared loosely, as they are decimal
  // fractions.
  const seat = screen.getByText('Samples').closest('g')!.getAttribute('transform')!;
  const [x, y] = seat.match(/-?[\d.]+/g)!.map(Number);
  expect(x).toBeCloseTo(-20.005);
  expect(y).toBeCloseTo(67.96);
});

test('a stack can be pressed, also by keyboard', () => {
  const onStackClick = vi.fn();
  render(<ProtocolDeck protocolAnalysis={analysis} showLabwareLabels onStackClick={onStackClick} />);
  // The accessible name joins the location key and the labware's name, so finding the button
  // already checks both.
  fireEvent.keyDown(screen.getByRole('button', { name: 'A1+B1 Samples' }), { key: 'Enter' });
  const ids = onStackClick.mock.calls.map(([location, stack]) => [location, stack.length]);
  // The stack counts the module as well as the plate, hence a length of 2 with a single labware.
  expect(ids).toEqual([['A1+B1', 2]]);
});

test('shows no deck without a successful analysis', () => {
  const error = { id: '1', errorType: 'Error', detail: '', createdAt: '' };
  // Covers both ways to have no deck: no analysis at all, and one that is complete but lists an
  // error.
  for (const protocolAnalysis of [undefined, { ...analysis, errors: [error] }]) {
    expect(render(<ProtocolDeck protocolAnalysis={protocolAnalysis} />).container.innerHTML).toBe('');
  }
});
