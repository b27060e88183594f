import type { ReactElement } from 'react';
import { Box } from '#components/primitives/Box.tsx';
import { Z_INDEX_LAYERS } from '#components/styles/tokens.ts';

export const MODAL_PORTAL_ID = '__qmAppModalPortalRoot';
export const TOP_PORTAL_ID = '__qmAppTopPortalRoot';

// Neither box has a position of its own: what is drawn into it covers the area around the box.

export function ModalPortalRoot(): ReactElement {
  return <Box id={MODAL_PORTAL_ID} zIndex={Z_INDEX_LAYERS.BASE} />;
}

export function TopPortalRoot(): ReactElement {
  return <Box id={TOP_PORTAL_ID} zIndex={Z_INDEX_LAYERS.BLOCKING_MODALS} />;
}

/** Where dialogs go that cover the current page and leave the navigation free. For `createPortal`. */
export function getModalPortalEl(): HTMLElement {
  return document.getElementById(MODAL_PORTAL_ID) ?? document.body;
}

/** Where dialogs go that cover the whole window. */
export function getTopPortalEl(): HTMLElement {
  return document.getElementById(TOP_PORTAL_ID) ?? document.body;
}
