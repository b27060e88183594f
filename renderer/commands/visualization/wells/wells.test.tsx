/*
 * Tests how well contents become fill colours, which tips a rack lacks, and what the tooltip says.
 * The first two tests call the plain functions; the last renders the component around a button
 * that stands in for a drawn well and fires the pointer events on it.
 */
import { fireEvent, render, screen } from '@testing-library/react';
import { expect, test } from 'vitest';
import { getSampleLabware } from '#components/labware/sample-labware.ts';
import type { LiquidContents } from '#renderer/step-generation/robot-state/types.ts';
import { WellTooltip } from './WellTooltip.tsx';
import { getMissingTipsForTiprack, getWellContentsByLabware, getWellFillColors } from './well-contents.ts';

test('wells are coloured by the liquids that are left in them', () => {
  const definition = getSampleLabware('biorad_96_wellplate_200ul_pcr');
  // Each well is one case: a liquid that is left beside one used up, two that are left, none left,
  // and a numeric id beside air.
  const wells = {
    A1: { buffer: { volume: 10 }, dye: { volume: 0 } },
    B1: { buffer: { volume: 10 }, dye: { volume: 5 } },
    C1: { buffer: { volume: 0 } },
    D1: { 3: { volume: 1 }, __air__: { volume: 5 } },
  };
  const { plate } = getWellContentsByLabware({ plate: wells }, definition);
  expect(plate?.A1).toEqual({ wellName: 'A1', groupIds: ['buffer'], ingreds: { buffer: { volume: 10 } } });
  expect(plate?.H12).toEqual({});
  // C1 has no entry because its only liquid is at zero. B1 gets the colour for mixtures, A1 the
  // given one, and D1 a palette colour, as air does not count as a second liquid.
  expect(getWellFillColors(plate!, { buffer: '#123456' })).toEqual({
    A1: '#123456',
    B1: '#737578',
    D1: expect.stringMatching(/^#/),
  });
});

test('a rack misses the tips that were taken, not those that were put back', () => {
  const tipState = { pipettes: {}, tipracks: { rack: { A1: 'EMPTY', B1: 'DIRTY', C1: 'CLEAN' } as const } };
  expect(getMissingTipsForTiprack(tipState, 'rack')).toEqual({ A1: null });
  // An id that is no rack gives undefined, not an empty record, which would mean a rack with no
  // tip missing.
  expect(getMissingTipsForTiprack(tipState, 'plate')).toBeUndefined();
});

test.each<[ingreds: LiquidContents, text: string | null]>([
  [{ a: { volume: 12.3456 }, __air__: { volume: 5 } }, 'Buffer12.35 µL'],
  [{ a: { volume: 10 }, b: { volume: 30 } }, 'Buffer(25%)10 µLDye(75%)30 µLA1 Total Volume40 µL'],
  [{}, null],
])('the tooltip of a well tells %j', (ingreds, text) => {
  render(
    <WellTooltip ingredNames={{ a: 'Buffer', b: 'Dye' }} liquidDisplayColors={{ a: 'red', b: 'blue' }}>
      {({ makeHandleMouseEnterWell, handleMouseLeaveWell }) => (
        <button
          type="button"
          onMouseEnter={makeHandleMouseEnterWell('A1', ingreds)}
          onMouseLeave={handleMouseLeaveWell}
        >
          well
        </button>
      )}
    </WellTooltip>,
  );
  fireEvent.mouseEnter(screen.getByRole('button'));
  expect(screen.queryByRole('tooltip')?.textContent ?? null).toBe(text);
  fireEvent.mouseLeave(screen.getByRole('button'));
  expect(screen.queryByRole('tooltip')).toBeNull();
});
