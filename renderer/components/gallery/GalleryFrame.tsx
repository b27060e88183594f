/*
 * Lists pages with their stories and shows the chosen one in two frames of different size. The
 * choice is a query string, which serves as the source of both frames, as the link and, kept in
 * the hash, as the memory across reloads.
 */
import clsx from 'clsx';
import { type ReactElement, useState } from 'react';
import styles from './Gallery.module.css';
import type { GalleryPage } from './page.ts';

/**
 * Encodes both names, so a title may contain spaces or "&". A page "Forms" with the story "Empty"
 * gives `?page=Forms&story=Empty`; a null story leaves its part out.
 */
function addressOf(title: string, story: string | null): string {
  return `?${new URLSearchParams(story === null ? { page: title } : { page: title, story })}`;
}

/** All pages to choose from, and the chosen one in a desktop window and on the touchscreen. */
export function GalleryFrame({ pages }: { pages: GalleryPage[] }): ReactElement {
  // Read once, at the first render. The hash loses its "#" and wins over the default, the first
  // page, so `pages` must not be empty when there is no hash.
  const [address, setAddress] = useState(
    () => window.location.hash.slice(1) || addressOf(pages[0]!.title, null),
  );

  // Both steps are needed: the hash survives a reload, but nothing here listens to it, so only the
  // state brings the new frames.
  function choose(chosen: string): void {
    window.location.hash = chosen;
    setAddress(chosen);
  }

  // Serves pages and stories alike. The mark needs an exact match, so choosing a story doesn't
  // also mark its page.
  function choice(label: string, target: string): ReactElement {
    return (
      <button
        type="button"
        className={clsx(styles.choice, target === address && styles.chosen)}
        onClick={() => choose(target)}
      >
        {label}
      </button>
    );
  }

  return (
    <div className={styles.frame}>
      <nav className={styles.pages}>
        {pages.map(({ title, stories }) => (
          <section key={title}>
            {choice(title, addressOf(title, null))}
            <ul className={styles.page_stories}>
              {Object.keys(stories).map(story => (
                <li key={story}>{choice(story, addressOf(title, story))}</li>
              ))}
            </ul>
          </section>
        ))}
      </nav>
      <main className={styles.screens}>
        <a href={address}>Open alone</a>
        <iframe className={styles.desktop} title="Desktop" src={address} />
        <iframe className={styles.touchscreen} title="Touchscreen" src={address} />
      </main>
    </div>
  );
}
