/*
 * Checks the behaviour that is easy to break unnoticed: which taps dismiss a dialog, which
 * disabled buttons still answer, and when the swipe, long press and scroll hooks report something.
 * The hooks are tested together through `Page`, which prints their results as text, with pointer
 * events made by `point`.
 */
import { act, fireEvent, render, screen } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import type { ReactElement } from 'react';
import { afterEach, expect, test, vi } from 'vitest';
import { OddModal } from './OddModal.tsx';
import { SmallButton } from './SmallButton.tsx';
import { useLongPress } from './useLongPress.ts';
import { useScrollPosition } from './useScrollPosition.ts';
import { useSwipe } from './useSwipe.ts';

// The long press test switches to fake timers; left in place, they would stop the clock for the
// tests after it.
afterEach(() => vi.useRealTimers());

test('a dialog reports taps beside it and on its exit icon, but none inside', async () => {
  const onOutsideClick = vi.fn();
  const onPageClick = vi.fn();
  render(
    // biome-ignore lint/a11y: it stands for the page behind
    <div onClick={onPageClick}>
      <OddModal header={{ title: 'Notice', hasExitIcon: true }} onOutsideClick={onOutsideClick}>
        Text
      </OddModal>
    </div>,
  );
  const overlay = screen.getByLabelText('BackgroundOverlay');
  await userEvent.click(screen.getByText('Text'));
  // Pressed inside and released on the overlay, so the click lands on the overlay, their common
  // ancestor. Only the remembered start of the press keeps it from counting as a tap outside.
  await userEvent.pointer([
    { keys: '[MouseLeft>]', target: screen.getByText('Text') },
    { keys: '[/MouseLeft]', target: overlay },
  ]);
  expect(onOutsideClick).not.toHaveBeenCalled();
  await userEvent.click(overlay);
  expect(onOutsideClick).toHaveBeenCalledTimes(1);
  await userEvent.click(screen.getByLabelText('closeIcon'));
  expect(onOutsideClick).toHaveBeenCalledTimes(2);
  // The dialog stops its own clicks and the overlay stops the rest, so the page behind hears none
  // of them.
  expect(onPageClick).not.toHaveBeenCalled();
});

// With both flags set `ariaDisabled` wins: `disabled && !ariaDisabled` is false, so the element
// stays clickable.
test('a button that only looks disabled still answers, a disabled one does not', async () => {
  const onClick = vi.fn();
  render(
    <>
      <SmallButton buttonText="Looks" ariaDisabled disabled onClick={onClick} />
      <SmallButton buttonText="Is" disabled onClick={onClick} />
    </>,
  );
  await userEvent.click(screen.getByRole('button', { name: 'Is' }));
  expect(onClick).not.toHaveBeenCalled();
  await userEvent.click(screen.getByRole('button', { name: 'Looks' }));
  expect(onClick).toHaveBeenCalledTimes(1);
});

function Page(): ReactElement {
  const swipe = useSwipe();
  const longPress = useLongPress();
  const { scrollRef, isScrolled } = useScrollPosition();
  return (
    <div data-testid="scroller">
      <div ref={scrollRef} data-testid="marker" />
      <div ref={swipe.ref}>swiped: {swipe.swipeType}</div>
      <div ref={longPress.ref}>held: {String(longPress.isLongPressed)}</div>
      <div>scrolled: {String(isScrolled)}</div>
    </div>
  );
}

/** The test page knows no pointer positions of its own. */
function point(type: string, target: Element, clientX: number, clientY: number): void {
  // A `MouseEvent` carries the coordinates but has no `isPrimary`, so that is added by hand.
  fireEvent(
    target,
    Object.assign(new MouseEvent(type, { bubbles: true, clientX, clientY }), { isPrimary: true }),
  );
}

// 40 pixels are too few and 51 are enough. The longer direction decides, so 51 across and 50 down
// is still a swipe to the right, while 60 and 60 is none.
test.each([
  [-40, 0, ''],
  [-60, 20, 'swipe-left'],
  [51, 50, 'swipe-right'],
  [60, 60, ''],
  [0, 60, 'swipe-down'],
  [10, -60, 'swipe-up'],
])('a finger that moves by %i, %i makes the swipe "%s"', (right, down, expected) => {
  render(<Page />);
  const target = screen.getByText(/swiped/);
  point('pointerdown', target, 200, 200);
  // Released on the body, since a finger may leave the element before it lifts. For -60, 20 that
  // is at 140, 220.
  point('pointerup', document.body, 200 + right, 200 + down);
  expect(target.textContent).toBe(`swiped: ${expected}`);
});

test('only a finger that rests makes a long press', () => {
  vi.useFakeTimers();
  render(<Page />);
  const target = screen.getByText(/held/);
  // `act` lets React render what the timer sets before the text is read.
  const hold = () => act(() => vi.advanceTimersByTime(1000));
  point('pointerdown', target, 0, 0);
  // 30 pixels end the wait for a long press; the 3 pixels further down are tolerated.
  point('pointermove', target, 0, 30);
  hold();
  expect(target.textContent).toBe('held: false');
  point('pointerdown', target, 0, 0);
  point('pointermove', target, 0, 3);
  hold();
  expect(target.textContent).toBe('held: true');

  const onClick = vi.fn();
  target.addEventListener('click', onClick);
  // The click that follows a long press is swallowed, but just that one: the next goes through.
  point('pointerup', target, 0, 3);
  fireEvent.click(target);
  expect(onClick).not.toHaveBeenCalled();
  fireEvent.click(target);
  expect(onClick).toHaveBeenCalledTimes(1);
});

test('the page counts as scrolled once the marker has left at the top', () => {
  render(<Page />);
  const marker = vi.spyOn(screen.getByTestId('marker'), 'getBoundingClientRect');
  // The layout is mocked because the test page has none. Going from -1 to 0 also shows that the
  // state turns back.
  for (const top of [-1, 0]) {
    marker.mockReturnValue({ top } as DOMRect);
    fireEvent.scroll(screen.getByTestId('scroller'));
    expect(screen.getByText(/scrolled/).textContent).toBe(`scrolled: ${top < 0}`);
  }
});
