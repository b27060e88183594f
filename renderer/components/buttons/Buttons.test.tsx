/*
 * Pins down what disabled means for buttons that differ in it: whether Tab reaches them and
 * whether a click gets through to the handler. A second test compares the native button, which
 * passes on a fixed set of properties, with a component put in its place, which gets further ones
 * such as aria-label.
 */
import { render, screen } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import type { ReactElement } from 'react';
import { expect, test, vi } from 'vitest';
import { BasicButton } from './BasicButton.tsx';
import { Button } from './Button.tsx';
import { LargeButton } from './LargeButton.tsx';
import { NewIconButton } from './NewIconButton.tsx';

const onClick = vi.fn();

test.each<[string, ReactElement, { isFocusable: boolean; clicks: number }]>([
  ['Button, disabled', <Button key="" disabled onClick={onClick} />, { isFocusable: false, clicks: 0 }],
  ['BasicButton', <BasicButton key="" isDisabled onClick={onClick} />, { isFocusable: true, clicks: 0 }],
  [
    'NewIconButton',
    <NewIconButton
      key=""
      variant="alert"
      iconName="close"
      aria-label="x"
      focusableDisabled
      onClick={onClick}
    />,
    { isFocusable: true, clicks: 0 },
  ],
  [
    'LargeButton, which leaves the check to its caller',
    <LargeButton key="" buttonText="x" ariaDisabled disabled onClick={onClick} />,
    { isFocusable: true, clicks: 1 },
  ],
])('a disabled %s', async (_, button, { isFocusable, clicks }) => {
  // The rows share one mock, so the calls counted in the row before have to go first.
  onClick.mockClear();
  render(button);
  // The button is the only thing here that could take focus, so one Tab lands on it or on no
  // button at all.
  await userEvent.tab();
  expect(document.activeElement === screen.getByRole('button')).toBe(isFocusable);
  await userEvent.click(screen.getByRole('button'));
  expect(onClick).toHaveBeenCalledTimes(clicks);
});

test('only a component in place of the native button gets further properties', () => {
  const { rerender, container } = render(<Button aria-label="Robots" title="All" hover />);
  // The whole markup is compared: title and class are there, aria-label is not.
  expect(container.innerHTML).toBe('<button type="button" title="All" class="hover"></button>');
  rerender(<Button Component="a" href="#robots" aria-label="Robots" disabled />);
  expect(container.querySelector('a')).toMatchObject({ className: 'disabled', ariaLabel: 'Robots' });
});
