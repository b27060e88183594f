/*
 * Works out from a protocol's analysis the ordered steps of a legacy position check. Pipettes that
 * pick up a tip are split into a primary one, which measures all other labware, and possibly a
 * secondary one, which measures only racks that the primary does not use. Places come from
 * `listLabwareOffsetLocations`; rack steps are drawn from them first, and the last of these
 * becomes the pick-up and, at the end, the return of the tip. Nothing is kept between calls.
 */
import { hashKey } from '@tanstack/react-query';
import type { LegacyLabwareOffsetLocation } from '#contract/robot-api/runs.ts';
import { createLogger } from '#core/helpers/logger.ts';
import { FIXED_TRASH_ID } from '#definitions/constants.ts';
import { getPipetteNameSpecs } from '#definitions/pipettes/names.ts';
import { getLoadedLabwareDefinitionsByUri } from '#definitions/protocol/load-commands.ts';
import type {
  CompletedProtocolAnalysis,
  LoadedPipette,
  PipetteMount,
  RunTimeCommand,
} from '#definitions/protocol/types.ts';
import {
  type LabwareOffsetLocation,
  listLabwareOffsetLocations,
} from '../legacy-offsets/offset-locations.ts';

const log = createLogger('position check');

/** A labware at the place where it is measured, or where its tip goes back. */
export interface LegacyPlacedLabware {
  labwareId: string;
  definitionUri: string;
  location: LegacyLabwareOffsetLocation;
  /** Of the pipette that goes there. */
  pipetteId: string;
  /** What the labware stands on. */
  moduleId?: string;
  adapterId?: string;
}

export interface LegacyPlacementStep extends LegacyPlacedLabware {
  section: 'CHECK_TIP_RACKS' | 'PICK_UP_TIP' | 'CHECK_LABWARE' | 'RETURN_TIP';
}

/**
 * Told apart by the presence of `labwareId`, or by `section`; only placement steps carry a labware
 * and a pipette.
 */
export type LegacyLPCStep = { section: 'BEFORE_BEGINNING' | 'RESULTS_SUMMARY' } | LegacyPlacementStep;

/**
 * The way through a check: every place of a tip rack, then, with a tip from the last of them, every place of other
 * labware. Throws where a protocol leaves nothing to measure with.
 */
export function getLegacyLPCSteps(analysis: CompletedProtocolAnalysis | null): LegacyLPCStep[] {
  // A missing analysis is logged and gives no steps, while an analysis that is there but cannot be
  // checked throws below.
  if (!analysis?.pipettes) {
    log.error('expected pipettes to be in protocol data');
    return [];
  }
  const { commands, pipettes, labware, modules } = analysis;
  if (pipettes.length === 0) {
    throw new Error('no pipettes loaded within protocol, labware position check cannot be performed');
  }
  // A pipette that is loaded but picks up no tip in the protocol takes no part in the check.
  const tipPipettes = pipettes.filter(({ id }) =>
    commands.some(({ commandType, params }) => commandType === 'pickUpTip' && params.pipetteId === id),
  );
  if (tipPipettes.length === 0) {
    throw new Error(
      'pipettes do not pick up a tip within protocol, labware position check cannot be performed',
    );
  }
  const primaryPipetteId = getLegacyPrimaryPipetteId(tipPipettes, commands);
  // Null where only one pipette picks up tips.
  const secondaryPipetteId = tipPipettes.find(({ id }) => id !== primaryPipetteId)?.id ?? null;
  const locations = listLabwareOffsetLocations(commands, labware, modules);

  const racks = getCheckTipRackSteps({ primaryPipetteId, secondaryPipetteId, commands, locations });
  // Racks of the primary pipette come last in the list, so the tip ends up on the pipette that
  // measures the other labware whenever it has a rack on the deck.
  const pickUpRack = racks.at(-1);
  if (pickUpRack === undefined) {
    throw new Error(
      'tip racks do not stand on the deck within protocol, labware position check cannot be performed',
    );
  }
  // Racks A, B and C give checks of A and B, a pick-up from C, the labware, and a return to C.
  // Both steps spread the same place, so the tip goes back to where it came from.
  return [
    { section: 'BEFORE_BEGINNING' },
    ...racks.slice(0, -1),
    { ...pickUpRack, section: 'PICK_UP_TIP' },
    ...getCheckLabwareSteps({ primaryPipetteId, commands, locations }),
    { ...pickUpRack, section: 'RETURN_TIP' },
    { section: 'RESULTS_SUMMARY' },
  ];
}

/** The one that sees the most of a well: fewest channels, then least volume, then the newer generation. */
export function getLegacyPrimaryPipetteId(
  tipPipettes: readonly LoadedPipette[],
  commands: readonly RunTimeCommand[],
): string {
  const [first, ...others] = tipPipettes;
  if (first !== undefined && others.length === 0) return first.id;

  // Finds the id through the load command, whose result holds it, so a mount without a finished
  // load gives undefined.
  const findId = (mount: PipetteMount) =>
    commands.find(({ commandType, params }) => commandType === 'loadPipette' && params.mount === mount)
      ?.result?.pipetteId;
  const [left, right] = (['left', 'right'] as const).map(mount =>
    tipPipettes.find(({ id }) => id === findId(mount)),
  );
  // The comparison below needs one pipette on each mount; two ids that cannot be matched to left
  // and right end here.
  if (left === undefined || right === undefined) {
    throw new Error('expected to find both left pipette and right pipette but could not');
  }
  const [leftSpecs, rightSpecs] = [left, right].map(({ pipetteName }) => {
    const specs = getPipetteNameSpecs(pipetteName);
    if (specs === null) throw new Error(`could not find pipette specs for ${pipetteName}`);
    return specs;
  }) as [LegacySpecs, LegacySpecs];
  // Each `||` moves on only where the difference before it is 0, and a negative result favours the
  // left. A p20 and a p300 with one channel each give 0, then 20 - 300 = -280, so the left p20
  // wins. The last comparison has its sides swapped, because there the later category is
  // preferred.
  const difference =
    leftSpecs.channels - rightSpecs.channels ||
    leftSpecs.maxVolume - rightSpecs.maxVolume ||
    rightSpecs.displayCategory.localeCompare(leftSpecs.displayCategory);
  // A full tie goes to the left one.
  return difference <= 0 ? left.id : right.id;
}

type LegacySpecs = NonNullable<ReturnType<typeof getPipetteNameSpecs>>;

/** A rack that both pipettes use belongs to the primary one. */
function getCheckTipRackSteps({
  primaryPipetteId,
  secondaryPipetteId,
  commands,
  locations,
}: {
  primaryPipetteId: string;
  secondaryPipetteId: string | null;
  commands: readonly RunTimeCommand[];
  locations: readonly LabwareOffsetLocation[];
}): LegacyPlacementStep[] {
  // The set drops repeated pick-ups and keeps the order of first use. For a null id no command
  // matches and the list is empty.
  const findRackIds = (pipetteId: string | null) => [
    ...new Set(
      commands
        .filter(({ commandType, params }) => commandType === 'pickUpTip' && params.pipetteId === pipetteId)
        .map(({ params }) => params.labwareId),
    ),
  ];
  const primaryRacks = findRackIds(primaryPipetteId);
  const secondaryRacks = findRackIds(secondaryPipetteId).filter(id => !primaryRacks.includes(id));
  // A rack that is measured at several places gives a step for each of them, and one without a
  // place on the deck gives none.
  const checkAll = (pipetteId: string | null, rackIds: readonly unknown[]): LegacyPlacementStep[] =>
    rackIds.flatMap(rackId =>
      locations
        .filter(({ labwareId }) => labwareId === rackId)
        .map(place => ({ ...place, section: 'CHECK_TIP_RACKS', pipetteId: pipetteId ?? '' })),
    );
  // The caller takes the tip from the last entry, so the primary pipette's racks have to stay at
  // the end.
  return [...checkAll(secondaryPipetteId, secondaryRacks), ...checkAll(primaryPipetteId, primaryRacks)];
}

/** Labware of one kind shares an offset with all others that stand at the same place. */
function getCheckLabwareSteps({
  primaryPipetteId,
  commands,
  locations,
}: {
  primaryPipetteId: string;
  commands: readonly RunTimeCommand[];
  locations: readonly LabwareOffsetLocation[];
}): LegacyPlacementStep[] {
  const definitions = getLoadedLabwareDefinitionsByUri(commands);
  // A map keeps the order of insertion, so the steps follow the order of `locations`.
  const steps = new Map<string, LegacyPlacementStep>();
  for (const place of locations) {
    const { definitionUri, location, labwareId } = place;
    if (labwareId === FIXED_TRASH_ID) continue;
    const definition = definitions[definitionUri];
    if (definition === undefined) {
      throw new Error(`could not find labware definition within protocol with uri: ${definitionUri}`);
    }
    // Tip racks have their own steps already. An adapter gets none, whether or not labware stands
    // on it.
    if (definition.parameters.isTiprack || definition.allowedRoles?.includes('adapter')) continue;
    // `hashKey` sorts the keys of objects, so equal locations give the same key even if their
    // fields were set in a different order.
    const key = hashKey([definitionUri, location]);
    // The first labware of a kind at a place is measured; a later one there adds no step.
    if (steps.has(key)) continue;
    steps.set(key, { ...place, section: 'CHECK_LABWARE', pipetteId: primaryPipetteId });
  }
  return [...steps.values()];
}
