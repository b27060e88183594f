/*
 * Follows a page's navigation through the browser's debugging protocol, reports it as events, and
 * offers loading and reloading. Requests for documents are paused, so the owner can refuse one
 * that the page started itself. When the main frame enters a document, its loader id is
 * remembered; later paint and load events are matched against it, and the load event settles the
 * waiting call.
 */
import { type BrowserPage, EMPTY_PAGES, NEW_WINDOW_NAME } from '../browser/browser.ts';

export interface NavigationEvents {
  /** The page itself wants to leave for another address. */
  mayLeaveFor: (url: string) => boolean;
  wantsWindow: (url: string, name: string, features: string) => void;
  entered: (url: string) => void;
  loaded: () => void;
  painted: () => void;
  /** The browser has asked whether to leave unsaved work, and the user stays. */
  stays: () => void;
}

export interface Navigation {
  /** Settles when the page has loaded. */
  load: (url: string, extraHeaders?: string) => Promise<void>;
  reload: (ignoreCache: boolean) => Promise<void>;
}

export class LoadError extends Error {
  readonly code: string;
  constructor(code: string, url: string) {
    super(`${code} loading '${url}'`);
    this.code = code;
  }
}

export async function watchNavigation(
  { session, targetId }: BrowserPage,
  events: NavigationEvents,
): Promise<Navigation> {
  /** The load that this process asked for and that still waits for its first request. */
  let ownLoad: { url: string; extraHeaders: string } | null = null;
  let navigationType = '';
  let lastLoadedUrl = '';
  // Loader id of the document that the main frame shows. Events of embedded frames and of replaced
  // documents carry another one.
  let documentId = '';
  let isAskingToLeave = false;
  // For each loader id, what settles the `load` call that waits for it.
  const loading = new Map<string, () => void>();

  session.on('Page.frameStartedNavigating', ({ frameId, navigationType: type }) => {
    if (frameId === targetId) navigationType = type;
  });
  session.on('Fetch.requestPaused', ({ requestId, frameId, request, redirectedRequestId }) => {
    // Only the first request of a main frame's move to another document is asked about. Loads from
    // this process need no permission, a redirect belongs to a request already allowed, and a
    // reload has a different type.
    const isLeaving =
      frameId === targetId &&
      ownLoad === null &&
      redirectedRequestId === undefined &&
      navigationType === 'differentDocument';
    if (isLeaving && !events.mayLeaveFor(request.url)) {
      session.send('Fetch.failRequest', { requestId, errorReason: 'Aborted' }).catch(() => {});
      return;
    }
    // Extra headers are meant for the page asked for, not for the frames embedded in it.
    const added = frameId === targetId ? parseHeaders(ownLoad?.extraHeaders) : [];
    // Headers given to continueRequest replace the whole set, so the request's own must be
    // repeated beside the added ones.
    const headers = Object.entries(request.headers).map(([name, value]) => ({ name, value }));
    session
      .send('Fetch.continueRequest', {
        requestId,
        ...(added.length > 0 ? { headers: [...headers, ...added] } : {}),
      })
      .catch(() => {});
  });

  session.on('Page.frameNavigated', ({ frame }) => {
    // An empty page counts as entered only if it is the address that `load` was last called with.
    const isWindowStillEmpty = EMPTY_PAGES.includes(frame.url) && frame.url !== lastLoadedUrl;
    if (frame.parentId !== undefined || isWindowStillEmpty) return;
    documentId = frame.loaderId;
    events.entered(frame.url + (frame.urlFragment ?? ''));
  });
  session.on('Page.navigatedWithinDocument', ({ frameId, url }) => {
    if (frameId === targetId) events.entered(url);
  });
  session.on('Page.lifecycleEvent', ({ loaderId, name }) => {
    if (loaderId !== documentId) return;
    if (name === 'firstPaint') events.painted();
    if (name !== 'load') return;
    events.loaded();
    loading.get(loaderId)?.();
    loading.delete(loaderId);
  });

  session.on('Page.javascriptDialogOpening', ({ type }) => {
    // The closing event doesn't tell the kind of dialog, so it is kept from the opening. Otherwise
    // a dismissed confirm() would count as staying.
    isAskingToLeave = type === 'beforeunload';
  });
  session.on('Page.javascriptDialogClosed', ({ result }) => {
    if (isAskingToLeave && !result) events.stays();
  });

  session.on('Page.windowOpen', ({ url, windowName, windowFeatures }) => {
    if (windowName !== NEW_WINDOW_NAME) events.wantsWindow(url, windowName, windowFeatures.join(','));
  });
  session.on('Page.frameRequestedNavigation', ({ url, disposition }) => {
    // Links that open a new tab or window bring neither a name nor features, hence the empty
    // strings.
    if (disposition === 'newTab' || disposition === 'newWindow') events.wantsWindow(url, '', '');
  });

  // Sent after the handlers are in place, so no event is missed that enabling sets off.
  await Promise.all([
    session.send('Page.enable'),
    session.send('Page.setLifecycleEventsEnabled', { enabled: true }),
    session.send('Fetch.enable', { patterns: [{ resourceType: 'Document' }] }),
  ]);

  return {
    async load(url, extraHeaders = '') {
      lastLoadedUrl = url;
      ownLoad = { url, extraHeaders };
      // Cleared on failure too, or the page's next move of its own would pass as a load from here.
      const { loaderId, errorText } = await session.send('Page.navigate', { url }).finally(() => {
        ownLoad = null;
      });
      if (errorText) throw new LoadError(errorText.replace('net::', ''), url);
      // Without a loader the address differs in its part after "#" only, and nothing is loaded.
      if (loaderId !== undefined) await new Promise<void>(resolve => loading.set(loaderId, resolve));
    },
    async reload(ignoreCache) {
      // Settles when the browser has taken the command, not when the page has loaded again.
      await session.send('Page.reload', { ignoreCache });
    },
  };
}

/** Reads "name: value" lines. */
function parseHeaders(lines = ''): Array<{ name: string; value: string }> {
  // "Accept: text/html" gives the name "Accept" and the value "text/html". Lines without a colon
  // are skipped.
  return [...lines.matchAll(/^\s*([^:\s]+)\s*:\s*(.*?)\s*$/gm)].map(([, name = '', value = '']) => ({
    name,
    value,
  }));
}
