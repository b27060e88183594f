/*
 * Words the stacker commands as precisely as the available data allows. For a listed type, the
 * builder tries to resolve the labware's definition from the command's result, the params and the
 * run's definitions; if that works, the sentence names details such as labware, place or quantity.
 * If it fails, control breaks out of the switch to a generic sentence for the same type. Types
 * that aren't listed give undefined instead.
 */
import type { LabwareDefinition } from '#definitions/labware/types.ts';
import type { CommandTextBuilderInput } from './command-text-data.ts';
import { getLocationText } from './load-texts.ts';
import { findDefinition, getLoadedLabware } from './loaded-names.ts';

/** Where it isn't known which labware a command is about. */
const STACKER_COMMAND_TEXT_KEYS = {
  'zevoStacker/retrieve': 'branded:zevo_stacker_retrieve',
  'zevoStacker/store': 'branded:zevo_stacker_store',
  'zevoStacker/setStoredLabware': 'branded:zevo_stacker_set_stored_labware',
  'zevoStacker/setStoredLabwareItems': 'branded:zevo_stacker_set_stored_labware',
  'zevoStacker/empty': 'branded:zevo_stacker_empty',
  'zevoStacker/fill': 'branded:zevo_stacker_fill',
  'zevoStacker/fillItems': 'branded:zevo_stacker_fill',
} as const;

export function getStackerCommandText(input: CommandTextBuilderInput): string | undefined {
  const { command, allRunDefs, t } = input;
  // Undefined stands for a definition that can't be found, and the cases below take it as the
  // signal to break to the generic text.
  const getName = (uri: unknown) => findDefinition(allRunDefs, uri)?.metadata.displayName;

  switch (command.commandType) {
    case 'zevoStacker/retrieve': {
      // A command may have no result. The empty object then leaves the URI undefined, which leads
      // to the generic text.
      const { primaryLabwareURI, primaryLocationSequence } = command.result ?? {};
      const primaryDefinitionDisplayName = getName(primaryLabwareURI);
      if (primaryDefinitionDisplayName === undefined) break;
      const slotName = getLocationText(primaryLocationSequence, input);
      return t('branded:retrieve_labware_from_stacker_to', { primaryDefinitionDisplayName, slotName });
    }
    case 'zevoStacker/store': {
      // Storing reads the origin of the labware, where it was taken from, whereas retrieving reads
      // the location where it ends up.
      const { primaryLabwareURI, primaryOriginLocationSequence } = command.result ?? {};
      const primaryDefinitionDisplayName = getName(primaryLabwareURI);
      if (primaryDefinitionDisplayName === undefined) break;
      const slotName = getLocationText(primaryOriginLocationSequence, input);
      return t('branded:store_labware_from_slot_to_stacker', { primaryDefinitionDisplayName, slotName });
    }
    case 'zevoStacker/empty': {
      // The name isn't part of this sentence. The lookup only decides whether the text with a
      // location is used.
      if (getName(command.result?.primaryLabwareURI) === undefined) break;
      return t('branded:zevo_stacker_empty_from_location', { stackerColumn: getStackerSlot(input) });
    }
    case 'zevoStacker/setStoredLabware':
    case 'zevoStacker/setStoredLabwareItems': {
      const contents = getContents(input);
      if (contents === null) break;
      return (
        t('branded:zevo_stacker_set_stored_labware_with_quantity_and_location', contents) + getLid(input)
      );
    }
    case 'zevoStacker/fill':
    case 'zevoStacker/fillItems': {
      const contents = getContents(input);
      if (contents === null) break;
      return t('branded:zevo_stacker_fill_with_quantity_and_labware', contents) + getLid(input);
    }
    default:
      // Must return rather than break, because the table below the switch has no key for these
      // types.
      return undefined;
  }
  // Only the broken-off cases get here. As the default case has returned, the command type is
  // narrowed to the table's keys, and a new case needs an entry there too.
  return t(STACKER_COMMAND_TEXT_KEYS[command.commandType]);
}

/** What a command's result says of the labware that goes into the stacker; which of it depends on the command. */
interface StackerResult {
  primaryLabwareDefinition?: LabwareDefinition | null;
  primaryLabwareURI?: string | null;
  lidLabwareDefinition?: LabwareDefinition | null;
  lidLabwareURI?: string | null;
  storedLabware?: unknown[] | null;
  addedLabware?: unknown[] | null;
  count?: number | null;
}

/**
 * Null means that too little is known, or nothing was added, and the caller should use its generic
 * text.
 */
function getContents(input: CommandTextBuilderInput) {
  const { command, commandTextData, allRunDefs } = input;
  const result: StackerResult = command.result ?? {};
  const {
    initialCount,
    count,
    labware = [],
  } = command.params as {
    initialCount?: number;
    count?: number;
    labware?: string[];
  };
  // Ids that aren't among the loaded labware stay in the list as undefined, so the steps below
  // have to skip them.
  const uris = labware.map(id => getLoadedLabware(commandTextData?.labware ?? [], id)?.definitionUri);
  // The result's own URI wins; otherwise the first labware with a known definition stands for the
  // whole list.
  const uri = result.primaryLabwareURI ?? uris.find(Boolean);
  const definition = result.primaryLabwareDefinition ?? findDefinition(allRunDefs, uri);
  // Counts from the params come before those from the result, and ?? lets a given 0 stand. The
  // last resort counts the listed labware that shares the chosen definition: URIs [a, b, a] give
  // uri a and a quantity of 2.
  const quantity =
    initialCount ??
    count ??
    result.addedLabware?.length ??
    result.count ??
    result.storedLabware?.length ??
    uris.filter(known => known !== undefined && known === uri).length;
  // For the commands whose type ends in "Items", a quantity of 0 selects the generic text. For the
  // others, 0 is shown as the quantity.
  const isEmpty = quantity === 0 && command.commandType.endsWith('Items');
  return definition === undefined || isEmpty
    ? null
    : {
        quantity,
        stackerColumn: getStackerSlot(input),
        labwareAndLidDisplayNames: definition.metadata.displayName,
      };
}

function getLid({ command, allRunDefs, t }: CommandTextBuilderInput): string {
  const { lidLabwareDefinition, lidLabwareURI }: StackerResult = command.result ?? {};
  // A definition carried by the result saves the lookup. Without a lid the text is empty, so
  // callers can append it unconditionally.
  const lid = lidLabwareDefinition ?? findDefinition(allRunDefs, lidLabwareURI);
  return lid === undefined ? '' : t('with_lid_name', { lidDisplayName: lid.metadata.displayName });
}

function getStackerSlot(input: CommandTextBuilderInput): string {
  const { moduleId } = input.command.params;
  // Wraps the id as a location, so that the module's place is worded by the same function as other
  // places.
  return moduleId === undefined ? '' : getLocationText({ moduleId }, input);
}
