/*
 * Creates the commands for handling liquid and air where the pipette already is, along with those
 * that prepare it. Most resolve their arguments first and return a failure unchanged; aspirating,
 * dispensing and blowing out then also require a tip. Resolved values go into the command, and the
 * raw arguments into the Python text. `hasTip` answers the tip question from the robot state.
 */
import { type CommandCreator, isFailure, NOTHING_TO_DO } from '../core/creators.ts';
import { noTipOnPipette, pipetteDoesNotExist } from '../core/errors.ts';
import type { RobotState } from '../robot-state/types.ts';
import { oneCommand } from './command.ts';
import { type Reference, resolveArgs } from './resolve-args.ts';

interface FlowArgs {
  pipetteId: string;
  volume: Reference<number>;
  flowRate: Reference<number>;
  correctionVolume?: Reference<number>;
}

/**
 * Shared by aspirating and dispensing. An argument that may be a reference needs its kind listed
 * here to be resolved.
 */
const FLOW_KINDS = {
  pipetteId: 'text',
  volume: 'number',
  flowRate: 'number',
  correctionVolume: 'number',
} as const;

export const aspirateInPlace: CommandCreator<FlowArgs> = (args, invariantContext, robotState) => {
  const resolved = resolveArgs(args, FLOW_KINDS, invariantContext.runtimeParameters);
  if (isFailure(resolved)) return resolved;
  const { pipetteId } = resolved;
  // The id has to be the resolved one, as the tip state is looked up by it.
  if (!hasTip(pipetteId, robotState)) {
    return { errors: [noTipOnPipette({ actionName: 'aspirate', pipette: pipetteId })] };
  }
  const { pythonName } = invariantContext.pipetteEntities[pipetteId]!;
  // `correctionVolume` goes into the command alone; the Python call has no argument for it.
  return oneCommand(
    'aspirateInPlace',
    resolved,
    `${pythonName}.aspirate(volume=${args.volume}, flow_rate=${args.flowRate})`,
  );
};

interface DispenseArgs extends FlowArgs {
  pushOut?: Reference<number>;
  /** What is dispensed is the air behind the liquid. */
  isAirGap?: boolean;
}

export const dispenseInPlace: CommandCreator<DispenseArgs> = (args, invariantContext, robotState) => {
  // Adds the one number that aspirating doesn't have.
  const kinds = { ...FLOW_KINDS, pushOut: 'number' } as const;
  const resolved = resolveArgs(args, kinds, invariantContext.runtimeParameters);
  if (isFailure(resolved)) return resolved;
  const { pipetteId } = resolved;
  if (!hasTip(pipetteId, robotState)) {
    return { errors: [noTipOnPipette({ actionName: 'dispense', pipette: pipetteId })] };
  }
  const { pythonName } = invariantContext.pipetteEntities[pipetteId]!;
  // A push-out of 0 is written as `push_out=0`; only a missing one is left out.
  const pushOut = args.pushOut === undefined ? '' : `, push_out=${args.pushOut}`;
  // The air gap mark travels as `meta` beside the params and doesn't change the Python text.
  // Without it the command has no `meta` key.
  return oneCommand(
    'dispenseInPlace',
    resolved,
    `${pythonName}.dispense(volume=${args.volume}, flow_rate=${args.flowRate}${pushOut})`,
    args.isAirGap ? { isAirGap: true } : undefined,
  );
};

export const airGapInPlace: CommandCreator<{
  pipetteId: string;
  volume: number;
  flowRate: number;
  correctionVolume?: number;
}> = ({ pipetteId, volume, flowRate, correctionVolume }, { pipetteEntities }) => {
  // The arguments are plain numbers here, so nothing is resolved. An unknown pipette, or one
  // without a spec, gives an error; whether it has a tip isn't checked.
  const entity = pipetteEntities[pipetteId];
  if (!entity?.spec) return { errors: [pipetteDoesNotExist({ pipette: pipetteId })] };
  return oneCommand(
    'airGapInPlace',
    { flowRate, pipetteId, volume, correctionVolume },
    `${entity.pythonName}.air_gap(volume=${volume}, in_place=True, flow_rate=${flowRate})`,
  );
};

export const blowOutInPlace: CommandCreator<{ pipetteId: string; flowRate: Reference<number> }> = (
  args,
  invariantContext,
  robotState,
) => {
  const kinds = { pipetteId: 'text', flowRate: 'number' } as const;
  const resolved = resolveArgs(args, kinds, invariantContext.runtimeParameters);
  if (isFailure(resolved)) return resolved;
  const { pipetteId } = resolved;
  if (!hasTip(pipetteId, robotState)) {
    return { errors: [noTipOnPipette({ actionName: 'blowout', pipette: pipetteId })] };
  }
  const { pythonName } = invariantContext.pipetteEntities[pipetteId]!;
  // The Python text is two statements in a fixed order: the rate is set on the pipette first,
  // because `blow_out()` is called without one.
  return oneCommand(
    'blowOutInPlace',
    resolved,
    `${pythonName}.flow_rate.blow_out = ${args.flowRate}\n${pythonName}.blow_out()`,
  );
};

/**
 * Doesn't look at the tip state, so a caller that needs a tip has to see to it.
 */
export const prepareToAspirate: CommandCreator<{ pipetteId: string }> = (args, invariantContext) => {
  const resolved = resolveArgs(args, { pipetteId: 'text' }, invariantContext.runtimeParameters);
  if (isFailure(resolved)) return resolved;
  const { pythonName } = invariantContext.pipetteEntities[resolved.pipetteId]!;
  return oneCommand('prepareToAspirate', resolved, `${pythonName}.prepare_to_aspirate()`);
};

export const configureForVolume: CommandCreator<{ pipetteId: string; volume: Reference<number> }> = (
  args,
  invariantContext,
) => {
  const kinds = { pipetteId: 'text', volume: 'number' } as const;
  const resolved = resolveArgs(args, kinds, invariantContext.runtimeParameters);
  if (isFailure(resolved)) return resolved;
  const entity = invariantContext.pipetteEntities[resolved.pipetteId];
  // A pipette that isn't known is passed over without an error, unlike in `airGapInPlace`.
  if (!entity) return NOTHING_TO_DO;
  return oneCommand(
    'configureForVolume',
    resolved,
    `${entity.pythonName}.configure_for_volume(${args.volume})`,
  );
};

/**
 * A pipette that the tip state doesn't list counts as having no tip, so callers report a missing
 * tip instead of throwing.
 */
export function hasTip(pipetteId: string, { tipState }: RobotState): boolean {
  return tipState.pipettes[pipetteId]?.hasTip ?? false;
}
