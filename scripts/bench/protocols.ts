/*
 * Fills a store with 500 copies of one analysed protocol, starts the application on it and times
 * how the protocol list reaches the window. A script loaded into the application by NODE_OPTIONS
 * prints the long turns of the event loop, and the longest of them is read back from the output.
 * Filling the store is also exported for use elsewhere; it needs the built analysis program and a
 * folder without a source folder in it.
 */
import { execFileSync } from 'node:child_process';
import { copyFileSync, mkdirSync, mkdtempSync, readFileSync, rmSync, statSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import type { Action } from '#contract/action.ts';
import { fetchStoredProtocols } from '#contract/actions/protocols.ts';
import type { AppShellRemote } from '#contract/channels.ts';
import { runApplication } from '../../e2e/run-application.ts';

declare const APP_SHELL_REMOTE: AppShellRemote;

export const PROTOCOLS = 500;
/** Makes an analysis of over 200 kB. */
const COMMENTS = 1000;

/** Runs in the main process and prints how long each turn of its event loop took that was not short. */
const WATCH_EVENT_LOOP = `
  let last = performance.now();
  setInterval(() => {
    const now = performance.now();
    if (now - last > 5) console.log('[turn] ' + (now - last));
    last = now;
  }, 1).unref();`;

/** How long a full store takes to reach the window, and for how long at most the main process does nothing else. */
export async function measure(): Promise<string[]> {
  const folder = mkdtempSync(join(tmpdir(), 'bench-protocols-'));
  const analysisSize = writeProtocols(folder);
  const watcher = join(folder, 'watch-event-loop.cjs');
  writeFileSync(watcher, WATCH_EVENT_LOOP);
  const application = await runApplication({
    userData: folder,
    switches: ['--ui.url.path=../../e2e/bare-page.html'],
    environment: { NODE_OPTIONS: `--require=${watcher}` },
  });
  const page = await application.window(/bare-page\.html$/);
  // Forgets the turns printed during the start, so that only those after this point count.
  application.output.length = 0;
  const times = await page.evaluate(
    request =>
      new Promise<number[]>(resolve => {
        const start = performance.now();
        const times: number[] = [];
        // Registered before the request goes out, so that no answer can arrive unheard.
        APP_SHELL_REMOTE.ipc.on('dispatch', (_event, action: Action) => {
          if (action.type !== 'protocolStorage:UPDATE_PROTOCOL_LIST') return;
          times.push((performance.now() - start) / 1000);
          // A list marked as incomplete only adds a time; the first one without the mark ends the
          // wait. So the first time tells when cards can appear and the last when all are there.
          if (!action.meta?.isIncomplete) resolve(times);
        });
        APP_SHELL_REMOTE.ipc.send('dispatch', request);
      }),
    fetchStoredProtocols(),
  );

  // Other output is dropped: the line '[turn] 12.5' becomes 12.5.
  const turns = application.output.flatMap(line => line.match(/^\[turn\] (.*)$/)?.[1] ?? []).map(Number);
  await application.stop();
  rmSync(folder, { recursive: true, maxRetries: 5 });
  return [
    `${PROTOCOLS} protocols with ${(analysisSize / 1000).toFixed(0)} kB of analysis each: the first cards after ${times[0]!.toFixed(1)} s, all after ${times.at(-1)!.toFixed(1)} s, the main process busy for at most ${Math.max(0, ...turns).toFixed(0)} ms at a time`,
  ];
}

/** Fills a store with copies of one analysed protocol; gives the size of the analysis. */
export function writeProtocols(userData: string): number {
  const protocol = join(import.meta.dirname, '../../simulators/protocols/serial-dilution.py');
  const program = join(import.meta.dirname, '../../build/simulators/analysis.js');
  const source = join(userData, 'source');
  const analysis = join(userData, 'analysis.json');
  mkdirSync(source);
  // Indented by four spaces, so that the loop continues the block that ends the protocol.
  const comments = `\n    for step in range(${COMMENTS}): protocol.comment(f"Step {step}")\n`;
  writeFileSync(join(source, 'protocol.py'), readFileSync(protocol, 'utf8') + comments);
  const args = ['-I', '-m', 'quillmark.cli', 'analyze', `--json-output=${analysis}`, source];
  // Waits for the program to end and throws when it fails, before any copy is made.
  execFileSync(process.execPath, [program, ...args]);
  for (let number = 0; number < PROTOCOLS; number++) {
    const directory = join(userData, 'protocols-9.1-plus', `${number}`);
    mkdirSync(join(directory, 'src'), { recursive: true });
    mkdirSync(join(directory, 'analysis'));
    // The source is copied without the added loop; only the analysis holds its comments.
    copyFileSync(protocol, join(directory, 'src/protocol.py'));
    copyFileSync(analysis, join(directory, 'analysis/1.json'));
  }
  return statSync(analysis).size;
}
