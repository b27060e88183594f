/*
 * Draws a selectable tile with a title and an optional second line. It keeps no selection itself:
 * the parent passes `isActive` to each tile and changes it in answer to `onClick`.
 */
import clsx from 'clsx';
import type { ReactElement } from 'react';
import { Btn, type BtnProps } from '../primitives/Btn.tsx';
import { StyledText } from '../primitives/StyledText.tsx';
import styles from './TouchControlButton.module.css';

/**
 * The HTML `title` is left out because here the name means the visible text, which is required.
 */
export interface TouchControlButtonProps extends Omit<BtnProps, 'title'> {
  title: string;
  subText?: string;
  isActive: boolean;
  /** Chooses the touchscreen's look. */
  isOnDevice: boolean;
}

/** One tile out of a few to choose from. */
export function TouchControlButton({
  title,
  subText,
  isActive,
  isOnDevice,
  className,
  ...rest
}: TouchControlButtonProps): ReactElement {
  // `aria-pressed` tells assistive technology what the active style shows to the eye.
  return (
    <Btn
      type="button"
      aria-pressed={isActive}
      {...rest}
      className={clsx(
        styles.tile,
        isOnDevice ? styles.on_device : styles.on_desktop,
        isActive && styles.active,
        className,
      )}
    >
      <StyledText desktopStyle="bodyDefaultSemiBold" oddStyle="bodyTextSemiBold">
        {title}
      </StyledText>
      {subText && (
        <StyledText desktopStyle="captionRegular" oddStyle="bodyTextRegular" className={styles.sub_text}>
          {subText}
        </StyledText>
      )}
    </Btn>
  );
}
