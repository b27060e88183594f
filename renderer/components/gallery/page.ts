import type { ComponentType } from 'react';

/**
 * The states of one component or family, shown by `npm run gallery`. It is the default export of a file
 * `<Component>.gallery.tsx` beside the component; the gallery finds it by that name.
 */
export interface GalleryPage {
  /** "Buttons", or "Buttons/Legacy" to stand below another page. */
  title: string;
  stories: Record<string, ComponentType>;
  /** Gives each story a screen of its own, for what covers the whole window. */
  fullScreen?: boolean;
}
