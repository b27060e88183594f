/*
 * Maps each kind of touchscreen button to its five colours, in one table for medium buttons and
 * one for small ones.
 */
import { COLORS } from '../styles/tokens.ts';

export interface TouchButtonLook {
  background: string;
  text: string;
  icon: string;
  pressed: string;
  disabled: string;
}

/**
 * The tertiary kinds pass transparent as the fifth argument; the others leave it out and get
 * grey35 when disabled.
 */
function look(
  background: string,
  text: string,
  icon: string,
  pressed: string,
  disabled: string = COLORS.grey35,
): TouchButtonLook {
  return { background, text, icon, pressed, disabled };
}

const { white, transparent, black90, grey35, grey60, blue35, blue40, blue50, blue60 } = COLORS;
const { red35, red50, red55, red60 } = COLORS;

export const MEDIUM_BUTTON_TYPES = {
  primary: look(blue50, white, white, '#045dd0'),
  secondary: look(blue35, black90, blue50, '#94afd4'),
  alert: look(red50, white, white, '#b91f20'),
  alertSecondary: look(red35, red60, red60, '#ccabac'),
  tertiaryHigh: look(white, black90, black90, grey35, transparent),
  tertiaryLowLight: look(white, grey60, grey60, grey35, transparent),
} as const;

/**
 * Equal names may differ between the sizes: the secondary icon is blue50 in the medium table and
 * black90 here.
 */
export const SMALL_BUTTON_TYPES = {
  primary: look(blue50, white, white, blue60),
  secondary: look(blue35, black90, black90, blue40),
  alert: look(red50, white, white, red55),
  tertiaryHighLight: look(transparent, black90, black90, grey35, transparent),
  tertiaryLowLight: look(transparent, grey60, grey60, grey35, transparent),
} as const;
