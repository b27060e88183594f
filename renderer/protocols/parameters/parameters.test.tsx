/*
 * Checks the parameter rules at three levels: `areValuesValid` as a plain function, the form with
 * real typing and clicks, and `useParameterOverrides` as a hook on its own. The tests share three
 * sample parameters, which they spread into copies instead of changing. Where typed values have to
 * come back to the fields, the small `Form` component plays the parent that holds the list.
 */
import { render, renderHook, screen } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { type ReactElement, useState } from 'react';
import { expect, test, vi } from 'vitest';
import type { StoredProtocolData } from '#contract/protocols.ts';
import type { CsvFileParameter, NumberParameter, RunTimeParameter } from '#definitions/protocol/types.ts';
import { areValuesValid } from './parameter-values.ts';
import { RunTimeParameterForm } from './RunTimeParameterForm.tsx';
import { useParameterOverrides } from './useParameterOverrides.ts';

/**
 * Has no `file`, so as it stands it is a parameter whose file is still missing.
 */
const csv: CsvFileParameter = { type: 'csv_file', variableName: 'plate', displayName: 'Plate' };
const cycles: NumberParameter = {
  type: 'int',
  variableName: 'cycles',
  displayName: 'Cycles',
  default: 5,
  value: 5,
  min: 1,
  max: 10,
};
/**
 * The default has three decimals, which lets the last check of the typing test tell the displayed
 * text from the bare number.
 */
const volume: NumberParameter = {
  type: 'float',
  variableName: 'volume',
  displayName: 'Volume',
  default: 1.125,
  value: 1.125,
  min: 0,
  max: 10,
};

// A file passes by its type or by its name. The second row has the wrong type but passes because
// the ending is compared without regard to case; the third fails on both counts.
test.each([
  ['plate.csv', 'text/csv', true],
  // What Windows says where a spreadsheet program is installed.
  ['plate.CSV', 'application/vnd.ms-excel', true],
  ['plate.xls', 'application/vnd.ms-excel', false],
])('a run can begin with %s of type %s: %s', (name, type, isValid) => {
  expect(areValuesValid([{ ...csv, file: { file: new File(['a'], name, { type }) } }])).toBe(isValid);
});

test('no run begins without its file, or with a number out of range', () => {
  // Both limits belong to the range, so 1 and 10 stay while 0 and 11 drop out. NaN drops out
  // because any comparison with it is false.
  const values = [1, 10, 0, 11, Number.NaN];
  expect(values.filter(value => areValuesValid([{ ...cycles, value }]))).toEqual([1, 10]);
  expect(areValuesValid([csv])).toBe(false);
});

test('whoever clears a number to type another is told of the range only when leaving the field', async () => {
  // The parent ignores changes here, so the value stays NaN throughout and the error can depend on
  // nothing but the focus leaving the field.
  render(<RunTimeParameterForm parameters={[{ ...cycles, value: Number.NaN }]} onChange={() => {}} />);
  const error = () => screen.queryByText('Value must be between 1 and 10');
  await userEvent.clear(screen.getByLabelText('Cycles'));
  expect(error()).toBeNull();
  await userEvent.tab();
  expect(error()).not.toBeNull();
});

function Form({ onChange }: { onChange: (values: unknown[]) => void }): ReactElement {
  const [parameters, setParameters] = useState<RunTimeParameter[]>([cycles, volume]);
  // Reports the values during each render, so the last call holds what the state is now. A CSV
  // parameter would be reported as false, having no `value`.
  onChange(parameters.map(parameter => 'value' in parameter && parameter.value));
  return <RunTimeParameterForm parameters={parameters} onChange={setParameters} />;
}

test('a field shows what was typed, or the value that the parameter was given since', async () => {
  const onChange = vi.fn<(values: unknown[]) => void>();
  render(<Form onChange={onChange} />);
  const fields = ['Cycles', 'Volume'].map(name => screen.getByLabelText<HTMLInputElement>(name));
  // Types the first text into Cycles and the second into Volume.
  const type = async (...texts: string[]) => {
    for (const [index, text] of texts.entries()) {
      await userEvent.clear(fields[index]!);
      await userEvent.type(fields[index]!, text);
    }
    // Compared after both fields are filled, so this also catches a field that loses its text when
    // the other one changes.
    expect(fields.map(field => field.value)).toEqual(texts);
  };

  // Spaces around a number are tolerated and a comma can be the decimal sign: the values become 7
  // and 0.5, while the fields keep the text exactly as typed.
  await type(' 7 ', '0,5');
  expect(onChange).toHaveBeenLastCalledWith([7, 0.5]);
  // 2.6 is no whole number, and 1,000 could mean 1000 or 1. Both become NaN instead of a guess,
  // and each field explains why.
  await type('2.6', '1,000');
  expect(onChange).toHaveBeenLastCalledWith([Number.NaN, Number.NaN]);
  screen.getByText('Enter a whole number, without a point or comma');
  screen.getByText(/Enter 1000 or 1\.$/);

  // The values now change from outside the fields, so the defaults have to replace the rejected
  // texts.
  await userEvent.click(screen.getByText('Restore default values'));
  expect(onChange).toHaveBeenLastCalledWith([5, 1.125]);
  expect(fields.map(field => field.value)).toEqual(['5', '1.1250']);
});

test('what the user has set outlives a new list of protocols, but not an analysis with other parameters', () => {
  // `structuredClone` makes new objects on each call, so the hook can't pass by comparing
  // identities; equal content has to be enough.
  const listWith = (...runTimeParameters: RunTimeParameter[]) =>
    structuredClone({ protocolKey: 'key', mostRecentAnalysis: { runTimeParameters } }) as StoredProtocolData;
  const { result, rerender } = renderHook(useParameterOverrides, { initialProps: listWith(cycles) });
  result.current[1]([{ ...cycles, value: 7 }]);
  rerender(listWith(cycles));
  expect(result.current[0]).toMatchObject([{ value: 7 }]);
  // The added CSV parameter changes the content that the hook compares, so the 7 gives way to the
  // analysed values.
  rerender(listWith(cycles, csv));
  expect(result.current[0]).toEqual([cycles, csv]);
});
