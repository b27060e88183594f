import { render, renderHook, screen } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { type ReactElement, useState } from 'react';
import { expect, test } from 'vitest';
import type { StoredProtocolData } from '#contract/protocols.ts';
import type { CsvFileParameter, NumberParameter, RunTimeParameter } from '#definitions/protocol/types.ts';
import { areValuesValid, readNumber } from './parameter-values.ts';
import { RunTimeParameterForm } from './RunTimeParameterForm.tsx';
import { useParameterOverrides } from './useParameterOverrides.ts';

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

test.each([
  ['plate.csv', 'text/csv', true],
  // What Windows says where a spreadsheet program is installed.
  ['plate.CSV', 'application/vnd.ms-excel', true],
  ['plate.xls', 'application/vnd.ms-excel', false],
])('a run can begin with %s of type %s: %s', (name, type, isValid) => {
  expect(areValuesValid([{ ...csv, file: { file: new File(['a'], name, { type }) } }])).toBe(isValid);
});

test('no run begins without its file, or with a number out of range', () => {
  const values = [1, 10, 0, 11, Number.NaN];
  expect(values.filter(value => areValuesValid([{ ...cycles, value }]))).toEqual([1, 10]);
  expect(areValuesValid([csv])).toBe(false);
});

test('no comma makes another number of what was typed', () => {
  const read = (type: NumberParameter['type'], texts: string[]) => texts.map(text => readNumber(text, type));
  expect(read('float', ['1,5', ' -2.25 ', '1,5,2', '1,234.5', '', '5 µL'])).toEqual([
    1.5,
    -2.25,
    Number.NaN,
    Number.NaN,
    Number.NaN,
    Number.NaN,
  ]);
  expect(read('int', ['1234', '1.6', '1,234'])).toEqual([1234, 2, Number.NaN]);
});

function Form(): ReactElement {
  const [parameters, setParameters] = useState<RunTimeParameter[]>([cycles]);
  return <RunTimeParameterForm parameters={parameters} onChange={setParameters} />;
}

test('whoever clears a number to type another is told of the range only when leaving the field', async () => {
  render(<Form />);
  const error = () => screen.queryByText('Value must be between 1 and 10');
  await userEvent.clear(screen.getByLabelText('Cycles'));
  expect(error()).toBeNull();
  await userEvent.tab();
  expect(error()).not.toBeNull();
  await userEvent.type(screen.getByLabelText('Cycles'), '2.6');
  await userEvent.tab();
  expect(screen.getByLabelText<HTMLInputElement>('Cycles').value).toBe('3');
  await userEvent.click(screen.getByText('Restore default values'));
  expect(screen.getByLabelText<HTMLInputElement>('Cycles').value).toBe('5');
});

test('what the user has set outlives a new list of protocols, but not an analysis with other parameters', () => {
  const listWith = (...runTimeParameters: RunTimeParameter[]) =>
    structuredClone({ protocolKey: 'key', mostRecentAnalysis: { runTimeParameters } }) as StoredProtocolData;
  const { result, rerender } = renderHook(useParameterOverrides, { initialProps: listWith(cycles) });
  result.current[1]([{ ...cycles, value: 7 }]);
  rerender(listWith(cycles));
  expect(result.current[0]).toMatchObject([{ value: 7 }]);
  rerender(listWith(cycles, csv));
  expect(result.current[0]).toEqual([cycles, csv]);
});
