/*
 * Turns the entities of a protocol and their places on the deck into Python statements that load
 * them. Places come from stacks, which begin with the labware itself and continue with what
 * supports it, so the second entry decides on what a thing is loaded. Adapters and other labware
 * each have a function that finds the place, and both hand it to one writer of load calls.
 * Statements call methods on the variables of modules and adapters, so the sections that define
 * those variables must come earlier in the protocol.
 */
import { getSlotNameFromCutoutId } from '#definitions/deck/lookups.ts';
import { isLidDefinition } from '#definitions/labware/properties.ts';
import type { LabwareDefinition } from '#definitions/labware/types.ts';
import { getLabwareDefIsStandard, getLabwareDefURI } from '#definitions/labware/uri.ts';
import { getAllLiquidClassDefinitions } from '#definitions/liquid-classes/registry.ts';
import { OFF_DECK } from '#definitions/protocol/stacks.ts';
import { getStackSlot, HOPPER, isVacuumDockArea } from '../robot-state/stacks.ts';
import type {
  FixtureEntity,
  InvariantContext,
  LabwareEntity,
  PipetteEntity,
  RobotState,
} from '../robot-state/types.ts';
import { liquidClassBaseName } from './liquid-class-name.ts';
import { PYTHON_CUSTOM_LABWARE, PYTHON_OFF_DECK, PYTHON_PROTOCOL_CONTEXT } from './names.ts';
import { pythonPipetteName } from './pipette-name.ts';
import { pythonBlockCall, pythonString } from './values.ts';

/*
 * The sections of a protocol that load what it uses. Each is a title with one statement for each thing, or an
 * empty text if there is none.
 */

type LabwareEntities = InvariantContext['labwareEntities'];
type ModuleEntities = InvariantContext['moduleEntities'];

/** Where labware is loaded: on something that has a name, or at a place of the deck. */
interface Place {
  /**
   * The Python expression on which the load method is called: the protocol's context, or the
   * variable of a module or of labware.
   */
  parent: string;
  /**
   * Finished Python source, already quoted where it is a string. Left out when the parent itself
   * is the place.
   */
  location?: string;
}

/** Each adapter comes after those on which it stands. */
export function pythonLoadAdapters(
  moduleEntities: ModuleEntities,
  labwareEntities: LabwareEntities,
  labware: RobotState['labware'],
): string {
  const adapters = Object.values(labwareEntities).filter(({ def }) => isAdapter(def));
  // An adapter's own id is in its stack too and must not count. If B stands on A, B counts 1 and A
  // counts 0, so A is loaded first and its variable exists when B's statement uses it. Adapters
  // with equal counts keep their order.
  const countAdaptersBelow = ({ id }: LabwareEntity) =>
    adapters.filter(other => other.id !== id && labware[id]!.stack.includes(other.id)).length;
  return section(
    'Load Adapters',
    adapters
      .toSorted((a, b) => countAdaptersBelow(a) - countAdaptersBelow(b))
      .map(adapter =>
        loadLabware(
          'load_adapter',
          adapter,
          findAdapterPlace(labware[adapter.id]!.stack, moduleEntities, labwareEntities),
        ),
      ),
  );
}

/**
 * The nearest support wins: labware directly below comes before a module, and a module before the
 * deck. The stack needs at least two entries.
 */
function findAdapterPlace(
  stack: readonly string[],
  moduleEntities: ModuleEntities,
  labwareEntities: LabwareEntities,
): Place {
  const support = stack[1]!;
  const adapterBelow = labwareEntities[support];
  if (adapterBelow) return { parent: adapterBelow.pythonName };
  // Searches the whole stack and not just the support, so a module is found even with another
  // entry between it and the adapter.
  const moduleId = stack.find(id => Object.hasOwn(moduleEntities, id));
  if (moduleId === undefined) return findDeckPlace(support);
  const { pythonName } = moduleEntities[moduleId]!;
  // On the dock of a vacuum module the adapter is loaded through the protocol's context, with the
  // dock as its location. On other modules the module's own load method is called.
  return stack.some(isVacuumDockArea)
    ? { parent: PYTHON_PROTOCOL_CONTEXT, location: `${pythonName}.manifold_dock` }
    : { parent: pythonName };
}

/** Everything but adapters and lids; labware brings its lid along. */
export function pythonLoadLabware(
  modules: RobotState['modules'],
  moduleEntities: ModuleEntities,
  labwareEntities: LabwareEntities,
  labware: RobotState['labware'],
  nicknames: Readonly<Record<string, string>> = {},
): string {
  const entities = Object.values(labwareEntities);
  // Lids get no statement of their own; they are written as arguments of the labware directly
  // beneath them.
  const lids = entities.filter(({ def }) => isLidDefinition(def));
  return section(
    'Load Labware',
    entities
      .filter(entity => !isAdapter(entity.def) && !lids.includes(entity))
      .map(entity => {
        const nickname = nicknames[entity.id];
        // A label is written only if it tells more than the definition does: an empty nickname, or
        // one equal to the display name, gives none.
        const label = nickname && nickname !== entity.def.metadata.displayName ? nickname : null;
        const place = findLabwarePlace(labware[entity.id]!.stack, modules, moduleEntities, labwareEntities);
        const lid = lids.find(({ id }) => labware[id]?.stack[1] === entity.id);
        return loadLabware('load_labware', entity, place, label, lid);
      }),
  );
}

/**
 * The checks go from special to general: hopper, labware below, stacker in the same slot, module
 * as support, and finally the deck. The hopper must come first because such a stack also contains
 * the stacker and its slot.
 */
function findLabwarePlace(
  stack: readonly string[],
  modules: RobotState['modules'],
  moduleEntities: ModuleEntities,
  labwareEntities: LabwareEntities,
): Place {
  // Protocols fill hoppers from beside the deck.
  if (stack.includes(HOPPER)) return { parent: PYTHON_PROTOCOL_CONTEXT, location: PYTHON_OFF_DECK };
  const support = stack[1]!;
  const labwareBelow = labwareEntities[support];
  if (labwareBelow) return { parent: labwareBelow.pythonName };
  const slot = getStackSlot(stack);
  // Labware on a stacker's shuttle can have a stack like ['first', 'C4'], which doesn't name the
  // module, so the stacker is found by comparing slots.
  const stackerId = Object.keys(modules).find(
    id => modules[id]!.slot === slot && modules[id]!.moduleState.type === 'zevoStackerModuleType',
  );
  // Without a stacker the support is tried as a module id. A slot name or the place off the deck
  // matches no module and falls through to the deck.
  const module = moduleEntities[stackerId ?? support];
  return module ? { parent: module.pythonName } : findDeckPlace(support);
}

/**
 * Off the deck is a constant of the Python API and stays unquoted, while a slot is passed as a
 * string.
 */
function findDeckPlace(support: string): Place {
  return {
    parent: PYTHON_PROTOCOL_CONTEXT,
    location: support === OFF_DECK ? PYTHON_OFF_DECK : pythonString(support),
  };
}

/**
 * Standard labware is loaded by name, namespace and version. Other labware is loaded from its
 * definition, looked up by URI in the dictionary of custom labware, which the protocol has to
 * define beforehand. The name or definition comes first because Python wants positional arguments
 * before keywords.
 */
function loadLabware(
  method: 'load_adapter' | 'load_labware',
  { pythonName, def }: LabwareEntity,
  { parent, location }: Place,
  label: string | null = null,
  lid?: LabwareEntity,
): string {
  const place = [
    ...(location === undefined ? [] : [`location=${location}`]),
    ...(label === null ? [] : [`label=${pythonString(label)}`]),
  ];
  const callee = `${pythonName} = ${parent}.${method}`;
  return getLabwareDefIsStandard(def)
    ? pythonBlockCall(callee, [
        pythonString(def.parameters.loadName),
        ...place,
        `namespace=${pythonString(def.namespace)}`,
        `version=${def.version}`,
        ...(lid ? pythonLidArgs(lid.def) : []),
      ])
    : pythonBlockCall(`${callee}_from_definition`, [
        `${PYTHON_CUSTOM_LABWARE}[${pythonString(getLabwareDefURI(def))}]`,
        ...place,
      ]);
}

function pythonLidArgs({ parameters, namespace, version }: LabwareDefinition): string[] {
  return [
    `lid=${pythonString(parameters.loadName)}`,
    `lid_namespace=${pythonString(namespace)}`,
    `lid_version=${version}`,
  ];
}

export function pythonLoadPipettes(
  pipetteEntities: InvariantContext['pipetteEntities'],
  pipettes: RobotState['pipettes'],
): string {
  return section(
    'Load Pipettes',
    Object.values(pipetteEntities).map((entity: PipetteEntity) => {
      const args = [pythonString(pythonPipetteName(entity))];
      // A 96-channel pipette takes both mounts.
      if (entity.spec.channels !== 96) args.push(pythonString(pipettes[entity.id]!.mount));
      return `${entity.pythonName} = ${PYTHON_PROTOCOL_CONTEXT}.load_instrument(${args.join(', ')})`;
    }),
  );
}

export function pythonLoadLiquidClasses(liquidClasses: readonly (string | null)[]): string {
  return section(
    'Load Liquid Classes',
    liquidClasses.map(liquidClass => {
      if (liquidClass === null) return '';
      const { liquidClassName } = getAllLiquidClassDefinitions()[liquidClass]!;
      // The shared helper keeps this variable equal to the name that other generated code uses; a
      // class named x becomes x_base_class.
      const variable = liquidClassBaseName(liquidClass);
      return `${variable} = ${PYTHON_PROTOCOL_CONTEXT}.get_liquid_class(${pythonString(liquidClassName)})`;
    }),
  );
}

export function pythonLoadTrashBins(trashBinEntities: Readonly<Record<string, FixtureEntity>>): string {
  return section(
    'Load Trash Bins',
    Object.values(trashBinEntities).map(({ pythonName, location }) => {
      // Trash bins are stored by the cutout that holds them, but the Python call takes a slot
      // name.
      const slot = pythonString(getSlotNameFromCutoutId(location));
      return `${pythonName} = ${PYTHON_PROTOCOL_CONTEXT}.load_trash_bin(${slot})`;
    }),
  );
}

export function pythonLoadWasteChute(wasteChuteEntities: Readonly<Record<string, FixtureEntity>>): string {
  return section(
    'Load Waste Chute',
    Object.values(wasteChuteEntities).map(
      ({ pythonName }) => `${pythonName} = ${PYTHON_PROTOCOL_CONTEXT}.load_waste_chute()`,
    ),
  );
}

function section(title: string, statements: readonly string[]): string {
  return statements.length > 0 ? [`# ${title}:`, ...statements].join('\n') : '';
}

/**
 * A definition without roles counts as ordinary labware.
 */
function isAdapter({ allowedRoles }: LabwareDefinition): boolean {
  return allowedRoles?.includes('adapter') ?? false;
}
