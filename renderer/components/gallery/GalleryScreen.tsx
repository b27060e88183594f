import clsx from 'clsx';
import type { ReactElement } from 'react';
import styles from './Gallery.module.css';
import type { GalleryPage } from './page.ts';

/** The stories of a page as the components' users would see them, without anything of the gallery around. */
export function GalleryScreen({
  page,
  storyName,
}: {
  page: GalleryPage;
  storyName: string | null;
}): ReactElement {
  const Alone = storyName === null ? undefined : page.stories[storyName];
  if (Alone) {
    return (
      <div className={clsx(styles.alone, page.fullScreen && styles.whole_screen)}>
        <Alone />
      </div>
    );
  }
  return (
    <main className={styles.stories}>
      {Object.entries(page.stories).map(([name, Story]) => (
        <section key={name}>
          <h2 className={styles.story_name}>{name}</h2>
          <div className={clsx(page.fullScreen && styles.small_screen)}>
            <Story />
          </div>
        </section>
      ))}
    </main>
  );
}
