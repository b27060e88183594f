// Before everything else.
import '#core/bridge/announce-page.ts';

import { QueryClientProvider } from '@tanstack/react-query';
import { createRoot } from 'react-dom/client';
import { Provider } from 'react-redux';
import { HashRouter } from 'react-router';
import { swallowStrayClicks } from '#components/pointer/swallow-stray-clicks.ts';
import { uiInitialized } from '#contract/actions/shell.ts';
import { createQueryClient } from '#core/data/query-client.ts';
import { createLogger } from '#core/helpers/logger.ts';
import { createWindowStore } from '#core/store/create-window-store.ts';
import { App } from './app/App.tsx';

// Called before React mounts, so it is in place before there is anything of the app to click.
swallowStrayClicks(window);
/**
 * The store exists, and has been sent its first action, before the first render, so no component
 * mounts ahead of that dispatch.
 */
const store = createWindowStore();
// For the window's own part in it: the main process has been told already.
store.dispatch({ ...uiInitialized(), meta: {} });

createLogger('main').info('Rendering app UI');
const root = document.getElementById('root');
// Stops with a clear message if the page has no such element, and narrows the type for createRoot.
if (root === null) throw new Error('Failed to find the root element');
// The query client is made once, in this single render call, so its cache lasts as long as the
// page. App sits inside all three providers and can use the store, queries and routes. HashRouter
// keeps the route after the "#", so changing it doesn't load another page.
createRoot(root).render(
  <Provider store={store}>
    <QueryClientProvider client={createQueryClient()}>
      <HashRouter>
        <App />
      </HashRouter>
    </QueryClientProvider>
  </Provider>,
);
