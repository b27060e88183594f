/*
 * Draws placeholder shapes in the layout of a running view. Both forms begin with two title bars;
 * the large one goes on with two big buttons and a bar, the other with two small buttons in the
 * header and a list of rows. It uses the same style sheet as the command list, so a change to the
 * shared classes moves both.
 */
import type { ReactElement } from 'react';
import { Skeleton } from '#components/status/Skeleton.tsx';
import { BORDERS } from '#components/styles/tokens.ts';
import styles from './running.module.css';

const SHIMMER_SIZE = '99rem';
const ROW_COUNT = 6;

/** Holds the place of a view: the one with the large buttons, or one with a list. */
export function RunningViewSkeleton({ isLarge }: { isLarge: boolean }): ReactElement {
  // The sizes passed in equal LARGE and SMALL in run-buttons.tsx, 12.5rem and 6.25rem; they are
  // written out here and must be changed along with those.
  const button = (size: string) => (
    <Skeleton width={size} height={size} borderRadius={BORDERS.radius.full} backgroundSize={SHIMMER_SIZE} />
  );
  const bar = (width: string, height: string) => (
    <Skeleton {...{ width, height }} backgroundSize={SHIMMER_SIZE} />
  );
  return (
    <div className={styles.view}>
      <div className={styles.header}>
        <div className={styles.title}>
          {bar('12rem', '2.25rem')}
          {bar('28rem', '2.25rem')}
        </div>
        {isLarge ? (
          bar('8rem', '2.25rem')
        ) : (
          <div className={styles.small_buttons}>
            {button('6.25rem')}
            {button('6.25rem')}
          </div>
        )}
      </div>
      {isLarge ? (
        <>
          <div className={styles.large_buttons}>
            {button('12.5rem')}
            {button('12.5rem')}
          </div>
          {bar('100%', '5.25rem')}
        </>
      ) : (
        <div className={styles.scroller}>
          {Array.from({ length: ROW_COUNT }, (_, row) => (
            // biome-ignore lint/suspicious/noArrayIndexKey: they are all the same
            <div key={row} className={styles.skeleton_row}>
              {bar('100%', '3.5rem')}
            </div>
          ))}
        </div>
      )}
    </div>
  );
}
