/*
 * Runs the real store and crash report client against a stubbed fetch and looks at what would
 * leave the computer. Each test loads its modules afresh after the settings are stubbed, acts
 * through dispatched actions or reported errors, and then reads the recorded posts. The first two
 * tests cover consent given, withdrawn and given late; the last covers what crash reports leave
 * out.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { configInitialized, configValueUpdated } from '#contract/actions/config.ts';
import { customLabwareList } from '#contract/actions/labware.ts';
import type { Config } from '#contract/config.ts';

const posted = vi.fn<(url: string, body: string) => void>();

beforeEach(() => {
  // Comes before the dynamic imports in the tests, so that state held by modules, such as the
  // client in crash-reports.ts, doesn't pass from one test to the next.
  vi.resetModules();
  vi.stubEnv('QUILLMARK_ANALYTICS_URL', 'https://analytics.test/');
  vi.stubEnv('QUILLMARK_ANALYTICS_TOKEN', 'project');
  vi.stubEnv('QUILLMARK_CRASH_REPORT_DSN', 'https://public@crashes.test/42');
  vi.stubGlobal('fetch', async (url: string, init: RequestInit) => {
    // Usage events arrive as a form whose "data" field holds the JSON; other bodies are recorded
    // as plain text.
    posted(url, init.body instanceof URLSearchParams ? init.body.get('data')! : String(init.body));
    return new Response('1');
  });
});
afterEach(() => {
  vi.unstubAllGlobals();
  vi.unstubAllEnvs();
  // The mock outlives the tests, and removing the stubs doesn't empty its list of calls.
  posted.mockClear();
});

async function openWindow(optedIn: boolean) {
  const { createWindowStore } = await import('../store/create-window-store.ts');
  const store = createWindowStore();
  store.dispatch(
    configInitialized({ analytics: { appId: 'installation', optedIn }, update: {} } as unknown as Config),
  );
  return store;
}

/**
 * The client wraps each event in a list of one, hence the [0].
 */
const events = () => posted.mock.calls.map(([, body]) => JSON.parse(body)[0]);

test('use is reported with what is known of the installation, while the user agrees', async () => {
  const store = await openWindow(true);
  store.dispatch(customLabwareList([], 'changeDirectory'));
  store.dispatch(configValueUpdated('analytics.optedIn', false));
  store.dispatch(customLabwareList([], 'changeDirectory'));

  // Three actions follow the opening but only two posts are expected: the opening itself and the
  // first list, as the second list comes after consent ends.
  expect(posted.mock.calls.map(([url]) => url)).toEqual(Array(2).fill('https://analytics.test/track'));
  expect(events()).toMatchObject([
    {
      event: 'appOpen',
      properties: { token: 'project', distinct_id: 'installation', appMode: 'Desktop' },
    },
    {
      event: 'changeLabwareSourceDirectory',
      properties: { appId: 'installation', customLabwareCount: 0, success: true },
    },
  ]);
});

test('nothing is sent before the user has agreed', async () => {
  const store = await openWindow(false);
  store.dispatch(customLabwareList([], 'addLabware'));
  expect(posted).not.toHaveBeenCalled();
  store.dispatch(configValueUpdated('analytics.optedIn', true));
  store.dispatch(customLabwareList([], 'addLabware'));
  // The lists must match in length too, so the event from before consent may not turn up late.
  expect(events()).toMatchObject([
    { event: 'addCustomLabware', properties: { distinct_id: 'installation', overwrite: false } },
  ]);
});

test('crash reports hold no logins, no names, no requests that failed and no changes that the user cancelled', async () => {
  const { startCrashReportClient, reportError } = await import('./crash-report-client.ts');
  const { DocumentedMutationError } = await import('../data/documented-mutation.ts');
  const { flush } = await import('@sentry/browser');
  // Silenced before the client starts, because the client wraps console.error; a mock set
  // afterwards would replace that wrapper and the console reports with it.
  vi.spyOn(console, 'error').mockImplementation(() => {});
  startCrashReportClient({ dsn: 'https://public@crashes.test/42', release: '9.1.0' });
  console.error('The wizard gave up', { headers: { Authorization: 'Bearer secret' } });
  reportError(new Error('Request failed with status code 404'));
  location.hash = '#/devices/Marigold/instruments';
  reportError(
    new Error('No such pipette at 192.168.7.42: /home/lovelace/app.log, C:\\Users\\Ada Lovelace\\app.log'),
  );
  const cancelled = new DocumentedMutationError('login_cancelled');
  reportError(cancelled);
  // Unreported texts are looked for anywhere in the message, so the prefix doesn't let this one
  // through.
  console.error(`[lights] ${cancelled}`);
  await flush();

  const reports = posted.mock.calls.map(([, body]) => body).join('\n');
  expect(reports).toContain('The wizard gave up');
  expect(reports).toContain('No such pipette at *: /home/*/app.log');
  expect(reports).toContain('#/devices/*/instruments');
  expect(reports).not.toMatch(/secret|Marigold|lovelace|status code 404|cancelled/i);
  // The service would note the computer's address.
  expect(reports).not.toMatch(/"(ip_address|infer_ip)":"[^"]*auto/);
});
