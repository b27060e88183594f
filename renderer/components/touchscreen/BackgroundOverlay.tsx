/*
 * Puts the overlay's stylesheet class on a `LayoutBox` and places it on the menu layer, unless the
 * caller names another as `OddModal` does.
 */
import clsx from 'clsx';
import type { ReactElement } from 'react';
import { LayoutBox, type LayoutBoxProps } from '../primitives/LayoutBox.tsx';
import { Z_INDEX_LAYERS } from '../styles/tokens.ts';
import styles from './OddModal.module.css';

/** Dims the whole screen and holds what stands above it. */
export function BackgroundOverlay({
  zIndex = Z_INDEX_LAYERS.MENUS,
  className,
  ...rest
}: LayoutBoxProps): ReactElement {
  // A caller can replace the label, since `rest` follows it.
  return (
    <LayoutBox
      aria-label="BackgroundOverlay"
      {...rest}
      zIndex={zIndex}
      className={clsx(styles.overlay, className)}
    />
  );
}
