/**
 * The robot is always there for its own screen, whatever the network does. Some libraries would hold back requests
 * while the browser says that it is offline.
 */
export function stayOnline(): void {
  Object.defineProperty(window.navigator, 'onLine', { configurable: true, get: () => true });
  window.dispatchEvent(new Event('online'));
}
