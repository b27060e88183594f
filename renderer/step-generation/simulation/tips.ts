/*
 * Keeps track of tips, pipette positions and loaded liquids while commands are simulated. A tip is
 * recorded in three places that have to change together: the wells of the rack, the tip state of
 * the pipette, and the pipette's own entry. Moves store the entity below the pipette, and dropping
 * in place later reads it to know where the remaining liquid goes. The nozzle layout is likewise
 * stored first and used when tips are picked up or put back.
 */
import { FIXED_TRASH_AREAS, MOVABLE_TRASH_AREAS, WASTE_CHUTE_AREAS } from '#definitions/deck/constants.ts';
import { warn } from '#definitions/log.ts';
import type { NozzleConfiguration, VolumeByWell } from '#definitions/protocol/types.ts';
import { getTrashCutoutForArea } from '../robot-state/areas.ts';
import type { InvariantContext, RobotStateAndWarnings, TipWellState } from '../robot-state/types.ts';
import { getTipWells } from './nozzles.ts';
import { dispenseUpdateLiquidState } from './pipetting.ts';
import { changePipette, changeState, type StateUpdater } from './state-updater.ts';

interface TipParams {
  pipetteId: string;
  labwareId: string;
  wellName: string;
}

/**
 * The rack check comes before any change, so a throw leaves `working` as it was. The wells are
 * worked out from the pipette's current state, so a nozzle layout has to be configured before the
 * pick-up that relies on it.
 */
export const forPickUpTip: StateUpdater<TipParams> = (params, invariantContext, working) => {
  const { pipetteId, labwareId, wellName } = params;
  const labware = invariantContext.labwareEntities[labwareId];
  if (labware !== undefined && !labware.def.parameters.isTiprack) {
    throw new Error(`forPickUpTip expected ${labwareId} to be a tiprack`);
  }
  changeTipsOfRack(labwareId, findTipWells(params, invariantContext, working), 'EMPTY', working);
  setPipetteTip(pipetteId, labwareId, working);
  changePipette(working, pipetteId, { tiprackId: labwareId, tipWell: wellName });
};

/** Puts tips back into a rack. What is in them is gone. */
export const forDropTip: StateUpdater<TipParams> = (params, invariantContext, working) => {
  const { pipetteId, labwareId, wellName } = params;
  const tipWells = findTipWells(params, invariantContext, working);
  removeTip(pipetteId, working);
  emptyChannels(pipetteId, working);
  // The pipette has lost its tips and their contents by now, whatever the target is. Only the
  // rack's wells and the new position depend on this check.
  if (!invariantContext.labwareEntities[labwareId]?.def.parameters.isTiprack) {
    warn(`forDropTip expected ${labwareId} to have definition and to be a tiprack`);
    return;
  }
  // The wells hold tips again, but used ones, hence `DIRTY` and not `CLEAN`.
  changeTipsOfRack(labwareId, tipWells, 'DIRTY', working);
  changePipette(working, pipetteId, { entityId: labwareId, wellName });
};

/** Throws tips away with all that is in them. */
export const forDropTipInPlace: StateUpdater<Pick<TipParams, 'pipetteId'>> = (
  { pipetteId },
  invariantContext,
  working,
) => {
  // The target is whatever the last move recorded, so a move to the trash has to come before this
  // command. It is undefined where that move led to no known disposal.
  const entityId = working.robotState.pipettes[pipetteId]?.entityId;
  dispenseUpdateLiquidState({ invariantContext, working, pipetteId, entityId, volume: 'all' });
  removeTip(pipetteId, working);
};

const TIP_WELL_STATES: Record<string, TipWellState> = { clean: 'CLEAN', empty: 'EMPTY', used: 'DIRTY' };

export const forSetTipState: StateUpdater<{
  labwareId: string;
  wellNames: string[];
  tipWellState?: string;
}> = ({ labwareId, wellNames, tipWellState = 'clean' }, _, working) => {
  // A word that is not in the table gives undefined, and the rack then stays as it is.
  const state = TIP_WELL_STATES[tipWellState];
  if (state !== undefined) changeTipsOfRack(labwareId, wellNames, state, working);
};

export const forConfigureNozzleLayout: StateUpdater<{
  pipetteId: string;
  configurationParams: NozzleConfiguration;
}> = ({ pipetteId, configurationParams }, _, working) => {
  // All three values are written even when undefined, so a layout without a primary nozzle clears
  // the one from the layout before.
  const { style: nozzles, primaryNozzle, backLeftNozzle } = configurationParams;
  changePipette(working, pipetteId, { nozzles, primaryNozzle, backLeftNozzle });
};

export const forMoveToWell: StateUpdater<TipParams> = ({ pipetteId, labwareId, wellName }, _, working) =>
  changePipette(working, pipetteId, { entityId: labwareId, wellName });

export const forMoveToAddressableArea: StateUpdater<{ pipetteId: string; addressableAreaName: string }> = (
  { pipetteId, addressableAreaName },
  invariantContext,
  working,
) => changePipette(working, pipetteId, { entityId: findDisposal(addressableAreaName, invariantContext) });

export const forLoadLiquid: StateUpdater<{
  labwareId: string;
  liquidId: string;
  volumeByWell: VolumeByWell;
}> = ({ labwareId, liquidId, volumeByWell }, _, working) => {
  const { liquidState } = working.robotState;
  const wells = liquidState.labware[labwareId];
  if (wells === undefined) return;
  const changed = { ...wells };
  for (const [well, volume] of Object.entries(volumeByWell)) {
    // Sets the volume of this liquid and does not add to it; other liquids in the well stay. A
    // well with 50 of liquid a that is loaded with 30 of a holds 30, and loading 20 of b then
    // leaves 30 of a and 20 of b.
    changed[well] = { ...changed[well], [liquidId]: { volume } };
  }
  const labware = { ...liquidState.labware, [labwareId]: changed };
  changeState(working, { liquidState: { ...liquidState, labware } });
};

/**
 * A waste chute area gives the first chute there is. A trash area is turned into its cutout, and
 * the bin at that cutout is the answer. Any other area gives undefined, which clears the pipette's
 * entity.
 */
function findDisposal(
  area: string,
  { wasteChuteEntities, trashBinEntities }: InvariantContext,
): string | undefined {
  if (WASTE_CHUTE_AREAS.includes(area)) return Object.keys(wasteChuteEntities)[0];
  if (!FIXED_TRASH_AREAS.includes(area) && !MOVABLE_TRASH_AREAS.includes(area)) return undefined;
  const cutout = getTrashCutoutForArea(area);
  return Object.values(trashBinEntities).find(({ location }) => location === cutout)?.id;
}

function findTipWells(
  { pipetteId, labwareId, wellName }: TipParams,
  { labwareEntities, pipetteEntities }: InvariantContext,
  { robotState }: RobotStateAndWarnings,
): string[] {
  const definition = labwareEntities[labwareId]?.def;
  const pipetteSpec = pipetteEntities[pipetteId]?.spec;
  // With no wells to change, the callers leave the rack's tips untouched.
  if (!definition?.parameters.isTiprack || !pipetteSpec) return [];
  return getTipWells(definition, wellName, pipetteSpec, robotState.pipettes[pipetteId] ?? {});
}

/**
 * Wells that are not named keep their state, and a rack without tip state is not added.
 */
function changeTipsOfRack(
  labwareId: string,
  wellNames: readonly string[],
  state: TipWellState,
  working: RobotStateAndWarnings,
): void {
  const { tipState } = working.robotState;
  const tips = tipState.tipracks[labwareId];
  if (tips === undefined) return;
  const changed = { ...tips, ...Object.fromEntries(wellNames.map(well => [well, state])) };
  changeState(working, {
    tipState: { ...tipState, tipracks: { ...tipState.tipracks, [labwareId]: changed } },
  });
}

function setPipetteTip(pipetteId: string, tiprackId: string | null, working: RobotStateAndWarnings): void {
  const { tipState } = working.robotState;
  const tip = { hasTip: tiprackId !== null, tiprackURI: tiprackId };
  changeState(working, {
    tipState: { ...tipState, pipettes: { ...tipState.pipettes, [pipetteId]: tip } },
  });
}

function removeTip(pipetteId: string, working: RobotStateAndWarnings): void {
  setPipetteTip(pipetteId, null, working);
  changePipette(working, pipetteId, { tiprackId: undefined });
}

/**
 * The channel keys stay and just their contents go: channels 0 and 1 with 50 of a liquid each
 * become two empty objects.
 */
function emptyChannels(pipetteId: string, working: RobotStateAndWarnings): void {
  const { liquidState } = working.robotState;
  const channels = liquidState.pipettes[pipetteId];
  if (channels === undefined) return;
  const emptied = Object.fromEntries(Object.keys(channels).map(channel => [channel, {}]));
  const pipettes = { ...liquidState.pipettes, [pipetteId]: emptied };
  changeState(working, { liquidState: { ...liquidState, pipettes } });
}
