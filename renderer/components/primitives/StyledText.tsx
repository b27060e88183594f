import clsx from 'clsx';
import type { ReactElement } from 'react';
import {
  type DesktopTextStyle,
  desktopTextClass,
  type TouchscreenTextStyle,
  touchscreenTextClass,
} from '../styles/text-styles.ts';
import { Text, type TextProps, type TextTag } from './Text.tsx';

export interface StyledTextProps extends TextProps {
  /** How the text looks everywhere but on the touchscreen. */
  desktopStyle?: DesktopTextStyle;
  /** How it looks on the touchscreen. */
  oddStyle?: TouchscreenTextStyle;
  forwardedAs?: TextTag;
}

/** Text that reads right on both kinds of screen. Where a style is missing, the text keeps the font around it. */
export function StyledText({
  desktopStyle,
  oddStyle,
  as,
  forwardedAs = as,
  className,
  ...rest
}: StyledTextProps): ReactElement {
  return (
    <Text
      {...rest}
      as={forwardedAs}
      className={clsx(
        desktopStyle && desktopTextClass(desktopStyle),
        oddStyle && touchscreenTextClass(oddStyle),
        className,
      )}
    />
  );
}
