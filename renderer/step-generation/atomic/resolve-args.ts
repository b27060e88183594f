import type { CommandCreatorFailure } from '../core/creators.ts';
import { invalidRuntimeParameter } from '../core/errors.ts';
import {
  type RuntimeParameters,
  resolveBooleanParameter,
  resolveNumberParameter,
  resolveStringParameter,
} from '../core/run-time-parameters.ts';
import { pythonString } from '../python/values.ts';

/** A value, or the name of the run-time parameter that holds it. */
export type Reference<Value> = Value | string;

const RESOLVERS = {
  text: resolveStringParameter as (value: unknown, parameters: RuntimeParameters) => string | null,
  number: resolveNumberParameter,
  boolean: resolveBooleanParameter,
};

interface ValueByKind {
  text: string;
  number: number;
  boolean: boolean;
}

type Kinds<Args> = { [Name in keyof Args]?: keyof ValueByKind };

type Resolved<Args, ArgKinds extends Kinds<Args>> = {
  [Name in keyof Args & keyof ArgKinds]: ArgKinds[Name] extends keyof ValueByKind
    ? ValueByKind[ArgKinds[Name]] | Extract<Args[Name], undefined>
    : never;
};

/** The values that a creator is told; what isn't given stays away. Names that fit no parameter are errors. */
export function resolveArgs<Args extends object, const ArgKinds extends Kinds<Args>>(
  args: Args,
  kinds: ArgKinds,
  parameters: RuntimeParameters,
): Resolved<Args, ArgKinds> | CommandCreatorFailure {
  const values: Record<string, unknown> = {};
  const errors: CommandCreatorFailure['errors'] = [];
  for (const [name, kind] of Object.entries(kinds) as [keyof Args & string, keyof ValueByKind][]) {
    const value = args[name];
    if (value === undefined) continue;
    const resolved = RESOLVERS[kind](value, parameters);
    if (resolved === null) errors.push(invalidRuntimeParameter({ parameterName: `${value}` }));
    else values[name] = resolved;
  }
  return errors.length > 0 ? { errors } : (values as Resolved<Args, ArgKinds>);
}

/** The parameter's name where one was given, so that the protocol follows it. */
export function pythonParameterOrString(
  raw: string,
  resolved: string,
  parameters: RuntimeParameters,
): string {
  return Object.hasOwn(parameters, raw) ? raw : pythonString(resolved);
}
