/*
 * Renders three pieces of the intervention dialogs on their own and checks what reaches the
 * screen, the console or the caller. One test rerenders a component with a prop left out, one
 * records the order in which two change handlers run, and one counts highlighted elements by their
 * CSS class. The props carry all that the components need here, so no robot or store is set up.
 */
import { fireEvent, render, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { getSampleLabware } from '#components/labware/sample-labware.ts';
import { DeckMapContent } from './DeckMapContent.tsx';
import { InterventionInfo } from './InterventionInfo.tsx';
import { ModalContentOneColSimpleButtons } from './ModalContentOneColSimpleButtons.tsx';

test('names both locations of a move, and only the first when the second is missing', () => {
  // The empty implementation keeps the expected message out of the test output, while the spy
  // still records each call.
  const logged = vi.spyOn(console, 'error').mockImplementation(() => {});
  const props = {
    labwareName: 'Plate',
    layout: 'default',
    type: 'location-arrow-location',
    currentLocationProps: { deckLabel: 'A1' },
  } as const;
  const { rerender } = render(<InterventionInfo {...props} newLocationProps={{ deckLabel: 'B2' }} />);
  expect(screen.getByText('B2')).toBeTruthy();
  expect(logged).not.toHaveBeenCalled();

  rerender(<InterventionInfo {...props} />);
  expect(screen.getByText('A1')).toBeTruthy();
  expect(logged).toHaveBeenCalledWith(
    'InterventionInfo type is location-arrow-location, but no newLocation was specified.',
  );
});

test('tells the choice of a button to the button and to the caller', () => {
  const calls: string[] = [];
  render(
    <ModalContentOneColSimpleButtons
      headline="Which one?"
      initialSelected="a"
      buttons={[
        { label: 'First', value: 'a' },
        { label: 'Second', value: 'b', onChange: event => calls.push(`button ${event.target.value}`) },
      ]}
      onSelect={event => calls.push(`caller ${event.target.value}`)}
    />,
  );
  fireEvent.click(screen.getByText('Second'));
  // The order counts: the button's own handler runs before the one of the whole group, and both
  // see the value of the clicked button.
  expect(calls).toEqual(['button b', 'caller b']);
  expect(screen.getByRole<HTMLInputElement>('radio', { name: 'Second' }).checked).toBe(true);
});

test('marks labware in the given places, on modules too, but never in a stacker', () => {
  const plate = getSampleLabware('biorad_96_wellplate_200ul_pcr');
  const module = { nestedLabwareDefsBottomToTop: [plate] };
  const { container } = render(
    <DeckMapContent
      kind="intervention"
      robotType="RU-3 Voziredu"
      deckConfig={[]}
      labwareOnDeck={[
        { labwareLocation: { slotName: 'C2' }, definition: plate },
        { labwareLocation: { slotName: 'B2' }, definition: plate },
      ]}
      modulesOnDeck={[
        { ...module, moduleModel: 'temperatureModuleV2', moduleLocation: { slotName: 'D1' } },
        { ...module, moduleModel: 'zevoStackerModuleV1', moduleLocation: { slotName: 'A3' } },
      ]}
      highlightLabwareEventuallyIn={['C2', 'D1', 'A3']}
    />,
  );
  // C2 counts through the labware on the deck and D1 through the labware nested in its module. B2
  // isn't asked for, and A3 is asked for but holds the stacker, which leaves 2.
  expect(container.querySelectorAll('.highlight')).toHaveLength(2);
});
