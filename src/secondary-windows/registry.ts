import type { BrowserWindow } from 'electron';

export type SecondaryWindowType = 'camera-stream' | 'camera-photo' | 'step-detail-viewer';

/** A window that was asked for. `createUi` makes it, and is called only while no other shows the same. */
export interface SecondaryWindowDetails {
  type: SecondaryWindowType;
  key: string;
  createUi: () => BrowserWindow;
}

const secondaryWindows = new Map<SecondaryWindowType, Map<string, BrowserWindow>>();

export function getWindow(type: SecondaryWindowType, key: string): BrowserWindow | undefined {
  return secondaryWindows.get(type)?.get(key);
}

export function setWindow(type: SecondaryWindowType, key: string, window: BrowserWindow): void {
  const windows = secondaryWindows.get(type) ?? new Map<string, BrowserWindow>();
  secondaryWindows.set(type, windows.set(key, window));
}

export function deleteWindow(type: SecondaryWindowType, key: string): void {
  secondaryWindows.get(type)?.delete(key);
}

export function isSecondaryWindowOpen(type: SecondaryWindowType, key: string): boolean {
  return getWindow(type, key)?.isDestroyed() === false;
}

export function closeSecondaryWindows(): void {
  const windows = [...secondaryWindows.values()].flatMap(ofType => [...ofType.values()]);
  secondaryWindows.clear();
  for (const window of windows) if (!window.isDestroyed()) window.close();
}
