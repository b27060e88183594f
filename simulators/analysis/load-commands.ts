/*
 * Supplies the handlers that enter labware, lids, pipettes and modules into the robot state, check
 * liquids, and move labware. A handler resolves and checks the request before it makes its entry,
 * and later commands refer to that entry by its id. Some handlers also write resolved locations or
 * names back into the params they receive, so the command object itself changes. The helpers at
 * the end find definitions and translate pipette names and module slots.
 */
import {
  HEATERSHAKER_MODULE_TYPE,
  LEFT,
  MODULE_MODELS,
  type ModuleModel,
  QM2_DECK_ID,
  QM3_DECK_ID,
  QM3_ROBOT_TYPE,
  RIGHT,
} from '#definitions/constants.ts';
import { getDeckDefFromRobotType, getModuleAddressableAreas } from '#definitions/deck/lookups.ts';
import { isLidDefinition } from '#definitions/labware/properties.ts';
import type { LabwareDefinition } from '#definitions/labware/types.ts';
import { getModuleDefinition, getModuleType, isOnLabwareLocation } from '#definitions/modules/helpers.ts';
import { getPipetteNameSpecs, isZevoPipette } from '#definitions/pipettes/names.ts';
import type {
  LoadLabwareParams,
  LoadLidParams,
  LoadLidStackParams,
  LoadLiquidParams,
  LoadModuleParams,
  LoadPipetteParams,
  MoveLabwareParams,
} from '#definitions/protocol/types.ts';
import { getNozzleLayout } from '#simulators/robot/commands/nozzles.ts';
import { fail } from './command-failure.ts';
import {
  checkFitsOnto,
  checkIsFree,
  getLocationSequence,
  getSlots,
  toPlace,
  toSlotName,
} from './deck-places.ts';
import type { LabwareQuery } from './labware-library.ts';
import { checkGripperCanReach, checkIsOpen } from './reach.ts';
import { addLabware, type CommandHandlers, getLabware, type RobotState } from './robot-state.ts';

/**
 * Looked up like other labware, so loadLidStack fails if the library has no definition of this
 * name.
 */
const LID_STACK_LOAD_NAME = 'protocol_engine_lid_stack_object';

/** Commands that put something on the deck or move it there. */
export function createLoadCommands(state: RobotState): CommandHandlers {
  return {
    loadLabware(params: LoadLabwareParams) {
      const definition = findDefinition(state, params);
      // The resolved place replaces the requested one in the command, so the checks below and
      // later readers of the params see the same location.
      params.location = toPlace(params.location, state);
      checkIsFree(params.location, state);
      checkFitsOnto(params.location, definition, state);
      const locationSequence = getLocationSequence(params.location, state);
      const labwareId = addLabware(state, definition, params.location, params);
      return { labwareId, definition, locationSequence };
    },

    loadLid(params: LoadLidParams) {
      const definition = findDefinition(state, params);
      checkIsFree(params.location, state);
      checkFitsOnto(params.location, definition, state);
      const locationSequence = getLocationSequence(params.location, state);
      const labwareId = addLabware(state, definition, params.location, params);
      // The labware beneath keeps the id of its lid. moveLabware has to maintain this link when
      // the lid goes elsewhere.
      getLabware(state, params.location.labwareId).lidId = labwareId;
      return { labwareId, definition, locationSequence };
    },

    loadLidStack(params: LoadLidStackParams) {
      const definition = findDefinition(state, params);
      const lidStackDefinition = findDefinition(state, { loadName: LID_STACK_LOAD_NAME });
      const { metadata, stackLimit = 1 } = definition;
      // A definition without a stack limit allows one lid, so a quantity of 2 fails for it.
      if (params.quantity > stackLimit) {
        fail('StackTooHigh', `No more than ${stackLimit} of ${metadata.displayName} fit into one stack`);
      }
      params.location = toPlace(params.location, state);
      checkIsFree(params.location, state);
      const stackLocationSequence = getLocationSequence(params.location, state);
      // The stack is an entry of its own, on which the lowest lid stands. Only this entry is
      // placed at the requested location.
      const stackLabwareId = addLabware(state, lidStackDefinition, params.location);
      const labwareIds: string[] = [];
      const locationSequences = [];
      for (let lid = 0; lid < params.quantity; lid++) {
        // The first lid refers to the stack and each later one to the lid before it: the third of
        // three lids stands on the id of the second. Each lid therefore has to be added before the
        // next location is formed.
        const location = { labwareId: labwareIds.at(-1) ?? stackLabwareId };
        locationSequences.push(getLocationSequence(location, state));
        labwareIds.push(addLabware(state, definition, location));
      }
      return {
        definition,
        lidStackDefinition,
        labwareIds,
        stackLabwareId,
        stackLocationSequence,
        locationSequences,
      };
    },

    loadPipette(params: LoadPipetteParams) {
      const specs = getPipetteNameSpecs(toPipetteName(params.pipetteName));
      if (specs == null) return fail('PipetteUnknown', `There is no pipette ${params.pipetteName}`);
      // Comparing the two booleans refuses both mismatches: a Zevo pipette on another robot and
      // another pipette on the QM3.
      if (isZevoPipette(specs.name) !== (state.robotType === QM3_ROBOT_TYPE)) {
        fail('PipetteUnknown', `${specs.displayName} does not fit this robot`);
      }
      if (params.mount !== LEFT && params.mount !== RIGHT)
        fail('MountUnknown', `There is no ${params.mount} mount`);
      // A pipette with 96 channels needs both mounts, but its entry in the state names just one.
      const mounts = specs.channels === 96 ? ['left', 'right'] : [params.mount];
      // That is why an attached pipette with 96 channels conflicts with a request for either
      // mount, whichever mount its entry names.
      const attached = [...state.pipettes.values()].find(
        ({ mount, specs: other }) => mounts.includes(mount) || other.channels === 96,
      );
      if (attached != null)
        fail('MountOccupied', `The ${attached.mount} mount already holds ${attached.specs.displayName}`);

      // Replaces spellings such as zevo_8channel_1000 in the command by the name from the specs.
      params.pipetteName = specs.name;
      const { pipetteId: id = state.newId('pipette'), mount } = params;
      const nozzles = getNozzleLayout(specs.channels);
      // A tip volume of null means that no tip is attached, which the pipette commands test for.
      // The other volume is the liquid held at the moment.
      state.pipettes.set(id, { id, specs, mount, tipVolume: null, volume: 0, nozzles });
      return { pipetteId: id };
    },

    loadModule(params: LoadModuleParams) {
      const { model } = params;
      if (!MODULE_MODELS.includes(model)) fail('ModuleUnknown', `There is no module ${model}`);
      const deckId = state.robotType === QM3_ROBOT_TYPE ? QM3_DECK_ID : QM2_DECK_ID;
      if (getModuleDefinition(model).incompatibleWithDecks.includes(deckId)) {
        fail('ModuleDoesNotFit', `${model} does not fit this robot`);
      }
      const location = { slotName: toModuleSlot(params, state) };
      const { moduleId: id = state.newId('module') } = params;
      const module = { id, model, location, serialNumber: `simulated-${id}` };
      // The module's location names one slot, but getSlots may give several, and each has to be
      // free before the module enters the state.
      for (const slotName of getSlots(module, state.robotType)) checkIsFree({ slotName }, state);
      params.location = location;
      state.modules.set(id, module);
      // Latches are open until the protocol closes them, lids are closed.
      if (getModuleType(model) === HEATERSHAKER_MODULE_TYPE) state.openModules.add(id);
      return { moduleId: id, model, serialNumber: module.serialNumber };
    },

    loadLiquid({ labwareId, liquidId, volumeByWell }: LoadLiquidParams) {
      const { name, definition } = getLabware(state, labwareId);
      // EMPTY is accepted without an entry among the liquids of the protocol.
      if (liquidId !== 'EMPTY' && !state.liquids.some(({ id }) => id === liquidId)) {
        fail('LiquidUnknown', `No liquid with the id ${liquidId} is defined`);
      }
      // The volumes are compared with the wells one by one and are not stored in the state.
      for (const [wellName, volume] of Object.entries(volumeByWell)) {
        const well = definition.wells[wellName];
        if (well == null) return fail('WellUnknown', `${name} has no well ${wellName}`);
        if (volume > well.totalLiquidVolume) {
          fail('WellTooSmall', `${volume} µL do not fit into ${wellName} of ${name}`);
        }
      }
      return {};
    },

    moveLabware(params: MoveLabwareParams) {
      const labware = getLabware(state, params.labwareId);
      if (params.strategy === 'usingGripper' && state.robotType !== QM3_ROBOT_TYPE) {
        fail('GripperMissing', 'This robot has no gripper');
      }
      params.newLocation = toPlace(params.newLocation, state);
      checkIsFree(params.newLocation, state);
      checkFitsOnto(params.newLocation, labware.definition, state);
      // A move needs access at both ends. Closed modules matter however the labware is moved, the
      // reach of the gripper only when it does the work.
      for (const place of [labware.location, params.newLocation]) {
        checkIsOpen(place, state);
        if (params.strategy === 'usingGripper') checkGripperCanReach(place, state);
      }
      // Has to be taken before the location changes further down, or it would describe the
      // destination.
      const originLocationSequence = getLocationSequence(labware.location, state);
      const destination = getLocationSequence(params.newLocation, state);
      // The destination lists the labware on which the new place rests. Moving A onto B while B
      // stands on A finds A in that list; without the check the two locations would refer to each
      // other in a circle.
      if (destination.some(part => part.kind === 'onLabware' && part.labwareId === labware.id)) {
        fail('LabwareDoesNotFit', `${labware.name} can't stand on itself`);
      }
      // A lid that leaves its labware must no longer be named there. This has to happen before the
      // new link is set below, because the loop would erase that one as well.
      for (const beneath of state.labware.values()) {
        if (beneath.lidId === labware.id) beneath.lidId = undefined;
      }
      labware.location = params.newLocation;
      // Labware may also be moved onto other labware without being a lid, and then it must not be
      // entered as one.
      if (isLidDefinition(labware.definition) && isOnLabwareLocation(params.newLocation)) {
        getLabware(state, params.newLocation.labwareId).lidId = labware.id;
      }
      return {
        originLocationSequence,
        immediateDestinationLocationSequence: destination,
        eventualDestinationLocationSequence: destination,
      };
    },
  };
}

/** Protocols may bring a definition of their own. */
export function findDefinition(
  { findLabware }: RobotState,
  query: LabwareQuery & { definition?: unknown },
): LabwareDefinition {
  // A definition that comes with the query is used unchecked, and the name, namespace and version
  // beside it are ignored.
  if (query.definition != null) return query.definition as LabwareDefinition;
  const { loadName, namespace, version } = query;
  // Serves only the message. Parts that are not given are left out, so a load name x with version
  // 2 reads "x/2".
  const name = [namespace, loadName, version].filter(part => part != null).join('/');
  return findLabware(query) ?? fail('LabwareUnknown', `There is no labware ${name}`);
}

/** Python protocols also call a pipette "zevo_8channel_1000". */
function toPipetteName(name: string): string {
  // For other names exec returns null, the empty array leaves channels undefined, and the name is
  // returned unchanged.
  const [, channels, volume] = /^zevo_(1|8|96)channel_(\d+)$/.exec(name) ?? [];
  if (channels == null) return name;
  // So zevo_8channel_1000 becomes p1000_multi_zevo, zevo_1channel_50 becomes p50_single_zevo and
  // zevo_96channel_1000 becomes p1000_96.
  return channels === '96' ? `p${volume}_96` : `p${volume}_${channels === '8' ? 'multi' : 'single'}_zevo`;
}

/**
 * Returns the slot in which the module is recorded. Other modules need a location, while a
 * thermocycler without one gets a default slot that depends on the robot.
 */
function toModuleSlot(
  { model, location }: { model: ModuleModel; location?: { slotName: string } },
  state: RobotState,
) {
  const isNewer = state.robotType === QM3_ROBOT_TYPE;
  const isThermocycler = model.startsWith('thermocycler');
  if (location == null) {
    if (!isThermocycler) return fail('SlotMissing', `Say in which slot ${model} stands`);
    return isNewer ? 'B1' : '7';
  }
  // A stacker reaches into the fourth column but stands in the third.
  const slotName = toSlotName(location.slotName, state.robotType).replace(/^([A-D])4$/, '$13');
  // At this point D4 has become D3. On the QM3 a module fits where the deck definition gives at
  // least one addressable area for it in that slot; for the other robot this check is skipped.
  const fits =
    !isNewer ||
    getModuleAddressableAreas(model, slotName, getDeckDefFromRobotType(QM3_ROBOT_TYPE)).length > 0;
  return fits ? slotName : fail('ModuleDoesNotFit', `${model} does not fit into slot ${slotName}`);
}
