import clsx from 'clsx';
import type { ReactElement } from 'react';
import { IconButton } from '#components/buttons/IconButton.tsx';
import styles from './LevelSetting.module.css';

export interface LevelSettingProps {
  /** Begins the buttons' test ids. */
  name: string;
  level: number;
  min?: number;
  max: number;
  onChange: (level: number) => void;
}

/** A level as a row of tiles, with a button on each side to take one away or put one on. */
export function LevelSetting({ name, level, min = 0, max, onChange }: LevelSettingProps): ReactElement {
  return (
    <div className={styles.level}>
      <IconButton
        type="button"
        iconName="minus"
        aria-label="minus"
        data-testid={`${name}_decrease`}
        disabled={level <= min}
        onClick={() => onChange(level - 1)}
      />
      <div className={styles.tiles}>
        {Array.from({ length: max }, (_, index) => index + 1).map(tile => (
          <span key={tile} className={clsx(styles.tile, tile <= level && styles.active)} />
        ))}
      </div>
      <IconButton
        type="button"
        iconName="plus"
        aria-label="plus"
        data-testid={`${name}_increase`}
        disabled={level >= max}
        onClick={() => onChange(level + 1)}
      />
    </div>
  );
}
