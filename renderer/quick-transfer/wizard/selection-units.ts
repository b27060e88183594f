/** What one picked well stands for, by the pipette's channels: keys of texts. */
export function getSelectionUnits(channels: number) {
  switch (channels) {
    case 8:
      return { one: 'column', many: 'columns' } as const;
    case 96:
      return { one: 'grid', many: 'grids' } as const;
    default:
      return { one: 'well', many: 'wells' } as const;
  }
}
