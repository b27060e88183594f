import { AIR, type LiquidContents } from '../robot-state/types.ts';

/** Air doesn't count. */
export function getLiquidTotal(contents: LiquidContents): number {
  let total = 0;
  for (const id in contents) if (id !== AIR) total += contents[id]!.volume;
  return total;
}

export function mergeLiquid(a: LiquidContents, b: LiquidContents): LiquidContents {
  const merged = { ...a };
  for (const id in b) merged[id] = { volume: (a[id]?.volume ?? 0) + b[id]!.volume };
  return merged;
}

/**
 * Takes a volume out of a well or a tip: each liquid gives its share, and so does air beside it. What is missing
 * comes as air.
 */
export function splitLiquid(
  volume: number,
  contents: LiquidContents,
): { source: LiquidContents; dest: LiquidContents } {
  const total = getLiquidTotal(contents);
  if (total === 0) return { source: contents, dest: { [AIR]: { volume } } };
  const source: LiquidContents = {};
  const dest: LiquidContents = {};
  const share = Math.min(volume / total, 1);
  for (const id in contents) {
    const present = contents[id]!.volume;
    dest[id] = { volume: present * share };
    source[id] = { volume: present - present * share };
  }
  if (volume > total) dest[AIR] = { volume: volume - total };
  return { source, dest };
}
