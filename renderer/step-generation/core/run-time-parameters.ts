/*
 * Steps may name a run-time parameter in place of a value. The parameter's default then stands for it; null is
 * what a name gives that fits no parameter of the right type.
 */

/** By variable name. */
export type RuntimeParameters = Record<string, RuntimeParameter>;

export type RuntimeParameter =
  | { type: 'int' | 'float'; default: number }
  | { type: 'string'; default: string }
  | { type: 'boolean'; default: boolean };

export function resolveNumberParameter(value: unknown, parameters: RuntimeParameters): number | null {
  if (typeof value === 'number') return value;
  const parameter = findParameter(value, parameters);
  return parameter?.type === 'int' || parameter?.type === 'float' ? parameter.default : null;
}

/** A text that names no parameter is the value itself. */
export function resolveStringParameter(value: string, parameters: RuntimeParameters): string | null;
export function resolveStringParameter(
  value: string | undefined,
  parameters: RuntimeParameters,
): string | null | undefined;
export function resolveStringParameter(
  value: string | undefined,
  parameters: RuntimeParameters,
): string | null | undefined {
  const parameter = findParameter(value, parameters);
  if (parameter === undefined) return value;
  return parameter.type === 'string' ? parameter.default : null;
}

export function resolveBooleanParameter(value: unknown, parameters: RuntimeParameters): boolean | null {
  if (typeof value === 'boolean') return value;
  const parameter = findParameter(value, parameters);
  return parameter?.type === 'boolean' ? parameter.default : null;
}

export function resolveChoiceParameter<Choice extends string>(
  value: string | undefined,
  allowed: readonly Choice[],
  parameters: RuntimeParameters,
): Choice | null {
  const resolved = resolveStringParameter(value, parameters);
  return allowed.find(choice => choice === resolved) ?? null;
}

function findParameter(value: unknown, parameters: RuntimeParameters): RuntimeParameter | undefined {
  return typeof value === 'string' && Object.hasOwn(parameters, value) ? parameters[value] : undefined;
}
