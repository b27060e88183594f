/*
 * Drives the settings lists through the screen as a user would: open a row, step through its
 * editor, then read the row's text again. Each test renders one side with a real reducer behind
 * it, so what a row shows has passed through an action and the new state. The helpers rely on one
 * editor being open at a time, because they look up its button and text field without naming the
 * setting.
 */
import { fireEvent, screen } from '@testing-library/react';
import { useReducer } from 'react';
import { expect, test } from 'vitest';
import { ToasterOven } from '#core/frame/ToasterOven.tsx';
import { getAllDefinitions } from '#definitions/labware/registry.ts';
import { getPipetteSpecsFromModel } from '#definitions/pipettes/specs.ts';
import { createFakeRobot, renderWithRobot } from '#renderer/testing/fake-robot.tsx';
import { initQuickTransferSettings } from '../model/initial-settings.ts';
import { quickTransferSummaryReducer } from '../model/summary-reducer.ts';
import type { CompleteWizardState, SettingsSide } from '../types.ts';
import { SettingsList } from './SettingsList.tsx';

const definitions = getAllDefinitions();
/**
 * One reservoir well feeds two plate wells in a multi-dispense with a 50 µL pipette and 50 µL
 * tips. The limits expected below, such as 50 for mixing, follow from these choices.
 */
const DISTRIBUTE: CompleteWizardState = {
  pipette: getPipetteSpecsFromModel('p50_single_zevo'),
  mount: 'left',
  tipRack: definitions['quillmark/quillmark_zevo_96_tiprack_50ul/1']!,
  source: definitions['quillmark/nest_12_reservoir_15ml/3']!,
  sourceWells: ['A1'],
  destination: definitions['quillmark/biorad_96_wellplate_200ul_pcr/5']!,
  destinationWells: ['A1', 'B1'],
  transferType: 'distribute',
  volume: 10,
  path: 'multiDispense',
  changeTip: 'once',
  liquidClassName: 'none',
};
/**
 * The later spreads win over DISTRIBUTE: two source wells now go into one destination, on the
 * single path.
 */
const CONSOLIDATE: CompleteWizardState = {
  ...DISTRIBUTE,
  ...{ sourceWells: ['A1', 'A2'], destinationWells: ['A1'] },
  ...{ transferType: 'consolidate', path: 'single' },
};

/**
 * Holds the reducer state that SettingsList itself doesn't own. Without it a dispatched action
 * would change nothing on the screen.
 */
function List({ kind, choices }: { kind: SettingsSide; choices: CompleteWizardState }) {
  const [state, dispatch] = useReducer(
    quickTransferSummaryReducer,
    { state: choices, deckConfig: [] },
    initQuickTransferSettings,
  );
  return <SettingsList kind={kind} state={state} dispatch={dispatch} />;
}

function renderList(kind: SettingsSide, choices: CompleteWizardState): void {
  renderWithRobot(
    <ToasterOven>
      <List kind={kind} choices={choices} />
    </ToasterOven>,
    { robot: createFakeRobot() },
  );
}

/**
 * Climbs from the setting's name to the clickable row around it, so that textContent includes the
 * value next to the name.
 */
const row = (name: string) => screen.getByText(name).closest<HTMLElement>('[role=button]')!;
const open = (name: string) => fireEvent.click(row(name));
const button = () => screen.getByTestId<HTMLButtonElement>('ChildNavigation_Primary_Button');
const enter = (value: string) => fireEvent.change(screen.getByRole('textbox'), { target: { value } });
/**
 * Expects a freshly opened editor that still shows its on/off choice; the second click moves on to
 * the first number.
 */
const enable = () => {
  fireEvent.click(screen.getByLabelText('Enabled'));
  fireEvent.click(button());
};

test('a setting changes with its last step, not before, and can be turned off', () => {
  renderList('aspirate', DISTRIBUTE);
  open('Mix');
  enable();
  // One more than the 50 µL a tip holds, so the step must refuse it and lock its button.
  enter('51');
  expect(screen.getByText('Value must be between 1 and 50')).toBeTruthy();
  expect(button().disabled).toBe(true);
  enter('20');
  fireEvent.click(button());
  enter('3');
  fireEvent.click(screen.getByTestId('ChildNavigation_Back_Button'));
  // Going back keeps what was typed. The 3 entered on the second step survives as well: it is
  // saved below without being entered again.
  expect(screen.getByRole<HTMLInputElement>('textbox').value).toBe('20');
  fireEvent.click(button());
  // The list stays in the document behind the open editor, so its row can prove that nothing is
  // stored until the last step is confirmed.
  expect(row('Mix').textContent).toContain('Disabled');
  fireEvent.click(button());
  expect(row('Mix').textContent).toContain('20 µL, 3×');

  open('Mix');
  // Turning a setting off needs no numbers, so one press after the choice already saves it.
  fireEvent.click(screen.getByLabelText('Disabled'));
  fireEvent.click(button());
  expect(row('Mix').textContent).toContain('Disabled');
});

// The last column is the expected message, or null where the value is accepted. The two Retract
// rows at -26 and -27 sit on either side of the lower limit.
test.each<[SettingsSide, string, string, string | null]>([
  ['aspirate', 'Retract', '-26', null],
  ['aspirate', 'Retract', '-27', 'Value must be between -26 and 2'],
  ['aspirate', 'Retract', '1.5', 'Enter a whole number, without a point or comma'],
  ['aspirate', 'Tip position', '0', 'Value must be between 1 and 28'],
  ['dispense', 'Dispense flow rate', '0.5', 'Value must be between 1 and 57'],
  ['dispense', 'Push out', '2.5', null],
])('on the %s side, %s of %s is told: %s', (kind, name, value, error) => {
  renderList(kind, DISTRIBUTE);
  open(name);
  // Passes the steps before the last one, whose button has another text. Each of them must already
  // hold a valid value: a disabled Continue button would ignore the click and the loop would not
  // end.
  while (button().textContent === 'Continue') fireEvent.click(button());
  enter(value);
  expect(button().disabled).toBe(error !== null);
  if (error) expect(screen.getByText(error)).toBeTruthy();
});

test('a speed of nothing would never arrive', () => {
  renderList('dispense', DISTRIBUTE);
  open('Submerge');
  // Zero is refused as not being a valid number at all, rather than with a message that names a
  // range.
  enter('0');
  expect(screen.getByText('Enter a valid number')).toBeTruthy();
  expect(button().disabled).toBe(true);
});

test('blown out liquid goes where it can: from several wells into one, not back', () => {
  renderList('dispense', CONSOLIDATE);
  open('Blow out');
  fireEvent.click(button());
  // queryByText gives null for a missing text where getByText would throw, so it suits a check for
  // absence.
  expect(screen.queryByText('Source well')).toBeNull();
  fireEvent.click(screen.getByLabelText('Destination well'));
  fireEvent.click(button());
  enter('20');
  fireEvent.click(button());
  expect(row('Blow out').textContent).toContain('Into destination well');

  // On the single path this editor consists of a message alone, without a button to save anything.
  open('Disposal volume');
  expect(screen.getByText('This dispense setting is not available for this transfer')).toBeTruthy();
  expect(screen.queryByTestId('ChildNavigation_Primary_Button')).toBeNull();
});

test('a reset brings back one side', () => {
  renderList('dispense', { ...DISTRIBUTE, liquidClassName: 'water' });
  // Read before any change, so the reset can be compared with the defaults the liquid class gave
  // without spelling them out.
  const before = row('Disposal volume').textContent;
  open('Disposal volume');
  enter('0');
  fireEvent.click(button());
  fireEvent.click(screen.getByLabelText('Source well'));
  fireEvent.click(button());
  enter('10');
  fireEvent.click(button());
  // A volume of 0 counts as a set value here and is listed with its place and flow rate, not as
  // disabled.
  expect(row('Disposal volume').textContent).toContain('0 µL, Source well, 10.0 µL/s');
  fireEvent.click(screen.getByText('Reset dispense settings'));
  // The reset takes effect only after this second press, which confirms it.
  fireEvent.click(screen.getByText('Continue'));
  expect(row('Disposal volume').textContent).toBe(before);
});
