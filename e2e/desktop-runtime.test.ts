import { mkdirSync, mkdtempSync, readFileSync, writeFileSync } from 'node:fs';
import { createServer } from 'node:https';
import type { AddressInfo } from 'node:net';
import { join } from 'node:path';
import type { Page } from 'playwright-core';
import { afterEach, expect, test } from 'vitest';
import {
  answerOpenDialog,
  dropFiles,
  pickFiles,
  type RunningApplication,
  runApplication,
} from './run-application.ts';

interface Bridge {
  ipc: {
    send: (channel: string, ...args: unknown[]) => void;
    invoke: (channel: string, ...args: unknown[]) => Promise<unknown>;
  };
  getFilePathFrom: (file: unknown) => Promise<string>;
}
/**
 * These two exist in the page and not in this process, so they can be used just inside functions
 * that are handed to the page, as with evaluate.
 */
declare const bridge: Bridge;
declare const greetings: string[];

const trial = join(import.meta.dirname, 'trial-application');
let running: RunningApplication | null = null;

async function start(): Promise<{ application: RunningApplication; page: Page }> {
  running = await runApplication({ application: trial, standIn: true });
  const page = await running.window(/#main$/);
  // Tests send messages as soon as this returns, so it waits until the page has received something
  // itself.
  await page.waitForFunction(() => greetings.length > 0);
  return { application: running, page };
}

/**
 * Parses the whole output afresh at each call, which lets polls see new lines. A line that isn't
 * JSON makes it throw.
 */
function events({ output }: RunningApplication): unknown[] {
  return output.map(line => JSON.parse(line));
}

/**
 * Events of a window carry its name first and the event second. For one such as ['ready'] the
 * second item is undefined, which gives false.
 */
function isPainted(event: unknown): boolean {
  return Array.isArray(event) && event[1] === 'ready-to-show';
}

afterEach(() => running?.stop());

test('windows open, load, show and close in order, and the last one ends the application', async () => {
  const { application, page } = await start();
  await page.evaluate(() => bridge.ipc.send('open-window', 'second'));
  const second = await application.window(/#second$/);
  // The second window is closed after it has shown, and the main one after the second has closed.
  // Without these waits the order of the events below would be left to chance.
  await expect.poll(() => events(application)).toContainEqual(['second', 'ready-to-show']);
  await second.evaluate(() => bridge.ipc.send('close-self'));
  await expect.poll(() => events(application)).toContainEqual(['second', 'closed', true, null]);
  await page.evaluate(() => bridge.ipc.send('close-self'));

  // The list is read after the process has ended, so that the last lines, up to 'quit', are in it.
  expect(await application.ended).toBe(0);
  // A page can be painted before or after the last of it has loaded.
  expect(events(application).filter(event => !isPainted(event))).toEqual([
    ['ready'],
    ['main', 'did-finish-load'],
    ['second', 'did-finish-load'],
    ['second', 'closed', true, null],
    ['main', 'closed', true, null],
    ['window-all-closed'],
    ['before-quit'],
    ['will-quit'],
    ['quit'],
  ]);
});

test('messages cross both ways as copies, and failures reach the page as text', async () => {
  const { application, page } = await start();
  // The failure of this listener must not keep the calls below from being answered. It turns up as
  // the 'uncaught' event at the end.
  await page.evaluate(() => bridge.ipc.send('broken'));
  // 'describe' answers with one text for each argument, so four arguments give four texts and
  // 50,000 give a list of that length. The typed array must arrive as one, and undefined must
  // survive as an argument of its own. The last call passes a function, which structured cloning
  // refuses.
  const answers = await page.evaluate(() =>
    Promise.all([
      bridge.ipc.invoke('describe', new Uint8Array(100_000), 'text', [1, undefined], undefined),
      bridge.ipc.invoke('describe', ...Array(50_000).fill('x')).then(list => (list as string[]).length),
      bridge.ipc.invoke('refuse').catch(error => error.message),
      bridge.ipc.invoke('nobody').catch(error => error.message),
      bridge.ipc.invoke('describe', () => {}).catch(error => error.message),
    ]),
  );
  expect(answers).toEqual([
    ['Uint8Array 100000', 'String 4', 'Array 2', 'undefined undefined'],
    50_000,
    "Error invoking remote method 'refuse': Error: File save canceled",
    "Error invoking remote method 'nobody': Error: No handler registered for 'nobody'",
    expect.stringContaining('could not be cloned'),
  ]);
  expect(events(application)).toContainEqual(['uncaught', 'a listener failed']);

  // A reload starts the page with fresh globals, so exactly one greeting means that it was sent
  // again, and once.
  await page.reload();
  await expect.poll(() => page.evaluate(() => greetings)).toEqual(['1,2,255,5,undefined']);
});

test('a page neither leaves nor opens windows without leave', async () => {
  const { application, page } = await start();
  await page.getByRole('link', { name: 'Leave' }).click();
  await page.getByRole('link', { name: 'Window' }).click();
  await expect
    .poll(() => events(application))
    .toContainEqual(['main', 'will-navigate', 'https://elsewhere.invalid/here']);
  await expect
    .poll(() => events(application))
    .toContainEqual(['main', 'window-open', 'https://elsewhere.invalid/window']);
  // Address and number of windows are looked at after both events have arrived, because before
  // that the page might simply not have got round to leaving.
  expect(page.url()).toMatch(/page\.html#main$/);
  await expect.poll(() => page.context().pages().length).toBe(1);
});

test('the application learns the paths of picked and dropped files', async () => {
  const { application, page } = await start();
  const folder = mkdtempSync(join(application.userData, 'files-'));
  // The space and the accented letter would show a path that was encoded on its way and not
  // decoded again.
  const [first, second] = [join(folder, 'first é.py'), join(folder, 'second.py')];
  for (const path of [first, second]) writeFileSync(path, 'x');
  const input = page.getByLabel('File');
  const pathOfFile = () =>
    input.evaluate(element => bridge.getFilePathFrom((element as HTMLInputElement).files?.[0]));

  await pickFiles(input, [first]);
  expect(await pathOfFile()).toBe(first);
  await dropFiles(input, [second]);
  expect(await pathOfFile()).toBe(second);
  // A file made by the page's own script has no place on the disk, which is answered with an empty
  // text.
  expect(await page.evaluate(() => bridge.getFilePathFrom(new File(['x'], 'made.txt')))).toBe('');
});

test('dialogs and the menu answer from within the window', async () => {
  const { application, page } = await start();
  const folder = mkdtempSync(join(application.userData, 'choice-'));
  mkdirSync(join(folder, 'inner'));
  writeFileSync(join(folder, 'plate.json'), '{}');
  writeFileSync(join(folder, 'notes.txt'), '');
  // The options are handed over as an argument, since a function that runs in the page can't reach
  // variables of this process.
  const choose = (options: object) => page.evaluate(given => bridge.ipc.invoke('choose', given), options);

  // Not awaited here: the promise settles when the dialog is answered, which the next lines do.
  // Awaiting it at once would wait for ever.
  const directory = choose({ properties: ['openDirectory', 'createDirectory'], defaultPath: folder });
  await page.getByRole('button', { name: 'inner' }).click();
  await page.getByRole('button', { name: 'Open' }).click();
  expect(await directory).toEqual([join(folder, 'inner')]);

  const file = choose({ filters: [{ name: 'Labware', extensions: ['json'] }], defaultPath: folder });
  // count() doesn't wait, and in a dialog that is still empty it would be 0 as well. Hence the
  // wait for the file that passes the filter.
  await page.getByRole('button', { name: 'plate.json' }).waitFor();
  expect(await page.getByRole('button', { name: 'notes.txt' }).count()).toBe(0);
  await answerOpenDialog(page, join(folder, 'plate.json'));
  expect(await file).toEqual([join(folder, 'plate.json')]);

  const cancelled = choose({ properties: ['openFile'] });
  await page.getByRole('button', { name: 'Cancel' }).click();
  expect(await cancelled).toEqual([]);

  const question = page.evaluate(() =>
    bridge.ipc.invoke('ask', { message: 'Sure?', buttons: ['Yes', 'No'], cancelId: 1 }),
  );
  // Escape answers with cancelId, here 1, the index of 'No'.
  await page.getByRole('alertdialog', { name: 'Sure?' }).press('Escape');
  expect(await question).toEqual({ response: 1, checkboxChecked: false });

  await page.keyboard.press('F10');
  await page.getByRole('menuitem', { name: 'Help' }).click();
  await page.getByRole('menuitem', { name: 'Learn More' }).click();
  await expect.poll(() => events(application)).toContainEqual(['learn-more']);
});

test('the application decides about certificates that the browser refuses', async () => {
  // The one file holds both the private key and the certificate.
  const pem = readFileSync(join(trial, 'certificate.pem'));
  const server = createServer({ key: pem, cert: pem }, (request, response) => {
    // The page's request has another origin and an authorization header, so the browser asks for
    // leave first with an OPTIONS request. The same handler answers both; the wildcard doesn't
    // cover authorization, which is therefore named.
    const headers = { 'access-control-allow-origin': '*', 'access-control-allow-headers': 'authorization' };
    response.writeHead(200, headers).end(request.headers.authorization);
  });
  // Port 0 lets the system choose a free one, which is read from the server afterwards.
  await new Promise<void>(resolve => server.listen(0, '127.0.0.1', resolve));
  const address = `https://127.0.0.1:${(server.address() as AddressInfo).port}`;
  try {
    const { page } = await start();
    const fetchText = (url: string) =>
      page.evaluate(
        target =>
          fetch(target, { headers: { authorization: 'Bearer 1' } }).then(
            response => response.text(),
            error => error.message,
          ),
        url,
      );
    // Server and certificate are the same for both requests and just the path differs, so the
    // different outcomes come from the application's decision.
    expect(await fetchText(`${address}/other`)).toBe('Failed to fetch');
    expect(await fetchText(`${address}/trusted`)).toBe('Bearer 1');
  } finally {
    // Connections that the browser keeps open would otherwise hold the server up after close().
    server.closeAllConnections();
    server.close();
  }
});

test('an application whose browser can’t start says so and ends', async () => {
  // The command 'false' exits at once with a failure, which stands for a browser that doesn't
  // start. What the runtime prints then is in the error.
  const starting = runApplication({ application: trial, standIn: true, environment: { CHROMIUM: 'false' } });
  await expect(starting).rejects.toThrow('could not be started');
});
