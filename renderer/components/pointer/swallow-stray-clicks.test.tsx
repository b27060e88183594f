/*
 * Checks `swallowStrayClicks` with a button that vanishes on the first click and another that
 * takes its place, using clicks with made-up times.
 */
import { render, screen } from '@testing-library/react';
import { useState } from 'react';
import { expect, test, vi } from 'vitest';
import { swallowStrayClicks } from './swallow-stray-clicks.ts';

/**
 * The two keys make React remove the first button and create a second. With one element reused,
 * the first target would stay connected and no click would be swallowed.
 */
function DialogOverPage({ onClickBehind }: { onClickBehind: () => void }) {
  const [isOpen, setIsOpen] = useState(true);
  return isOpen ? (
    <button key="dialog" type="button" onClick={() => setIsOpen(false)}>
      Confirm
    </button>
  ) : (
    <button key="page" type="button" onClick={onClickBehind}>
      Behind
    </button>
  );
}

function click(target: Element, detail: number, timeStamp: number): void {
  const event = new MouseEvent('click', { bubbles: true, detail });
  // An event's own `timeStamp` is read-only, so a property on the object hides it and makes the
  // gaps exact.
  Object.defineProperty(event, 'timeStamp', { value: timeStamp });
  target.dispatchEvent(event);
}

test('a double click on a dialog that goes away presses nothing behind it', async () => {
  swallowStrayClicks(window);
  const onClickBehind = vi.fn();
  render(<DialogOverPage onClickBehind={onClickBehind} />);
  click(screen.getByText('Confirm'), 1, 0);
  const behind = await screen.findByText('Behind');
  click(behind, 2, 150);
  expect(onClickBehind).not.toHaveBeenCalled();
  // One of its own, though the computer still counts on.
  click(behind, 3, 550);
  // The gap counts from the swallowed click: 550 - 150 = 400 ms, beyond the detector's 350.
  expect(onClickBehind).toHaveBeenCalledOnce();
});
