/*
 * Runs the whole wizard against a fake robot and finds its controls by the texts that a user sees.
 * Before each test the shared setup walks up to the choice of the destination labware, with three
 * source wells picked. The tests go on from there to the summary, to the rule on well counts, and
 * to a cancelled exit.
 */
import { fireEvent, screen, waitFor } from '@testing-library/react';
import { beforeEach, expect, test } from 'vitest';
import { ToasterOven } from '#core/frame/ToasterOven.tsx';
import { createFakeRobot, renderWithRobot } from '#renderer/testing/fake-robot.tsx';
import { QuickTransferFlow } from './QuickTransferFlow.tsx';

const PLATE_384 = 'Corning 384 Well Plate 112 µL Flat';

/**
 * Looked up anew on each call, since every screen brings its own button.
 */
const continueButton = () => screen.getByRole<HTMLButtonElement>('button', { name: 'Continue' });
const press = (text: string) => fireEvent.click(screen.getByText(text));
/**
 * For screens where one choice is followed by continuing; press alone leaves the choice
 * unconfirmed.
 */
const choose = (text: string) => {
  press(text);
  fireEvent.click(continueButton());
};
/**
 * Each click adds to the wells already picked, so the count is an increase and not a total.
 */
const addWells = (count: number) => {
  for (let added = 0; added < count; added++) fireEvent.click(screen.getByRole('button', { name: 'plus' }));
};

beforeEach(async () => {
  const instrument = { ok: true, instrumentType: 'pipette', instrumentModel: 'p1000_single_v3.6' };
  const robot = createFakeRobot({
    'GET /instruments': { data: [{ ...instrument, mount: 'left' }] },
    'GET /deck_configuration': {
      data: { cutoutFixtures: [{ cutoutId: 'cutoutB3', cutoutFixtureId: 'trashBinAdapter' }] },
    },
  });
  renderWithRobot(
    <ToasterOven>
      <QuickTransferFlow />
    </ToasterOven>,
    { robot },
  );
  fireEvent.click(continueButton());
  // The mounts depend on the robot's answer about its instruments, so the step is repeated until
  // the text can be found.
  await waitFor(() => choose('Left mount'));
  choose('Quillmark Zevo 96 Tip Rack 50 µL');
  choose(PLATE_384);
  press('Wells');
  addWells(3);
  fireEvent.click(continueButton());
});

test('the wizard asks for all that a quick transfer needs, and sums it up', async () => {
  choose('Source labware in C2');
  press('Wells');
  // Three sources and this one destination are what makes "Consolidate" available further down.
  addWells(1);
  fireEvent.click(continueButton());
  const field = screen.getByLabelText('Aspirate volume per well (µL)');
  // 51 lies above the upper limit of 37 and blocks continuing; 20.5 lies within the range and
  // shows that fractions are accepted.
  fireEvent.change(field, { target: { value: '51' } });
  expect(screen.getByText('Value must be between 1 and 37')).toBeTruthy();
  expect(continueButton().disabled).toBe(true);
  fireEvent.change(field, { target: { value: '20.5' } });
  fireEvent.click(continueButton());
  choose('Consolidate');
  choose('Before every aspirate');
  choose('Trash bin in B3');
  choose('Viscous');
  // The summary's rows are buttons whose text runs label and value together. Other buttons and the
  // order don't matter to the check.
  const rows = screen.getAllByRole('button').map(({ textContent }) => textContent);
  expect(rows).toEqual(
    expect.arrayContaining([
      `Destination labware${PLATE_384}`,
      'Aspirate volume per well20.5µL',
      'Pipette pathConsolidate',
      'Tip drop locationTrash bin in B3',
      'Liquid classViscous',
    ]),
  );
});

test('three wells go into three others or into one, not into two', () => {
  choose('Source labware in C2');
  press('Wells');
  addWells(2);
  fireEvent.click(continueButton());
  expect(screen.getByText('Select 1 or 3 wells to make this transfer.')).toBeTruthy();
  expect(continueButton().disabled).toBe(true);
  // Brings the two wells to three, which matches the three sources.
  addWells(1);
  fireEvent.click(continueButton());
  expect(screen.getByText('Set transfer volume')).toBeTruthy();
});

test('who does not exit after all goes on where they were, with what they chose', () => {
  // Pressed without continuing, so the choice exists just in the screen's own state when the exit
  // is asked for.
  press('Source labware in C2');
  press('Exit');
  expect(screen.queryByRole('button', { name: 'Continue' })).toBeNull();
  press('Cancel');
  // The button is enabled only while something is chosen, so this shows that the screen kept its
  // state behind the question.
  expect(continueButton().disabled).toBe(false);
  fireEvent.click(screen.getByTestId('ChildNavigation_Back_Button'));
  // Going back leads to the source wells, where three become two. Two destinations are then
  // accepted, although the same number was refused with three sources.
  fireEvent.click(screen.getByRole('button', { name: 'minus' }));
  fireEvent.click(continueButton());
  choose('Source labware in C2');
  press('Wells');
  addWells(2);
  fireEvent.click(continueButton());
  expect(screen.getByText('Set transfer volume')).toBeTruthy();
});
