/*
 * Builds the lists of robot commands that a position check is made of; nothing is sent from here.
 * The protocol's contents have to be loaded first, because later commands name labware, modules
 * and pipettes by the protocol's ids. The blocks for one place make the module beneath ready,
 * record the labware's moves onto and off the deck, and bring the probe above a well.
 */
import { type CreateCommand, toCommand as command, type MotorAxis } from '#contract/robot-api/commands.ts';
import type { OffsetLocationDetails } from '#core/store/position-check/state.ts';
import {
  ABSORBANCE_READER_TYPE,
  HEATERSHAKER_MODULE_TYPE,
  type ModuleType,
  THERMOCYCLER_MODULE_TYPE,
} from '#definitions/constants.ts';
import { ORIGIN_POINT, type Point } from '#definitions/geometry/point.ts';
import { splitLabwareDefUri } from '#definitions/labware/uri.ts';
import { getModuleType } from '#definitions/modules/helpers.ts';
import type {
  CompletedProtocolAnalysis,
  LabwareLocation,
  LoadedPipette,
  RunTimeCommand,
} from '#definitions/protocol/types.ts';

/** Millimetres from the probe to the top of a well when the user begins to measure. */
const LPC_PROBE_CLEARANCE = 44.5;

type Pipette = Pick<LoadedPipette, 'id' | 'mount'> | null;

// --- What the protocol has ---

/** Brings what the protocol loads into a new run, under the same ids. Labware comes onto the deck when it is measured. */
export function loadProtocolContents({ commands }: CompletedProtocolAnalysis): CreateCommand[] {
  // Labware that a stacker hands out is taken from the results of its retrievals, and is added
  // after the repeated loads.
  return [...commands.flatMap(repeatLoad), ...commands.flatMap(loadRetrievedLabware)];
}

function repeatLoad({ commandType, params, result }: RunTimeCommand): CreateCommand[] {
  switch (commandType) {
    case 'loadPipette':
      return [command(commandType, { ...params, ...(result && { pipetteId: result.pipetteId }) })];
    case 'loadModule':
      return [command(commandType, { ...params, ...(result && { moduleId: result.moduleId }) })];
    case 'loadLabware': {
      const id = result && { labwareId: result.labwareId };
      // The location comes last so that it replaces the one in `params`: a plate loaded in C2
      // begins off the deck. Without a result no id is added, as spreading undefined adds nothing.
      return [command(commandType, { ...params, ...id, location: 'offDeck' })];
    }
    default:
      return [];
  }
}

function loadRetrievedLabware(retrieval: RunTimeCommand): CreateCommand[] {
  if (retrieval.commandType !== 'zevoStacker/retrieve' || !retrieval.result) return [];
  const { labwareId, primaryLabwareURI, adapterId, adapterLabwareURI } = retrieval.result;
  // Gives nothing unless both id and URI are there, so a retrieval without an adapter loads just
  // the labware.
  const load = (id: string | null | undefined, uri: string | null | undefined) =>
    id && uri
      ? [command('loadLabware', { labwareId: id, ...splitLabwareDefUri(uri), location: 'offDeck' })]
      : [];
  return [...load(labwareId, primaryLabwareURI), ...load(adapterId, adapterLabwareURI)];
}

/**
 * Compares types, not models, so that different models of one type get the same commands. They
 * come module by module, in the analysis's order.
 */
function forModules(
  { modules }: CompletedProtocolAnalysis,
  moduleType: ModuleType,
  build: (params: { moduleId: string }) => CreateCommand[],
): CreateCommand[] {
  return modules
    .filter(({ model }) => getModuleType(model) === moduleType)
    .flatMap(({ id }) => build({ moduleId: id }));
}

/** Makes room for labware on every module. */
export function prepareProtocolModules(analysis: CompletedProtocolAnalysis): CreateCommand[] {
  // Each absorbance reader gets a homing right before its lid is opened: two readers give home,
  // open, home, open. The latches of heater-shakers are closed last.
  return [
    ...forModules(analysis, THERMOCYCLER_MODULE_TYPE, params => [command('thermocycler/openLid', params)]),
    ...forModules(analysis, ABSORBANCE_READER_TYPE, params => [
      HOME,
      command('absorbanceReader/openLid', params),
    ]),
    ...closeAllLatches(analysis),
  ];
}

export function closeAllLatches(analysis: CompletedProtocolAnalysis): CreateCommand[] {
  return forModules(analysis, HEATERSHAKER_MODULE_TYPE, params => [
    command('heaterShaker/closeLabwareLatch', params),
  ]);
}

// --- Moving ---

export const HOME = command('home', {});

/**
 * Both Z axes come before x and y, so that the mounts are raised before anything moves sideways.
 */
export const RETRACT_ALL_AND_HOME: readonly CreateCommand[] = [
  ...(['leftZ', 'rightZ', 'x', 'y'] as const).map(axis => command('retractAxis', { axis })),
  HOME,
];

function getMountAxis(pipette: Pipette): MotorAxis {
  return pipette?.mount === 'left' ? 'leftZ' : 'rightZ';
}

export function moveToMaintenancePosition(pipette: Pipette): CreateCommand {
  return command('calibration/moveToMaintenancePosition', { mount: pipette?.mount ?? 'left' });
}

export function checkProbe(pipette: Pipette): CreateCommand[] {
  return [
    command('verifyTipPresence', {
      pipetteId: pipette?.id ?? '',
      expectedState: 'present',
      followSingularSensor: 'primary',
    }),
    command('home', { axes: [getMountAxis(pipette), 'x', 'y'] }),
  ];
}

/**
 * One command for each axis, the pipette's Z first, so that it is raised before x and y move.
 */
export function retractMount(pipette: Pipette): CreateCommand[] {
  return ([getMountAxis(pipette), 'x', 'y'] as const).map(axis => command('retractAxis', { axis }));
}

/** Above the first well, by the offset that is known so far. */
export function approachWithProbe(
  { labwareId }: OffsetLocationDetails,
  pipetteId: string,
  startingVector: Point | null,
): CreateCommand {
  // No offset yet counts as zero, which leaves the probe 44.5 mm above the top of the well; with a
  // z of -0.5 it stops at 44.
  const { x, y, z } = startingVector ?? ORIGIN_POINT;
  return command('moveToWell', {
    pipetteId,
    labwareId,
    wellName: 'A1',
    wellLocation: { origin: 'top', offset: { x, y, z: z + LPC_PROBE_CLEARANCE } },
  });
}

export function savePosition(pipetteId: string): CreateCommand {
  return command('savePosition', { pipetteId });
}

export function moveRelative(pipetteId: string, axis: keyof Point, distance: number): CreateCommand {
  return command('moveRelative', { pipetteId, distance, axis });
}

// --- One place ---

function findModuleBeneath(location: OffsetLocationDetails): { type: ModuleType; moduleId: string } | null {
  // The default offset belongs to no place, so it has no module beneath. Elsewhere both the id and
  // the model are needed.
  if (location.kind === 'default') return null;
  const { closestBeneathModuleId: moduleId, closestBeneathModuleModel: model } = location;
  return moduleId && model ? { type: getModuleType(model), moduleId } : null;
}

/** Lets labware be put onto the module there, or taken from it. */
export function prepareModuleBeneath(location: OffsetLocationDetails): CreateCommand[] {
  const module = findModuleBeneath(location);
  // The empty id is never sent: without a module the switch ends in `default`.
  const params = { moduleId: module?.moduleId ?? '' };
  switch (module?.type) {
    case THERMOCYCLER_MODULE_TYPE:
      return [command('thermocycler/openLid', params)];
    case HEATERSHAKER_MODULE_TYPE:
      // The latch is closed and the shaker stopped before the latch opens, so that it isn't opened
      // while the module still shakes.
      return [
        command('heaterShaker/closeLabwareLatch', params),
        command('heaterShaker/deactivateShaker', params),
        command('heaterShaker/openLabwareLatch', params),
      ];
    default:
      return [];
  }
}

export function releaseLatchBeneath(location: OffsetLocationDetails): CreateCommand[] {
  const module = findModuleBeneath(location);
  return module?.type === HEATERSHAKER_MODULE_TYPE
    ? [command('heaterShaker/openLabwareLatch', { moduleId: module.moduleId })]
    : [];
}

/** The user moves it; the robot has to know. */
function moveByHand(labwareId: string, newLocation: LabwareLocation): CreateCommand {
  return command('moveLabware', { labwareId, newLocation, strategy: 'manualMoveWithoutPause' });
}

/**
 * The stack is listed from the bottom up, and each labware goes onto the item before it. A module,
 * an adapter and a plate give two moves: the adapter onto the module's id, then the plate onto the
 * adapter's. Without the module, the adapter goes to the addressable area itself. The order
 * matters because a support has to be in place before something is put on it.
 */
export function placeStack({
  lwModOnlyStackupDetails: stack,
  addressableAreaName,
}: OffsetLocationDetails): CreateCommand[] {
  return stack.flatMap((item, index) => {
    // A module gets no move of its own but still counts as the support of the next item.
    if (item.kind !== 'labware') return [];
    const beneath = stack[index - 1];
    if (beneath === undefined) return [moveByHand(item.id, { addressableAreaName })];
    const support = beneath.kind === 'module' ? { moduleId: beneath.id } : { labwareId: beneath.id };
    return [moveByHand(item.id, support)];
  });
}

/**
 * The top goes first, in reverse of `placeStack`, so that no labware is taken away from under
 * another. The given stack keeps its order, as `filter` and `map` make new arrays.
 */
export function clearStack({ lwModOnlyStackupDetails: stack }: OffsetLocationDetails): CreateCommand[] {
  return stack
    .filter(({ kind }) => kind === 'labware')
    .map(({ id }) => moveByHand(id, 'offDeck'))
    .reverse();
}
