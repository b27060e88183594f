/** Never the same twice. */
export function makeCommandKey(): string {
  return crypto.randomUUID();
}
