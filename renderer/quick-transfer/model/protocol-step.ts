/*
 * Translates the quick transfer settings into the arguments of one compound step, together with
 * the deck it runs on. The deck is built first, because the shared arguments look up the ids of
 * trash bins and waste chutes in it. The arguments come in two parts that are merged at the end:
 * those that any path needs, and those that depend on the path, which also decides between
 * transfer, consolidate and distribute. Settings that are not set become null, zero or a default
 * position here, so the step has a value for them.
 */
import type { CutoutConfig } from '#definitions/deck/types.ts';
import type { LabwareDefinition } from '#definitions/labware/types.ts';
import { getLabwareDefURI } from '#definitions/labware/uri.ts';
import { getWellsInOrder } from '#definitions/labware/well-names.ts';
import type { PositionReference } from '#definitions/labware/well-origins.ts';
import { NO_LIQUID_CLASS } from '#definitions/liquid-classes/registry.ts';
import { NOZZLE_LAYOUT_ALL } from '#definitions/pipettes/nozzle-layouts.ts';
import {
  type CompoundStepArgs,
  type CompoundStepArgsBase,
  type StepDelay,
  type StepMix,
  TIP_TRACKING_AUTOMATIC,
} from '../../step-generation/compound/step-args.ts';
import type { FixtureEntity, InvariantContext } from '../../step-generation/robot-state/types.ts';
import { getDefaultPrimaryNozzle } from '../../step-generation/safety/tip-pickup.ts';
import type { BlowoutLocation, DelaySettings, MixSettings, QuickTransferSummaryState } from '../types.ts';
import { getDestinationLabware } from './destination-labware.ts';
import {
  buildQuickTransferContext,
  getDestinationId,
  getSourceId,
  PIPETTE_ID,
  type QuickTransferDeck,
} from './protocol-deck.ts';

const WELL_BOTTOM: PositionReference = 'well-bottom';
/**
 * Fills the offset when no touch tip position is set. The matching flag is false in that case.
 */
const DEFAULT_TOUCH_TIP_OFFSET = -1;

/**
 * The three parts belong together: the arguments refer to labware, pipette and disposal places by
 * ids from this same context, so don't combine parts that come from different settings.
 */
export interface QuickTransferStep {
  stepArgs: CompoundStepArgs;
  invariantContext: InvariantContext;
  initialRobotState: QuickTransferDeck['robotState'];
}

/** The settings as a step of a protocol, with the deck on which it works. */
export function getQuickTransferStepArgs(settings: QuickTransferSummaryState): QuickTransferStep {
  const { invariantContext, robotState } = buildQuickTransferContext(settings);
  return {
    stepArgs: { ...getSharedArgs(settings, invariantContext), ...getPathArgs(settings) },
    invariantContext,
    initialRobotState: robotState,
  };
}

/**
 * `Omit` on a union would keep only the keys that its members share. Inferring `Args` makes the
 * condition apply to each member in turn, so the well and mix fields of each kind of step survive.
 */
type PathArgs = CompoundStepArgs extends infer Args
  ? Args extends CompoundStepArgs
    ? Omit<Args, keyof CompoundStepArgsBase>
    : never
  : never;

/**
 * Chooses the kind of step and gives it its wells. Each side needs at least one well: the `!`
 * marks only quiet the type checker, and an empty list would put undefined in place of a well.
 */
function getPathArgs(settings: QuickTransferSummaryState): PathArgs {
  const { path, source, mixOnAspirate, mixOnDispense, conditionAspirate } = settings;
  // Both lists take the order of their labware, not that in which the wells were picked, so the
  // order of picking has no effect on the protocol.
  const sourceWells = orderWellsLikeLabware(settings.sourceWells, source);
  const destWells = orderWellsLikeLabware(settings.destinationWells, getDestinationLabware(settings));
  const mixInSource = toStepMix(mixOnAspirate);
  const mixInDestination = toStepMix(mixOnDispense);
  switch (path) {
    case 'single':
      // A single well is repeated to match the other side: source A1 with destinations A1, B1 and
      // C1 gives the sources A1, A1, A1. With several wells on both sides, the lists stay as they
      // are.
      return {
        commandCreatorFnName: 'transfer',
        sourceWells: sourceWells.length === 1 ? destWells.map(() => sourceWells[0]!) : sourceWells,
        destWells: destWells.length === 1 ? sourceWells.map(() => destWells[0]!) : destWells,
        mixBeforeAspirate: mixInSource,
        mixInDestination,
      };
    case 'multiAspirate':
      // Only the first destination well in labware order goes into the step.
      return {
        commandCreatorFnName: 'consolidate',
        sourceWells,
        destWell: destWells[0]!,
        mixFirstAspirate: mixInSource,
        mixInDestination,
      };
    case 'multiDispense':
      // Only the first source well goes into the step, and the mix for the destination is left
      // out. A disposal or conditioning volume of 0 stays 0, while an unset one becomes null.
      return {
        commandCreatorFnName: 'distribute',
        sourceWell: sourceWells[0]!,
        destWells,
        mixBeforeAspirate: mixInSource,
        disposalVolume: settings.disposalVolumeDispenseSettings?.volume ?? null,
        conditioningVolume: conditionAspirate ?? null,
      };
  }
}

/** Column by column, each from its first row. */
function orderWellsLikeLabware(wells: readonly string[], { ordering }: LabwareDefinition): string[] {
  // Filtering the labware's own list does the sorting: B1, A2, A1 come out as A1, B1, A2. It also
  // drops names that the labware doesn't have, and a name given twice comes out once.
  return getWellsInOrder(ordering, 't2b').filter(well => wells.includes(well));
}

function getSharedArgs(
  settings: QuickTransferSummaryState,
  invariantContext: InvariantContext,
): CompoundStepArgsBase {
  const { pipette, path, dropTipLocation, liquidClassName } = settings;
  const { submergeAspirate, submergeDispense, retractAspirate, retractDispense } = settings;
  const { touchTipAspirate, touchTipDispense } = settings;
  // With several dispenses, the place and flow rate come from the disposal volume settings and
  // `blowOutDispense` is ignored. If those settings are missing too, the location ends as null and
  // the flow rate as 0.
  const blowOut =
    path === 'multiDispense'
      ? {
          location: settings.disposalVolumeDispenseSettings?.blowOutLocation,
          flowRate: settings.disposalVolumeDispenseSettings?.flowRate,
        }
      : settings.blowOutDispense;
  // The `??` defaults apply only to missing values, so a 0 that was set is kept. Touch tip
  // likewise tests for undefined: a position of 0 still turns it on, which a plain truth test
  // would miss. Submerge and retract settings also go to `toStepDelay`, since they hold a delay of
  // their own beside speed and position.
  return {
    stepNumber: 1,
    pipette: PIPETTE_ID,
    volume: settings.volume,
    liquidClass: liquidClassName === NO_LIQUID_CLASS ? null : liquidClassName,

    sourceLabware: getSourceId(settings),
    destLabware: getDestinationId(settings),

    tipRack: getLabwareDefURI(settings.tipRack),
    changeTip: settings.changeTip,
    dropTipLocation:
      typeof dropTipLocation === 'string'
        ? dropTipLocation
        : (findDisposal(dropTipLocation, invariantContext)?.id ?? ''),
    nozzles: NOZZLE_LAYOUT_ALL,
    primaryNozzle: getDefaultPrimaryNozzle({ nozzles: NOZZLE_LAYOUT_ALL, channels: pipette.channels }),
    tipTracking: TIP_TRACKING_AUTOMATIC,
    tiprackSelected: null,
    tipsSelected: [],

    aspirateFlowRateUlSec: settings.aspirateFlowRate,
    dispenseFlowRateUlSec: settings.dispenseFlowRate,
    aspirateDelay: toStepDelay(settings.delayAspirate),
    dispenseDelay: toStepDelay(settings.delayDispense),

    aspirateXOffset: 0,
    aspirateYOffset: 0,
    aspirateZOffset: settings.tipPositionAspirate,
    aspiratePositionReference: WELL_BOTTOM,
    aspirateSubmergeSpeed: submergeAspirate?.speed ?? 0,
    aspirateSubmergeXOffset: 0,
    aspirateSubmergeYOffset: 0,
    aspirateSubmergeZOffset: submergeAspirate?.position ?? 0,
    aspirateSubmergePositionReference: submergeAspirate?.positionReference ?? WELL_BOTTOM,
    aspirateSubmergeDelay: toStepDelay(submergeAspirate),
    aspirateRetractSpeed: retractAspirate?.speed ?? 0,
    aspirateRetractXOffset: 0,
    aspirateRetractYOffset: 0,
    aspirateRetractZOffset: retractAspirate?.position ?? 0,
    aspirateRetractPositionReference: retractAspirate?.positionReference ?? WELL_BOTTOM,
    aspirateRetractDelay: toStepDelay(retractAspirate),

    dispenseXOffset: 0,
    dispenseYOffset: 0,
    dispenseZOffset: settings.tipPositionDispense,
    dispensePositionReference: WELL_BOTTOM,
    dispenseSubmergeSpeed: submergeDispense?.speed ?? 0,
    dispenseSubmergeXOffset: 0,
    dispenseSubmergeYOffset: 0,
    dispenseSubmergeZOffset: submergeDispense?.position ?? 0,
    dispenseSubmergePositionReference: submergeDispense?.positionReference ?? WELL_BOTTOM,
    dispenseSubmergeDelay: toStepDelay(submergeDispense),
    dispenseRetractSpeed: retractDispense?.speed ?? 0,
    dispenseRetractXOffset: 0,
    dispenseRetractYOffset: 0,
    dispenseRetractZOffset: retractDispense?.position ?? 0,
    dispenseRetractPositionReference: retractDispense?.positionReference ?? WELL_BOTTOM,
    dispenseRetractDelay: toStepDelay(retractDispense),

    aspirateAirGapVolume: settings.airGapAspirate ?? null,
    dispenseAirGapVolume: settings.airGapDispense ?? null,
    pushOut: settings.pushOutDispense?.volume ?? 0,

    touchTipAfterAspirate: touchTipAspirate !== undefined,
    touchTipAfterAspirateOffsetMmFromTop: touchTipAspirate ?? DEFAULT_TOUCH_TIP_OFFSET,
    touchTipAfterAspirateMmFromEdge: null,
    touchTipAfterAspirateSpeed: settings.touchTipAspirateSpeed ?? null,
    touchTipAfterDispense: touchTipDispense !== undefined,
    touchTipAfterDispenseOffsetMmFromTop: touchTipDispense ?? DEFAULT_TOUCH_TIP_OFFSET,
    touchTipAfterDispenseMmFromEdge: null,
    touchTipAfterDispenseSpeed: settings.touchTipDispenseSpeed ?? null,

    blowoutLocation: getBlowoutLocation(blowOut?.location, invariantContext),
    blowoutFlowRateUlSec: blowOut?.flowRate ?? 0,
    blowoutOffsetFromTopMm: null,
    blowoutXPosition: null,
    blowoutYPosition: null,
    blowoutPositionReference: null,

    preWetTip: settings.preWetTip,
  };
}

function getBlowoutLocation(
  location: BlowoutLocation | undefined,
  invariantContext: InvariantContext,
): string | null {
  // A named place passes through as it is and a missing one becomes null. Only a cutout needs the
  // lookup, and it gives null as well if nothing on the deck stands there.
  if (typeof location !== 'object') return location ?? null;
  return findDisposal(location, invariantContext)?.id ?? null;
}

function findDisposal(
  { cutoutId }: CutoutConfig,
  { trashBinEntities, wasteChuteEntities }: InvariantContext,
): FixtureEntity | undefined {
  // Matches by cutout id. Trash bins come first in the list, so a bin would win over a chute with
  // the same location.
  return [...Object.values(trashBinEntities), ...Object.values(wasteChuteEntities)].find(
    ({ location }) => location === cutoutId,
  );
}

function toStepMix(settings: MixSettings | undefined): StepMix | null {
  // Null tells the step not to mix. Settings that exist are passed on even if their numbers are 0.
  return settings ? { volume: settings.mixVolume, times: settings.repetitions } : null;
}

function toStepDelay(settings: DelaySettings | undefined): StepDelay | null {
  // Takes only the duration, so settings with more fields fit as well. A duration of 0 gives a
  // delay of 0 seconds, not null.
  return settings ? { seconds: settings.delayDuration } : null;
}
