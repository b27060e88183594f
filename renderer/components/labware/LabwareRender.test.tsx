/*
 * Renders `LabwareRender` with a sample plate or tip rack and reads the resulting SVG: the order
 * of its layers, pointer events, transforms and tip states. The `Drawing` helper supplies the
 * enclosing `svg` and the plate as the default definition, which a test can replace.
 */
import { fireEvent, render } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import type { LabwareDefinition2 } from '#definitions/labware/types.ts';
import { LabwareRender, type LabwareRenderProps } from './LabwareRender.tsx';
import { getSampleLabware } from './sample-labware.ts';

const PLATE = getSampleLabware('biorad_96_wellplate_200ul_pcr');

function Drawing(props: Partial<LabwareRenderProps>) {
  return (
    <svg>
      <title>Labware</title>
      <LabwareRender definition={PLATE} {...props} />
    </svg>
  );
}

/** Fill and number of wells of each layer, from the bottom to the top. */
function readLayers(container: HTMLElement): [fill: string, wells: number][] {
  // Each well starts a subpath of its own, so the number of "M" commands in a path is its number
  // of wells.
  return [...container.querySelectorAll('path')].map(path => [
    path.style.fill,
    path.getAttribute('d')!.match(/M/g)!.length,
  ]);
}

test('lays liquids, highlights and missing tips over the wells, and ignores wells that are not there', () => {
  const { container } = render(
    <Drawing
      wellFill={{ A1: 'red', B1: 'red', C1: 'blue', Z99: 'red' }}
      highlightedWells={{ A1: null }}
      missingTips={{ A1: null }}
    />,
  );
  // Red counts two wells, A1 and B1, because Z99 is not on the plate. The missing tip comes after
  // the highlight and so lies on top.
  expect(readLayers(container)).toEqual([
    ['#ffffff', 96],
    ['red', 2],
    ['blue', 1],
    ['#00000000', 1],
    ['#E5E2E2', 1],
  ]);
});

test('names the well under the pointer, through whatever lies over it', () => {
  const onMouseEnterWell = vi.fn();
  const { container } = render(
    <Drawing onMouseEnterWell={onMouseEnterWell} wellFill={{ B2: 'red' }} selectedWells={{ B2: null }} />,
  );
  fireEvent.mouseEnter(container.querySelector('[data-wellname="B2"]')!);
  expect(onMouseEnterWell).toHaveBeenCalledWith(expect.objectContaining({ wellName: 'B2' }));
  // An overlay that took pointer events would keep the mouse from the well below it. `fireEvent`
  // goes straight to its element whatever the style says, so the style is checked by itself.
  for (const overlay of container.querySelectorAll('path')) expect(overlay.style.pointerEvents).toBe('none');
});

test('leaves the wells alone while the page around them renders', () => {
  // The getter records each read of the wells' order, as a sign that the wells are being drawn
  // again. The definition is the same object in both renders, while the fill and the handler are
  // new each time.
  const readOrdering = vi.fn(() => PLATE.ordering);
  const definition = Object.defineProperty({ ...PLATE }, 'ordering', { get: readOrdering });
  const drawWithNewProperties = () => (
    <Drawing definition={definition} wellFill={{ A1: 'red' }} onMouseEnterWell={() => {}} />
  );
  const { rerender } = render(drawWithNewProperties());
  // Forgets the reads of the first render, which has to draw the wells.
  readOrdering.mockClear();
  rerender(drawWithNewProperties());
  expect(readOrdering).not.toHaveBeenCalled();
});

test('turns an adapter round where it stands', () => {
  const adapter: LabwareDefinition2 = {
    ...PLATE,
    parameters: { ...PLATE.parameters, loadName: 'quillmark_universal_flat_adapter' },
    dimensions: { xDimension: 110, yDimension: 70, zDimension: 12 },
    cornerOffsetFromSlot: { x: 8, y: 5, z: 0 },
  };
  const { container } = render(
    <Drawing definition={adapter} positioningMode="offsetInSlot" shouldRotateAdapterOrientation />,
  );
  const transforms = [...container.querySelectorAll('g')].map(group => group.getAttribute('transform'));
  // Half of 110 and of 70 gives the centre of the turn. The offset of 8 and 5 is negated because
  // it applies inside the turned group, where both axes point the other way.
  expect(transforms.slice(0, 2)).toEqual(['rotate(180, 55, 35)', 'translate(-8, -5)']);
});

test('shows each tip by its state, and selected ones by their number', () => {
  const tips = getSampleLabware('quillmark_zevo_96_tiprack_50ul');
  const handleClickWell = vi.fn();
  const { getByText, getByLabelText } = render(
    <Drawing
      definition={tips}
      statusByWellName={{ A1: 'selected_used', B1: 'unselected' }}
      selectedTipsByIndex={{ A1: 2 }}
      handleClickWell={handleClickWell}
    />,
  );
  // Indexes begin at 0 and the numbers shown at 1, so index 2 reads "3".
  fireEvent.click(getByText('3'));
  expect(handleClickWell).toHaveBeenCalledWith('A1');
  expect(getByLabelText('B1').innerHTML).toBe('');
});
