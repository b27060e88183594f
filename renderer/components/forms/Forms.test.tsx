/*
 * Checks the form controls as a user meets them, by role, text and keys, in a simulated DOM.
 * Tables run the same test over the desktop, touchscreen and older variants, which holds them to
 * one behaviour. The dropdown has tests of its own for keys and placement. As the simulated DOM
 * does no layout, the placement test supplies the measurements itself.
 */
import { fireEvent, render, screen } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import type { ComponentType, ReactElement } from 'react';
import { useForm } from 'react-hook-form';
import { afterEach, expect, test, vi } from 'vitest';
import { LegacyInputField } from '../forms-legacy/LegacyInputField.tsx';
import { SelectField as LegacySelectField } from '../forms-legacy/SelectField.tsx';
import { Modal } from '../overlays/Modal.tsx';
import { TouchInputField } from '../touchscreen/TouchInputField.tsx';
import { TouchTextAreaField } from '../touchscreen/TouchTextAreaField.tsx';
import { DropdownMenu, type DropdownOption } from './DropdownMenu.tsx';
import { InputField } from './InputField.tsx';
import { SelectField } from './SelectField.tsx';
import { TextAreaField } from './TextAreaField.tsx';

// Takes back the spies that the placement test puts on DOM prototypes, which would otherwise feed
// false sizes to later tests.
afterEach(() => vi.restoreAllMocks());

// The form library reads and writes the DOM element through the ref from `register`, so each field
// has to pass the ref on to its real input.
test.each([
  ['InputField', InputField],
  ['TextAreaField', TextAreaField],
  ['TouchInputField', TouchInputField],
  ['TouchTextAreaField', TouchTextAreaField],
  ['LegacyInputField', LegacyInputField],
] as [string, ComponentType<{ error?: string }>][])('%s serves a form by reference', async (_, Field) => {
  const onSubmit = vi.fn();
  function Form(): ReactElement {
    const { register, handleSubmit, formState } = useForm({ defaultValues: { name: 'Curie' } });
    return (
      <form onSubmit={handleSubmit(values => onSubmit(values))}>
        <Field
          {...register('name', { maxLength: { value: 8, message: 'Too long' } })}
          error={formState.errors.name?.message}
        />
        <button type="submit">Save</button>
      </form>
    );
  }
  render(<Form />);
  const field = screen.getByRole('textbox') as HTMLInputElement;
  // `register` hands over no value, so the default can reach the field only through the ref.
  expect(field.value).toBe('Curie');

  // 'Curie and more' has 14 characters, over the limit of 8, so saving must fail; 'Meitner', with
  // 7, passes below.
  await userEvent.type(field, ' and more');
  await userEvent.click(screen.getByText('Save'));
  expect(screen.getByText('Too long')).toBeTruthy();
  // The library moves the focus to the field that failed, which again needs the ref.
  expect(document.activeElement).toBe(field);
  expect(onSubmit).not.toHaveBeenCalled();

  await userEvent.clear(field);
  // Tab goes on to the Save button and Enter presses it.
  await userEvent.type(field, 'Meitner{Tab}{Enter}');
  expect(onSubmit).toHaveBeenCalledExactlyOnceWith({ name: 'Meitner' });
});

test('an indeterminate field hides its value', () => {
  render(<InputField isIndeterminate value="12" placeholder="Volume" readOnly />);
  expect(screen.getByRole('textbox')).toMatchObject({ value: '', placeholder: '-' });
});

/**
 * The disabled option stands second and shares its first letter with the third, so both the arrow
 * keys and typing have to pass over it.
 */
const OPTIONS: DropdownOption[] = [
  { name: 'English', value: 'en' },
  { name: 'Deutsch', value: 'de', disabled: true },
  { name: 'Dansk', value: 'da' },
  { name: 'Français', value: 'fr' },
];
/**
 * Shared by the dropdown tests, so a test that counts calls must clear it first.
 */
const onClick = vi.fn();
/**
 * The current option stays 'English' even with an empty list, as the prop is required.
 */
const dropdown = (options = OPTIONS) => (
  <DropdownMenu title="Language" filterOptions={options} currentOption={OPTIONS[0]!} onClick={onClick} />
);

// In the first row Enter opens the menu on 'English', the arrow skips 'Deutsch' and lands on
// 'Dansk', and Enter chooses 'da'. In the last row Tab leaves after the arrows have moved, which
// must close the menu without choosing.
test.each([
  ['{Enter}{ArrowDown}{Enter}', 'da'],
  [' {End} ', 'fr'],
  ['fr{Enter}', 'fr'],
  ['d{Enter}', 'da'],
  ['{ArrowDown}{ArrowDown}{Tab}', null],
])('the keys "%s" choose %s', async (keys, value) => {
  onClick.mockClear();
  render(dropdown());
  await userEvent.tab();
  await userEvent.keyboard(keys);
  // Comparing the whole list of calls also catches a second call or an extra argument.
  expect(onClick.mock.calls).toEqual(value ? [[value]] : []);
  expect(screen.queryByRole('listbox')).toBeNull();
});

test('without options a dropdown has nothing to open', async () => {
  render(dropdown([]));
  await userEvent.click(screen.getByRole('combobox'));
  expect(screen.queryByRole('listbox')).toBeNull();
});

// The box is 36 high and the area ends at 768 unless stated. With the top at 100 there is 632
// below, enough for 300. At 600 only 132 is left below, so the menu goes above. At 500 neither 232
// nor 500 holds 900, and above is larger. With the area ending at 500 and the top at 400, 64
// remains below.
test.each<[string, { top: number; menu: number; areaBottom?: number }, boolean]>([
  ['below, where it fits', { top: 100, menu: 300 }, false],
  ['above, where alone it fits', { top: 600, menu: 300 }, true],
  ['on the larger side if it fits on neither', { top: 500, menu: 900 }, true],
  ['above, where a scrolling area ends below', { top: 400, menu: 300, areaBottom: 500 }, true],
])('a menu opens %s', async (_, { top, menu, areaBottom = 768 }, isAbove) => {
  // Set on the button's own prototype, so the box gets this rectangle while other elements get the
  // one for HTMLElement below.
  vi.spyOn(HTMLButtonElement.prototype, 'getBoundingClientRect').mockReturnValue({
    top,
    bottom: top + 36,
  } as DOMRect);
  vi.spyOn(HTMLElement.prototype, 'scrollHeight', 'get').mockReturnValue(menu);
  vi.spyOn(HTMLElement.prototype, 'getBoundingClientRect').mockReturnValue({
    top: 0,
    bottom: areaBottom,
  } as DOMRect);
  render(<div style={{ overflowY: 'auto' }}>{dropdown()}</div>);
  await userEvent.click(screen.getByRole('combobox'));
  // Expects the stylesheet's class names to come through unchanged in tests.
  expect(screen.getByRole('listbox').classList.contains('above')).toBe(isAbove);
});

test.each([
  ['DropdownMenu', dropdown()],
  ['SelectField', <SelectField key="" name="a" options={[{ value: 'en' }]} value={null} />],
  ['legacy SelectField', <LegacySelectField key="" name="a" options={[{ value: 'en' }]} value={null} />],
])('Escape closes the menu of a %s, and only then the dialog', async (_, field) => {
  const onClose = vi.fn();
  render(
    <Modal title="Settings" onClose={onClose}>
      {field}
    </Modal>,
  );
  const box = screen.getByRole('combobox');
  await userEvent.click(box);
  expect(box.getAttribute('aria-expanded')).toBe('true');
  // The first Escape may close just the menu; the second, with the menu closed, has to reach the
  // dialog. The check in between tells the two apart.
  await userEvent.keyboard('{Escape}');
  expect(box.getAttribute('aria-expanded')).toBe('false');
  expect(onClose).not.toHaveBeenCalled();
  await userEvent.keyboard('{Escape}');
  expect(onClose).toHaveBeenCalledTimes(1);
});

test.each([
  ['SelectField', SelectField],
  ['legacy SelectField', LegacySelectField],
])('a %s finds its value inside a group and reports a choice with its name', async (_, Field) => {
  const onValueChange = vi.fn();
  render(
    <Field
      name="security"
      options={[
        { label: 'Open', options: [{ value: 'none', label: 'None' }] },
        { label: 'Enterprise', options: [{ value: 'peap', label: 'PEAP' }] },
      ]}
      value="peap"
      onValueChange={onValueChange}
    />,
  );
  // 'peap' is in the second group, so a search of the first group or of the top level alone would
  // miss it.
  expect(screen.getByText('PEAP')).toBeTruthy();
  fireEvent.keyDown(screen.getByRole('combobox'), { key: 'ArrowDown' });
  await userEvent.click(screen.getByText('None'));
  // The third argument is react-select's account of the action; any value but null or undefined
  // will do here.
  expect(onValueChange).toHaveBeenCalledExactlyOnceWith('security', 'none', expect.anything());
});
