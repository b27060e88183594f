/*
 * Works out how many pieces of each labware the user must have ready. Two lookups come first: the
 * ids that stackers hold from the start, and the lid lying on each labware. The first pass over
 * the commands then counts stored, stacked and singly loaded labware, and a second pass adds what
 * later fills bring. Entries are shared through one map keyed by labware and lid URI, so the same
 * plate with and without a lid makes two entries.
 */
import type { LabwareDefinition } from '#definitions/labware/types.ts';
import { getLabwareDefURI } from '#definitions/labware/uri.ts';
import { isOnLabwareLocation } from '#definitions/modules/helpers.ts';
import type { RunTimeCommand } from '#definitions/protocol/types.ts';

export interface LabwareQuantity {
  labwareDef: LabwareDefinition;
  /** Of the lid that lies on each of them. */
  lidDisplayName?: string;
  quantity: number;
}

type MaybeDefinition = LabwareDefinition | null | undefined;

/** How many of each labware a protocol needs, with and without each kind of lid, in the order of first use. */
export function getRequiredLabwareQuantities(commands: readonly RunTimeCommand[]): LabwareQuantity[] {
  const storedIds = getStoredLabwareIds(commands);
  const lidsByLabwareId = getLidsByLabwareId(commands);
  // A map keeps a key at its first place when its value is replaced, and this gives the result its
  // order of first use.
  const quantities = new Map<string, LabwareQuantity>();

  function add(count: number, labwareDef: LabwareDefinition, lid?: MaybeDefinition): void {
    // A null or undefined lid passes through as it is, and the key is then the labware URI alone.
    const key = getKey(getLabwareDefURI(labwareDef), lid && getLabwareDefURI(lid));
    const { quantity = 0 } = quantities.get(key) ?? {};
    const lidDisplayName = lid?.metadata.displayName;
    quantities.set(key, { labwareDef, lidDisplayName, quantity: quantity + count });
  }

  for (const { commandType, result } of commands) {
    switch (commandType) {
      case 'zevoStacker/setStoredLabware':
        if (result?.primaryLabwareDefinition) {
          add(result.count ?? 0, result.primaryLabwareDefinition, result.lidLabwareDefinition);
        }
        break;
      case 'loadLidStack':
        if (result?.definition) add(result.labwareIds.length, result.definition);
        break;
      case 'loadLabware':
        // What a stacker holds has been counted with it.
        if (result?.definition && !isTrash(result.definition) && !storedIds.has(result.labwareId)) {
          add(1, result.definition, lidsByLabwareId.get(result.labwareId));
        }
        break;
    }
  }
  // Fills run after the first pass because they only raise entries that exist. A stacker set with
  // 6 plates and later filled with 4 ends at 10; a fill whose labware and lid match no entry adds
  // nothing.
  for (const { commandType, params, result } of commands) {
    if (commandType !== 'zevoStacker/fill' || !result) continue;
    const filled = quantities.get(getKey(result.primaryLabwareURI, result.lidLabwareURI));
    // A stacker may be filled up, and then less is added than it holds.
    if (filled) filled.quantity += result.addedLabware?.length ?? result.count ?? params.count ?? 0;
  }
  return [...quantities.values()];
}

function getKey(uri: string, lidUri: string | null | undefined): string {
  // Both passes must build their keys here, or fills would miss their entries. Labware "a" under
  // lid "b" gives "a_b".
  return lidUri ? `${uri}_${lidUri}` : uri;
}

function isTrash({ parameters }: LabwareDefinition): boolean {
  return parameters.format === 'trash';
}

/**
 * Adapters and lids are listed along with the labware. Missing ids may enter the set, but do no
 * harm to a lookup by a real id.
 */
function getStoredLabwareIds(commands: readonly RunTimeCommand[]): Set<string | null | undefined> {
  return new Set(
    commands
      .filter(command => command.commandType === 'zevoStacker/setStoredLabware')
      .flatMap(({ result }) => result?.storedLabware ?? [])
      .flatMap(item => [item.primaryLabwareId, item.adapterLabwareId, item.lidLabwareId]),
  );
}

/**
 * When several lids are loaded onto one labware, the last one wins. A lid command without a result
 * leaves undefined, which counts as no lid.
 */
function getLidsByLabwareId(commands: readonly RunTimeCommand[]): Map<string, MaybeDefinition> {
  return new Map(
    commands
      .filter(command => command.commandType === 'loadLid')
      .filter(({ params }) => isOnLabwareLocation(params.location))
      .map(({ params, result }) => [params.location.labwareId, result?.definition]),
  );
}
