import '@fontsource-variable/open-sans/wght.css';
import '@fontsource-variable/open-sans/wght-italic.css';
import '@fontsource-variable/public-sans';
import '@fontsource-variable/reddit-mono';
import '@fontsource/dejavu-sans/400.css';
import { useInsertionEffect } from 'react';
import { globalStylesheet } from './global-stylesheet.ts';

/** Fonts, tokens and the few rules for bare elements. Every window mounts it before anything else. */
export function GlobalStyle(): null {
  useInsertionEffect(() => {
    const element = document.createElement('style');
    element.textContent = globalStylesheet();
    // First in the document, so that the order of the layers is settled here.
    document.head.prepend(element);
    return () => element.remove();
  }, []);
  return null;
}
