/*
 * Builds the unchanging description of a deck from a protocol's analysis: its labware, pipettes,
 * modules, liquids and fixtures, each by id. Labware comes first, because a pipette's tip racks
 * are found by following its tip pick-ups back to labware entities. Modules and liquids are copied
 * from the analysis lists, while fixtures have to be inferred from the commands. Entries whose
 * definition or specs can't be found are left out, so lookups by id may come back empty.
 */
import {
  FIXED_TRASH_AREAS,
  MOVABLE_TRASH_AREAS,
  WASTE_CHUTE_AREAS,
  WASTE_CHUTE_CUTOUT,
} from '#definitions/deck/constants.ts';
import type { LabwareDefinition } from '#definitions/labware/types.ts';
import { getLabwareDefURI } from '#definitions/labware/uri.ts';
import { getModuleType, isAddressableAreaLocation } from '#definitions/modules/helpers.ts';
import { getPipetteSpecsFromModel } from '#definitions/pipettes/specs.ts';
import { getAllLabwareDefinitionsByUri } from '#definitions/protocol/load-commands.ts';
import type { ProtocolAnalysis, ProtocolConfig, RunTimeCommand } from '#definitions/protocol/types.ts';
import { makeCommandKey } from '../core/command-key.ts';
import { getStagingAreaEntityForLoad, getTrashCutoutForArea } from '../robot-state/areas.ts';
import type { FixtureEntity, InvariantContext, LabwareEntity, PipetteEntity } from '../robot-state/types.ts';

/** Analyses don't tell by which names a Python protocol calls its things. */
const UNKNOWN_PYTHON_NAME = 'n/a';
/**
 * Also replaces an empty colour, as the fallback tests for any falsy value.
 */
const UNKNOWN_LIQUID_COLOR = '#B7B8B9';

/** Older protocols don't follow their liquids closely enough to show them. */
const FIRST_API_VERSION_WITH_LIQUIDS = [2, 22] as const;
/**
 * JSON protocols are judged by their creation date, Python ones by their API version. The date
 * itself is included.
 */
const FIRST_JSON_DATE_WITH_LIQUIDS = new Date('2025-03-19T00:00:00Z');

/**
 * What stays the same on the deck while a protocol runs. Each call gives fixtures new ids. A protocol of which only a
 * robot knows has no configuration here, and counts as a new one.
 */
export function getInvariantContextFromAnalysis(
  analysis: ProtocolAnalysis,
  protocolConfig: ProtocolConfig | null,
  createdAt: Date,
): InvariantContext {
  const { commands, modules, liquids } = analysis;
  // Has to come before the pipettes, which look up their tip racks in it.
  const labwareEntities = getLabwareEntities(analysis);
  return {
    labwareEntities,
    pipetteEntities: getPipetteEntities(analysis, labwareEntities),
    moduleEntities: Object.fromEntries(
      modules.map(({ id, model }) => [
        id,
        { id, type: getModuleType(model), model, pythonName: UNKNOWN_PYTHON_NAME },
      ]),
    ),
    liquidEntities: Object.fromEntries(
      (protocolConfig === null || followsLiquids(protocolConfig, createdAt) ? liquids : []).map(liquid => [
        liquid.id,
        {
          displayName: liquid.displayName || 'Unknown Liquid',
          description: liquid.description,
          displayColor: liquid.displayColor || UNKNOWN_LIQUID_COLOR,
          liquidGroupId: liquid.id,
          pythonName: UNKNOWN_PYTHON_NAME,
        },
      ]),
    ),
    ...getFixtureEntities(commands),
    gripperEntities: {},
    runtimeParameters: {},
    config: { QM_SW_DISABLE_MODULE_RESTRICTIONS: true },
  };
}

/**
 * Major and minor are compared as numbers, so 2.9 comes before 2.22: 2.21 fails, 2.22 and 3.0
 * pass. A missing version counts as 0.0 and fails, as does a protocol that is neither JSON nor
 * Python.
 */
function followsLiquids({ protocolType, apiVersion }: ProtocolConfig, createdAt: Date): boolean {
  if (protocolType === 'json') return createdAt >= FIRST_JSON_DATE_WITH_LIQUIDS;
  const [major = 0, minor = 0] = apiVersion ?? [];
  const [firstMajor, firstMinor] = FIRST_API_VERSION_WITH_LIQUIDS;
  return protocolType === 'python' && (major > firstMajor || (major === firstMajor && minor >= firstMinor));
}

function getLabwareEntities({ commands, labware }: ProtocolAnalysis): Record<string, LabwareEntity> {
  const definitions = getAllLabwareDefinitionsByUri(commands);
  const entities: Record<string, LabwareEntity> = {};
  const add = (id: string, labwareDefURI: string, def: LabwareDefinition | null | undefined) => {
    // The first entry for an id wins, and labware without a definition gets none.
    if (!def || entities[id]) return;
    entities[id] = { id, labwareDefURI, def, pythonName: UNKNOWN_PYTHON_NAME };
  };
  // The analysis's own list goes first, so the lid stacks added below can't replace its entries.
  for (const { id, definitionUri } of labware) add(id, definitionUri, definitions[definitionUri]);
  for (const command of commands) {
    if (command.commandType !== 'loadLidStack') continue;
    // A stack of lids has an id of its own, and its definition is taken from the command's result.
    // A load without a result adds nothing.
    const { stackLabwareId, lidStackDefinition } = command.result ?? {};
    if (stackLabwareId && lidStackDefinition) {
      add(stackLabwareId, getLabwareDefURI(lidStackDefinition), lidStackDefinition);
    }
  }
  return entities;
}

function getPipetteEntities(
  { commands, pipettes }: ProtocolAnalysis,
  labwareEntities: Record<string, LabwareEntity>,
): Record<string, PipetteEntity> {
  const racksByPipette = new Map<string, Set<LabwareEntity>>();
  for (const { commandType, params } of commands) {
    // Only tip pick-ups link a rack to a pipette. A missing labware id looks up the empty key, and
    // a rack that is not among the entities is passed over.
    const rack = commandType === 'pickUpTip' ? labwareEntities[params.labwareId ?? ''] : undefined;
    if (rack === undefined) continue;
    const { pipetteId = '' } = params;
    // The set keeps each rack once, however many tips are taken from it.
    racksByPipette.set(pipetteId, (racksByPipette.get(pipetteId) ?? new Set()).add(rack));
  }
  return Object.fromEntries(
    pipettes.flatMap(({ id, pipetteName }) => {
      const spec = getPipetteSpecsFromModel(pipetteName);
      // Pipettes without known specs are dropped from the result instead of failing the whole
      // context.
      if (spec?.channels === undefined) return [];
      // Racks with the same URI share one definition object from the lookup by URI, so the sets
      // below reduce them to one entry: three racks of one kind give one definition and one URI. A
      // pipette that never picks up a tip gets empty lists.
      const racks = [...(racksByPipette.get(id) ?? [])];
      const entity: PipetteEntity = {
        id,
        name: pipetteName,
        spec,
        tiprackLabwareDef: [...new Set(racks.map(({ def }) => def))],
        tiprackDefURI: [...new Set(racks.map(({ labwareDefURI }) => labwareDefURI))],
        pythonName: UNKNOWN_PYTHON_NAME,
      };
      return [[id, entity]];
    }),
  );
}

type FixtureEntities = Pick<
  InvariantContext,
  'trashBinEntities' | 'wasteChuteEntities' | 'stagingAreaEntities'
>;

/** Analyses don't list the deck's fixtures: whatever a protocol uses is there. */
function getFixtureEntities(commands: readonly RunTimeCommand[]): FixtureEntities {
  const entities: FixtureEntities = { trashBinEntities: {}, wasteChuteEntities: {}, stagingAreaEntities: {} };
  // Collects area names first, so that an area used by many commands makes a single fixture.
  const used = new Set<string>();
  for (const command of commands) {
    switch (command.commandType) {
      case 'loadLabware':
      case 'loadLid':
      case 'loadLidStack':
        // Staging areas are derived from loads alone, and only from those that have a result.
        if (command.result) {
          Object.assign(entities.stagingAreaEntities, getStagingAreaEntityForLoad(command.params));
        }
        break;
      case 'moveToAddressableArea':
      case 'moveToAddressableAreaForDropTip':
        used.add(command.params.addressableAreaName);
        break;
      case 'moveLabware': {
        const { newLocation } = command.params;
        // This location names no addressable area, so one is set for it to pass through the loop
        // below like the others.
        if (newLocation === 'wasteChuteLocation') used.add('gripperWasteChute');
        else if (isAddressableAreaLocation(newLocation)) {
          const { addressableAreaName } = newLocation;
          // Of the areas that labware is moved to, only those of the waste chute count as fixtures
          // in use.
          if (WASTE_CHUTE_AREAS.includes(addressableAreaName)) used.add(addressableAreaName);
        }
        break;
      }
    }
  }
  // Areas that belong to neither a chute nor a trash are passed over.
  for (const area of used) {
    const id = `${makeCommandKey()}:${area}`;
    if (WASTE_CHUTE_AREAS.includes(area)) {
      const chute: FixtureEntity = { id, location: WASTE_CHUTE_CUTOUT, pythonName: 'waste_chute' };
      // Replaces the whole record where trash bins are added one by one: a protocol that uses
      // several chute areas still has one chute, under the id of the last area.
      entities.wasteChuteEntities = { [id]: chute };
    } else if (FIXED_TRASH_AREAS.includes(area) || MOVABLE_TRASH_AREAS.includes(area)) {
      const location = getTrashCutoutForArea(area);
      // An area for which no cutout is found gives no trash bin.
      if (location !== null) entities.trashBinEntities[id] = { id, location, pythonName: 'trash_bin_1' };
    }
  }
  return entities;
}
