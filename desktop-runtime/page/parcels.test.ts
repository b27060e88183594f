/*
 * Checks the inbox with a replaced fetch, in which a slow, a missing and a fast message are mixed
 * with plain text.
 */
import { expect, onTestFinished, test, vi } from 'vitest';
import { PARCEL } from '../link/names.ts';
import { createInbox } from './parcels.ts';

test('messages keep their order while large ones are fetched, and one that is lost holds up no other', async () => {
  // The slow answer arrives after the fast one, so handing messages on as they arrive would give a
  // wrong order.
  const answers: Record<string, Promise<Response>> = {
    'at/slow': new Promise(resolve => setTimeout(resolve, 20, new Response('slow'))),
    'at/lost': Promise.resolve(new Response('', { status: 404 })),
    'at/fast': Promise.resolve(new Response('fast')),
  };
  const reportError = vi.fn();
  vi.stubGlobal('fetch', (address: string) => answers[address]);
  vi.stubGlobal('reportError', reportError);
  onTestFinished(() => void vi.unstubAllGlobals());

  const received: string[] = [];
  const receive = createInbox('at/', text => received.push(text));
  for (const text of ['first', `${PARCEL}slow`, 'second', `${PARCEL}lost`, `${PARCEL}fast`, 'third'])
    receive(text);
  // Even "second", which needs no fetching, has to wait behind the slow message.
  expect(received).toEqual(['first']);
  await vi.waitFor(() => expect(received).toEqual(['first', 'slow', 'second', 'fast', 'third']));
  expect(reportError).toHaveBeenCalledOnce();
  // With nothing waiting any more, plain text is handed on within the call itself.
  receive('last');
  expect(received.at(-1)).toBe('last');
});
