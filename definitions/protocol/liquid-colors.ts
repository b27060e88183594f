/** Liquids that declare no colour take these in turn: neighbours are far apart, for quick telling apart. */
export const LIQUID_DISPLAY_PALETTE: readonly string[] = [
  '#2f6fde',
  '#f08c2e',
  '#27a35f',
  '#c2479e',
  '#e0b400',
  '#16a6b6',
  '#d64545',
  '#7a5cd6',
  '#8c6239',
  '#7fb800',
];

/** Every well with more than one liquid has this colour. */
export const MIXED_LIQUIDS_DISPLAY_COLOR = '#737578';
