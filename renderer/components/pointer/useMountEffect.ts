import { type EffectCallback, useEffect } from 'react';

/** Runs once after the first render, and its clean-up once at the end. */
export function useMountEffect(effect: EffectCallback): void {
  // biome-ignore lint/correctness/useExhaustiveDependencies: that it doesn't run again is its purpose
  useEffect(effect, []);
}
