/*
 * Checks when notices close, what they report and how their texts read, by rendering them under
 * fake timers and moving the clock by hand. Every notice that closes goes through two waits: its
 * time on show, then the 450 ms of `REPORT_DELAY` before `onClose` is called. The tests step
 * through these waits one after the other.
 */
import { act, fireEvent, render, screen } from '@testing-library/react';
import { beforeEach, expect, test, vi } from 'vitest';
import { Banner } from './Banner.tsx';
import { InlineNotification } from './InlineNotification.tsx';
import { Snackbar } from './Snackbar.tsx';
import { Toast, type ToastProps } from './Toast.tsx';

const onClose = vi.fn();
const toast = (props: Partial<ToastProps>) => (
  <Toast type="success" message="Saved" displayType="desktop" onClose={onClose} {...props} />
);
/**
 * Timers set React state, so the clock moves inside `act`, which applies the updates before the
 * next expectation.
 */
const pass = (time: number) => act(() => vi.advanceTimersByTime(time));

// `onClose` is shared by the tests and needs its calls cleared each time. Vitest runs the returned
// function after the test, which brings the real clock back.
beforeEach(() => {
  vi.useFakeTimers();
  onClose.mockClear();
  return () => vi.useRealTimers();
});

// The steps of 449 and 1 ms pin the report to exactly 450 ms after the closing starts. Advancing
// by 0 is enough to run the timer that `exitNow` sets.
test.each<[string, Partial<ToastProps>, number]>([
  ['after its duration', {}, 7000],
  ['at once when it has to go', { exitNow: true, disableTimeout: true }, 0],
])('a toast closes %s and reports it when it has gone', (_, props, time) => {
  render(toast(props));
  pass(time);
  pass(449);
  expect(onClose).not.toHaveBeenCalled();
  pass(1);
  expect(onClose).toHaveBeenCalledTimes(1);
});

test('a toast without a time limit stays until it is told to go', () => {
  const { rerender } = render(toast({ disableTimeout: true }));
  pass(100_000);
  expect(onClose).not.toHaveBeenCalled();
  rerender(toast({ disableTimeout: true, exitNow: true }));
  pass(0);
  pass(450);
  expect(onClose).toHaveBeenCalledTimes(1);
});

// The last wait also runs past the 7000 ms limit, so the second click and the late timer both have
// to be ignored.
test("a toast's link closes it once, and a toast with link and close button ignores other clicks", () => {
  const onLinkClick = vi.fn();
  render(toast({ linkText: 'details', closeButton: true, onLinkClick }));
  fireEvent.click(screen.getByText('Saved'));
  pass(1000);
  expect(onClose).not.toHaveBeenCalled();
  fireEvent.click(screen.getByText('details'));
  fireEvent.click(screen.getByText('details'));
  pass(10_000);
  expect(onClose).toHaveBeenCalledTimes(1);
});

test('a toast that is removed while it leaves reports nothing', () => {
  const { unmount } = render(toast({}));
  fireEvent.click(screen.getByText('Saved'));
  unmount();
  pass(1000);
  expect(onClose).not.toHaveBeenCalled();
});

test('a snackbar goes by itself, unless it has no time limit', () => {
  const { rerender } = render(<Snackbar message="Saved" onClose={onClose} duration={0} />);
  pass(100_000);
  expect(onClose).not.toHaveBeenCalled();
  rerender(<Snackbar message="Saved" onClose={onClose} />);
  pass(4000);
  pass(450);
  expect(onClose).toHaveBeenCalledTimes(1);
});

// Compares the whole text content, so a doubled period or a lost space fails; the trailing space
// of the second case has to survive.
test.each([
  [{ heading: 'Module missing', message: 'Connect it' }, 'Module missing. Connect it.'],
  [{ heading: 'Module missing', message: 'Connect it. ' }, 'Module missing. Connect it. '],
  [{ heading: 'Module missing' }, 'Module missing'],
])('an inline notification of %o reads "%s"', (texts, expected) => {
  render(<InlineNotification type="alert" {...texts} />);
  expect(screen.getByTestId('InlineNotification_alert').textContent).toBe(expected);
});

// Both the banner's text and its close button are clicked: the card must count 0 clicks and the
// close handler 1.
test('a click on a banner does not press the card behind it', () => {
  const onCardClick = vi.fn();
  const onCloseClick = vi.fn();
  render(
    // biome-ignore lint/a11y: it stands for a card
    <div onClick={onCardClick}>
      <Banner type="warning" onCloseClick={onCloseClick}>
        Robot is busy
      </Banner>
    </div>,
  );
  fireEvent.click(screen.getByText('Robot is busy'));
  fireEvent.click(screen.getByTestId('Banner_close-button'));
  expect([onCardClick, onCloseClick].map(({ mock }) => mock.calls.length)).toEqual([0, 1]);
});
