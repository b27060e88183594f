import { Fragment, type ReactElement, type ReactNode, useSyncExternalStore } from 'react';

interface OpenModal {
  id: number;
  name: string | undefined;
  content: ReactNode;
}

const watchers = new Set<() => void>();
let openModals: readonly OpenModal[] = [];
let lastId = 0;

function change(modals: readonly OpenModal[]): void {
  openModals = modals;
  for (const watcher of watchers) watcher();
}

function subscribe(watcher: () => void): () => void {
  watchers.add(watcher);
  return () => watchers.delete(watcher);
}

/**
 * Shows a dialog from anywhere, also from outside of components, until it calls `close`; resolves with what it
 * gave there. The dialog stands beneath the window's own providers, but in no robot's `ApiHostProvider`. The name is
 * for `useIsModalOpen`.
 */
export function showModal<Result = void>(
  render: (close: (result: Result) => void) => ReactElement,
  name?: string,
): Promise<Result> {
  return new Promise(resolve => {
    const id = ++lastId;
    const content = render(result => {
      change(openModals.filter(modal => modal.id !== id));
      resolve(result);
    });
    change([...openModals, { id, name, content }]);
  });
}

export function useIsModalOpen(name: string): boolean {
  return useSyncExternalStore(subscribe, () => openModals.some(modal => modal.name === name));
}

/** Draws what `showModal` shows. One for each window. */
export function ModalHost(): ReactElement[] {
  const modals = useSyncExternalStore(subscribe, () => openModals);
  return modals.map(({ id, content }) => <Fragment key={id}>{content}</Fragment>);
}
