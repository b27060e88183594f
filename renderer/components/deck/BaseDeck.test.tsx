/*
 * Checks the deck drawing by the places, sizes and texts found in the rendered SVG. Most cases go
 * through the whole deck with a configuration or a list of items; the trash bin and the misplaced
 * fixtures are rendered alone inside a bare svg element. Positions are compared as exact numbers
 * in the deck's coordinates, so a change to the deck definition or the offsets shows up here.
 */
import { render, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { qm3StandardDeck } from '#definitions/deck/qm3-standard.ts';
import { getSampleLabware } from '../labware/sample-labware.ts';
import { BaseDeck, type BaseDeckProps } from './BaseDeck.tsx';
import { StagingAreaFixture } from './StagingAreaFixture.tsx';
import { WasteChuteFixture } from './WasteChute.tsx';
import { ZevoTrash } from './ZevoTrash.tsx';

const PLATE = getSampleLabware('biorad_96_wellplate_200ul_pcr');

/**
 * Begins with the newer robot and an empty configuration; a test's props replace either.
 */
function renderDeck(props: Partial<BaseDeckProps>) {
  return render(<BaseDeck robotType="RU-3 Voziredu" deckConfig={[]} {...props} />).container;
}

/**
 * Gives the transforms in document order, which is also the order of painting.
 */
function findPlaces(container: HTMLElement, selector: string): string[] {
  return [...container.querySelectorAll(selector)].map(item => item.getAttribute('transform')!);
}

test('a stacker in D3 stands in column 4, with the waste chute before it, and widens the view', () => {
  const stacker = { moduleModel: 'zevoStackerModuleV1', moduleLocation: { slotName: 'D3' } } as const;
  const container = renderDeck({
    deckConfig: [
      { cutoutId: 'cutoutD3', cutoutFixtureId: 'zevoStackerModuleV1WithWasteChuteRightAdapterNoCover' },
    ],
    modulesOnDeck: [{ ...stacker, nestedLabwareDefsBottomToTop: [PLATE, PLATE] }],
  });
  // The width is the deck's own 854.995 plus 220 for the stacker. The second and fourth numbers
  // include the 14 units for the label below the waste chute.
  expect(container.querySelector('svg')!.getAttribute('viewBox')).toBe('-204.31 -90.59 1074.995 595.74');
  expect(findPlaces(container, '[data-test]')).toEqual(['translate(492, 0)']);
  expect(screen.getByText('Waste chute')).toBeDefined();
  // The label of column 4 appears because a stacker is on the deck; nothing asks for it directly.
  expect(screen.getByText('4')).toBeDefined();
  // The stored labware is seen from above: one of two.
  expect(container.querySelectorAll('g[transform="translate(17.5, 0)"] rect')).toHaveLength(1);
});

test('only fixtures that can stand in their cutout are drawn', () => {
  const container = renderDeck({
    deckConfig: [
      { cutoutId: 'cutoutB2', cutoutFixtureId: 'trashBinAdapter' },
      { cutoutId: 'cutoutC3', cutoutFixtureId: 'wasteChuteRightAdapterNoCover' },
      { cutoutId: 'cutoutC1', cutoutFixtureId: 'stagingAreaRightSlot' },
      { cutoutId: 'cutoutA1' },
    ],
  });
  // Each entry fails in its own way: a trash bin in the middle column, a waste chute outside D3, a
  // staging area in column 1, and a cutout with no fixture named.
  expect(container.querySelectorAll('path')).toHaveLength(0);
  expect(screen.queryByText('Trash bin')).toBeNull();
});

test('labware is drawn in slots only, and the trash never as labware', () => {
  const trash = getSampleLabware('quillmark_1_trash_3200ml_fixed');
  const container = renderDeck({
    labwareOnDeck: [
      { labwareLocation: { slotName: 'B2' }, definition: PLATE, stacked: true },
      { labwareLocation: 'offDeck', definition: PLATE },
      { labwareLocation: { addressableAreaName: 'A4' }, definition: PLATE },
      { labwareLocation: { slotName: 'nowhere' }, definition: PLATE },
      { labwareLocation: { slotName: 'A3' }, definition: trash, stacked: true },
    ],
  });
  // The same place comes twice because the plate in B2 and its stacked badge are separate groups.
  // The items off deck, in A4 and in an unknown slot add none.
  expect(findPlaces(container, 'svg > g')).toEqual(['translate(164, 214)', 'translate(164, 214)']);
  // The trash in A3 is marked as stacked too, so a count of one shows that its badge is left out
  // along with it.
  expect(screen.getAllByTestId('RobotInfoLabel_stacked')).toHaveLength(1);
});

test('a trash bin reaches out of the deck on either side', () => {
  const findBox = (trashCutoutId: string) => {
    const { container } = render(
      <svg>
        <title>Deck</title>
        <ZevoTrash robotType="RU-3 Voziredu" trashCutoutId={trashCutoutId} />
      </svg>,
    );
    const box = container.querySelector('foreignObject')!;
    return ['x', 'y', 'width', 'height'].map(name => Number(box.getAttribute(name)));
  };
  // Both bins are 246.5 wide and differ in where they begin: in B1 the box runs from -101.5 to
  // 145, in B3 from 311 to 557.5.
  expect(findBox('cutoutB1')).toEqual([-101.5, 211.25, 246.5, 91.5]);
  expect(findBox('cutoutB3')).toEqual([311, 211.25, 246.5, 91.5]);
});

test('reports fixtures that have no place', () => {
  // Keeps the expected warnings out of the test output while recording them.
  const warn = vi.spyOn(console, 'warn').mockImplementation(() => {});
  const { container } = render(
    <svg>
      <title>Deck</title>
      <WasteChuteFixture cutoutId="cutoutC3" deckDefinition={qm3StandardDeck} />
      <StagingAreaFixture cutoutId="cutout7" deckDefinition={qm3StandardDeck} />
    </svg>,
  );
  expect(container.querySelector('g')).toBeNull();
  // The order follows the rendering, waste chute first. C3 exists but can't hold a waste chute,
  // whereas cutout7 isn't in this deck at all, hence the two different messages.
  expect(warn.mock.calls.flat()).toEqual([
    'cannot render WasteChuteFixture in given cutout location cutoutC3',
    'cannot render StagingAreaFixture, no cutout named: cutout7 in deck def qm3_standard',
  ]);
  // The spy sits on the global console, so it has to be taken off again for whatever runs later.
  warn.mockRestore();
});
