/*
 * Runs the parameter pages against a fake robot and a real window store, and judges them by the
 * text on screen, the messages and the requests recorded. `openParameters` builds the setting, and
 * the small helpers below it act as the user. The last test needs none of this and calls the
 * sorting directly.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { ToasterContext } from '#core/frame/toaster-context.ts';
import { createWindowStore } from '#core/store/create-window-store.ts';
import type { RunTimeParameter } from '#definitions/protocol/types.ts';
import { createFakeRobot, refuse, renderWithRobot } from '#renderer/testing/fake-robot.tsx';
import { sortCsvPaths } from './file-names.ts';
import { ProtocolSetupParameters } from './ProtocolSetupParameters.tsx';

/**
 * 'Cycles' and 'Dry run' have values that differ from their defaults, which shows whether the page
 * really starts from the defaults. With two files, the rows carry their display names and can be
 * found by them.
 */
const PARAMETERS: RunTimeParameter[] = [
  { type: 'int', variableName: 'cycles', displayName: 'Cycles', default: 5, value: 9, min: 1, max: 10 },
  { type: 'float', variableName: 'factor', displayName: 'Factor', default: 1, value: 1, min: 0.5, max: 2 },
  { type: 'bool', variableName: 'dry', displayName: 'Dry run', default: false, value: true },
  { type: 'csv_file', variableName: 'samples', displayName: 'Samples' },
  { type: 'csv_file', variableName: 'doses', displayName: 'Doses' },
];

function openParameters(parameters: RunTimeParameter[], answers = {}) {
  const store = createWindowStore();
  // Sent before rendering, so the drive's file is there from the start.
  store.dispatch({ type: 'shell:SEND_FILE_PATHS', payload: { filePaths: ['/media/usb/run.csv'] } });
  const makeSnackbar = vi.fn();
  const toaster = { makeSnackbar, makeToast: vi.fn(() => ''), eatToast: vi.fn() };
  // `answers` is spread last, so a test can replace a standard answer by using the same key.
  const robot = createFakeRobot({
    'GET /protocols/p/dataFiles': { data: [{ id: 'stored', name: 'stored.csv' }] },
    'POST /dataFiles': { data: { id: 'uploaded' } },
    'POST /protocols/p/analyses': { data: [] },
    'POST /runs': { data: { id: 'r' } },
    ...answers,
  });
  renderWithRobot(<ProtocolSetupParameters protocolId="p" runTimeParameters={parameters} />, {
    robot,
    store,
    around: content => <ToasterContext value={toaster}>{content}</ToasterContext>,
  });
  return { robot, store, makeSnackbar };
}

const goBack = () => fireEvent.click(screen.getByLabelText('Back to previous page'));
/**
 * `getByText` throws unless exactly one element matches, so a row's text must be unique on the
 * page.
 */
const row = (text: string) => screen.getByText(text).closest('button')!;

/**
 * The robot's files arrive asynchronously, hence `findByLabelText`. The choice is saved only by
 * the `goBack` at the end.
 */
async function chooseFile(parameter: string, name: string) {
  fireEvent.click(row(parameter));
  fireEvent.click(await screen.findByLabelText(name));
  goBack();
}

test('a double tap uploads once and makes one run; a refusal gives the button back', async () => {
  const { robot } = openParameters(PARAMETERS, {
    'POST /runs': () => {
      throw refuse(409);
    },
  });
  const posts = () => robot.requests.filter(({ method }) => method === 'POST');
  const confirm = screen.getByText('Confirm values').closest('button')!;
  fireEvent.click(confirm);
  // Both files are still missing. This first click must send nothing, which the exact count of
  // posts further down confirms.
  expect(confirm.getAttribute('aria-disabled')).toBe('true');

  await chooseFile('Samples', 'stored.csv');
  await chooseFile('Doses', 'run.csv');
  fireEvent.click(row('Dry run'));
  // Looked up anew, because the file pages have replaced the list since and the earlier element is
  // gone.
  const button = screen.getByText('Confirm values').closest('button')!;
  fireEvent.click(button);
  fireEvent.click(button);
  // One upload, one analysis and one run. 'stored.csv' is already on the robot and needs no
  // upload; a second tap that got through would add to the count.
  await waitFor(() => expect(posts()).toHaveLength(3));
  await waitFor(() => expect(button.getAttribute('aria-disabled')).toBeNull());
  // The user began with the defaults, whatever the last analysis was made with.
  const values = {
    runTimeParameterValues: { dry: true },
    runTimeParameterFiles: { samples: 'stored', doses: 'uploaded' },
  };
  expect((posts()[0]!.data as FormData).get('filePath')).toBe('/media/usb/run.csv');
  expect(posts()[1]!.data).toEqual({ data: expect.objectContaining(values) });
  // 'Dry run' was flipped from its default of false. The exact comparison also shows that
  // untouched parameters, such as 'Cycles', are left out of the request.
  expect(posts()[2]!.data).toEqual({ data: { protocolId: 'p', ...values } });
});

test.each([
  ['Cycles', '11', 'Value must be between 1 and 10'],
  ['Cycles', '-3', 'Value must be between 1 and 10'],
  ['Cycles', '5.5', 'Enter a whole number, without a point or comma'],
  ['Cycles', '', 'Value must be in range'],
  ['Factor', '-0', 'Value must be between 0.5 and 2.0'],
  ['Factor', '1.', 'Enter a valid number'],
  ['Factor', '.7', null],
])('%s takes no %j', (name, text, complaint) => {
  const { makeSnackbar } = openParameters(PARAMETERS);
  fireEvent.click(row(name));
  fireEvent.change(screen.getByRole('textbox'), { target: { value: text } });
  goBack();
  if (complaint === null) expect(row(name).textContent).toContain('0.7');
  else expect(makeSnackbar).toHaveBeenCalledWith(complaint);
  // The text field is gone exactly when the value was accepted, so a refused one must leave the
  // page open.
  expect(screen.queryByRole('textbox') === null).toBe(complaint === null);
});

test('a file goes with its drive, while one on the robot stays chosen', async () => {
  const { store } = openParameters(PARAMETERS);
  await chooseFile('Samples', 'stored.csv');
  await chooseFile('Doses', 'run.csv');
  // `act` lets React finish rendering the store's change before the rows are read.
  act(() => void store.dispatch({ type: 'shell:SEND_FILE_PATHS', payload: { filePaths: [] } }));
  expect(row('Samples').textContent).toContain('stored.csv');
  expect(row('Doses').textContent).toContain('Required');
  // Also for whoever looks for another one.
  fireEvent.click(row('Doses'));
  // Going back saves the selection, so this would bring the lost file back if the page still held
  // on to it.
  goBack();
  expect(row('Doses').textContent).toContain('Required');
});

test('files of one name are sorted by the number at their end', () => {
  const paths = ['/u/b.csv', '/u/x/a10.csv', '/u/a2.csv', '/u/a.csv'];
  // 'a10' follows 'a2' because the endings are compared as numbers, and 'a' without one comes
  // first. The folder '/u/x' has no influence.
  expect(sortCsvPaths(paths)).toEqual(['/u/a.csv', '/u/a2.csv', '/u/x/a10.csv', '/u/b.csv']);
});
