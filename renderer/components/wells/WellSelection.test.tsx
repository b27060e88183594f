/*
 * Tests the well selection through drags, keys and buttons, with a wrapper that keeps the chosen
 * wells as a caller would. The test environment does no layout, so positions are computed from the
 * plate's definition before each test, and drags use the same formula. After each event the tests
 * read the primary wells that the last render left in a module variable.
 */
import { fireEvent, render, screen } from '@testing-library/react';
import { useState } from 'react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { getSampleLabware } from '../labware/sample-labware.ts';
import type { WellGroup } from '../labware/well-types.ts';
import { WellSelection, type WellSelectionProps } from './WellSelection.tsx';

const PLATE = getSampleLabware('biorad_96_wellplate_200ul_pcr');
const PLATE_384 = getSampleLabware('biorad_384_wellplate_50ul');

let selected: string[] = [];

function Selection(props: Partial<WellSelectionProps>) {
  const [wells, setWells] = useState<WellGroup>({});
  // Keeps the order in which wells were added, which some tests compare directly.
  selected = Object.keys(wells);
  return (
    <WellSelection
      definition={PLATE}
      channels={1}
      selectedPrimaryWells={wells}
      selectWells={added => setWells(before => ({ ...before, ...added }))}
      deselectWells={removed =>
        setWells(before =>
          Object.fromEntries(Object.entries(before).filter(([name]) => !removed.includes(name))),
        )
      }
      {...props}
    />
  );
}

/** Ten pixels for each millimetre from the labware's corner, with the back row at the top. */
beforeEach(() => {
  // Each well is a box of 20 by 20 pixels around (x * 5, 500 - y * 5): a well at x = 14 reaches
  // from 60 to 80. The y axis is flipped because the labware's grows towards the back and the
  // screen's grows downwards.
  vi.spyOn(Element.prototype, 'getBoundingClientRect').mockImplementation(function (this: Element) {
    const well = PLATE.wells[(this as SVGElement).dataset.wellname ?? ''];
    return well ? new DOMRect(well.x * 5 - 10, 500 - well.y * 5 - 10, 20, 20) : new DOMRect();
  });
  // The well in C3 is covered.
  document.elementFromPoint = (x, y) =>
    [...document.querySelectorAll<SVGElement>('[data-wellname]')].find(element => {
      // Answers only for the exact centre of a well; any other point finds nothing.
      const box = element.getBoundingClientRect();
      return element.dataset.wellname !== 'C3' && box.x + 10 === x && box.y + 10 === y;
    }) ?? null;
});

afterEach(() => vi.restoreAllMocks());

/** The test environment's own pointer events have no position. */
function firePointer(type: 'pointerdown' | 'pointermove' | 'pointerup', target: Node, place = {}): void {
  // Listeners go by the event's type, so a mouse event with a pointer type reaches them. It must
  // bubble to get from the well to the handlers above it.
  fireEvent(target, new MouseEvent(type, { bubbles: true, ...place }));
}

function drag(from: string, to: string): void {
  const [start, end] = [PLATE.wells[from]!, PLATE.wells[to]!].map(({ x, y }) => ({
    clientX: x * 5,
    clientY: 500 - y * 5,
  }));
  // Any well will do as the target, since only the coordinates count. The release has no position
  // because the last move has already set the corner.
  firePointer('pointerdown', document.querySelector('[data-wellname]')!, start);
  firePointer('pointermove', document, end);
  firePointer('pointerup', document);
}

test('a drag picks every well that it touches and that can be seen', () => {
  render(<Selection />);
  drag('C3', 'B2');
  expect(selected.sort()).toEqual(['B2', 'B3', 'C2']);
  // The drag is over by now, so this move and release must not add anything.
  firePointer('pointermove', document, { clientX: 0, clientY: 0 });
  firePointer('pointerup', document);
  expect(selected).toHaveLength(3);
});

test('the arrow keys go from well to well, and Enter picks the column that the pipette reaches there', () => {
  render(<Selection channels={8} />);
  const press = (key: string) => fireEvent.keyDown(screen.getByRole('group'), { key });
  // The first arrow only enters the plate at A1. The second goes to A2 and the third to B2, whose
  // column is picked through its primary well A2.
  for (const key of ['ArrowRight', 'ArrowRight', 'ArrowDown', 'Enter']) press(key);
  expect(selected).toEqual(['A2']);
  expect(screen.getByRole('status').textContent).toBe('Well B2, chosen');
});

test('a drag picks nothing where that is not allowed', () => {
  render(<Selection allowSelect={false} />);
  drag('A1', 'B2');
  expect(selected).toEqual([]);
});

test('384 wells are picked column by column and well by well', () => {
  render(<Selection definition={PLATE_384} />);
  const plus = screen.getByRole('button', { name: 'plus' });
  const minus = screen.getByRole<HTMLButtonElement>('button', { name: 'minus' });
  for (let count = 0; count < 3; count++) fireEvent.click(plus);
  fireEvent.click(screen.getByLabelText('Wells'));
  fireEvent.click(plus);
  // Three columns are 48 wells, so the next single one is the 49th, A4.
  expect([selected.length, selected.at(-1)]).toEqual([49, 'A4']);
  fireEvent.click(minus);
  fireEvent.click(minus);
  // Two removals took A4 and P3. The last index is then 46, which becomes column 2, and the next
  // minus leaves 32 wells.
  fireEvent.click(screen.getByLabelText('Columns'));
  fireEvent.click(minus);
  expect(selected).toHaveLength(32);
  fireEvent.click(minus);
  fireEvent.click(minus);
  expect([selected.length, minus.disabled]).toEqual([0, true]);
});

test('eight nozzles fill every other row of a column with 16 wells', () => {
  render(<Selection definition={PLATE_384} channels={8} />);
  const plus = screen.getByRole<HTMLButtonElement>('button', { name: 'plus' });
  fireEvent.click(screen.getByLabelText('B1'));
  fireEvent.click(plus);
  expect(selected).toEqual(['A1', 'B1']);
  // Unchecking A1 leaves the wells already chosen alone; only the next column is filled from its
  // second row.
  fireEvent.click(screen.getByLabelText('A1'));
  fireEvent.click(plus);
  expect(selected).toEqual(['A1', 'B1', 'B2']);
  fireEvent.click(screen.getByLabelText('B1'));
  expect(plus.disabled).toBe(true);
});

test('96 nozzles begin at A1 and at any other of the first four wells', () => {
  render(<Selection definition={PLATE_384} channels={96} />);
  expect(selected).toEqual(['A1']);
  fireEvent.click(screen.getByLabelText('B2'));
  // A1 was selected on mount, so unchecking it leaves just the place added before.
  fireEvent.click(screen.getByLabelText('A1'));
  expect(selected).toEqual(['B2']);
  expect(screen.getAllByRole<HTMLInputElement>('checkbox').map(({ checked }) => checked)).toEqual([
    false,
    false,
    false,
    true,
  ]);
});
