import type { RunTimeCommand } from '#definitions/protocol/types.ts';

/** With two decimals; null for a parameter that the command lacks. */
export function formatCommandNumber({ params }: RunTimeCommand, name: string): string | null {
  const value = params[name];
  return value == null ? null : Number(value).toFixed(2);
}
