type Child = Node | string;

/** Makes an element with the given properties (also `aria…` and event handlers) and children. */
export function element<Name extends keyof HTMLElementTagNameMap>(
  name: Name,
  properties: Partial<HTMLElementTagNameMap[Name]> = {},
  ...children: Child[]
): HTMLElementTagNameMap[Name] {
  const made = Object.assign(document.createElement(name), properties);
  made.append(...children);
  return made;
}

const STYLE = `
  :host { all: initial; font: 14px/1.5 system-ui, sans-serif; color: #222; }
  dialog, [popover] { border: 1px solid #bbb; border-radius: 8px; background: #fff; color: inherit;
    font: inherit; box-shadow: 0 8px 32px #0004; }
  dialog { width: min(560px, 90vw); box-sizing: border-box; padding: 16px; }
  dialog::backdrop { background: #0006; }
  h2 { font-size: 16px; margin: 0 0 8px; }
  p { margin: 0 0 8px; white-space: pre-wrap; }
  button, input { font: inherit; color: inherit; }
  footer { display: flex; gap: 8px; justify-content: flex-end; margin-top: 16px; }
`;

/**
 * Puts an overlay of the runtime over the page, with styles that neither take from the page nor give to it.
 * Returns the function that takes it away again.
 */
export function addOverlay(content: HTMLElement, style = ''): () => void {
  const host = element('div');
  host.attachShadow({ mode: 'open' }).append(element('style', {}, STYLE + style), content);
  document.documentElement.append(host);
  return () => host.remove();
}
