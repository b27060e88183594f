/*
 * Draws a span whose class comes from a small table of text styles, with the colour set inline.
 */
import clsx from 'clsx';
import type { ReactElement, ReactNode } from 'react';
import type { DesktopTextStyle, TouchscreenTextStyle } from '../styles/text-styles.ts';
import styles from './PlaceholderStyledText.module.css';

/**
 * Partial, so a style without an entry is accepted by the types but adds no class, and the text
 * keeps the font around it.
 */
const CLASS_BY_STYLE: Partial<Record<DesktopTextStyle | TouchscreenTextStyle, string>> = {
  headingSmallBold: styles.heading_small_bold,
  headingLargeBold: styles.heading_large_bold,
  captionBold: styles.caption_bold,
  bodyDefaultSemiBold: styles.body_default_semi_bold,
  smallBodyTextBold: styles.small_body_text_bold,
};

export interface PlaceholderStyledTextProps {
  children?: ReactNode;
  color?: string;
  desktopStyle?: DesktopTextStyle;
  oddStyle?: TouchscreenTextStyle;
}

/** The labels inside deck drawings. */
export function PlaceholderStyledText({
  children,
  color,
  desktopStyle,
  oddStyle,
}: PlaceholderStyledTextProps): ReactElement {
  // Both styles may add a class at once. With neither, `clsx` gives an empty string, and
  // `undefined` then keeps an empty attribute off the span.
  const className = clsx(desktopStyle && CLASS_BY_STYLE[desktopStyle], oddStyle && CLASS_BY_STYLE[oddStyle]);
  return (
    <span className={className || undefined} style={{ color }}>
      {children}
    </span>
  );
}
