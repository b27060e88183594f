/*
 * Turns a mix into a list of command creators that the caller still has to run. The commands
 * themselves carry no Python; if asked for, one Python call for the whole mix is added at the end.
 * Both forms are made from the same arguments, so a change to one usually needs its match in the
 * other.
 */
import { getLiquidClassPropertyByVolume } from '#definitions/liquid-classes/registry.ts';
import { delay } from '../atomic/delay.ts';
import { type MoveToWellArgs, moveToWell } from '../atomic/movement.ts';
import { aspirateInPlace, dispenseInPlace } from '../atomic/pipetting.ts';
import { type CurriedCommandCreator, curryWithoutPython, onlyPython } from '../core/creators.ts';
import { pythonBlockCall, pythonString } from '../python/values.ts';
import { pythonWellLocation } from '../python/well-location.ts';
import type { InvariantContext } from '../robot-state/types.ts';

export interface MixArgs {
  pipette: string;
  volume: number;
  times: number;
  aspirateFlowRateUlSec: number;
  dispenseFlowRateUlSec: number;
  /**
   * Missing and 0 mean the same: no delay command and no Python argument.
   */
  aspirateDelaySeconds?: number;
  dispenseDelaySeconds?: number;
  /**
   * Applies to the last dispense only.
   */
  finalPushOut?: number;
  invariantContext: InvariantContext;
  liquidClass: string | null;
  /** URI of the tip rack. */
  tiprack: string;
  /** Without it the liquid is mixed where the tip is. */
  moveToWellParams?: MoveToWellArgs;
  generatePython?: boolean;
}

/** Draws in liquid and gives it back, several times. */
export function mix(args: MixArgs): CurriedCommandCreator[] {
  const { pipette: pipetteId, volume, times, finalPushOut, moveToWellParams } = args;
  const { aspirateDelaySeconds = 0, dispenseDelaySeconds = 0 } = args;
  // Built once and used for every repetition, since the volume and the flow rate don't change
  // between them.
  const aspirate = curryWithoutPython(aspirateInPlace, {
    pipetteId,
    volume,
    flowRate: args.aspirateFlowRateUlSec,
    correctionVolume: getCorrection(args, 'aspirate'),
  });
  const correctionVolume = getCorrection(args, 'singleDispense');
  const dispense = (pushOut: number | undefined) =>
    curryWithoutPython(dispenseInPlace, {
      pipetteId,
      volume,
      flowRate: args.dispenseFlowRateUlSec,
      pushOut,
      correctionVolume,
    });
  // Gives a list so that a wait of 0 spreads to nothing.
  const wait = (seconds: number) => (seconds > 0 ? [curryWithoutPython(delay, { seconds })] : []);
  // Dispenses before the last get a push-out of 0, so three repetitions push out 0, 0 and then
  // finalPushOut. With one repetition the only dispense is the last.
  return [
    ...(moveToWellParams ? [curryWithoutPython(moveToWell, moveToWellParams)] : []),
    ...Array.from({ length: times }, (_, index) => [
      aspirate,
      ...wait(aspirateDelaySeconds),
      dispense(index < times - 1 ? 0 : finalPushOut),
      ...wait(dispenseDelaySeconds),
    ]).flat(),
    ...(args.generatePython ? [onlyPython(mixPython(args))] : []),
  ];
}

function mixPython(args: MixArgs): string {
  const { pipette, volume, times, finalPushOut, invariantContext, moveToWellParams } = args;
  const { aspirateDelaySeconds, dispenseDelaySeconds } = args;
  const { pipetteEntities, labwareEntities } = invariantContext;
  const pythonArgs = [`repetitions=${times}`, `volume=${volume}`];
  if (moveToWellParams) {
    const { labwareId, wellName, wellLocation } = moveToWellParams;
    const { pythonName } = labwareEntities[labwareId]!;
    // The origin falls back to the top of the well when the move names none.
    const place = pythonWellLocation({
      origin: wellLocation?.origin ?? 'top',
      offset: wellLocation?.offset,
    });
    pythonArgs.push(`location=${pythonName}[${pythonString(wellName)}]${place}`);
  }
  pythonArgs.push(
    `aspirate_flow_rate=${args.aspirateFlowRateUlSec}`,
    `dispense_flow_rate=${args.dispenseFlowRateUlSec}`,
  );
  if (aspirateDelaySeconds) pythonArgs.push(`aspirate_delay=${aspirateDelaySeconds}`);
  if (dispenseDelaySeconds) pythonArgs.push(`dispense_delay=${dispenseDelaySeconds}`);
  // Compared with undefined, unlike the delays above, so a push-out of 0 is written out.
  if (finalPushOut !== undefined) pythonArgs.push(`final_push_out=${finalPushOut}`);
  return pythonBlockCall(`${pipetteEntities[pipette]!.pythonName}.mix`, pythonArgs);
}

/** Undefined for none. */
function getCorrection(
  { pipette, volume, invariantContext, liquidClass, tiprack }: MixArgs,
  liquidHandlingAction: 'aspirate' | 'singleDispense',
): number | undefined {
  // Looked up at the volume of a single repetition, separately for drawing in and for giving back,
  // as the two can have different corrections.
  const correction = getLiquidClassPropertyByVolume({
    liquidClass,
    pipetteSpecs: invariantContext.pipetteEntities[pipette]!.spec,
    tiprackDefUri: tiprack,
    targetVolume: volume,
    liquidHandlingAction,
    byVolumeProperty: 'correctionByVolume',
  });
  // No entry, 0 and negative values all come out as undefined.
  return correction !== null && correction > 0 ? correction : undefined;
}
