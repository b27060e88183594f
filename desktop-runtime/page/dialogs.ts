/*
 * Shows the file chooser and the message box as modal dialogs inside the page. Both build their
 * elements, put them into an overlay and return a promise that is settled by one inner function,
 * which also removes the overlay. The file chooser can't read the disk itself: it asks the other
 * side of the link for listings, lookups and new folders, and shows what comes back. Its state is
 * the list of chosen paths together with the text in the path field, and submitting compares the
 * two.
 */
import type { Peer } from '../link/peer.ts';
import type {
  FolderListing,
  FoundPath,
  MessageBoxAnswer,
  MessageBoxRequest,
  OpenDialogRequest,
} from '../link/requests.ts';
import { addOverlay, element } from './elements.ts';

const LIST_STYLE = `
  label { display: flex; gap: 8px; align-items: center; }
  input[type="text"] { flex: 1; padding: 4px 8px; }
  ul { list-style: none; margin: 8px 0 0; padding: 4px; height: min(260px, 40vh); overflow: auto; border: 1px solid #ccc; }
  li button { display: block; width: 100%; text-align: left; border: 0; background: none; padding: 2px 8px; }
  li button:hover { background: #eef; }
  li button[aria-pressed="true"] { background: #ccdcff; }
  [role="alert"] { color: #b00020; min-height: 1.5em; margin: 8px 0 0; }
`;

/** Lets the user pick files or folders of this computer. Gives their paths, none when cancelled. */
export function showOpenDialog(request: OpenDialogRequest, peer: Peer): Promise<string[]> {
  const { promise, resolve } = Promise.withResolvers<string[]>();
  // What the dialog would return now, in the order of picking. Opening a folder resets it: to that
  // folder when folders are wanted, otherwise to nothing.
  let chosen: string[] = [];

  const path = element('input', { type: 'text', ariaLabel: 'Path', spellcheck: false });
  const entries = element('ul');
  const problem = element('p', { role: 'alert' });

  async function showFolder(folder: string): Promise<void> {
    // When this fails, nothing below runs: the former list, path and choice stay, and attempt()
    // shows the message.
    const listing = (await peer.request('listFolder', folder, request)) as FolderListing;
    chosen = request.choosesFolders ? [listing.path] : [];
    path.value = listing.path;
    problem.textContent = '';
    entries.replaceChildren(
      ...(listing.parent === null ? [] : [entryButton('..', listing.parent, true)]),
      ...listing.entries.map(entry => entryButton(entry.name, entry.path, entry.isFolder)),
    );
  }

  function entryButton(name: string, target: string, isFolder: boolean): HTMLLIElement {
    const button = element('button', { type: 'button' }, isFolder ? `${name}/` : name);
    button.ariaLabel = name;
    button.onclick = () => {
      if (isFolder) {
        attempt(showFolder(target));
        return;
      }
      // Read before a single choice is emptied below, so that a second click on the chosen entry
      // takes the choice back instead of renewing it.
      const isChosen = chosen.includes(target);
      if (!request.isMultiple) {
        chosen = [];
        for (const other of entries.querySelectorAll('[aria-pressed]')) other.removeAttribute('aria-pressed');
      }
      // With a and b chosen, a click on c gives a, b, c and puts c into the path field. A further
      // click on c leaves a, b and shows b.
      chosen = isChosen ? chosen.filter(other => other !== target) : [...chosen, target];
      button.ariaPressed = `${!isChosen}`;
      path.value = chosen.at(-1) ?? '';
    };
    return element('li', {}, button);
  }

  /** A path that was typed in: a folder opens, a file is chosen. */
  async function followPath(): Promise<void> {
    const found = (await peer.request('findPath', path.value)) as FoundPath | null;
    // Opening a folder also makes it the choice in a folder dialog, so a typed folder can be
    // submitted in one step. In a file dialog it leaves the choice empty.
    if (found?.isFolder) await showFolder(found.path);
    else if (found && !request.choosesFolders) chosen = [found.path];
    else throw new Error(`There is no such ${request.choosesFolders ? 'folder' : 'file'}.`);
  }

  async function submit(): Promise<void> {
    // A difference means that the field holds something other than the last choice, such as a
    // typed path, which has to be looked up first. If that only opened a folder in a file dialog,
    // nothing is chosen and the dialog stays open.
    if (path.value !== chosen.at(-1)) await followPath();
    if (chosen.length > 0) finish(chosen);
  }

  // Shows a failure in the dialog, which stays open for another try.
  function attempt(work: Promise<void>): void {
    work.catch((error: Error) => {
      problem.textContent = error.message;
    });
  }

  const newFolder = element('button', { type: 'button' }, 'New folder');
  newFolder.onclick = () => {
    const name = element('input', { type: 'text', ariaLabel: 'Name of the new folder' });
    name.onkeydown = event => {
      if (event.key !== 'Enter') return;
      // Enter in a text field would otherwise submit the surrounding form, and with it the whole
      // dialog.
      event.preventDefault();
      attempt(
        peer.request('makeFolder', path.value, name.value).then(created => showFolder(created as string)),
      );
    };
    entries.prepend(element('li', {}, name));
    name.focus();
  };

  const cancel = element('button', { type: 'button' }, 'Cancel');
  const form = element(
    'form',
    {},
    element('h2', {}, request.title),
    ...(request.message ? [element('p', {}, request.message)] : []),
    element('label', {}, 'Path', path),
    entries,
    problem,
    element(
      'footer',
      {},
      ...(request.canCreateFolder ? [newFolder] : []),
      cancel,
      element('button', { type: 'submit' }, request.buttonLabel),
    ),
  );
  form.onsubmit = event => {
    // The browser's own submission would navigate the page away.
    event.preventDefault();
    attempt(submit());
  };
  const dialog = element('dialog', { ariaLabel: request.title }, form);
  // Has to come before showModal(), which throws for a dialog that is not in the document.
  const remove = addOverlay(dialog, LIST_STYLE);

  function finish(paths: string[]): void {
    remove();
    resolve(paths);
  }
  cancel.onclick = () => finish([]);
  // Escape arrives as this event and counts like the button: the promise resolves with an empty
  // list.
  dialog.oncancel = () => finish([]);
  attempt(showFolder(request.startFolder));
  dialog.showModal();
  return promise;
}

/** Asks a question; the answer names the button by its place. */
export function showMessageBox(request: MessageBoxRequest): Promise<MessageBoxAnswer> {
  const { promise, resolve } = Promise.withResolvers<MessageBoxAnswer>();
  const checkbox = element('input', { type: 'checkbox', checked: request.checkboxChecked });
  const buttons = request.buttons.map((label, index) =>
    element('button', { type: 'button', onclick: () => finish(index) }, label),
  );
  const dialog = element(
    'dialog',
    { role: 'alertdialog', ariaLabel: request.title || request.message },
    element('h2', {}, request.message),
    element('p', {}, request.detail),
    ...(request.checkboxLabel ? [element('label', {}, checkbox, request.checkboxLabel)] : []),
    element('footer', {}, ...buttons),
  );
  const remove = addOverlay(dialog);

  function finish(response: number): void {
    remove();
    // The checkbox keeps its state after it is removed, and a cancelled box reports it too.
    // Without a label it is not shown and gives back the value from the request.
    resolve({ response, checkboxChecked: checkbox.checked });
  }
  dialog.oncancel = () => finish(request.cancelId);
  dialog.showModal();
  // Comes after showModal(), which moves the focus itself. A defaultId without a button leaves the
  // focus where that put it.
  buttons[request.defaultId]?.focus();
  return promise;
}
