/** Every process has a console, though no type library of this folder declares one. */
declare const console: Record<'warn' | 'error', (message: string, ...details: unknown[]) => void>;

/** Lookups that don't find what they are asked for say so here, and go on with a fallback. */
export function warn(message: string, ...details: unknown[]): void {
  console.warn(message, ...details);
}

export function logError(message: string, ...details: unknown[]): void {
  console.error(message, ...details);
}
