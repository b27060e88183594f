/*
 * Taps through a page under useTapGuard that replaces its button with a checkbox and a key after
 * the second tap.
 */
import { fireEvent, render, screen } from '@testing-library/react';
import { useState } from 'react';
import { expect, test, vi } from 'vitest';
import { useTapGuard } from './useTapGuard.ts';

function Page({ onRemove }: { onRemove: () => void }) {
  useTapGuard();
  const [count, setCount] = useState(0);
  return count < 2 ? (
    <button type="button" onClick={() => setCount(count + 1)}>
      More
    </button>
  ) : (
    <>
      <label>
        Remove
        <input type="checkbox" onChange={onRemove} />
      </label>
      <div data-skbtn="f" onPointerDown={onRemove}>
        f
      </div>
    </>
  );
}

test('a second tap counts for its own button again, but not for what the first has brought there', () => {
  const remove = vi.fn();
  render(<Page onRemove={remove} />);
  function tap(name: string, clientX: number) {
    const target = screen.getByText(name);
    fireEvent(target, new MouseEvent('pointerdown', { bubbles: true, clientX }));
    fireEvent.click(target, { clientX });
  }
  tap('More', 500);
  tap('More', 500);
  // Only 5 px from the last tap on "More" and on another control, so it is held back. The key
  // after it acts on pointerdown already, which the guard must therefore stop as well as the
  // click.
  tap('Remove', 505);
  tap('f', 505);
  expect(remove).not.toHaveBeenCalled();
  // It is 300 px away, far beyond the 40 px that count as the same place.
  tap('Remove', 800);
  expect(remove).toHaveBeenCalledOnce();
});
