import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import type { BrowserPage } from '../browser/browser.ts';
import { BINDING, PAGE_STARTED, PARCEL, PARCEL_LENGTH, RECEIVER } from '../link/names.ts';
import { createPeer, type Peer, type Services } from '../link/peer.ts';
import { openParcels } from './parcels.ts';

export interface PageLink extends Peer {
  /** The local path of a file that the page holds; empty when it doesn't come from this computer's disk. */
  getFilePath: (fileId: number) => Promise<string>;
}

/** Joins a page's half of the runtime, which runs from the page's next document on, to this process. */
export async function linkPage(
  { session }: BrowserPage,
  preload: string | undefined,
  services: Services,
): Promise<PageLink> {
  /** Where the document's own scripts run. Messages to a page that is being replaced are lost, as they would be. */
  let contextId: number | null = null;

  const parcels = await openParcels();

  const peer = createPeer(message => {
    if (contextId === null) return;
    const text = message.length < PARCEL_LENGTH ? message : PARCEL + parcels.leave(message);
    session
      .send('Runtime.callFunctionOn', {
        functionDeclaration: `function (text) { ${RECEIVER}.receive(text); }`,
        arguments: [{ value: text }],
        executionContextId: contextId,
      })
      .catch(() => {});
  }, services);

  session.on('Runtime.bindingCalled', ({ name, payload, executionContextId }) => {
    if (name !== BINDING) return;
    if (payload === PAGE_STARTED) {
      peer.close('The page was loaded anew');
      contextId = executionContextId;
    } else if (executionContextId === contextId) {
      peer.receive(payload.startsWith(PARCEL) ? parcels.take(payload.slice(PARCEL.length)) : payload);
    }
  });
  await Promise.all([
    session.send('Runtime.enable'),
    // Nobody here reads where errors were made, and to find out takes a tenth of a large page's start.
    session.send('Runtime.setMaxCallStackSizeToCapture', { size: 0 }),
    session.send('Runtime.addBinding', { name: BINDING }),
    session.send('Page.addScriptToEvaluateOnNewDocument', { source: pageSource(preload, parcels.address) }),
  ]);

  return {
    ...peer,
    async getFilePath(fileId) {
      const { result } = await session.send('Runtime.evaluate', {
        expression: `${RECEIVER}.takeFile(${fileId})`,
      });
      if (result.objectId === undefined) return '';
      const { path } = await session.send('DOM.getFileInfo', { objectId: result.objectId });
      await session.send('Runtime.releaseObject', { objectId: result.objectId });
      return path;
    },
  };
}

function pageSource(preload: string | undefined, parcelAddress: string): string {
  const runtime = readFileSync(join(import.meta.dirname, 'page.js'), 'utf8');
  const script = preload === undefined ? '' : readFileSync(preload, 'utf8');
  return `(() => {
${runtime}
desktopRuntime.start('${parcelAddress}', (require, module, exports) => {
${script}
});
})();`;
}
