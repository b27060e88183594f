import type { BrowserPage } from '../browser/browser.ts';

export interface WindowFrame {
  /** Sizes the page area, not the window around it. */
  resizePage: (width: number, height: number) => void;
  moveIntoView: (place?: { x: number; y: number }) => void;
  bringForward: () => void;
  minimize: () => void;
  restore: () => void;
  close: () => void;
}

/** Moves and sizes one window of the browser. What can't be done to a window that is gone is left undone. */
export async function findWindowFrame({ session, targetId }: BrowserPage): Promise<WindowFrame> {
  const { windowId } = await session.send('Browser.getWindowForTarget');

  async function findMiddle(): Promise<{ x: number; y: number }> {
    const { result } = await session.send('Runtime.evaluate', {
      expression: `({
        x: screen.availLeft + Math.max(0, Math.round((screen.availWidth - outerWidth) / 2)),
        y: screen.availTop + Math.max(0, Math.round((screen.availHeight - outerHeight) / 2)),
      })`,
      returnByValue: true,
    });
    return result.value;
  }

  function setState(windowState: 'minimized' | 'normal'): void {
    session.send('Browser.setWindowBounds', { windowId, bounds: { windowState } }).catch(ignore);
  }

  return {
    resizePage(width, height) {
      session.send('Browser.setContentsSize', { windowId, width, height }).catch(ignore);
    },
    moveIntoView(place) {
      Promise.resolve(place ?? findMiddle())
        .then(({ x, y }) =>
          session.send('Browser.setWindowBounds', { windowId, bounds: { left: x, top: y } }),
        )
        .catch(ignore);
    },
    bringForward() {
      session.send('Page.bringToFront').catch(ignore);
    },
    minimize: () => setState('minimized'),
    restore: () => setState('normal'),
    close() {
      // Where the window that opened this one went away meanwhile, there is no page in it that could be closed.
      session
        .send('Page.close')
        .catch(() => session.send('Target.closeTarget', { targetId }))
        .catch(ignore);
    },
  };
}

function ignore(): void {}
