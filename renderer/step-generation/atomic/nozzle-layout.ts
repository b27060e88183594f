/*
 * Creates the command that sets which nozzles of a pipette are in use, with the same call in
 * Python. Each argument may name a runtime parameter; it is resolved and held against a list of
 * allowed values. All arguments that fail are reported together, and no command is made then.
 */
import {
  NOZZLE_LAYOUT_ALL,
  NOZZLE_LAYOUT_COLUMN,
  NOZZLE_LAYOUT_PARTIAL_COLUMN,
  NOZZLE_LAYOUT_QUADRANT,
  NOZZLE_LAYOUT_ROW,
  NOZZLE_LAYOUT_SINGLE,
  type NozzleLayout,
} from '#definitions/pipettes/nozzle-layouts.ts';
import type { CommandCreator } from '../core/creators.ts';
import { invalidRuntimeParameter } from '../core/errors.ts';
import { resolveChoiceParameter, resolveStringParameter } from '../core/run-time-parameters.ts';
import { pythonBlockCall } from '../python/values.ts';
import { oneCommand } from './command.ts';
import { pythonParameterOrString, type Reference } from './resolve-args.ts';

const STYLES: readonly NozzleLayout[] = [
  NOZZLE_LAYOUT_ALL,
  NOZZLE_LAYOUT_COLUMN,
  NOZZLE_LAYOUT_SINGLE,
  NOZZLE_LAYOUT_ROW,
  NOZZLE_LAYOUT_QUADRANT,
  NOZZLE_LAYOUT_PARTIAL_COLUMN,
];
const PRIMARY_NOZZLES = ['A1', 'A12', 'B1', 'C1', 'D1', 'E1', 'F1', 'G1', 'H1', 'H12'];
const BACK_LEFT_NOZZLES = ['B1', 'C1', 'D1', 'E1', 'F1', 'G1'];

export interface NozzleLayoutArgs {
  pipetteId: string;
  configurationParams: {
    style: Reference<NozzleLayout>;
    primaryNozzle?: string;
    backLeftNozzle?: string;
  };
}

export const configureNozzleLayout: CommandCreator<NozzleLayoutArgs> = (
  { pipetteId: rawPipetteId, configurationParams: raw },
  { runtimeParameters, pipetteEntities },
) => {
  // Keeps two cases apart: undefined means the argument wasn't given, which is fine, while null
  // means it was given but didn't resolve to an allowed value.
  const choose = <Choice extends string>(value: string | undefined, allowed: readonly Choice[]) =>
    value === undefined ? undefined : resolveChoiceParameter(value, allowed, runtimeParameters);
  const pipetteId = resolveStringParameter(rawPipetteId, runtimeParameters);
  const style = choose(raw.style, STYLES);
  const primaryNozzle = choose(raw.primaryNozzle, PRIMARY_NOZZLES);
  const backLeftNozzle = choose(raw.backLeftNozzle, BACK_LEFT_NOZZLES);
  // Pairs each raw argument with its result, so that the error can name what the caller wrote.
  const errors = [
    [rawPipetteId, pipetteId],
    [raw.style, style],
    [raw.primaryNozzle, primaryNozzle],
    [raw.backLeftNozzle, backLeftNozzle],
  ].flatMap(([name, value]) =>
    name && value === null ? invalidRuntimeParameter({ parameterName: name }) : [],
  );
  if (errors.length > 0) return { errors };

  const toPython = (name: string, value: string) => pythonParameterOrString(name, value, runtimeParameters);
  // A style that is a runtime parameter keeps its name in Python; otherwise it becomes a constant
  // of `protocol_api`.
  const args = [Object.hasOwn(runtimeParameters, raw.style) ? raw.style : `protocol_api.${style}`];
  if (raw.primaryNozzle && primaryNozzle) {
    const nozzle = toPython(raw.primaryNozzle, primaryNozzle);
    // A partial column starts at H1, and the primary nozzle marks its other end: E1 gives start H1
    // and end E1. In other styles E1 would be the start itself.
    args.push(style === NOZZLE_LAYOUT_PARTIAL_COLUMN ? `start="H1", end=${nozzle}` : `start=${nozzle}`);
  }
  if (raw.backLeftNozzle && backLeftNozzle) {
    args.push(`back_left=${toPython(raw.backLeftNozzle, backLeftNozzle)}`);
  }
  // The error check above has returned for an id that resolved to null. The pipette must also be
  // among the entities, or this throws.
  const { pythonName } = pipetteEntities[pipetteId!]!;
  const configurationParams = {
    style,
    ...(primaryNozzle && { primaryNozzle }),
    ...(backLeftNozzle && { backLeftNozzle }),
  };
  return oneCommand(
    'configureNozzleLayout',
    { pipetteId, configurationParams },
    pythonBlockCall(`${pythonName}.configure_nozzle_layout`, args),
  );
};
