/*
 * Turns the arguments of a liquid-handling step into the nested settings of a liquid class, and
 * into the Python call that defines such a class. The settings come from the step itself; the
 * tip's liquid class values supply only the correction tables. Aspirate and dispense sections are
 * built separately, while single and multi dispense share one helper, so a distribute step repeats
 * its dispense positions and speeds in both. Small helpers give positions, delays and touch tips
 * one common shape. Whatever the step leaves unset becomes undefined on the way and is dropped at
 * the end.
 */
import type { PositionReference } from '#definitions/labware/well-origins.ts';
import type { ByVolume, LiquidClassTipSettings } from '#definitions/liquid-classes/types.ts';
import {
  type CompoundStepArgs,
  DEST_WELL,
  SOURCE_WELL,
  type StepDelay,
  type StepMix,
} from '../compound/step-args.ts';
import { liquidClassBaseName } from '../python/liquid-class-name.ts';
import { PYTHON_PROTOCOL_CONTEXT } from '../python/names.ts';
import { pythonBlockCall, pythonDict, pythonString } from '../python/values.ts';

interface LiquidClassQuery {
  args: CompoundStepArgs;
  /** As protocols load the pipette. */
  pipetteName: string;
  tiprackUri: string;
  /**
   * Only the correction tables are read from it. Null gives a correction of 0 throughout.
   */
  liquidClassValuesForTip: LiquidClassTipSettings | null;
}

/**
 * A single point with the value 0, used wherever the tip's values hold no correction table.
 */
const NO_CORRECTION: ByVolume = [[0, 0]];
/**
 * In mm. It stands in for a missing z offset whatever position reference the step names.
 */
const BLOWOUT_OFFSET_FROM_TOP = 1;

/** The Python expression of a liquid class that handles liquid as the step says. */
export function pythonDefineLiquidClass(query: LiquidClassQuery): string {
  // The name joins the kind of step and its number: a distribute step numbered 4 gives
  // "distribute_step_4". Without a liquid class the base argument is left out altogether, so the
  // definition rests on its properties alone.
  const { commandCreatorFnName, stepNumber, liquidClass } = query.args;
  return pythonBlockCall(`${PYTHON_PROTOCOL_CONTEXT}.define_liquid_class`, [
    `name=${pythonString(`${commandCreatorFnName}_step_${stepNumber}`)}`,
    ...(liquidClass === null ? [] : [`base_liquid_class=${liquidClassBaseName(liquidClass)}`]),
    `properties=${pythonDict(buildLiquidClassProperties(query))}`,
  ]);
}

/** The step's settings as the robot's liquid classes hold them. */
export function buildLiquidClassProperties(query: LiquidClassQuery): Record<string, unknown> {
  const { args, pipetteName, tiprackUri, liquidClassValuesForTip } = query;
  // The JSON round trip below removes undefined but keeps null. That is why the helpers turn so
  // many nulls into undefined: a null let through would reach the Python text as a value of its
  // own.
  const properties = {
    [pipetteName]: {
      [tiprackUri]: {
        aspirate: getAspirateProperties(args, liquidClassValuesForTip),
        dispense: getDispenseProperties(args, liquidClassValuesForTip),
        multi_dispense: getMultiDispenseProperties(args, liquidClassValuesForTip),
      },
    },
  };
  // Leaves out what is undefined.
  return JSON.parse(JSON.stringify(properties));
}

/**
 * Zero and null count alike for the mix. A mix of 3 times with a volume of 0 comes out disabled,
 * with its repetitions kept and its volume left out.
 */
function getAspirateProperties(args: CompoundStepArgs, tipValues: LiquidClassTipSettings | null): object {
  const mix = getMixInSource(args);
  return {
    aspirate_position: position(
      args.aspirateXOffset,
      args.aspirateYOffset,
      args.aspirateZOffset,
      args.aspiratePositionReference,
    ),
    flow_rate_by_volume: constant(args.aspirateFlowRateUlSec),
    pre_wet: args.preWetTip,
    correction_by_volume: tipValues?.aspirate.correctionByVolume ?? NO_CORRECTION,
    delay: delay(args.aspirateDelay),
    mix: {
      enabled: Boolean(mix?.volume),
      repetitions: mix?.times || undefined,
      volume: mix?.volume || undefined,
    },
    submerge: {
      delay: delay(args.aspirateSubmergeDelay),
      speed: args.aspirateSubmergeSpeed ?? undefined,
      start_position: position(
        args.aspirateSubmergeXOffset,
        args.aspirateSubmergeYOffset,
        args.aspirateSubmergeZOffset,
        args.aspirateSubmergePositionReference,
      ),
    },
    retract: {
      air_gap_by_volume: constant(args.aspirateAirGapVolume ?? 0),
      delay: delay(args.aspirateRetractDelay),
      end_position: position(
        args.aspirateRetractXOffset,
        args.aspirateRetractYOffset,
        args.aspirateRetractZOffset,
        args.aspirateRetractPositionReference,
      ),
      speed: args.aspirateRetractSpeed ?? undefined,
      touch_tip: touchTip(
        args.touchTipAfterAspirate,
        args.touchTipAfterAspirateOffsetMmFromTop,
        args.touchTipAfterAspirateMmFromEdge,
        args.touchTipAfterAspirateSpeed,
      ),
    },
  };
}

function getDispenseProperties(args: CompoundStepArgs, tipValues: LiquidClassTipSettings | null): object {
  // Not every kind of step has this field. The test lets the type checker narrow the union, and a
  // step without the field gets a disabled mix.
  const mix = 'mixInDestination' in args ? args.mixInDestination : null;
  return {
    ...getSharedDispenseProperties(args),
    correction_by_volume: tipValues?.singleDispense.correctionByVolume ?? NO_CORRECTION,
    push_out_by_volume: constant(args.pushOut ?? 0),
    mix: { enabled: mix !== null, repetitions: mix?.times, volume: mix?.volume },
  };
}

function getMultiDispenseProperties(
  args: CompoundStepArgs,
  tipValues: LiquidClassTipSettings | null,
): object | undefined {
  // Undefined makes the whole multi_dispense key vanish from the result, so other kinds of step
  // carry a single dispense section only.
  if (args.commandCreatorFnName !== 'distribute') return undefined;
  // A class may have values for the tip and still none for multi dispense, hence the second
  // optional access before the correction falls back to 0.
  return {
    ...getSharedDispenseProperties(args),
    correction_by_volume: tipValues?.multiDispense?.correctionByVolume ?? NO_CORRECTION,
    conditioning_by_volume: constant(args.conditioningVolume ?? 0),
    disposal_by_volume: constant(args.disposalVolume ?? 0),
  };
}

/**
 * Blowout settings depend on the location: without one, the flow rate and position are dropped;
 * with one outside the wells, the flow rate stays and only the position is dropped.
 */
function getSharedDispenseProperties(args: CompoundStepArgs): object {
  return {
    dispense_position: position(
      args.dispenseXOffset,
      args.dispenseYOffset,
      args.dispenseZOffset,
      args.dispensePositionReference,
    ),
    flow_rate_by_volume: constant(args.dispenseFlowRateUlSec ?? 0),
    delay: delay(args.dispenseDelay),
    submerge: {
      delay: delay(args.dispenseSubmergeDelay),
      speed: args.dispenseSubmergeSpeed ?? undefined,
      start_position: position(
        args.dispenseSubmergeXOffset,
        args.dispenseSubmergeYOffset,
        args.dispenseSubmergeZOffset,
        args.dispenseSubmergePositionReference,
      ),
    },
    retract: {
      air_gap_by_volume: constant(args.dispenseAirGapVolume ?? 0),
      delay: delay(args.dispenseRetractDelay),
      end_position: position(
        args.dispenseRetractXOffset,
        args.dispenseRetractYOffset,
        args.dispenseRetractZOffset,
        args.dispenseRetractPositionReference,
      ),
      speed: args.dispenseRetractSpeed ?? undefined,
      touch_tip: touchTip(
        args.touchTipAfterDispense,
        args.touchTipAfterDispenseOffsetMmFromTop,
        args.touchTipAfterDispenseMmFromEdge,
        args.touchTipAfterDispenseSpeed,
      ),
      blowout: {
        enabled: args.blowoutLocation !== null,
        location: blowoutLocationToPython(args.blowoutLocation),
        flow_rate: args.blowoutLocation === null ? undefined : args.blowoutFlowRateUlSec,
        blowout_position: getBlowoutPosition(args) ?? undefined,
      },
    },
  };
}

/**
 * The two well constants are matched exactly. Any other text, such as the id of a trash, counts as
 * trash, so a new kind of well location needs a case of its own here.
 */
export function blowoutLocationToPython(
  blowoutLocation: string | null,
): 'source' | 'destination' | 'trash' | undefined {
  switch (blowoutLocation) {
    case null:
      return undefined;
    case SOURCE_WELL:
      return 'source';
    case DEST_WELL:
      return 'destination';
    default:
      return 'trash';
  }
}

/** Null for a blowout that is in no well. */
export function getBlowoutPosition(args: CompoundStepArgs): object | null {
  // Goes through the Python name, so that the choice between well and trash is made in one place.
  const location = blowoutLocationToPython(args.blowoutLocation);
  if (location === undefined || location === 'trash') return null;
  return position(
    args.blowoutXPosition ?? 0,
    args.blowoutYPosition ?? 0,
    args.blowoutOffsetFromTopMm ?? BLOWOUT_OFFSET_FROM_TOP,
    args.blowoutPositionReference ?? 'well-top',
  );
}

/**
 * Consolidate steps keep their source mix in a field of another name, because it applies to the
 * first aspirate.
 */
function getMixInSource(args: CompoundStepArgs): StepMix | null {
  return args.commandCreatorFnName === 'consolidate' ? args.mixFirstAspirate : args.mixBeforeAspirate;
}

function position(x: number, y: number, z: number, reference: PositionReference): object {
  return { offset: { x, y, z }, position_reference: reference };
}

/** A table by volume that says the same for every volume. */
function constant(value: number): ByVolume {
  // One point is enough: constant(50) gives [[0, 50]], with no second point to interpolate
  // towards.
  return [[0, value]];
}

/**
 * A delay of 0 seconds is the same as none: it gives enabled false and no duration, whereas 2
 * seconds give enabled true and duration 2.
 */
function delay(setting: StepDelay | null): object {
  return { enabled: Boolean(setting?.seconds), duration: setting?.seconds || undefined };
}

function touchTip(
  enabled: boolean,
  offsetFromTop: number,
  mmFromEdge: number | null,
  speed: number | null,
): object {
  // The other settings are left out when touch tip is off, even if the step still holds values for
  // them.
  if (!enabled) return { enabled };
  return { enabled, z_offset: offsetFromTop, mm_from_edge: mmFromEdge ?? undefined, speed };
}
