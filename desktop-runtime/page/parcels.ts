import { PARCEL } from '../link/names.ts';

/**
 * Leaves a message that is too large for the control link. The page waits for it, as its place among the other messages
 * would be lost otherwise.
 */
export function leaveParcel(address: string, text: string): string {
  const request = new XMLHttpRequest();
  request.open('POST', address, false);
  request.send(new Blob([text]));
  return request.responseText;
}

/**
 * Hands on what comes through the control link, in its order. Messages too large for the link are fetched first, while
 * the page does other work.
 */
export function createInbox(address: string, receive: (text: string) => void): (text: string) => void {
  let waiting = 0;
  let former = Promise.resolve();

  async function handOn(text: string | Promise<string | null>): Promise<void> {
    const message = await text;
    waiting--;
    if (message !== null) receive(message);
  }

  return text => {
    const isParcel = text.startsWith(PARCEL);
    if (!isParcel && waiting === 0) {
      receive(text);
      return;
    }
    waiting++;
    const message = isParcel ? takeParcel(address + text.slice(PARCEL.length)) : text;
    former = former.then(() => handOn(message)).catch(reportError);
  };
}

async function takeParcel(address: string): Promise<string | null> {
  try {
    const response = await fetch(address);
    if (!response.ok) throw new Error(`A message could not be fetched: ${response.status}`);
    return await response.text();
  } catch (error) {
    reportError(error);
    return null;
  }
}
