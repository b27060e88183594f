/*
 * Renders the dialog bodies for emptying and for filling a stacker's hopper, each with a labware
 * card, the protocol's note if there is one, and an instruction scene. Both hand the command's
 * module id, the run and the analysis to one hook, which joins the stacker's current state, its
 * slot in the run and the labware's name. As long as state or slot is unknown the hook gives null,
 * and nothing is rendered.
 */
import type { ReactElement } from 'react';
import { Instruction } from '#components/scenes/Instruction.tsx';
import type { RobotRun, StackerState } from '#contract/robot-api/runs.ts';
import { useRunCurrentStateQuery } from '#core/data/run-queries.ts';
import { getFilledQuantity } from '#core/helpers/manual-steps.ts';
import { getStackerLocationName } from '#definitions/modules/helpers.ts';
import type {
  CompletedProtocolAnalysis,
  FillStackerCommand,
  RunTimeCommand,
} from '#definitions/protocol/types.ts';
import { getLoadedLabwareDefinitions } from '#renderer/commands/text/command-history.ts';
import { getDefinitionName } from '#renderer/commands/text/loaded-names.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import styles from './interventions.module.css';
import { TwoColumn } from './kit/columns.tsx';
import { InterventionInfo } from './kit/InterventionInfo.tsx';
import { InterventionCommandMessage } from './PauseInterventionContent.tsx';

interface StackerContentProps {
  run: RobotRun;
  analysis: CompletedProtocolAnalysis | null;
}

/** What the user shall take out of the hopper. */
export function StackerEmptyInterventionContent({
  command,
  ...context
}: StackerContentProps & { command: RunTimeCommand }): ReactElement | null {
  const stacker = useStacker(command.params.moduleId, context);
  // A missing stacker and an empty labware name both end here, whereas the fill dialog stops only
  // for the missing stacker.
  if (!stacker?.labwareName) return null;
  return (
    <TwoColumn>
      <div className={styles.column}>
        <InterventionInfo
          layout="default"
          type="location"
          labwareName={stacker.labwareName}
          currentLocationProps={{ deckLabel: stacker.location }}
        />
        <Notes message={command.params.message} />
      </div>
      <Instruction scene="ZevoStacker_EmptyHopper" className={styles.picture} />
    </TwoColumn>
  );
}

/** What the user shall put into the hopper, and how much of it. */
export function StackerFillInterventionContent({
  command,
  ...context
}: StackerContentProps & { command: FillStackerCommand }): ReactElement | null {
  const { t } = useTranslation('protocol_setup');
  const stacker = useStacker(command.params.moduleId, context);
  if (stacker === null) return null;
  // When this is undefined the tag is left out, rather than shown without a number.
  const quantity = getFilledQuantity(command.params, stacker.state);
  return (
    <TwoColumn>
      <div className={styles.column}>
        <InterventionInfo
          layout="stacked"
          type="location"
          labwareName={stacker.labwareName}
          tagText={quantity === undefined ? undefined : t('labware_quantity', { quantity })}
          currentLocationProps={{ deckLabel: stacker.location }}
        />
        <Notes message={command.params.message} />
      </div>
      <Instruction scene="ZevoStacker_FillHopper" className={styles.picture} />
    </TwoColumn>
  );
}

/**
 * Calls a query hook, so it has to run unconditionally, before any early return of the component.
 * The module id may be undefined; that ends in null once no state or module is found for it.
 */
function useStacker(
  moduleId: string | undefined,
  { run, analysis }: StackerContentProps,
): { state: StackerState; location: string; labwareName: string } | null {
  const states = useRunCurrentStateQuery(run.id).data?.data.zevoStackerStates;
  // The states are keyed by module id, and there are none until the query has answered.
  const state = states?.[moduleId ?? ''];
  const slot = run.modules.find(({ id }) => id === moduleId)?.location.slotName;
  if (state === undefined || slot === undefined) return null;
  const definitions = getLoadedLabwareDefinitions(analysis?.commands ?? []);
  // The name is looked up by the URI in the stacker's state, so it follows what the robot reports
  // and not the command's parameters.
  return {
    state,
    location: getStackerLocationName(slot),
    labwareName: getDefinitionName(definitions, state.primaryLabwareURI ?? ''),
  };
}

/** The rest of the dialog says what to do. */
function Notes({ message }: { message: unknown }): ReactElement | null {
  // The message arrives as `unknown`, hence the type check. A missing or empty one has to stop
  // here, because the message component would otherwise fill in its own text about waiting for
  // resume.
  return typeof message === 'string' && message !== '' ? (
    <InterventionCommandMessage commandMessage={message} />
  ) : null;
}
