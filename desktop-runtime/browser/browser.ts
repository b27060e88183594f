import type { Session } from './connection.ts';
import { EMPTY_PAGE, type LaunchOptions, launchBrowser } from './launch.ts';

export interface BrowserPage {
  session: Session;
  targetId: string;
  closed: Promise<void>;
}

export interface Browser {
  /** A new window with an empty page, outside the screen until somebody moves it. */
  openWindow: () => Promise<BrowserPage>;
  /** Closes what is open; settles when the browser has written its files and ended. */
  close: () => Promise<void>;
  /** Rejects when the browser has ended before it had a window. */
  exited: Promise<void>;
}

/** What stands in a new window until the application loads its page. */
export const EMPTY_PAGES = ['about:blank', EMPTY_PAGE];

/** Tells the windows that the application opens from those that its pages would like to open. */
export const NEW_WINDOW_NAME = 'desktop-runtime-window';

const CLOSING_TIME_MS = 3000;

/** How often a window is asked for, and the first pause in between; each one is that much longer than the last. */
const OPENING_ATTEMPTS = 40;
const OPENING_PAUSE_MS = 20;

/**
 * Starts the browser with its first window at once, so that both are there when the application has loaded.
 * The browser ends with its last window; unlike the desktop runtime it can't open another one after that.
 */
export function startBrowser(options: LaunchOptions): Browser {
  const { connection, exited: ended, kill } = launchBrowser(options);
  const pages = new Map<string, BrowserPage & { markClosed: () => void }>();
  const firstWindow = expectWindow();
  const expected = [firstWindow.resolve];
  let isFirstTaken = false;
  const exited = ended.then(lastWords => {
    if (expected.includes(firstWindow.resolve)) throw new Error(lastWords || 'it has ended at once');
  });

  connection.on('Target.attachedToTarget', ({ sessionId, targetInfo: { targetId, url } }) => {
    const resolve = expected.shift();
    if (!resolve) {
      // A page opened a window by itself. The application has its say about the address (see `WebContents`),
      // this window never comes into being.
      connection.send('Target.closeTarget', { targetId }).catch(ignore);
      return;
    }
    let markClosed = ignore;
    const closed = new Promise<void>(settle => {
      markClosed = settle;
    });
    const page = { session: connection.session(sessionId), targetId, closed };
    pages.set(sessionId, { ...page, markClosed });
    if (url === EMPTY_PAGE) emptyPageLoaded(page.session).then(() => resolve(page), ignore);
    else resolve(page);
  });

  function forget(sessionId: string): void {
    pages.get(sessionId)?.markClosed();
    pages.delete(sessionId);
  }
  connection.on('Target.detachedFromTarget', ({ sessionId }) => {
    forget(sessionId);
    if (pages.size === 0) connection.send('Browser.close').catch(ignore);
  });
  exited.finally(() => [...pages.keys()].forEach(forget)).catch(ignore);

  /**
   * Opened by a page of the application, a window has neither address bar nor tabs. The answer comes only after the
   * new page runs. When there is none by then, the opening page was being replaced or closed, and another one has to try.
   */
  function open(window: ExpectedWindow, attempt = 0): void {
    if (!expected.includes(window.resolve)) return;
    const opener = [...pages.values()][attempt % pages.size];
    if (!opener || attempt === OPENING_ATTEMPTS) {
      expected.splice(expected.indexOf(window.resolve), 1);
      window.reject(new Error(opener ? 'The browser opens no window' : 'The browser has closed'));
      return;
    }
    opener.session
      .send('Runtime.evaluate', {
        expression: `void open('about:blank', '${NEW_WINDOW_NAME}', 'popup,noopener,width=500,height=400')`,
        userGesture: true,
      })
      .catch(ignore)
      .then(() => setTimeout(open, (attempt + 1) * OPENING_PAUSE_MS, window, attempt + 1));
  }

  connection
    .send('Target.setAutoAttach', {
      autoAttach: true,
      waitForDebuggerOnStart: true,
      flatten: true,
      filter: [{ type: 'page' }],
    })
    .catch(ignore);

  return {
    exited,
    openWindow() {
      if (!isFirstTaken) {
        isFirstTaken = true;
        return firstWindow.page;
      }
      const window = expectWindow();
      expected.push(window.resolve);
      open(window);
      return window.page;
    },
    async close() {
      connection.send('Browser.close').catch(ignore);
      const timer = setTimeout(kill, CLOSING_TIME_MS);
      await exited.catch(ignore);
      clearTimeout(timer);
    },
  };
}

/**
 * The first window exists before its empty page. An address that it is sent to meanwhile loads without most of its
 * events, and the application would wait for them for good.
 */
async function emptyPageLoaded(session: Session): Promise<void> {
  for (;;) {
    const { entries, currentIndex } = await session.send('Page.getNavigationHistory');
    if (entries[currentIndex]?.url === EMPTY_PAGE) return;
    await new Promise(resolve => setTimeout(resolve, 5));
  }
}

interface ExpectedWindow {
  page: Promise<BrowserPage>;
  resolve: (page: BrowserPage) => void;
  reject: (error: Error) => void;
}

function expectWindow(): ExpectedWindow {
  let resolve: ExpectedWindow['resolve'] = ignore;
  let reject: ExpectedWindow['reject'] = ignore;
  const page = new Promise<BrowserPage>((...settle) => {
    [resolve, reject] = settle;
  });
  return { page, resolve, reject };
}

function ignore(): void {}
