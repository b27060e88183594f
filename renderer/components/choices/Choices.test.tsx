/*
 * Checks the behaviour of the choice controls that is easy to break: how a half-ticked box is
 * announced and coloured, and which radio card a press or a key reaches. The tests render the
 * components with fixed props, so a choice is seen in the calls of `onChange` and not in the
 * picture.
 */
import { act, render, screen } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, test, vi } from 'vitest';
import { CheckboxBasic } from './CheckboxBasic.tsx';
import { RadioButton } from './RadioButton.tsx';

test('a half-ticked checkbox says so and colours its dash, not its box', () => {
  const { container } = render(
    <CheckboxBasic checked="indeterminate" onChange={() => {}} backgroundColor="red" />,
  );
  const input = screen.getByRole<HTMLInputElement>('checkbox');
  expect([input.checked, input.getAttribute('aria-checked')]).toEqual([false, 'mixed']);
  // The class is looked up by its plain name. If no element had it, the result would be
  // `undefined` and not an empty string, so the check can't pass by accident.
  expect(container.querySelector<HTMLElement>('.box_indeterminate')?.style.backgroundColor).toBe('');
  expect(container.querySelector<HTMLElement>('.dash')?.style.backgroundColor).toBe('red');
});

test('a radio card can be chosen by pointer and by keyboard, unless it is disabled', async () => {
  // Returns the value at the moment of the call, so the results tell which card was chosen.
  const onChange = vi.fn(event => event.target.value);
  const { rerender } = render(
    <RadioButton buttonLabel={<b>Water</b>} buttonValue="water" onChange={onChange} testid="card" />,
  );
  await userEvent.click(screen.getByTestId('card'));
  // The click left the focus on the radio, and Tab would move on from there; after the blur it
  // starts again at the top.
  act(() => (document.activeElement as HTMLElement).blur());
  await userEvent.tab();
  expect(document.activeElement).toBe(screen.getByRole('radio', { name: 'Water' }));
  await userEvent.keyboard(' ');
  // The card stays unselected because `isSelected` isn't updated, so the space key counts as a
  // second change: one `water` from the pointer, one from the keyboard.
  expect(onChange.mock.results.map(({ value }) => value)).toEqual(['water', 'water']);
  // The label is an element here, so the id is built from the value.
  expect(screen.getByRole('radio').id).toBe('RadioButtonId_water');

  rerender(
    <RadioButton buttonLabel="Water" buttonValue="water" onChange={onChange} testid="card" ariaDisabled />,
  );
  // The count stays at two, the calls from before the rerender.
  await userEvent.click(screen.getByTestId('card'));
  expect(onChange).toHaveBeenCalledTimes(2);
});

test('of two radio cards with the same name, the one that is pressed is chosen', async () => {
  const onChange = vi.fn(event => event.target.value);
  render(
    <>
      <RadioButton buttonLabel="None" buttonValue="no lid" onChange={onChange} />
      <RadioButton buttonLabel="None" buttonValue="no tips" onChange={onChange} />
    </>,
  );
  // Both inputs have the id `None`, taken from the label. The press must still reach the second
  // one, which works because each input sits inside its own `label`.
  await userEvent.click(screen.getAllByText('None')[1]!);
  expect(onChange.mock.results.map(({ value }) => value)).toEqual(['no tips']);
});
