/*
 * Checks when InSight draws its content, with a stubbed observer and made-up positions in place of
 * real layout. Both items have the same parent and so share one observer, whose callback lands in
 * `report`; `move` calls it to bring an item near or take it away.
 */
import { act, fireEvent, render, screen } from '@testing-library/react';
import { expect, onTestFinished, test, vi } from 'vitest';
import { InSight } from './InSight.tsx';

test('only what is near the visible part is there, and what was used last', () => {
  let report: (entries: object[]) => void = () => {};
  class Observer {
    constructor(callback: typeof report) {
      report = callback;
    }
    observe(): void {}
    unobserve(): void {}
  }
  vi.stubGlobal('IntersectionObserver', Observer);
  vi.spyOn(HTMLElement.prototype, 'getBoundingClientRect').mockImplementation(function (this: HTMLElement) {
    // An item not yet drawn has its usual height as inline style, and that number becomes its top:
    // 40 is near, while 9000 would need a window at least 8500 pixels high.
    const top = this.getAttribute('style') === null ? 0 : Number.parseFloat(this.style.height);
    return { top, bottom: top + 40 } as DOMRect;
  });
  onTestFinished(() => {
    vi.unstubAllGlobals();
    vi.restoreAllMocks();
  });

  const { container } = render(
    <>
      <InSight usualHeight={40}>
        <button type="button">Near</button>
      </InSight>
      <InSight usualHeight={9000}>
        <button type="button">Far</button>
      </InSight>
    </>,
  );
  const [near, far] = [...container.children];
  const names = () => screen.queryAllByRole('button').map(button => button.textContent);
  const move = (target: unknown, isIntersecting: boolean) =>
    act(() => report([{ target, isIntersecting, boundingClientRect: { height: 50 } }]));
  expect(names()).toEqual(['Near']);
  move(near, false);
  move(far, true);
  expect(names()).toEqual(['Far']);
  expect((near as HTMLElement).style.height).toBe('50px');
  fireEvent.focus(screen.getByText('Far'));
  move(far, false);
  // Focus keeps it drawn although it has moved away.
  expect(names()).toEqual(['Far']);
  move(near, true);
  fireEvent.focus(screen.getByText('Near'));
  expect(names()).toEqual(['Near']);
});
