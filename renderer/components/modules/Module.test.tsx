/*
 * Renders modules inside an SVG and checks the transforms and callbacks of the resulting groups.
 * The cases cover the half turn on the right side of the deck, the shift of the picture for a
 * slot, and what the mouse handlers report. They all go through renderModule, which returns the
 * module's outer group.
 */
import { fireEvent, render } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import type { ModuleModel } from '#definitions/constants.ts';
import { getModuleDefinition } from '#definitions/modules/helpers.ts';
import { Module, type ModuleProps } from './Module.tsx';

/**
 * The extra props come last, so a test can replace even the position.
 */
function renderModule(model: ModuleModel, props: Partial<ModuleProps> = {}) {
  const { container } = render(
    <svg>
      <title>Deck</title>
      <Module def={getModuleDefinition(model)} x={328} y={107} {...props} />
    </svg>,
  );
  return container.querySelector('[data-test]')!;
}

// The centre 64, 43 is half of a 128 by 86 footprint; null means that the group has no transform
// attribute.
test.each<[ModuleModel, string | null]>([
  ['heaterShakerModuleV1', 'rotate(180, 64, 43)'],
  ['temperatureModuleV2', 'rotate(180, 64, 43)'],
  ['absorbanceReaderV1', null],
  ['zevoStackerModuleV1', null],
  ['vacuumModuleV1', null],
])('%s on the right', (model, turn) => {
  const module = renderModule(model, { orientation: 'right' });
  expect(module.getAttribute('transform')).toBe('translate(328, 107)');
  expect(module.firstElementChild!.getAttribute('transform')).toBe(turn);
});

test('moves a picture only for a slot of a known deck', () => {
  // The first group with two groups directly above it is the picture's, inside the turning one.
  const readOffset = (props: Partial<ModuleProps>) =>
    renderModule('thermocyclerModuleV2', props)
      .querySelector('g > g > g')!
      .getAttribute('transform')!
      .match(/-?[\d.]+/g)!
      .map(Number);
  const [x, y] = readOffset({ targetSlotId: 'B1', targetDeckId: 'qm3_standard' });
  expect(x).toBeCloseTo(-42.13);
  expect(y).toBeCloseTo(-0.84);
  // Without a deck the definition's own corner offset comes back unchanged.
  expect(readOffset({ targetSlotId: 'B1' })).toEqual([-22.125, 0]);
});

test('reports its slot', () => {
  const setHoveredSlot = vi.fn();
  const setSelectedSlot = vi.fn();
  const module = renderModule('magneticBlockV1', { targetSlotId: 'C3', setHoveredSlot, setSelectedSlot });
  fireEvent.mouseEnter(module);
  fireEvent.mouseLeave(module);
  fireEvent.click(module);
  expect(setHoveredSlot.mock.calls).toEqual([['C3'], [null]]);
  expect(setSelectedSlot).toHaveBeenCalledWith('C3');
});
