/*
 * Renders the dialog body for a labware move the user makes: a card with the labware's name and
 * both locations, beside a drawing of the deck. Labware, modules and the present location come
 * from the run, while the definitions are gathered from the commands of the analysis and joined to
 * the run's labware by definition URI. The target location comes from the command itself. Nothing
 * is rendered unless both the labware and its definition are found.
 */
import type { ReactElement } from 'react';
import { MoveLabwareOnDeck } from '#components/deck/MoveLabwareOnDeck.tsx';
import type { RobotRun } from '#contract/robot-api/runs.ts';
import { useNotifyDeckConfigurationQuery } from '#core/data/notified-queries.ts';
import { QM3_ROBOT_TYPE, type RobotType } from '#definitions/constants.ts';
import { getLabwareDefURI } from '#definitions/labware/uri.ts';
import type {
  CommandOfType,
  CompletedProtocolAnalysis,
  LabwareLocation,
} from '#definitions/protocol/types.ts';
import { getLoadedLabwareDefinitions } from '#renderer/commands/text/command-history.ts';
import { getLoadedLabware } from '#renderer/commands/text/loaded-names.ts';
import { getLabwareDisplayLocation } from '#renderer/commands/text/location-text.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { getRunCurrentLabwareInfo, getRunModuleRenderInfo } from '../run-deck.ts';
import { getInterventionLabwareName } from './intervention-commands.ts';
import styles from './interventions.module.css';
import { TwoColumn } from './kit/columns.tsx';
import { InterventionInfo } from './kit/InterventionInfo.tsx';

export interface MoveLabwareInterventionContentProps {
  command: CommandOfType<'moveLabware'>;
  run: RobotRun;
  analysis: CompletedProtocolAnalysis | null;
  robotType: RobotType;
}

/** Which labware the user shall move, from where and to where. */
export function MoveLabwareInterventionContent({
  command,
  run,
  analysis,
  robotType,
}: MoveLabwareInterventionContentProps): ReactElement | null {
  const { t } = useTranslation('protocol_command_text');
  // Until the query has data the deck is drawn with an empty configuration, so the dialog need not
  // wait for it.
  const deckConfig = useNotifyDeckConfigurationQuery().data ?? [];
  const { labwareId, newLocation } = command.params;
  const commands = analysis?.commands ?? [];
  const allRunDefs = getLoadedLabwareDefinitions(commands);
  // Keyed by URI because a loaded labware refers to its definition that way. If two definitions
  // share a URI, the later one wins.
  const definitions = Object.fromEntries(
    allRunDefs.map(definition => [getLabwareDefURI(definition), definition]),
  );
  const moved = getLoadedLabware(run.labware, labwareId);
  const movedDefinition = definitions[moved?.definitionUri ?? ''];
  // The run may list a labware whose definition isn't among the analysis commands, so both lookups
  // are checked. This return has to stay below the hooks, which must run on every render.
  if (moved === undefined || movedDefinition === undefined) return null;

  // Serves both ends of the move, so the two labels have the same form.
  const describe = (location: LabwareLocation) =>
    getLabwareDisplayLocation({
      t,
      location,
      loadedLabwares: run.labware,
      loadedModules: run.modules,
      allRunDefs,
      robotType: QM3_ROBOT_TYPE,
      detailLevel: 'slot-only',
    }).toUpperCase();

  // The moved labware is handed over separately with its start and end. It is therefore taken out
  // of the resting labware and out of the module that holds it, or it would also be passed on as
  // standing still.
  return (
    <TwoColumn>
      <InterventionInfo
        layout="default"
        type="location-arrow-location"
        labwareName={getInterventionLabwareName(run, labwareId, commands)}
        currentLocationProps={{ deckLabel: describe(moved.location) }}
        newLocationProps={{ deckLabel: describe(newLocation) }}
      />
      <div className={styles.picture}>
        <MoveLabwareOnDeck
          robotType={robotType}
          deckConfig={deckConfig}
          movedLabwareDef={movedDefinition}
          initialLabwareLocation={moved.location}
          finalLabwareLocation={newLocation}
          loadedLabware={run.labware}
          loadedModules={run.modules}
          labwareDefinitions={allRunDefs}
          labwareOnDeck={getRunCurrentLabwareInfo(run, definitions)
            .filter(item => item.labwareId !== labwareId)
            .map(({ labwareDef, ...item }) => ({ ...item, definition: labwareDef }))}
          modulesOnDeck={getRunModuleRenderInfo(run, definitions).map(module => ({
            moduleModel: module.moduleModel,
            moduleLocation: { slotName: module.slotName },
            nestedLabwareDefsBottomToTop:
              module.nestedLabwareDef && module.nestedLabwareId !== labwareId
                ? [module.nestedLabwareDef]
                : [],
          }))}
        />
      </div>
    </TwoColumn>
  );
}
