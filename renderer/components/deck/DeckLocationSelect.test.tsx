/*
 * Renders the map once and checks both choice and explanation: A1 and A2 are available, A3 and B1
 * are occupied, and B2 is unavailable without a stated cause.
 */
import { fireEvent, render, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { qm3StandardDeck } from '#definitions/deck/qm3-standard.ts';
import { DeckLocationSelect } from './DeckLocationSelect.tsx';

test('only available slots can be chosen, and the others say why', () => {
  const setSelectedLocation = vi.fn();
  render(
    <DeckLocationSelect
      deckDef={qm3StandardDeck}
      selectedLocation={{ slotName: 'A1' }}
      setSelectedLocation={setSelectedLocation}
      availableSlotNames={['A1', 'A2']}
      occupiedCutouts={[
        { cutoutId: 'cutoutA3', cutoutFixtureId: 'trashBinAdapter' },
        { cutoutId: 'cutoutB1', cutoutFixtureId: 'temperatureModuleV2' },
      ]}
      showTooltipOnDisabled
    />,
  );
  // The deck lists A1, A2, A3, B1 …
  const [, a2, a3, b1, b2] = screen.getAllByTestId('slot-base');
  // The click on A3 must leave no call. A2 then gets a click and an Enter key, which accounts for
  // the two equal calls.
  fireEvent.click(a3!);
  fireEvent.click(a2!);
  fireEvent.keyDown(screen.getByRole('button', { name: 'Slot A2' }), { key: 'Enter' });
  expect(setSelectedLocation.mock.calls).toEqual([[{ slotName: 'A2' }], [{ slotName: 'A2' }]]);

  // Hovering is handled on the element around the slot base, so the events go to the parent.
  // Entering A2 clears the tooltip even without a mouse leave.
  fireEvent.mouseEnter(a3!.parentElement!);
  expect(screen.getByRole('tooltip').textContent).toContain('trash bin');
  fireEvent.mouseEnter(b1!.parentElement!);
  expect(screen.getByRole('tooltip').textContent).toContain('Temperature Module GEN2');
  fireEvent.mouseEnter(b2!.parentElement!);
  expect(screen.getByRole('tooltip').textContent).toBe('Slot unavailable');
  fireEvent.mouseEnter(a2!.parentElement!);
  expect(screen.queryByRole('tooltip')).toBeNull();
});
