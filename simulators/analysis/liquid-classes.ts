/*
 * Turns the definition of a liquid class into nested objects, keyed by pipette model and then by
 * tip rack. The settings of each tip are first reduced to three parts, whose keys are then renamed
 * recursively. Model names and rack URIs stay outside that renaming and keep their spelling.
 */
import { getAllLiquidClassDefinitions } from '#definitions/liquid-classes/registry.ts';
import type { LiquidClassTipSettings } from '#definitions/liquid-classes/types.ts';
import { fail } from './command-failure.ts';

/** The settings of a liquid class as protocols name them, by pipette and URI of the tip rack. */
export function describeLiquidClass(name: string, version: number | null): Record<string, object> {
  const definitions = getAllLiquidClassDefinitions();
  // Inherited names such as toString would otherwise pass as liquid classes.
  const definition = Object.hasOwn(definitions, name) ? definitions[name] : undefined;
  // A missing version counts as 1, and older versions are accepted: where the definition has
  // version 2, requests for 1 and 2 both get it and 3 fails.
  if (definition === undefined || (version ?? 1) > definition.version) {
    const known = Object.keys(definitions).join(', ');
    return fail(
      'LiquidClassUnknown',
      `There is no liquid class ${name}${version === null ? '' : ` of version ${version}`}. Known: ${known}`,
    );
  }
  return Object.fromEntries(
    definition.byPipette.map(({ pipetteModel, byTipType }) => [
      pipetteModel,
      Object.fromEntries(byTipType.map(settings => [settings.tiprack, toPythonNames(describeTip(settings))])),
    ]),
  );
}

function describeTip({ aspirate, singleDispense, multiDispense }: LiquidClassTipSettings): object {
  return { aspirate, dispense: singleDispense, multiDispense };
}

/** Also brings together what is switched on and off with its values. */
function toPythonNames(value: unknown): unknown {
  // Arrays come back as they are, so objects inside them would keep their key names.
  if (typeof value !== 'object' || value === null || Array.isArray(value)) return value;
  if ('enable' in value && 'params' in value) {
    // For example { enable: true, params: { airGap: 5 } } becomes { enabled: true, air_gap: 5 }.
    // The merged object passes through once more because its keys still have to be renamed.
    return toPythonNames({ enabled: value.enable, ...(value.params as object) });
  }
  return Object.fromEntries(
    Object.entries(value).map(([name, inner]) => [
      name.replace(/[A-Z]/g, letter => `_${letter.toLowerCase()}`),
      toPythonNames(inner),
    ]),
  );
}
