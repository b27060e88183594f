/*
 * Writes Python that repeats a protocol's module and labware loads and sets the offset found for
 * each labware. The commands are walked in their order: a load is given a variable, which later
 * loads on top of it look up by id. The offset is found by definition and place, and the finished
 * lines are put below the beginning for the mode.
 */
import { hashKey } from '@tanstack/react-query';
import type { RunLabwareOffsetCreateData } from '#contract/robot-api/runs.ts';
import { getLabwareDefURI } from '#definitions/labware/uri.ts';
import {
  isAddressableAreaLocation,
  isModuleLocation,
  isNonDeckLocation,
  isOnLabwareLocation,
} from '#definitions/modules/helpers.ts';
import type {
  CommandOfType,
  LabwareLocation,
  LoadedLabware,
  LoadedModule,
  RunTimeCommand,
} from '#definitions/protocol/types.ts';
import { findPlace } from '../legacy-offsets/offset-locations.ts';
import { getOffsetLocationSequence } from '../offset-location-sequence.ts';

/** For a notebook on the robot, or for a script that is run from its command line. */
export type SnippetMode = 'jupyter' | 'cli';

export interface SnippetContents {
  commands: readonly RunTimeCommand[];
  labware: readonly LoadedLabware[];
  modules: readonly LoadedModule[];
  labwareOffsets: readonly RunLabwareOffsetCreateData[];
}

const BEGINNINGS: Record<SnippetMode, string[]> = {
  jupyter: ['import quillmark.execute', 'protocol = quillmark.execute.get_protocol_api("2.18")', '', ''],
  cli: [
    'from quillmark import protocol_api',
    '',
    'metadata = {',
    '    "apiLevel": "2.18"',
    '}',
    '',
    'def run(protocol: protocol_api.ProtocolContext):',
  ],
};

/** Python that loads a protocol's modules and labware, each with its offset. */
export function createLabwareOffsetSnippet(mode: SnippetMode, contents: SnippetContents): string {
  // In a script the body belongs to `run`, so each of its lines is indented by four spaces; in a
  // notebook it stands at the top level.
  const indent = mode === 'cli' ? '    ' : '';
  return [...BEGINNINGS[mode], ...getBody(contents).map(line => indent + line)].join('\n');
}

function getBody(contents: SnippetContents): string[] {
  /** Id of a module or a labware → the variable that holds it. */
  const variables = new Map<string, string>();
  let moduleCount = 0;
  let labwareCount = 0;

  return contents.commands.flatMap(command => {
    switch (command.commandType) {
      case 'loadModule': {
        // A load without a result has no id that later loads could refer to, so it is left out and
        // takes no number.
        if (!command.result) return [];
        const variable = `module_${++moduleCount}`;
        variables.set(command.result.moduleId, variable);
        const { model, location } = command.params;
        return [
          `${variable} = protocol.load_module(${quote(model)}, location=${quote(location.slotName)})`,
          '',
        ];
      }
      case 'loadLabware': {
        const variable = `labware_${++labwareCount}`;
        const { result, params } = command;
        if (!result?.definition) return [];
        // Set before the next command is read, since labware on top of this one looks up its
        // support here by id.
        variables.set(result.labwareId, variable);
        const load = getLoad(result.definition.parameters.loadName, params.location, variables);
        const vector = findLabwareOffsetForLocation(command, contents)?.vector;
        return [
          `${variable} = ${load}`,
          ...(vector
            ? [
                `${variable}.set_offset(x=${vector.x.toFixed(2)}, y=${vector.y.toFixed(2)}, z=${vector.z.toFixed(2)})`,
              ]
            : []),
          '',
        ];
      }
      default:
        return [];
    }
  });
}

function getLoad(loadName: string, location: LabwareLocation, variables: Map<string, string>): string {
  const name = quote(loadName);
  if (isNonDeckLocation(location)) return `protocol.load_labware(${name}, location="offDeck")`;
  if (isModuleLocation(location) || isOnLabwareLocation(location)) {
    const support = isModuleLocation(location) ? location.moduleId : location.labwareId;
    // A plate on the labware held by `labware_1` becomes `labware_1.load_labware(...)`, with no
    // location, as the support already implies it.
    return `${variables.get(support) ?? 'protocol'}.load_labware(${name})`;
  }
  const slot = isAddressableAreaLocation(location) ? location.addressableAreaName : location.slotName;
  return `protocol.load_labware(${name}, location=${quote(slot)})`;
}

/** A name comes from a protocol: it must stay a text, whatever is in it. */
function quote(text: string): string {
  return JSON.stringify(text);
}

/** The newer robot's offsets name all that is beneath the labware, the older one's a slot. */
export function findLabwareOffsetForLocation(
  { params, result }: CommandOfType<'loadLabware'>,
  { labware, modules, labwareOffsets }: SnippetContents,
): RunLabwareOffsetCreateData | null {
  if (!result?.definition) return null;
  const uri = getLabwareDefURI(result.definition);
  const sequence = getOffsetLocationSequence(result.locationSequence ?? [], labware, modules);
  const location = findPlace(params.location, labware, modules)?.location;
  const candidates = labwareOffsets.filter(({ definitionUri }) => definitionUri === uri);
  // A match by full sequence comes before one by the older location, even if that one stands
  // earlier in the list; among equals the first is taken.
  return (
    candidates.find(offset => 'locationSequence' in offset && isEqual(offset.locationSequence, sequence)) ??
    candidates.find(offset => 'location' in offset && isEqual(offset.location, location)) ??
    null
  );
}

/**
 * `hashKey` writes its values as JSON with sorted object keys, so the order of keys does not
 * matter but that of a sequence's items does. It takes an array, hence the brackets.
 */
function isEqual(a: unknown, b: unknown): boolean {
  return hashKey([a]) === hashKey([b]);
}
