/*
 * Tests the pointer and keyboard behaviour of tooltips, menus, key handlers and confirmations,
 * along with the cutting of long strings. Two small components, `Target` and `Menu`, give the
 * hooks real elements to work on. Most cases go through a sequence in which each step depends on
 * the state left by the one before, so the order of the events is part of what is tested.
 */
import { act, fireEvent, render, renderHook, screen } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { afterEach, expect, test, vi } from 'vitest';
import { Modal } from '../overlays/Modal.tsx';
import { HandleKeypress } from './HandleKeypress.tsx';
import { PopupMenu } from './PopupMenu.tsx';
import { Tooltip } from './Tooltip.tsx';
import { truncateString } from './truncate-string.ts';
import { useConditionalConfirm } from './useConditionalConfirm.ts';
import { useHoverTooltip } from './useHoverTooltip.ts';
import { type UseOnClickOutsideOptions, useOnClickOutside } from './useOnClickOutside.ts';

// Runs even after a failed test. Fake timers left behind could keep the awaited keyboard steps
// further down waiting forever.
afterEach(() => vi.useRealTimers());

function Target() {
  const [targetProps, tooltipProps] = useHoverTooltip();
  return (
    <>
      <button type="button" {...targetProps}>
        Run
      </button>
      <Tooltip tooltipProps={tooltipProps}>Robot is busy</Tooltip>
    </>
  );
}

/**
 * The hook creates the ref itself, and the component only attaches it to the element to watch.
 */
function Menu({ onClickOutside }: UseOnClickOutsideOptions) {
  const ref = useOnClickOutside({ onClickOutside });
  return (
    <>
      <div ref={ref}>
        <span>Inside</span>
      </div>
      <span>Outside</span>
    </>
  );
}

// The limit counts the three dots: 17 + 3 = 20. With 15 kept at the start, two characters remain
// for the end; with 17 none remain, and the text must end in the dots.
test.each([
  ['short enough', 12, undefined, 'short enough'],
  ['abcdefghijklmnopqrstuvwxyz', 20, undefined, 'abcdefghijklmnopq...'],
  ['abcdefghijklmnopqrstuvwxyz', 20, 15, 'abcdefghijklmno...yz'],
  ['abcdefghijklmnopqrstuvwxyz', 20, 17, 'abcdefghijklmnopq...'],
])('cuts %s to %i, keeping %s', (text, maxLength, keptStart, expected) => {
  expect(truncateString(text, maxLength, keptStart)).toBe(expected);
});

test('a tooltip waits for the pointer to rest', () => {
  vi.useFakeTimers();
  render(<Target />);
  const target = screen.getByText('Run');
  fireEvent.pointerEnter(target);
  // One millisecond short of the delay. The long wait after leaving then proves that the pending
  // timer was cancelled and not just late.
  act(() => vi.advanceTimersByTime(299));
  fireEvent.pointerLeave(target);
  act(() => vi.advanceTimersByTime(1000));
  expect(screen.queryByRole('tooltip')).toBeNull();

  fireEvent.pointerEnter(target);
  act(() => vi.advanceTimersByTime(300));
  expect(screen.getByRole('tooltip').id).toBe(target.getAttribute('aria-describedby'));
  // No timer is advanced here: hiding must happen at once.
  fireEvent.pointerLeave(target);
  expect(screen.queryByRole('tooltip')).toBeNull();
});

test('keys run their handlers by key and shift, and scroll nothing', () => {
  const pressed: string[] = [];
  render(
    <HandleKeypress
      preventDefault
      handlers={[
        { key: 'ArrowUp', shiftKey: true, onPress: () => pressed.push('shifted') },
        { key: 'ArrowUp', shiftKey: false, onPress: () => pressed.push('plain') },
        { key: 'ArrowUp', onPress: () => pressed.push('either') },
      ]}
    />,
  );
  // `fireEvent` returns false when a listener prevented the default. The handlers themselves wait
  // for the key to be released.
  const isDefaultKept = fireEvent.keyDown(document.body, { key: 'ArrowUp' });
  fireEvent.keyUp(document.body, { key: 'ArrowUp' });
  // No key press came before this release, so shift is read from the release itself.
  fireEvent.keyUp(document.body, { key: 'ArrowUp', shiftKey: true });
  expect(isDefaultKept).toBe(false);
  // No handler names this key, so its default stays even though `preventDefault` is set.
  expect(fireEvent.keyDown(document.body, { key: 'ArrowDown' })).toBe(true);
  expect(pressed).toEqual(['plain', 'either', 'shifted', 'either']);
});

test('an action that needs it is confirmed before it runs', () => {
  const handler = vi.fn();
  const { result, rerender } = renderHook(shouldBlock => useConditionalConfirm(handler, shouldBlock), {
    initialProps: true,
  });
  act(() => result.current.confirm());
  expect([result.current.showConfirmation, handler.mock.calls.length]).toEqual([true, 0]);
  act(() => result.current.cancel());
  expect([result.current.showConfirmation, handler.mock.calls.length]).toEqual([false, 0]);
  // Two separate `act` calls, so that the second takes the `confirm` of the new render. The first
  // opens the question, the second answers it.
  act(() => result.current.confirm());
  act(() => result.current.confirm());
  expect([result.current.showConfirmation, handler.mock.calls.length]).toEqual([false, 1]);
  // Without the need to confirm, a single call runs the handler, which brings its total to two.
  rerender(false);
  act(() => result.current.confirm());
  expect([result.current.showConfirmation, handler.mock.calls.length]).toEqual([false, 2]);
});

// The menu stands inside a modal because both react to Escape, and only the inner one may close.
test('keys lead through a menu, and Escape leaves the dialog around it open', async () => {
  const onClick = vi.fn();
  const entries = ['Run now', 'Show in folder', 'Delete'].map(text => ({
    text,
    onClick: () => onClick(text),
  }));
  const onClose = vi.fn();
  render(
    <Modal title="Protocols" onClose={onClose}>
      <PopupMenu entries={entries}>
        {buttonProps => (
          <button type="button" {...buttonProps}>
            More
          </button>
        )}
      </PopupMenu>
    </Modal>,
  );
  const button = screen.getByText('More');
  button.focus();
  const focusedTexts: (string | null)[] = [];
  // The focus is noted after each key. Enter opens the menu but leaves the focus on the button,
  // "s" jumps to "Show in folder", the second ArrowDown after it wraps from the last row to the
  // first, and ArrowUp wraps back.
  for (const key of ['{Enter}', '{ArrowDown}', 's', '{ArrowDown}', '{ArrowDown}', '{ArrowUp}', '{Escape}']) {
    await userEvent.keyboard(key);
    focusedTexts.push(document.activeElement!.textContent);
  }
  expect(focusedTexts).toEqual(['More', 'Run now', 'Show in folder', 'Delete', 'Run now', 'Delete', 'More']);
  expect(screen.queryByText('Delete')).toBeNull();
  expect(onClose).not.toHaveBeenCalled();

  // The letter works straight from the button. The single call also proves that none of the
  // earlier keys chose an entry.
  await userEvent.keyboard('{Enter}d{Enter}');
  expect(onClick).toHaveBeenCalledExactlyOnceWith('Delete');
});

test('a press outside an element is reported, one inside is not', () => {
  const onClickOutside = vi.fn();
  render(<Menu onClickOutside={onClickOutside} />);
  // The press lands on a child of the watched element, so being inside has to include descendants.
  fireEvent.mouseDown(screen.getByText('Inside'));
  expect(onClickOutside).not.toHaveBeenCalled();
  fireEvent.mouseDown(screen.getByText('Outside'));
  expect(onClickOutside).toHaveBeenCalledTimes(1);
});
