/*
 * Dresses TextAreaBase for the desktop with its own classes, a caption text style and an optional
 * tooltip after the label. The wheel handler stands before the spread props, so a caller can
 * replace it; the classes and text style stand after them and can't be overridden.
 */
import clsx from 'clsx';
import type { ReactElement, ReactNode } from 'react';
import { InformationTooltip } from './InformationTooltip.tsx';
import { TextAreaBase, type TextAreaProps } from './TextAreaBase.tsx';
import styles from './TextAreaField.module.css';
import { useIsTabbing } from './useIsTabbing.ts';

export interface TextAreaFieldProps extends TextAreaProps {
  /** Brings an icon after the label. */
  tooltipText?: string | null;
  leftElement?: ReactNode;
  rightElement?: ReactNode;
}

export function TextAreaField({ tooltipText, className, ...rest }: TextAreaFieldProps): ReactElement {
  // The focus class is present only during keyboard use. The caller's class is added to it, not
  // replaced.
  const isTabbing = useIsTabbing();
  return (
    <TextAreaBase
      onWheel={event => event.currentTarget.blur()}
      {...rest}
      looks={styles}
      textStyle={{ desktopStyle: 'captionRegular' }}
      className={clsx(isTabbing && styles.textarea_keyboard_focus, className)}
      labelAddition={
        tooltipText && (
          <span className={styles.tooltip_wrapper}>
            <InformationTooltip text={tooltipText} testId="tooltip-icon" />
          </span>
        )
      }
    />
  );
}
