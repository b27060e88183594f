import clsx from 'clsx';
import type { ReactElement } from 'react';
import { Skeleton } from '#components/status/Skeleton.tsx';
import { getIsOnDevice } from '#core/selectors/config.ts';
import { useAppSelector } from '#core/store/hooks.ts';
import { CommandText, type CommandTextProps } from '../text/CommandText.tsx';
import styles from './Command.module.css';
import { CommandIcon } from './CommandIcon.tsx';
import type { CommandRowContent } from './command-row-props.ts';

export type CommandProps = CommandRowContent &
  Omit<CommandTextProps, keyof CommandRowContent> & {
    /** Centred unless told otherwise. */
    aligned?: 'left';
    /** No more than two lines of text, on both kinds of screen. */
    forceTwoLineClip?: boolean;
  };

/** A command as a row whose colour tells whether it is under way, has failed or is still to come. */
export function Command({ state, aligned, forceTwoLineClip = false, ...text }: CommandProps): ReactElement {
  const isOnDevice = useAppSelector(getIsOnDevice);
  if (state === 'loading' || text.command === null) {
    return <Skeleton width="100%" height="3.5rem" backgroundSize="47rem" />;
  }
  return (
    <div className={clsx(styles.row, styles[state], aligned !== 'left' && styles.centered)}>
      <div className={styles.icon}>
        <CommandIcon command={text.command} size="100%" color="currentColor" />
      </div>
      <div className={clsx(styles.text, forceTwoLineClip && styles.clipped)}>
        <CommandText
          {...text}
          isOnDevice={aligned !== 'left' && isOnDevice}
          propagateTextLimit={forceTwoLineClip}
          modernStyledTextDefaults
        />
      </div>
    </div>
  );
}
