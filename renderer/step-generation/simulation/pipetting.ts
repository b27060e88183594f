/*
 * Tracks liquid and air as pipettes draw it from wells and let it go into wells, trash bins or
 * waste chutes. Each command first records where the pipette now stands, if it names a labware,
 * and then works from that recorded place, so commands in place take the same path. The active
 * nozzles and the labware's layout decide which well lies under which tip. Changed contents are
 * built in copies and stored together at the end. Air is kept in the tips as an entry beside the
 * liquids, under the key AIR.
 */
import { warn } from '#definitions/log.ts';
import { aspirateFromPristineWell, aspirateMoreThanWellContents } from '../core/warnings.ts';
import {
  AIR,
  type InvariantContext,
  type LiquidContents,
  type LiquidState,
  type PipetteState,
  type RobotStateAndWarnings,
} from '../robot-state/types.ts';
import { getLiquidTotal, mergeLiquid, splitLiquid } from './liquids.ts';
import { getActiveChannelCount, getFirstTipWell, getWellsForTips } from './nozzles.ts';
import { changePipette, changeState, type StateUpdater } from './state-updater.ts';

interface PipettingParams {
  pipetteId: string;
  /**
   * Per tip, not for the whole pipette.
   */
  volume: number;
  /** Both are absent when the pipette works where it stands. */
  labwareId?: string;
  wellName?: string;
}

type LiquidsByKey = Record<string, LiquidContents>;

export const forAspirate: StateUpdater<PipettingParams> = (params, invariantContext, working) => {
  const { pipetteId, volume } = params;
  moveToTarget(params, working);
  // Read after the move, because the lines below take the labware and well from the pipette's
  // recorded position.
  const { pipettes, liquidState } = working.robotState;
  const { entityId = '', wellName = '' } = pipettes[pipetteId] ?? {};
  const wells = liquidState.labware[entityId];
  const channels = liquidState.pipettes[pipetteId];
  if (wells === undefined || channels === undefined) return;

  const changedWells = { ...wells };
  const changedChannels = { ...channels };
  const wellsForTips = findWellsForTips(invariantContext, working, pipetteId, entityId, wellName);
  // Tips over one well are handled together, so that they share what it holds and at most one
  // warning arises per well.
  for (const [name, tips] of groupTipsByWell(wellsForTips)) {
    const contents = wells[name] ?? {};
    const total = getLiquidTotal(contents);
    // Eight tips drawing 50 each from one reservoir well want 400. If it holds 200, each tip gets
    // 200 / 8 = 25 of liquid and the other 25 as air, which keeps the drawn volume at 50.
    const wanted = volume * tips.length;
    const isShort = wanted > total;
    // A well without any entries was never filled, and gets its own warning instead of the one for
    // too little liquid.
    if (Object.keys(contents).length === 0) working.warnings.push(aspirateFromPristineWell());
    else if (isShort) working.warnings.push(aspirateMoreThanWellContents());

    const perTip = isShort ? total / tips.length : volume;
    const portion = splitLiquid(perTip, contents).dest;
    if (isShort) portion[AIR] = { volume: volume - perTip };
    for (const tip of tips) changedChannels[tip] = mergeLiquid(channels[tip] ?? {}, portion);
    changedWells[name] = splitLiquid(wanted, contents).source;
  }
  changeLiquids(working, {
    labware: { ...liquidState.labware, [entityId]: changedWells },
    pipettes: { ...liquidState.pipettes, [pipetteId]: changedChannels },
  });
};

export const forDispense: StateUpdater<PipettingParams> = (params, invariantContext, working) => {
  const { pipetteId, volume } = params;
  moveToTarget(params, working);
  // Must be read before the dispense changes the tips. The first channel speaks for all of them,
  // and an AIR entry of 0 counts as no air. If there was air, all active channels lose it below,
  // however small the dispensed volume.
  const hadAir = (working.robotState.liquidState.pipettes[pipetteId]?.[0]?.[AIR]?.volume ?? 0) > 0;
  const { entityId, wellName } = working.robotState.pipettes[pipetteId] ?? {};
  dispenseUpdateLiquidState({ invariantContext, working, pipetteId, entityId, wellName, volume });
  if (hadAir) {
    changeActiveChannels(pipetteId, invariantContext, working, contents => ({
      ...contents,
      [AIR]: { volume: 0 },
    }));
  }
};

export const forAirGapInPlace: StateUpdater<PipettingParams> = (
  { pipetteId, volume },
  invariantContext,
  working,
) =>
  changeActiveChannels(pipetteId, invariantContext, working, contents =>
    mergeLiquid(contents, { [AIR]: { volume } }),
  );

/** Also in place. */
export const forBlowout: StateUpdater<Omit<PipettingParams, 'volume'>> = (
  params,
  invariantContext,
  working,
) => {
  const { pipetteId } = params;
  moveToTarget(params, working);
  const { entityId, wellName } = working.robotState.pipettes[pipetteId] ?? {};
  dispenseUpdateLiquidState({ invariantContext, working, pipetteId, entityId, wellName, volume: 'all' });
};

/** Moves liquid out of a pipette into a well, a trash bin or a waste chute; elsewhere it is lost. */
export function dispenseUpdateLiquidState({
  invariantContext,
  working,
  pipetteId,
  entityId = '',
  wellName,
  volume,
}: {
  invariantContext: InvariantContext;
  working: RobotStateAndWarnings;
  pipetteId: string;
  entityId?: string;
  wellName?: string;
  volume: number | 'all';
}): void {
  const { liquidState } = working.robotState;
  const channels = liquidState.pipettes[pipetteId];
  if (channels === undefined) return;

  const left: LiquidsByKey = {};
  const portions: LiquidContents[] = [];
  // Integer keys are listed in ascending order, so with channels numbered from 0 without gaps the
  // position in portions equals the tip's index, on which the merge into wells relies.
  for (const [channel, contents] of Object.entries(channels)) {
    const { source, dest } = volume === 'all' ? emptyTip(contents) : splitLiquid(volume, contents);
    left[channel] = source;
    portions.push(dest);
  }
  const pipettes = { ...liquidState.pipettes, [pipetteId]: left };
  const wells = liquidState.labware[entityId];

  if (wells !== undefined && wellName) {
    const changed = { ...wells };
    const wellsForTips = findWellsForTips(invariantContext, working, pipetteId, entityId, wellName);
    // Each merge reads from changed, not from wells, so that tips over the same well add up: eight
    // tips of 50 leave 400 in a reservoir well.
    wellsForTips.forEach((name, tip) => {
      changed[name] = mergeLiquid(changed[name] ?? {}, withoutAir(portions[tip] ?? {}));
    });
    changeLiquids(working, { pipettes, labware: { ...liquidState.labware, [entityId]: changed } });
  } else if (entityId in liquidState.trashBins) {
    changeLiquids(working, { pipettes, trashBins: dispose(liquidState.trashBins, entityId, portions) });
  } else if (entityId in liquidState.wasteChute) {
    changeLiquids(working, { pipettes, wasteChute: dispose(liquidState.wasteChute, entityId, portions) });
  } else {
    // The tips are emptied all the same; the portions just go nowhere.
    warn(`expected to merge liquid to a single well with sourceId ${entityId}`);
    changeLiquids(working, { pipettes });
  }
}

/**
 * A tip with a total of 0 hands over nothing, which keeps its zero-volume entries out of the well.
 */
function emptyTip(contents: LiquidContents): { source: LiquidContents; dest: LiquidContents } {
  return { source: {}, dest: getLiquidTotal(contents) > 0 ? contents : {} };
}

/** Air leaves a well at once; else the next tip would draw it in. */
function withoutAir({ [AIR]: _, ...liquids }: LiquidContents): LiquidContents {
  return liquids;
}

function dispose(places: LiquidsByKey, id: string, portions: readonly LiquidContents[]): LiquidsByKey {
  return { ...places, [id]: portions.reduce(mergeLiquid, places[id] ?? {}) };
}

/**
 * The labware decides: a well name without a labware id is ignored.
 */
function moveToTarget(
  { pipetteId, labwareId, wellName }: Omit<PipettingParams, 'volume'>,
  working: RobotStateAndWarnings,
): void {
  if (labwareId !== undefined) changePipette(working, pipetteId, { entityId: labwareId, wellName });
}

function findWellsForTips(
  { pipetteEntities, labwareEntities }: InvariantContext,
  { robotState }: RobotStateAndWarnings,
  pipetteId: string,
  labwareId: string,
  wellName: string,
): readonly string[] {
  const pipetteSpec = pipetteEntities[pipetteId]?.spec;
  const pipette: PipetteState | undefined = robotState.pipettes[pipetteId];
  const definition = labwareEntities[labwareId]?.def;
  if (!pipetteSpec || !pipette || !definition) return [];
  // The count comes first, since the step back to the first tip depends on it. Four tips of a
  // partial column with the front nozzle as primary, sent to H1 of a plate with 8 rows, start
  // three wells further back, at E1.
  const count = getActiveChannelCount({ pipetteSpec, ...pipette });
  const firstWell = getFirstTipWell(definition, wellName, count, pipette);
  return getWellsForTips(count, definition, firstWell).wellsForTips;
}

/**
 * A1, A1, A2 becomes A1 with tips 0 and 1, and A2 with tip 2.
 */
function groupTipsByWell(wellsForTips: readonly string[]): Map<string, number[]> {
  const tipsByWell = new Map<string, number[]>();
  wellsForTips.forEach((well, tip) => {
    const tips = tipsByWell.get(well);
    if (tips) tips.push(tip);
    else tipsByWell.set(well, [tip]);
  });
  return tipsByWell;
}

function changeActiveChannels(
  pipetteId: string,
  { pipetteEntities }: InvariantContext,
  working: RobotStateAndWarnings,
  change: (contents: LiquidContents) => LiquidContents,
): void {
  const { pipettes, liquidState } = working.robotState;
  const pipetteSpec = pipetteEntities[pipetteId]?.spec;
  const channels = liquidState.pipettes[pipetteId];
  if (!pipetteSpec || !channels) return;
  const changed = { ...channels };
  // Active channels are taken to be the first ones: with a single nozzle only channel 0 changes,
  // and the others keep their contents.
  const count = getActiveChannelCount({ pipetteSpec, ...pipettes[pipetteId] });
  for (let channel = 0; channel < count; channel++) changed[channel] = change(changed[channel] ?? {});
  changeLiquids(working, { pipettes: { ...liquidState.pipettes, [pipetteId]: changed } });
}

/**
 * Merges one level deep, so a caller has to pass a complete map of pipettes, labware or bins, with
 * the untouched entries copied in.
 */
function changeLiquids(working: RobotStateAndWarnings, changes: Partial<LiquidState>): void {
  changeState(working, { liquidState: { ...working.robotState.liquidState, ...changes } });
}
