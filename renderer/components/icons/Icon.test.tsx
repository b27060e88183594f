/*
 * Renders icons into a test DOM and checks how they are sized, what an unknown name does and which
 * icon a module type leads to.
 */
import { render, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { Icon, type IconName } from './Icon.tsx';
import { ModuleIcon } from './ModuleIcon.tsx';

test('size counts for both sides, one side alone keeps the proportions', () => {
  render(
    <>
      <Icon name="check" size="2rem" height="1rem" data-testid="size" />
      <Icon name="check" height="1rem" data-testid="height" />
    </>,
  );
  expect(screen.getByTestId('size').style).toMatchObject({ width: '2rem', height: '2rem' });
  // An empty width leaves the proportions to the `viewBox`.
  expect(screen.getByTestId('height').style).toMatchObject({ width: '', height: '1rem' });
});

// "toString" is inherited by plain objects, so a lookup that did not ask for own keys would find
// it in the table.
test('an unknown name is reported and leaves an empty place', () => {
  const error = vi.spyOn(console, 'error').mockImplementation(() => {});
  const { container } = render(<Icon name={'toString' as IconName} />);
  expect(container.innerHTML).toBe('');
  expect(error).toHaveBeenCalledWith('"toString" is not a valid Icon name');
  error.mockRestore();
});

test('a module shows the icon of its kind', () => {
  render(<ModuleIcon moduleType="magneticBlockType" />);
  expect(screen.getByTestId('ModuleIcon_qm-magnet-v2')).toBeTruthy();
});
