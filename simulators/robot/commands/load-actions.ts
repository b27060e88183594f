/*
 * Keeps the session's pipettes, labware and modules in step with what load commands say, and
 * answers with the ids by which later commands name them. Labware needs a definition first: it is
 * looked up before the session changes, so an unknown name adds nothing. A module is matched with
 * one that is attached, while loadPipette takes the name as given and relies on checkPipette
 * having run before it. An id that the command brings is kept, otherwise a random one is made.
 */
import { randomUUID } from 'node:crypto';
import type { AttachedModule } from '#contract/robot-api/hardware.ts';
import { MAGNETIC_BLOCK_MODELS, type ModuleModel } from '#definitions/constants.ts';
import type { LabwareDefinition } from '#definitions/labware/types.ts';
import { QUILLMARK_LABWARE_NAMESPACE } from '#definitions/labware/uri.ts';
import { areModulesCompatible } from '#definitions/modules/helpers.ts';
import { isNeededPipette } from '#definitions/pipettes/names.ts';
import type { LabwareLocation, PipetteMount } from '#definitions/protocol/types.ts';
import { createLabwareLibrary } from '#simulators/analysis/labware-library.ts';
import { toCutoutId } from '../hardware/deck.ts';
import type { Instruments, Mount } from '../hardware/instruments.ts';
import type { CommandActions, CommandContext, CommandParams } from './command-actions.ts';
import { CommandError } from './command-error.ts';
import { addDefinition, type Session } from './session.ts';

/**
 * The stack is labware with a definition of its own, so that the lowest lid has something to stand
 * on.
 */
const LID_STACK_LOAD_NAME = 'protocol_engine_lid_stack_object';

/** Commands that tell the robot what stands on its deck. */
export const LOAD_ACTIONS: CommandActions = {
  loadPipette({ pipetteId = randomUUID(), pipetteName: name, mount: mountName }, { session }) {
    const mount = mountName as PipetteMount;
    const pipetteName = String(name);
    // A mount holds one pipette: loading another drops the earlier entry, whose id then finds
    // nothing.
    session.pipettes = session.pipettes.filter(pipette => pipette.mount !== mount);
    session.pipettes.push({ id: pipetteId, pipetteName, mount });
    return { pipetteId };
  },

  loadLabware(params, { session }) {
    const { labwareId = randomUUID(), location = 'offDeck', displayName } = params;
    // This throws for unknown labware, so it has to come before addLabware, which may replace an
    // entry.
    const definition = findDefinition(params, session);
    addLabware(session, labwareId, definition, location, displayName);
    return { labwareId, definition };
  },

  loadLid(params, { session }) {
    const { labwareId = randomUUID(), location = 'offDeck' } = params;
    const definition = findDefinition(params, session);
    addLabware(session, labwareId, definition, location);
    return { labwareId, definition };
  },

  loadLidStack(params, { session }) {
    const { location = 'offDeck', quantity } = params;
    const definition = findDefinition(params, session);
    // Both definitions are found before anything is added, so a failure can't leave a stack
    // without its lids.
    const lidStackDefinition = findDefinition({ loadName: LID_STACK_LOAD_NAME }, session);
    const stackLabwareId = randomUUID();
    addLabware(session, stackLabwareId, lidStackDefinition, location);
    // A missing quantity becomes NaN, which Array.from takes as a length of 0: the stack is then
    // loaded without lids.
    const labwareIds = Array.from({ length: Number(quantity) }, () => randomUUID());
    for (const [index, id] of labwareIds.entries()) {
      // Each lid stands on the one before it. With three lids, index 0 finds no predecessor and
      // goes on the stack, lid 1 goes on lid 0 and lid 2 on lid 1.
      addLabware(session, id, definition, { labwareId: labwareIds[index - 1] ?? stackLabwareId });
    }
    return { stackLabwareId, labwareIds, definition, lidStackDefinition };
  },

  loadModule({ moduleId = randomUUID(), model, location }, context) {
    const { session } = context;
    const slot = location as { slotName: string };
    // Wizards load a module anew with each try.
    session.modules = session.modules.filter(({ id }) => id !== moduleId);
    // A magnetic block has no plug: the robot believes that it is there.
    const block = MAGNETIC_BLOCK_MODELS.find(name => name === model);
    // The old entry with this id has to be gone by now, because findModule passes over serial
    // numbers that the session already uses. Otherwise a second try would find its own module
    // taken.
    const module = block ? { moduleModel: block, serialNumber: '' } : findModule(model, slot, context);
    const { serialNumber, moduleModel } = module;
    session.modules.push({ id: moduleId, model: moduleModel, location: slot, serialNumber });
    return { moduleId, model: moduleModel, serialNumber: serialNumber || null };
  },
};

/** Newer pipettes stand in for older ones of their size. */
const OTHER_NAMES: Record<string, string> = {
  p20_single_gen2: 'p10_single',
  p20_multi_gen2: 'p10_multi',
  p300_single_gen2: 'p300_single',
  p300_multi_gen2: 'p300_multi',
  p1000_single_gen2: 'p1000_single',
};

/** Throws when the mount doesn't hold the pipette that a command wants there. */
export function checkPipette({ pipetteName, mount }: CommandParams, instruments: Instruments): void {
  const attached = instruments.find(mount as Mount);
  // An empty mount, an instrument that isn't ok and one that isn't a pipette all end up without a
  // name and are refused below.
  const name = attached?.ok && attached.instrumentType === 'pipette' ? attached.instrumentName : '';
  // The table works one way: an attached p300_single_gen2 serves a command that wants p300_single,
  // but an attached p300_single has no entry to stand in for anything.
  if (name === '' || !(isNeededPipette(name, String(pipetteName)) || pipetteName === OTHER_NAMES[name])) {
    throw new CommandError('PipetteNotAttachedError', `No ${pipetteName} is attached to the ${mount} mount.`);
  }
}

function findModule(
  model: unknown,
  { slotName }: { slotName: string },
  { session, modules, deck }: CommandContext,
): AttachedModule {
  // One attached module serves one loaded module, so two of the same model need two devices.
  const taken = session.modules.map(({ serialNumber }) => serialNumber);
  const fitting = modules
    .list()
    .filter(({ serialNumber }) => !taken.includes(serialNumber))
    .filter(({ moduleModel }) => areModulesCompatible(moduleModel, model as ModuleModel));
  // Of several alike it is the one that was set up in this place.
  const configured = deck.cutoutFixtures.find(({ cutoutId }) => cutoutId === toCutoutId(slotName));
  // The first fitting module is taken when the deck setup names none for this slot, or names one
  // that is in use or of the wrong model.
  const module =
    fitting.find(({ serialNumber }) => serialNumber === configured?.quillmarkModuleSerialNumber) ??
    fitting[0];
  if (module == null) {
    throw new CommandError('ModuleNotAttachedError', `No available ${model} is attached.`, {
      errorCode: '3010',
    });
  }
  return module;
}

export function findDefinition(params: CommandParams, session: Session): LabwareDefinition {
  const { loadName, namespace, version } = params;
  // Null stands for a namespace or version that the command leaves open.
  const query = {
    loadName: String(loadName),
    namespace: typeof namespace === 'string' ? namespace : null,
    version: typeof version === 'number' ? version : null,
  };
  // The library is built anew from the session on each call, so definitions added since the last
  // one count too.
  const definition = createLabwareLibrary([...session.definitions.values()])(query);
  if (definition == null) {
    // Without a version the text ends in a slash, since join writes undefined as nothing.
    const uri = [query.namespace ?? QUILLMARK_LABWARE_NAMESPACE, loadName, version].join('/');
    throw new CommandError('LabwareDefinitionDoesNotExistError', `There is no labware ${uri}.`);
  }
  return definition;
}

function addLabware(
  session: Session,
  id: string,
  definition: LabwareDefinition,
  location: LabwareLocation,
  displayName?: unknown,
): void {
  // Loading under an id in use replaces that labware. Whatever stands on it names it by id and so
  // rests on the new one.
  session.labware = session.labware.filter(labware => labware.id !== id);
  // The stored URI is the key with which moveToWell later finds the wells in the session's
  // definitions.
  session.labware.push({
    id,
    loadName: definition.parameters.loadName,
    definitionUri: addDefinition(session, definition),
    location,
    ...(typeof displayName === 'string' && { displayName }),
  });
}
