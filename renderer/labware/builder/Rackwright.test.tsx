/*
 * One test takes the builder through its whole course: a select that must not submit the form, a
 * broken file, a good file, each step up to the last, saving, and leaving with unsaved answers.
 * The good file is made by the same model functions that the builder uses for saving, so equality
 * at the end shows that reading a file and writing it again loses nothing.
 */
import { screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, test, vi } from 'vitest';
import { renderWithRobot } from '#renderer/testing/fake-robot.tsx';
import { fieldsToLabwareDefinition } from './model/definition.ts';
import { getDefaultFormValues } from './model/fields.ts';
import { processFields } from './model/process-fields.ts';
import { Rackwright } from './Rackwright.tsx';

/**
 * The answers are strings, as they would be typed. The single well sits in the middle of the
 * footprint: 127.76 / 2 = 63.88 and 85.48 / 2 = 42.74.
 */
const RESERVOIR = fieldsToLabwareDefinition(
  processFields({
    ...getDefaultFormValues(),
    labwareType: 'reservoir',
    footprintXDimension: '127.76',
    footprintYDimension: '85.48',
    labwareZDimension: '40',
    gridRows: '1',
    gridColumns: '1',
    gridOffsetX: '63.88',
    gridOffsetY: '42.74',
    homogeneousWells: 'true',
    wellVolume: '290000',
    wellDepth: '35',
    wellShape: 'rectangular',
    wellXDimension: '108',
    wellYDimension: '72',
    brand: 'Acme',
  })!,
);

/** With the method that the tests' files lack. */
function asFile(text: string): File {
  return Object.assign(new File([text], 'reservoir.json'), { text: async () => text });
}

test('a file is opened, led past what need not be asked, and saved as it was', async () => {
  vi.stubGlobal('APP_SHELL_REMOTE', { ipc: { invoke: async () => [], send: () => undefined } });
  const save = vi.fn<(text: string) => void>();
  const goBack = vi.fn();
  renderWithRobot(<Rackwright save={save} isSaving={false} goBack={goBack} />);
  const user = userEvent.setup();
  const upload = (text: string) => user.upload(screen.getByTestId('file_input'), asFile(text));

  // Enter on the select must not submit the start step. That would move on to a step where the
  // count is shown.
  screen.getByRole('combobox', { name: /What type/ }).focus();
  await user.keyboard('{Enter}');
  expect(screen.queryByText(/^Steps/)).toBeNull();

  await upload('{');
  expect(await screen.findByText('This is not valid JSON file')).toBeTruthy();
  await user.click(screen.getAllByRole('button', { name: 'Close' }).at(-1)!);
  await upload(JSON.stringify(RESERVOIR));

  const step = await screen.findByText(/^Steps/);
  const headings: (string | null)[] = [];
  // Save takes the place of Next only at the last step, so the loop gathers one heading for each
  // step before it.
  while (!screen.queryByRole('button', { name: 'Save' })) {
    headings.push(screen.getByRole('heading', { level: 2 }).textContent);
    // The height must accept a decimal comma while it is being typed. It is then put back to 40,
    // or the saved definition would differ from the file.
    if (headings.at(-1) === 'Total Height') {
      const height = screen.getByRole<HTMLInputElement>('textbox', { name: /Height/ });
      await user.clear(height);
      await user.type(height, '12,5');
      expect(height.value).toBe('12,5');
      await user.clear(height);
      await user.type(height, '40');
    }
    await user.click(screen.getByRole('button', { name: 'Next' }));
  }
  expect(headings).toEqual([
    'Regularity',
    'Total Footprint',
    'Total Height',
    'Grid',
    'Volume',
    'Well Shape & Sides',
    'Well Bottom & Depth',
    'Grid Offset',
  ]);
  // The count runs to 11 and the loop saw 8 of the 10 steps before the last, so 2 were skipped.
  // The element found at the start still serves, as the header stays mounted from step to step.
  expect(step.textContent).toBe('Steps: 11/11');
  await user.click(screen.getByRole('button', { name: 'Save' }));
  expect(JSON.parse(save.mock.calls[0]![0])).toEqual(RESERVOIR);

  // dispatchEvent returns false once a listener has prevented the default, so the negation reads
  // as "refused". At first nothing counts as unsaved, although the height was changed and put
  // back.
  const isUnloadRefused = () => !window.dispatchEvent(new Event('beforeunload', { cancelable: true }));
  expect(isUnloadRefused()).toBe(false);
  await user.clear(screen.getByRole('textbox', { name: 'Brand' }));
  expect(screen.getByText('Brand is a required field')).toBeTruthy();
  expect(screen.getByRole<HTMLButtonElement>('button', { name: 'Save' }).disabled).toBe(true);
  // The listener is added in an effect after the answer has changed, hence the waiting.
  await waitFor(() => expect(isUnloadRefused()).toBe(true));
  await user.click(screen.getByRole('button', { name: 'Exit' }));
  expect(goBack).not.toHaveBeenCalled();
  await user.click(screen.getByRole('button', { name: 'Leave' }));
  expect(goBack).toHaveBeenCalled();
});
