import type { Plugin } from 'vite';
import { globalStylesheet } from './global-stylesheet.ts';

/**
 * Puts the tokens and the few rules for bare elements into a page while the page is built, as a starting window has no
 * time to make them.
 */
export const globalStyle: Plugin = {
  name: 'global-style',
  transformIndexHtml: {
    // Before all other stylesheets, so that the order of the layers is settled here.
    order: 'pre',
    handler: () => [{ tag: 'style', children: globalStylesheet(), injectTo: 'head' }],
  },
};
