/*
 * Lays out the deck for a quick transfer and describes it in the form that step generation
 * expects. Labware goes to fixed slots, and disposals are added only if the settings use them. The
 * entities come first, since the initial robot state is made from them; both refer to labware and
 * pipette by the same ids, which must therefore stay in step. Other code can get the ids of source
 * and destination from the settings alone, without building the deck.
 */
import type { CutoutConfig } from '#definitions/deck/types.ts';
import { getAllDefinitions } from '#definitions/labware/registry.ts';
import type { LabwareDefinition } from '#definitions/labware/types.ts';
import { getLabwareDefURI } from '#definitions/labware/uri.ts';
import type { PipetteV2Specs } from '#definitions/pipettes/types.ts';
import { makeInitialRobotState } from '../../step-generation/robot-state/initial-state.ts';
import type {
  FixtureEntity,
  InvariantContext,
  LabwareEntity,
  RobotState,
} from '../../step-generation/robot-state/types.ts';
import type { QuickTransferSummaryState } from '../types.ts';
import { isTrashBin, isWasteChute } from './disposals.ts';
import { pipetteNameFromModel } from './tip-specs.ts';

/** All that a quick transfer uses. The protocol's variables serve as ids, too. */
export interface QuickTransferDeck {
  invariantContext: InvariantContext;
  robotState: RobotState;
}

const TIP_RACK_SLOT = 'B2';
const SOURCE_SLOT = 'C2';
const DESTINATION_SLOT = 'D2';

const ZEVO_96_TIPRACK_ADAPTER_URI = 'quillmark/quillmark_zevo_96_tiprack_adapter/1';

export const PIPETTE_ID = 'pipette';
export const TIP_RACK_ID = 'tip_rack_1';
const ADAPTER_ID = 'adapter_1';

export function buildQuickTransferContext(settings: QuickTransferSummaryState): QuickTransferDeck {
  const { pipette, mount, tipRack, source, destination } = settings;
  // Only the 96-channel pipette has its rack on an adapter.
  const adapter = pipette.channels === 96 ? getAllDefinitions()[ZEVO_96_TIPRACK_ADAPTER_URI] : undefined;
  // Each entry lists what lies beneath it from the top down, ending with the slot. On an adapter
  // the rack's full stack becomes tip_rack_1, adapter_1, B2.
  const stacks: [id: string, definition: LabwareDefinition | undefined, below: string[]][] = [
    [ADAPTER_ID, adapter, [TIP_RACK_SLOT]],
    [TIP_RACK_ID, tipRack, adapter ? [ADAPTER_ID, TIP_RACK_SLOT] : [TIP_RACK_SLOT]],
    [getSourceId(settings), source, [SOURCE_SLOT]],
    [getDestinationId(settings), destination === 'source' ? undefined : destination, [DESTINATION_SLOT]],
  ];
  // Entries without a definition drop out here: an adapter that is not needed, or a destination
  // that is the source itself.
  const labware = stacks.flatMap(([id, definition, below]) =>
    definition ? [{ entity: makeLabwareEntity(id, definition), stack: [id, ...below] }] : [],
  );
  // Bins are numbered in this order, so the one that takes the tips is trash_bin_1 and a different
  // one for liquid is trash_bin_2.
  const fixtures = getUsedDisposals(settings);
  const invariantContext: InvariantContext = {
    labwareEntities: byId(labware.map(({ entity }) => entity)),
    pipetteEntities: {
      [PIPETTE_ID]: {
        id: PIPETTE_ID,
        name: getPipetteName(pipette),
        spec: pipette,
        tiprackDefURI: [getLabwareDefURI(tipRack)],
        tiprackLabwareDef: [tipRack],
        pythonName: PIPETTE_ID,
      },
    },
    trashBinEntities: byId(
      fixtures
        .filter(isTrashBin)
        .map((fixture, index) => makeFixtureEntity(`trash_bin_${index + 1}`, fixture)),
    ),
    wasteChuteEntities: byId(
      fixtures.filter(isWasteChute).map(fixture => makeFixtureEntity('waste_chute', fixture)),
    ),
    moduleEntities: {},
    liquidEntities: {},
    stagingAreaEntities: {},
    gripperEntities: {},
    runtimeParameters: {},
    config: { QM_SW_DISABLE_MODULE_RESTRICTIONS: false },
  };
  // Locations are keyed by the entity ids above; a labware missing from either would have no
  // counterpart in the other.
  const robotState = makeInitialRobotState({
    invariantContext,
    labwareLocations: Object.fromEntries(labware.map(({ entity, stack }) => [entity.id, { stack }])),
    pipetteLocations: { [PIPETTE_ID]: { mount } },
  });
  return { invariantContext, robotState };
}

export function getSourceId({ source }: Pick<QuickTransferSummaryState, 'source'>): string {
  return `${source.metadata.displayCategory}_1`;
}

export function getDestinationId({
  source,
  destination,
}: Pick<QuickTransferSummaryState, 'source' | 'destination'>): string {
  // Sharing the id makes both sides of the transfer point to one labware entity, in the source's
  // slot.
  if (destination === 'source') return getSourceId({ source });
  const { displayCategory } = destination.metadata;
  // Two well plates become wellPlate_1 and wellPlate_2, whereas a well plate and a reservoir are
  // both number 1 of their category.
  return displayCategory === source.metadata.displayCategory
    ? `${displayCategory}_2`
    : `${displayCategory}_1`;
}

/** Where tips and blown out liquid go. What the deck lacks of them, its set-up asks for. */
function getUsedDisposals({
  path,
  dropTipLocation,
  blowOutDispense,
  disposalVolumeDispenseSettings,
}: QuickTransferSummaryState): CutoutConfig[] {
  // With 'multiDispense' the disposal volume's place counts and the ordinary blowout is ignored.
  const forLiquid =
    path === 'multiDispense' ? disposalVolumeDispenseSettings?.blowOutLocation : blowOutDispense?.location;
  // Only fixtures are objects. Places given as a string, such as the tip rack's URI, and a missing
  // blowout need nothing loaded.
  const used = [dropTipLocation, forLiquid].filter(place => typeof place === 'object');
  // Keyed by cutout, so a bin that takes both tips and liquid is loaded once.
  return [...new Map(used.map(place => [place.cutoutId, place])).values()];
}

function getPipetteName(pipette: PipetteV2Specs): string {
  // Its model is that of the ordinary one.
  return pipette.displayName === 'ZEVO 8-Channel EM 1000 µL'
    ? 'p1000_multi_em_zevo'
    : pipetteNameFromModel(pipette);
}

function makeLabwareEntity(id: string, def: LabwareDefinition): LabwareEntity {
  return { id, labwareDefURI: getLabwareDefURI(def), def, pythonName: id };
}

function makeFixtureEntity(id: string, { cutoutId }: CutoutConfig): FixtureEntity {
  return { id, location: cutoutId, pythonName: id };
}

function byId<Entity extends { id: string }>(entities: readonly Entity[]): Record<string, Entity> {
  return Object.fromEntries(entities.map(entity => [entity.id, entity]));
}
