/*
 * Covers the two ways out of a failed page: the reload that the fallback offers, and the new try
 * that the error boundary gives when its reset key changes.
 */
import { fireEvent, render, screen } from '@testing-library/react';
import type { ReactNode } from 'react';
import { useLocation } from 'react-router';
import { afterEach, expect, test, vi } from 'vitest';
import { ErrorBoundary } from '#core/frame/ErrorBoundary.tsx';
import { renderWithRobot } from '#renderer/testing/fake-robot.tsx';
import { DesktopAppFallback } from './DesktopAppFallback.tsx';

// The silenced console and the stubbed remote would otherwise carry over into the next test.
afterEach(() => {
  vi.restoreAllMocks();
  vi.unstubAllGlobals();
});

function BrokenPage(): never {
  throw new Error('No such labware');
}

/**
 * Stands beside the boundary, so it still shows the path after the page has failed. An output
 * element has the role "status", by which the test finds it.
 */
function Address() {
  return <output>{useLocation().pathname}</output>;
}

test('a page that fails leaves one way on: to load the window anew, at its start', () => {
  const send = vi.fn();
  vi.stubGlobal('APP_SHELL_REMOTE', { ipc: { send } });
  // React logs errors that a boundary catches. The mock keeps them out of the test's output.
  vi.spyOn(console, 'error').mockReturnValue();
  renderWithRobot(
    <>
      <Address />
      <ErrorBoundary Fallback={DesktopAppFallback}>
        <BrokenPage />
      </ErrorBoundary>
    </>,
    { path: '/labware' },
  );
  expect(screen.getByRole('dialog').textContent).toContain('No such labware');
  fireEvent.click(screen.getByRole('button'));
  // The path has moved from /labware to the start, so the reloaded window does not meet the same
  // page again.
  expect(screen.getByRole('status').textContent).toBe('/');
  expect(send).toHaveBeenCalledExactlyOnceWith('dispatch', {
    type: 'shell:RELOAD_UI',
    payload: { message: 'No such labware' },
    meta: { shell: true },
  });
});

test('another page gets another try', () => {
  vi.spyOn(console, 'error').mockReturnValue();
  const page = (path: string, Page: () => ReactNode) => (
    <ErrorBoundary Fallback={() => 'failed'} resetKey={path}>
      <Page />
    </ErrorBoundary>
  );
  const { container, rerender } = render(page('/devices/odd', BrokenPage));
  expect(container.textContent).toBe('failed');
  // The key and the page change together: the new key makes the boundary draw its children again,
  // and this page does not throw.
  rerender(page('/devices', () => 'sound'));
  expect(container.textContent).toBe('sound');
});
