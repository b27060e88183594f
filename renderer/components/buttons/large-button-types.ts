/*
 * Holds the colours of the large buttons as plain data, one entry for each type and one field for
 * each state. `satisfies` checks every entry against `LargeButtonLook` and still keeps the keys,
 * from which the type of the valid names is derived.
 */
import { COLORS } from '../styles/tokens.ts';

export interface LargeButtonLook {
  text: string;
  background: string;
  pressedBackground: string;
  /**
   * Set for `alertStroke` and `alertAlt` alone: `alertStroke`, for one, goes from white text on
   * transparent to red text on pale red.
   */
  pressedText?: string;
  icon: string;
  /** On the touchscreen. */
  focusRing: string;
  focusedBackground: string;
  /** Where neither text nor icon could be read on that background. */
  focusedText?: string;
  /**
   * Set for `primary` and the two stroke types; the other entries name no hover colours.
   */
  hoverBackground?: string;
  hoverText?: string;
  disabledBackground: string;
  disabledIcon: string;
}

/**
 * Shared by the entries with a disabled fill; the stroke look stays white when disabled and brings
 * its own pair.
 */
const DISABLED = { disabledBackground: COLORS.grey35, disabledIcon: COLORS.grey50 };

/**
 * One object under two names below, so a change here alters both `stroke` and `blueStroke`.
 */
const STROKE: LargeButtonLook = {
  text: COLORS.blue50,
  background: COLORS.white,
  pressedBackground: COLORS.white,
  icon: COLORS.blue50,
  focusRing: COLORS.blue55,
  focusedBackground: COLORS.blue55,
  focusedText: COLORS.white,
  hoverBackground: COLORS.white,
  hoverText: COLORS.blue55,
  disabledBackground: COLORS.white,
  disabledIcon: COLORS.grey40,
};

/**
 * Some entries lack the optional fields, so code that picks one by a variable key has to treat it
 * as a `LargeButtonLook` before it can read, say, `pressedText`.
 */
export const LARGE_BUTTON_TYPES = {
  secondary: {
    text: COLORS.black90,
    background: COLORS.blue35,
    pressedBackground: COLORS.blue40,
    icon: COLORS.blue50,
    focusRing: COLORS.blue50,
    focusedBackground: COLORS.blue40,
    ...DISABLED,
  },
  alert: {
    text: COLORS.red60,
    background: COLORS.red35,
    pressedBackground: COLORS.red40,
    icon: COLORS.red60,
    focusRing: COLORS.blue50,
    focusedBackground: COLORS.red40,
    ...DISABLED,
  },
  primary: {
    text: COLORS.white,
    background: COLORS.blue50,
    pressedBackground: COLORS.blue60,
    icon: COLORS.white,
    focusRing: COLORS.blue55,
    focusedBackground: COLORS.blue55,
    hoverBackground: COLORS.blue55,
    hoverText: COLORS.white,
    ...DISABLED,
  },
  alertStroke: {
    text: COLORS.white,
    background: COLORS.transparent,
    pressedBackground: COLORS.red35,
    pressedText: COLORS.red60,
    icon: COLORS.white,
    focusRing: COLORS.blue50,
    focusedBackground: COLORS.red40,
    ...DISABLED,
  },
  alertAlt: {
    text: COLORS.red50,
    background: COLORS.white,
    pressedBackground: COLORS.red35,
    pressedText: COLORS.red60,
    icon: COLORS.red50,
    focusRing: COLORS.blue50,
    focusedBackground: COLORS.red40,
    ...DISABLED,
  },
  stroke: STROKE,
  blueStroke: STROKE,
} as const satisfies Record<string, LargeButtonLook>;

export type LargeButtonType = keyof typeof LARGE_BUTTON_TYPES;
