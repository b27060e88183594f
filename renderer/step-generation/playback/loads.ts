/*
 * Replays the load commands of an analysis on a working robot state. Pipettes and modules are
 * entered directly through a state change, while labware, lids and lid stacks are first turned
 * into stacks and then placed. A stack lists ids from the labware itself down to what it rests on.
 * Order matters: a module must be loaded before the labware on it, since its slot is looked up in
 * the state built so far.
 */
import { MODULE_MODELS } from '#definitions/constants.ts';
import { warn } from '#definitions/log.ts';
import { getModuleType, isModuleLocation, isOnLabwareLocation } from '#definitions/modules/helpers.ts';
import { OFF_DECK } from '#definitions/protocol/stacks.ts';
import type {
  LabwareLocation,
  LoadLidStackCommand,
  LoadModuleCommand,
  RunLocationSequence,
  RunTimeCommand,
} from '#definitions/protocol/types.ts';
import { MODULE_DEFAULT_STATES } from '../robot-state/module-state.ts';
import { HOPPER, locationSequenceToStack } from '../robot-state/stacks.ts';
import type { InvariantContext, LabwareState, RobotStateAndWarnings } from '../robot-state/types.ts';
import { getStackAtLocation } from '../simulation/labware-moves.ts';
import { placeLabware } from '../simulation/labware-placement.ts';
import { changeState } from '../simulation/state-updater.ts';

/** Puts on the deck what a command of an analysis has loaded. */
export function applyLoad(
  command: RunTimeCommand,
  invariantContext: InvariantContext,
  working: RobotStateAndWarnings,
): void {
  // A load without a result has put nothing on the deck, and the cases below read ids from the
  // result.
  if (!command.result) return;
  const { pipettes, tipState, modules } = working.robotState;
  switch (command.commandType) {
    case 'loadPipette': {
      const id = command.result.pipetteId;
      const tip = { hasTip: false, tiprackURI: null };
      // Spreads the old entries into new objects, so that other pipettes keep their state. The
      // loaded one starts without a tip, even if its id was there before.
      changeState(working, {
        pipettes: { ...pipettes, [id]: { mount: command.params.mount } },
        tipState: { ...tipState, pipettes: { ...tipState.pipettes, [id]: tip } },
      });
      break;
    }
    case 'loadModule': {
      // Modules of unknown models never enter the state. Labware loaded onto one later meets the
      // missing-module check in loadLabware.
      if (!MODULE_MODELS.includes(command.params.model)) break;
      const moduleState = MODULE_DEFAULT_STATES[getModuleType(command.params.model)];
      const placement = { slot: getModuleSlot(command), moduleState };
      changeState(working, { modules: { ...modules, [command.result.moduleId]: placement } });
      break;
    }
    case 'loadLabware':
    case 'loadLid':
      loadLabware(command.result.labwareId, command.params.location, invariantContext, working);
      break;
    case 'loadLidStack':
      placeLabware(getLidStackPlacements(command, invariantContext, working), invariantContext, working);
      break;
  }
}

/** A stacker hands out its labware beside the third column, in which it is loaded. */
function getModuleSlot({ params: { model, location } }: LoadModuleCommand): string {
  // Only a 3 at the end is changed: "C3" becomes "C4".
  return getModuleType(model) === 'zevoStackerModuleType'
    ? location.slotName.replace(/3$/, '4')
    : location.slotName;
}

function loadLabware(
  labwareId: string,
  location: LabwareLocation,
  invariantContext: InvariantContext,
  working: RobotStateAndWarnings,
): void {
  const { labware, modules } = working.robotState;
  // Without its module the labware has no slot to stand in, so it is left out after the warning.
  if (isModuleLocation(location) && modules[location.moduleId] === undefined) {
    warn(`Module ${location.moduleId} not found when processing loadLabware/loadLid command. `);
    return;
  }
  const placements: Record<string, LabwareState> = {};
  // A missing parent does not stop the load, unlike a missing module: the parent is entered off
  // deck and the new labware is placed in the same call.
  if (isOnLabwareLocation(location) && labware[location.labwareId] === undefined) {
    const parent = location.labwareId;
    warn(`Parent labware ${parent} not found when processing loadLabware/loadLid command. `);
    placements[parent] = { stack: [parent, OFF_DECK] };
  }
  placements[labwareId] = { stack: [labwareId, ...getBase(location, invariantContext, working)] };
  placeLabware(placements, invariantContext, working);
}

function getBase(
  location: LabwareLocation,
  invariantContext: InvariantContext,
  { robotState }: RobotStateAndWarnings,
): string[] {
  // Labware in a hopper of a stacker in slot "C4" gets the base hopper, module id, "C4". The
  // off-deck fallback matters for lid stacks, whose path does not check first that the module
  // exists.
  return isModuleLocation(location) && location.kind === 'inStackerHopper'
    ? [HOPPER, location.moduleId, robotState.modules[location.moduleId]?.slot ?? OFF_DECK]
    : getStackAtLocation(location, invariantContext, robotState);
}

function getLidStackPlacements(
  { params, result }: LoadLidStackCommand,
  invariantContext: InvariantContext,
  working: RobotStateAndWarnings,
): Record<string, LabwareState> {
  const { labwareIds = [], stackLabwareId, stackLocationSequence, locationSequences = [] } = result ?? {};
  const { modules } = working.robotState;
  // The location in the command serves wherever the result brings no sequence.
  const base = getBase(params.location, invariantContext, working);
  const placements: Record<string, LabwareState> = {};
  if (stackLabwareId) {
    const below = stackLocationSequence && locationSequenceToStack(stackLocationSequence, modules);
    placements[stackLabwareId] = { stack: [stackLabwareId, ...(below ?? base)] };
  }
  // A sequence belongs to the labware that it begins with, or tells what the lid at its position rests on.
  const sequenceByLabware = new Map<string, RunLocationSequence>();
  for (const sequence of locationSequences) {
    const first = sequence.find(({ kind }) => kind === 'onLabware');
    // A later sequence for the same labware replaces an earlier one. Sequences that name no
    // labware stay out of the map and can be found by position only.
    if (first?.kind === 'onLabware') sequenceByLabware.set(first.labwareId, sequence);
  }
  labwareIds.forEach((id, index) => {
    // The match by id goes first, since the order of sequences need not follow that of the lids.
    const sequence = sequenceByLabware.get(id) ?? locationSequences[index];
    const stack = sequence ? locationSequenceToStack(sequence, modules) : base;
    // Avoids listing a lid twice. For lid B, a stack of lid A and "C2" becomes B, A, "C2"; for lid
    // A the same stack already begins with its own id and stays as it is.
    placements[id] = { stack: stack[0] === id ? stack : [id, ...stack] };
  });
  return placements;
}
