/*
 * Drives the deck configurator through its rendered tiles, from a click or a focus to what the
 * handlers and the page report. The first two tests share one deck, built from a stock
 * configuration with a few cutouts refitted, and differ in the props laid over it. The last one
 * renders a single cutout by itself and swaps its fixture, because it needs the same component
 * instance before and after the change.
 */
import { act, fireEvent, render, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { ZEVO_SIMPLEST_DECK_CONFIG } from '#definitions/deck-config/deck-configuration.ts';
import { DeckConfigurator, type DeckConfiguratorProps } from './DeckConfigurator.tsx';

/**
 * Fixtures put in place of the stock ones, by cutout. A cutout that is missing here keeps its own
 * fixture through the ?? fallback.
 */
const FIXTURES: Record<string, string> = {
  cutoutA3: 'trashBinAdapter',
  cutoutB3: 'stagingAreaRightSlot',
  cutoutD3: 'zevoStackerModuleV1WithWasteChuteRightAdapterNoCover',
};

/**
 * Props are spread last, so a test can narrow the editable cutouts or name a module. The returned
 * spies are the ones rendered, unless a test passes its own handlers.
 */
function renderConfigurator(props: Partial<DeckConfiguratorProps> = {}) {
  const handleClickAdd = vi.fn();
  const handleClickRemove = vi.fn();
  render(
    <DeckConfigurator
      deckConfig={ZEVO_SIMPLEST_DECK_CONFIG.map(entry => ({
        ...entry,
        cutoutFixtureId: FIXTURES[entry.cutoutId] ?? entry.cutoutFixtureId,
      }))}
      handleClickAdd={handleClickAdd}
      handleClickRemove={handleClickRemove}
      {...props}
    />,
  );
  return { handleClickAdd, handleClickRemove };
}

test('tells what to add where, and what to take out', () => {
  const { handleClickAdd, handleClickRemove } = renderConfigurator();
  fireEvent.click(screen.getByTestId('fakeC4'));
  fireEvent.click(screen.getByText('Staging area'));
  fireEvent.click(screen.getByText('Stacker and waste chute'));
  fireEvent.click(screen.getByText('Waste chute'));
  expect(handleClickAdd.mock.calls).toEqual([['cutoutC3', 'fakeC4']]);
  // One fixture can yield several tiles: D3 reports the same fixture id twice, and the area tells
  // the stacker from the waste chute.
  expect(handleClickRemove.mock.calls).toEqual([
    ['cutoutB3', 'stagingAreaRightSlot', 'B4'],
    ['cutoutD3', FIXTURES.cutoutD3, 'zevoStackerModuleV1D4'],
    ['cutoutD3', FIXTURES.cutoutD3, '1ChannelWasteChute'],
  ]);
});

test.each<[string, Partial<DeckConfiguratorProps>, { add: string[]; remove: string[] }]>([
  ['nothing editable', { editableCutoutIds: [] }, { add: [], remove: [] }],
  [
    'placing a thermocycler',
    { moduleModel: 'thermocyclerModuleV2' },
    { add: ['A1', 'B1'], remove: ['Trash bin', 'Stacker and waste chute'] },
  ],
])('%s', (_, props, expected) => {
  renderConfigurator(props);
  // Closed empty tiles stay buttons, though disabled. That keeps getAllByRole, which throws when
  // it finds nothing, from failing in the case where nothing is editable.
  const buttons = screen.getAllByRole<HTMLButtonElement>('button').filter(({ disabled }) => !disabled);
  // Buttons without a test id fall out here, as flatMap drops the empty array.
  expect(buttons.flatMap(button => button.dataset.testid ?? [])).toEqual(expected.add);
  expect(buttons.map(button => button.textContent).filter(text => text !== '')).toEqual(expected.remove);
});

test('who changes a slot by keyboard stays there', () => {
  const configurator = (fixture: string) => (
    <DeckConfigurator
      deckConfig={[{ cutoutId: 'cutoutC3', cutoutFixtureId: fixture }]}
      handleClickAdd={() => {}}
      handleClickRemove={() => {}}
    />
  );
  const { rerender } = render(configurator('singleRightSlot'));
  act(() => screen.getByRole('button', { name: 'Slot C3' }).focus());
  // The focused button is unmounted by this change, so the focus has to be handed to the tile now
  // in C3.
  rerender(configurator('trashBinAdapter'));
  expect(document.activeElement?.textContent).toBe('Trash bin');
});
