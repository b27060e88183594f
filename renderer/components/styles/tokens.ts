/** The design tokens. Components that compute a style read them here; stylesheets read the custom properties
 * that `globalStyle` makes from the same tables (`COLORS.blue50` is `--blue-50`, `SPACING[16]` is `--spacing-16`). */

/** The robot's own screen. Nothing but the size of the viewport decides about the touchscreen look. */
export const TOUCHSCREEN_MEDIA_QUERY = '(height: 600px) and (width: 1024px)';

/** Colours with another value inside an element of the class `enable_touchscreen_colors`. */
export const SWITCHING_COLORS = {
  green50: { nonTouchscreen: '#04aa65', touchscreen: '#1ca850' },
  green40: { nonTouchscreen: '#91e2c0', touchscreen: '#8ef3a8' },
  green30: { nonTouchscreen: '#c4f6e0', touchscreen: '#8afbab' },
  purple60: { nonTouchscreen: '#562566', touchscreen: '#612367' },
  purple55: { nonTouchscreen: '#713187', touchscreen: '#822e89' },
  purple50: { nonTouchscreen: '#893ba4', touchscreen: '#9e39a8' },
  purple40: { nonTouchscreen: '#cea4df', touchscreen: '#e2a9ea' },
  purple35: { nonTouchscreen: '#dbbce7', touchscreen: '#ecc2f2' },
  purple30: { nonTouchscreen: '#e6d5ec', touchscreen: '#f4def7' },
  purple20: { nonTouchscreen: '#f3e9f6', touchscreen: '#fff3fe' },
} as const;

type SwitchingColor = keyof typeof SWITCHING_COLORS;
type SwitchingColorValues = Record<
  SwitchingColor | `${SwitchingColor}NonTouchscreen` | `${SwitchingColor}Touchscreen`,
  string
>;

const switchingColorValues = Object.fromEntries(
  Object.entries(SWITCHING_COLORS).flatMap(([name, { nonTouchscreen, touchscreen }]) => [
    [name, nonTouchscreen],
    [`${name}NonTouchscreen`, nonTouchscreen],
    [`${name}Touchscreen`, touchscreen],
  ]),
) as SwitchingColorValues;

/** Higher is darker, 50 is a family's main colour. Opaque colours have six digits, so that an alpha can follow. */
export const COLORS = {
  grey60: '#4a4c4e',
  grey55: '#626467',
  grey50: '#737578',
  grey40: '#b7b8b9',
  grey35: '#cbcccc',
  grey30: '#dedede',
  grey20: '#e9e9e9',
  grey10: '#f3f3f3',
  black90: '#16212d',
  black80: '#24313f',
  black70: '#39495b',
  white: '#ffffff',
  blue60: '#004196',
  blue55: '#0056c8',
  blue50: '#006cfa',
  blue40: '#a9cefd',
  blue35: '#bfdcfd',
  blue30: '#d0e6fe',
  blue20: '#e1efff',
  blue10: '#f1f8ff',
  red60: '#941313',
  red55: '#c71a1b',
  red50: '#de1b1b',
  red40: '#f5b2b3',
  red35: '#f8c8c9',
  red30: '#fad6d6',
  red20: '#fce9e9',
  yellow60: '#825512',
  yellow50: '#f09d20',
  yellow40: '#fcd48b',
  yellow35: '#ffe1a4',
  yellow30: '#ffe9be',
  yellow20: '#fdf3e2',
  green60: '#03683e',
  green35: '#afedd3',
  green20: '#e8f7ed',
  zevo60: '#0b6f96',
  zevo55: '#0297cc',
  zevo50: '#00bdff',
  zevo40: '#99e4ff',
  zevo35: '#b2ebff',
  zevo30: '#ccf2ff',
  zevo20: '#d9f5ff',
  transparentWhite80: '#ffffffcc',
  transparentWhite50: '#ffffff80',
  transparentWhite30: '#ffffff4d',
  transparentWhite20: '#ffffff33',
  // The numbers of these are names, not opacities: 80 is half opaque, and 60 is lighter than 40.
  transparentBlack80: '#16212d80',
  transparentBlack60: '#16212d60',
  transparentBlack40: '#16212d66',
  transparentBlack30: '#16212d4d',
  transparentBlack20: '#16212d33',
  transparentBlack10: '#16212d1a',
  transparent: '#00000000',
  ...switchingColorValues,
} as const;

export const SPACING = {
  2: '0.125rem',
  4: '0.25rem',
  6: '0.375rem',
  8: '0.5rem',
  10: '0.625rem',
  12: '0.75rem',
  16: '1rem',
  20: '1.25rem',
  24: '1.5rem',
  32: '2rem',
  40: '2.5rem',
  44: '2.75rem',
  48: '3rem',
  60: '3.75rem',
  68: '4.25rem',
  80: '5rem',
  120: '7.5rem',
  auto: 'auto',
} as const;

export const BORDERS = {
  radius: {
    2: '0.125rem',
    4: '0.25rem',
    8: '0.5rem',
    12: '0.75rem',
    16: '1rem',
    40: '2.5rem',
    /** A pill or a circle at any practical size. */
    full: '50rem',
  },
  style: 'solid',
} as const;

export const SHADOWS = {
  menu: '0 1px 3px rgba(0, 0, 0, 0.2)',
  notice: '0 3px 6px rgba(22, 33, 45, 0.23)',
  dialog: '0 2px 4px rgba(22, 33, 45, 0.12), 0 12px 32px rgba(22, 33, 45, 0.24)',
} as const;

/** Stacking order. A few layers are known to stylesheets only (`STYLESHEET_LAYERS`), one to code only. */
export const Z_INDEX_LAYERS = {
  BASE: 1,
  DETAILS: 2,
  MENUS: 5,
  MODALS: 10,
  MODAL_DETAILS: 15,
  BLOCKING_MODALS: 20,
  COMPLIANCE_MODALS: 30,
  COMPLIANCE_MODAL_DETAILS: 35,
  TOASTS: 40,
  LOGIN_MODAL: 105,
  LOGIN_TOASTS: 106,
  ENCRYPTION_KEY_MODAL: 110,
} as const;

const { ENCRYPTION_KEY_MODAL: _, ...sharedLayers } = Z_INDEX_LAYERS;
export const STYLESHEET_LAYERS = {
  ...sharedLayers,
  BLOCKING_MODAL_DETAILS: 25,
  LOGGED_OUT_OVERLAY: 100,
  SLEEP: 120,
} as const;
