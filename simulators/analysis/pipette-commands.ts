/*
 * Checks what pipettes are asked to do and follows the tip, the liquid and the working nozzles of
 * each in the robot state. Picking up a tip sets the capacity that aspirating needs, and dropping
 * it clears both tip and liquid. Places whose tips were taken are remembered across pipettes.
 * Commands that work in place share the handlers of those that name a well; without labware or a
 * well name, the checks of the well fall away.
 */
import { parseWellName } from '#definitions/labware/well-names.ts';
import { isOnLabwareLocation } from '#definitions/modules/helpers.ts';
import { getPipetteSpecsFromModel } from '#definitions/pipettes/specs.ts';
import type { GeneralCommandParams } from '#definitions/protocol/types.ts';
import { getNozzleLayout, getWellsUnder } from '#simulators/robot/commands/nozzles.ts';
import { fail } from './command-failure.ts';
import { checkPipetteCanReach } from './reach.ts';
import {
  type CommandHandlers,
  getLabware,
  getPipette,
  type PipetteState,
  type RobotState,
} from './robot-state.ts';

const TIP_RACK_ADAPTER = 'quillmark_zevo_96_tiprack_adapter';

/** Results of planned volumes are sums of fractions. */
const ROUNDING = 1e-6;

/** Commands that take up tips and liquid. */
export function createPipetteCommands(state: RobotState): CommandHandlers {
  type Params = GeneralCommandParams & { pipetteId: string };

  // Compares with null because a tip volume of 0 still means that a tip is attached.
  function getPipetteWithTip({ pipetteId }: Params): PipetteState {
    const pipette = getPipette(state, pipetteId);
    return pipette.tipVolume == null
      ? fail('TipMissing', `${pipette.specs.displayName} has no tip`)
      : pipette;
  }

  // This is the limit of the pipette for one step, whatever tip it has and whatever it already
  // holds. A missing volume counts as 0.
  function checkVolume({ volume = 0 }: Params, { specs }: PipetteState): number {
    return volume >= 0 && volume <= specs.maxVolume
      ? volume
      : fail('VolumeBeyondPipette', `${specs.displayName} can't handle ${volume} µL at once`);
  }

  /** Fails where some of the working nozzles would miss the labware, such as the last of a column from row B on. */
  function checkReach({ labwareId, wellName = '' }: Params, { specs, nozzles }: PipetteState): void {
    // The starting nozzle is the one over the named well, so the distances below are measured from
    // it.
    const first = parseWellName(nozzles.startingNozzle);
    if (labwareId == null || specs.channels === 1 || first == null) return;
    const { name, definition } = getLabware(state, labwareId);
    const { ordering } = definition;
    // An unknown or missing well gives an empty column, which counts as fitting. Unknown names are
    // already refused by checkWell, which the callers run first.
    const column = ordering.find(wells => wells.includes(wellName)) ?? [];
    const active = nozzles.activeNozzles.flatMap(nozzle => parseWellName(nozzle) ?? []);
    // Rows and columns are checked separately, on a labware area with room for 8 by 12 nozzles
    // however many wells it has.
    const fits =
      column.length === 0 ||
      (reachesWells(
        column.indexOf(wellName),
        column.length,
        8,
        active.map(({ row }) => row - first.row),
      ) &&
        reachesWells(
          ordering.indexOf(column),
          ordering.length,
          12,
          active.map(({ column }) => column - first.column),
        ));
    if (!fits) {
      fail(
        'OutOfReach',
        `With nozzle ${nozzles.startingNozzle} in ${wellName} of ${name} others miss its wells`,
      );
    }
  }

  function aspirate(params: Params) {
    const pipette = getPipetteWithTip(params);
    const volume = checkVolume(params, pipette);
    // The smaller of the two counts: a tip of 50 µL on a pipette of 1000 µL leaves a capacity of
    // 50.
    const capacity = Math.min(pipette.tipVolume ?? 0, pipette.specs.maxVolume);
    checkWell(params, state);
    checkReach(params, pipette);
    // Without the tolerance, 0.1 and then 0.2 µL would overfill a capacity of 0.3, because their
    // sum is 0.30000000000000004.
    if (pipette.volume + volume > capacity + ROUNDING) {
      fail(
        'VolumeTooLarge',
        `${pipette.specs.displayName} holds ${capacity} µL, not ${pipette.volume + volume} µL`,
      );
    }
    pipette.volume += volume;
    return { volume };
  }

  function dispense(params: Params) {
    const pipette = getPipetteWithTip(params);
    const volume = checkVolume(params, pipette);
    checkWell(params, state);
    checkReach(params, pipette);
    if (volume > pipette.volume + ROUNDING) {
      fail(
        'VolumeTooLarge',
        `${pipette.specs.displayName} holds only ${pipette.volume} µL, not ${volume} µL`,
      );
    }
    // The tolerance lets through a volume slightly above what is held, so the remainder is kept
    // from falling below zero.
    pipette.volume = Math.max(0, pipette.volume - volume);
    return { volume };
  }

  // Empties the pipette whatever it held, so no volume is checked.
  function blowOut(params: Params) {
    checkWell(params, state);
    getPipetteWithTip(params).volume = 0;
    return {};
  }

  // Names each rack place under the working nozzles by labware and well, such as "rack A1" for an
  // id of rack. Picking up and dropping both use these keys and so refer to the same places.
  function listTipPlaces({ pipetteId, labwareId, wellName = '' }: Params): string[] {
    return getWellsUnder(getPipette(state, pipetteId).nozzles, wellName).map(name => `${labwareId} ${name}`);
  }

  function dropTip(params: Params) {
    const pipette = getPipetteWithTip(params);
    checkWell(params, state);
    // Tips put back into a rack can be picked up again. Elsewhere the keys match no entry, and
    // deleting them does nothing.
    for (const place of listTipPlaces(params)) state.emptyTipPlaces.delete(place);
    pipette.tipVolume = null;
    pipette.volume = 0;
    return {};
  }

  /** 96 nozzles press a rack down so hard that it needs an adapter; into that they don't fit when only some work. */
  function checkRackAdapter({ labwareId = '' }: Params, { specs, nozzles }: PipetteState): void {
    if (specs.channels !== 96) return;
    const { name, location } = getLabware(state, labwareId);
    const beneath = isOnLabwareLocation(location) ? getLabware(state, location.labwareId).definition : null;
    const isOnAdapter = beneath?.parameters.loadName === TIP_RACK_ADAPTER;
    // Both sides have to agree: on the adapter with the full layout, or off it with a partial one.
    // Only the labware directly beneath the rack is considered.
    if (isOnAdapter === (nozzles.config === 'full')) return;
    fail(
      'RackAdapter',
      isOnAdapter
        ? `${name} has to stand without its adapter for some of the 96 nozzles`
        : `${name} has to stand on ${TIP_RACK_ADAPTER} for all 96 nozzles`,
    );
  }

  return {
    pickUpTip(params: Params) {
      const pipette = getPipette(state, params.pipetteId);
      if (pipette.tipVolume != null) fail('TipPresent', `${pipette.specs.displayName} already has a tip`);
      const well = checkWell(params, state);
      const { name, definition } = getLabware(state, params.labwareId ?? '');
      if (!definition.parameters.isTiprack)
        fail('NotATipRack', `${definition.metadata.displayName} holds no tips`);
      checkRackAdapter(params, pipette);
      const places = listTipPlaces(params);
      // A single missing tip is enough to refuse: once one nozzle has taken A1, a pickup that
      // covers A1 and its neighbours fails. Places are marked only afterwards, so a refused pickup
      // takes none.
      if (places.some(place => state.emptyTipPlaces.has(place))) {
        fail('TipPlaceEmpty', `The tips at ${params.wellName} of ${name} were taken before`);
      }
      for (const place of places) state.emptyTipPlaces.add(place);
      // In a rack, the volume of a well is that of its tip. aspirate later uses it as a limit.
      pipette.tipVolume = well?.totalLiquidVolume ?? 0;
      return { tipVolume: pipette.tipVolume, tipLength: definition.parameters.tipLength };
    },
    dropTip,
    dropTipInPlace: dropTip,
    aspirate,
    aspirateInPlace: aspirate,
    aspirateWhileTracking: aspirate,
    airGapInPlace: aspirate,
    dispense,
    dispenseInPlace: dispense,
    dispenseWhileTracking: dispense,
    blowout: blowOut,
    blowOutInPlace: blowOut,
    // Only checks the volume. It needs no tip and leaves the state as it is.
    configureForVolume(params: Params) {
      checkVolume(params, getPipette(state, params.pipetteId));
      return {};
    },
    configureNozzleLayout({ pipetteId, configurationParams }: Params) {
      const pipette = getPipette(state, pipetteId);
      const { name, channels, displayName } = pipette.specs;
      const nozzles = getNozzleLayout(channels, configurationParams);
      // Sorting makes two sets of nozzles comparable whatever their order, and the copy keeps the
      // original list unchanged.
      const toKey = (names: readonly string[]) => [...names].sort().join(', ');
      const working = toKey(nozzles.activeNozzles);
      const { maps } = getPipetteSpecsFromModel(name).validNozzleMaps;
      const isAcrossColumns = /ROW|QUADRANT/.test(configurationParams?.style ?? '');
      // Layouts by row or quadrant need 96 channels. Any layout must also match one of the
      // pipette's valid nozzle maps exactly.
      if ((isAcrossColumns && channels !== 96) || !Object.values(maps).some(map => toKey(map) === working)) {
        fail('NozzlesUnfit', `${displayName} can't pick up tips with the nozzles ${working} alone`);
      }
      // Stored only once accepted. From here on it decides which tips are taken and which wells
      // are in reach.
      pipette.nozzles = nozzles;
      return {};
    },
    // Moving needs no tip, unlike touching the well with one.
    moveToWell(params: Params) {
      checkWell(params, state);
      return {};
    },
    touchTip(params: Params) {
      checkWell(params, state);
      getPipetteWithTip(params);
      return {};
    },
  };
}

/**
 * Along one side of the labware, on which so many nozzles have room: one well may be as long as several, or a nozzle
 * may pass some. The distances are those of the working nozzles from the one over the well.
 */
function reachesWells(index: number, count: number, room: number, distances: readonly number[]): boolean {
  // Gives the first and last nozzle position over the well. With 8 positions and 4 wells, index 1
  // covers positions 2 to 3; with 16 wells, indexes 0 and 1 both lie at position 0.
  const from = Math.floor((index * room) / count);
  const to = Math.ceil(((index + 1) * room) / count) - 1;
  // Eight nozzles have distances 0 to 7. At index 1 of 8 wells the farthest reaches 1 + 7 = 8,
  // which is outside, while index 0 gives 7 and fits. Negative distances arise when the starting
  // nozzle is the last one, and then the lower end decides.
  return to + Math.min(...distances) >= 0 && from + Math.max(...distances) < room;
}

function checkWell({ pipetteId = '', labwareId, wellName }: GeneralCommandParams, state: RobotState) {
  // Commands that work in place name no well, so there is nothing to check, and null tells the
  // caller so.
  if (labwareId == null || wellName == null) return null;
  checkPipetteCanReach(labwareId, getPipette(state, pipetteId), state);
  const { name, definition } = getLabware(state, labwareId);
  return definition.wells[wellName] ?? fail('WellUnknown', `${name} has no well ${wellName}`);
}
