/** As short as a number can be written, rounded. */
export function formatTooltipVolume(value: unknown, decimals = 2): string {
  return typeof value === 'number' ? String(Number(value.toFixed(decimals))) : String(value ?? '');
}

export function formatLiquidShare(volume: number, total: number): string {
  return `${Number(((volume / total) * 100).toFixed(1))}%`;
}
