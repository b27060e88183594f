/*
 * Builds a menu as nested lists in a popover and waits for one choice. Entries are turned into
 * elements recursively, and both a click on an entry and the closing of the popover end in the
 * same function, which removes the overlay and settles the promise.
 */
import type { MenuEntry, MenuPlace } from '../link/requests.ts';
import { addOverlay, element } from './elements.ts';

const MENU_STYLE = `
  [popover] { margin: 0; padding: 4px; overflow: visible; border-radius: 4px; inset: auto; }
  [role="menubar"] { display: flex; top: 0; left: 0; }
  ul { list-style: none; margin: 0; padding: 0; }
  li { position: relative; }
  li button { width: 100%; text-align: left; border: 0; background: none; padding: 4px 16px; white-space: nowrap; }
  li button:hover:enabled, li button:focus { background: #dde6ff; outline: 0; }
  li > ul { display: none; position: absolute; padding: 4px; background: #fff; border: 1px solid #bbb; z-index: 1; }
  li:hover > ul, li:focus-within > ul { display: block; }
  [role="separator"] { border-top: 1px solid #ddd; margin: 4px 0; }
`;

/** Shows a menu until the user picks an entry or turns away. Gives the entry's id, or null. */
export function showMenu(entries: MenuEntry[], place: MenuPlace): Promise<number | null> {
  const { promise, resolve } = Promise.withResolvers<number | null>();

  function listItem(entry: MenuEntry): HTMLLIElement {
    if (entry.isSeparator) return element('li', { role: 'separator' });
    const button = element('button', { role: 'menuitem', disabled: !entry.isEnabled }, entry.label);
    if (entry.submenu.length === 0) {
      button.onclick = () => finish(entry.id);
      return element('li', { role: 'none' }, button);
    }
    // A button with a submenu gets no click handler: the styles unfold its list on hover or focus,
    // and the menu stays open.
    button.ariaHasPopup = 'menu';
    const submenu = element('ul', { role: 'menu', ariaLabel: entry.label }, ...entry.submenu.map(listItem));
    return element('li', { role: 'none' }, button, submenu);
  }

  // An "auto" popover is closed by the browser on Escape or a click outside, which the toggle
  // listener below turns into null.
  const menu = element(
    'ul',
    { role: place === 'bar' ? 'menubar' : 'menu', popover: 'auto' },
    ...entries.map(listItem),
  );
  const remove = addOverlay(menu, MENU_STYLE);

  function finish(choice: number | null): void {
    remove();
    resolve(choice);
  }
  // Must come before the placing below, as a hidden popover has no size to measure.
  menu.showPopover();
  menu.addEventListener('toggle', event => {
    if (event.newState === 'closed') finish(null);
  });
  if (place !== 'bar') {
    // The menu stays inside the page, also when the pointer is near its edge.
    menu.style.left = `${Math.max(0, Math.min(place.x, innerWidth - menu.offsetWidth))}px`;
    // In a page 600 high, a menu 200 high asked for at 500 moves up to 400. One taller than the
    // page starts at 0.
    menu.style.top = `${Math.max(0, Math.min(place.y, innerHeight - menu.offsetHeight))}px`;
  }
  menu.querySelector('button')?.focus();
  return promise;
}
