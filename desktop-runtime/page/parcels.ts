/**
 * The page's side of messages too large for the control link. It waits for them, as their place among the other
 * messages would be lost otherwise.
 */
export function leaveParcel(address: string, text: string): string {
  const request = new XMLHttpRequest();
  request.open('POST', address, false);
  request.send(new Blob([text]));
  return request.responseText;
}

export function takeParcel(address: string, name: string): string {
  const request = new XMLHttpRequest();
  request.open('GET', address + name, false);
  request.send();
  if (request.status !== 200) throw new Error(`A message could not be fetched: ${request.status}`);
  return request.responseText;
}
