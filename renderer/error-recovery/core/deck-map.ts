/*
 * Turns a run's record into the props of a deck picture for error recovery. The same lists of
 * labware and modules feed two views: the still deck with one highlighted slot, and the move of
 * the failed labware from its current to its new place. The move gets its own filtered lists, so
 * that the moved piece isn't also drawn at rest.
 */
import type { RobotRun } from '#contract/robot-api/runs.ts';
import { type RobotType, THERMOCYCLER_MODULE_V1 } from '#definitions/constants.ts';
import type { LabwareDefinition } from '#definitions/labware/types.ts';
import type { LabwareDefinitionsByUri } from '#definitions/protocol/load-commands.ts';
import { getLabwareLocationInfo } from '#renderer/commands/text/location-info.ts';
import { getRunCurrentLabwareInfo, getRunModuleRenderInfo, type RunModule } from '#renderer/runs/run-deck.ts';
import type { DeckMapUtils, FailedLabwareUtils } from './recovery-props.ts';
import type { RecoveryMap } from './route-map.ts';

export interface DeckMapOptions {
  runRecord: RobotRun | null;
  /** What the protocol needs there. */
  deckConfig: DeckMapUtils['deckConfig'];
  robotType: RobotType;
  runLwDefsByUri: LabwareDefinitionsByUri;
  allRunDefs: readonly LabwareDefinition[];
  failedLabwareUtils: FailedLabwareUtils;
  recoveryMap: RecoveryMap;
}

export function getDeckMapUtils({
  runRecord,
  deckConfig,
  robotType,
  runLwDefsByUri,
  allRunDefs,
  failedLabwareUtils,
  recoveryMap,
}: DeckMapOptions): DeckMapUtils {
  const { failedLabware, failedLabwareLocations, relevantPickUpTipLabware } = failedLabwareUtils;
  const { currentLoc, newLoc } = failedLabwareLocations;
  // Without a run record both lists are empty, and the deck is drawn bare.
  const run = { labware: runRecord?.labware ?? [], modules: runRecord?.modules ?? [] };
  const loaded = { loadedLabware: run.labware, loadedModules: run.modules };
  const modules = getRunModuleRenderInfo(run, runLwDefsByUri);
  const labwareOnDeck = getRunCurrentLabwareInfo(run, runLwDefsByUri).map(({ labwareDef, ...item }) => ({
    ...item,
    definition: labwareDef,
  }));

  // `hiddenLabwareId` leaves out labware that stands in the module, but still draws the module
  // itself. Spreading `false` adds no props, so only the first thermocycler model gets an open
  // lid.
  const drawModule = (module: RunModule, hiddenLabwareId?: string) => ({
    moduleModel: module.moduleModel,
    moduleLocation: { slotName: module.slotName },
    ...(module.moduleModel === THERMOCYCLER_MODULE_V1 && { innerProps: { lidMotorState: 'open' } as const }),
    nestedLabwareDefsBottomToTop:
      module.nestedLabwareDef && module.nestedLabwareId !== hiddenLabwareId ? [module.nestedLabwareDef] : [],
  });

  // While tips are replaced, the user deals with the rack they came from. This changes the
  // highlight only; the move below is still about the failed labware.
  const marked = recoveryMap.step === 'replace-tips' ? relevantPickUpTipLabware : failedLabware;
  const place = getLabwareLocationInfo({
    location: marked?.location,
    loadedLabwares: run.labware,
    loadedModules: run.modules,
    detailLevel: 'slot-only',
  });
  // Undefined if no labware failed or the run has no definition for it; `labwareMove` is null
  // then, as it is when either location is missing.
  const movedLabwareDef = failedLabware && runLwDefsByUri[failedLabware.definitionUri];

  return {
    kind: 'intervention',
    robotType,
    deckConfig,
    labwareOnDeck,
    modulesOnDeck: modules.map(module => drawModule(module)),
    highlightLabwareEventuallyIn: place === null ? [] : [place.slotName],
    labwareMove:
      movedLabwareDef && currentLoc !== null && newLoc !== null
        ? {
            robotType,
            deckConfig,
            movedLabwareDef,
            initialLabwareLocation: currentLoc,
            finalLabwareLocation: newLoc,
            labwareDefinitions: allRunDefs,
            labwareOnDeck: labwareOnDeck.filter(({ labwareId }) => labwareId !== failedLabware.id),
            modulesOnDeck: modules.map(module => drawModule(module, failedLabware.id)),
            ...loaded,
          }
        : null,
  };
}
