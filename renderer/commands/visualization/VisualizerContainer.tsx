/*
 * Ties the player to the page: from an analysis it builds a playback that gives the state of the
 * robot at each command, and the current command picks the frame that the deck and the step
 * details draw. The list of steps and the controls both act on the same player. A slot picked on
 * the deck opens a separate viewer, which then gets each new state by dispatched updates until it
 * is closed or this component goes away. The widths of the columns are kept here too.
 */
import clsx from 'clsx';
import { type ReactElement, useEffect, useEffectEvent, useMemo, useRef, useState } from 'react';
import {
  closeStepDetailViewer,
  openStepDetailViewer,
  updateStepDetailViewer,
} from '#contract/actions/shell.ts';
import type { StepDetailViewerData } from '#contract/windows.ts';
import {
  ANALYTICS_LAUNCH_PROTOCOL_VISUALIZATION_SPOTLIGHT_WINDOW,
  ANALYTICS_NOTIFICATION_PROTOCOL_VISUALIZATION_VIEWPORT_SIZES,
} from '#core/analytics/event-names.ts';
import { useTrackEvent } from '#core/analytics/useTrackEvent.ts';
import { getGroupedCommands } from '#core/helpers/grouped-commands.ts';
import { useAppDispatch, useAppSelector } from '#core/store/hooks.ts';
import { QM3_ROBOT_TYPE, THERMOCYCLER_MODULE_TYPE } from '#definitions/constants.ts';
import { dropUnknownModules } from '#definitions/modules/helpers.ts';
import type {
  ProtocolAnalysis,
  ProtocolAnalysisOutput,
  RunTimeCommand,
} from '#definitions/protocol/types.ts';
import { getInvariantContextFromAnalysis } from '#renderer/step-generation/playback/analysis-context.ts';
import { createPlayback } from '#renderer/step-generation/playback/playback.ts';
import { CommandSteps } from './CommandSteps.tsx';
import { Controls } from './Controls.tsx';
import { DeckView } from './deck/DeckView.tsx';
import { getLabwareDetails } from './deck/labware-details.ts';
import { StepDetailContainer } from './step-detail/StepDetailContainer.tsx';
import { useColumnWidths } from './useColumnWidths.ts';
import { usePlayAhead } from './usePlayAhead.ts';
import { usePlayer } from './usePlayer.ts';
import styles from './visualization.module.css';

export interface VisualizerContainerProps {
  protocolKey: string;
  protocolName: string;
  analysis: ProtocolAnalysis;
  /** That of this computer, which also tells how old the protocol is. Null where it has none. */
  storedAnalysis: ProtocolAnalysisOutput | null;
}

/** Plays a protocol on a drawing of the deck. */
export function VisualizerContainer({
  protocolKey,
  protocolName,
  analysis: wholeAnalysis,
  storedAnalysis,
}: VisualizerContainerProps): ReactElement {
  // Memoized because the work below depends on the identity of this object; a new one at each
  // render would rebuild the groups and the playback every time.
  const analysis = useMemo(() => dropUnknownModules(wholeAnalysis), [wholeAnalysis]);
  const { commands, liquids } = analysis;
  // The same fallback as in IndividualCommand, so that the deck and the texts agree on the robot.
  const robotType = analysis.robotType ?? QM3_ROBOT_TYPE;
  const { config = null, createdAt = '' } = storedAnalysis ?? {};

  // Without annotations the list is empty, which getTimelineRows answers with one row for each
  // step.
  const groupedCommands = useMemo(
    () => (analysis.commandAnnotations?.length ? getGroupedCommands(analysis) : []),
    [analysis],
  );
  // All of this comes from the same analysis and is made together, so that the positions fit the
  // frames of the playback. The current step is no dependency, so playing doesn't build it again.
  const { invariantContext, playback, labwareDetails, positions, viewerAnalysis } = useMemo(() => {
    const context = getInvariantContextFromAnalysis(analysis, config, new Date(createdAt));
    return {
      invariantContext: context,
      playback: createPlayback(analysis.commands, context),
      labwareDetails: getLabwareDetails(analysis, context),
      // The viewer gets it with every step, so it holds only what tells of labware.
      viewerAnalysis: { ...analysis, commands: analysis.commands.filter(tellsOfLabware) },
      positions: new Map(analysis.commands.map(({ id }, position) => [id, position])),
    };
  }, [analysis, config, createdAt]);

  usePlayAhead(playback, commands.length);
  const player = usePlayer(commands);
  const { steps, command, currentStepIndex, setSelectedCommand, isPlaying, setIsPlaying } = player;
  const { milliSecondsPerFrame, setMilliSecondsPerFrame } = player;
  // Frames are counted over all commands, hidden ones included, so the index among the steps would
  // pick the wrong frame. With a loading command before two steps, the first step has index 0 but
  // position 1. Without a current command, -1 is asked for, and that too has to give a frame.
  const { robotState } = playback.getFrame(positions.get(command?.id ?? '') ?? -1);

  // Judged by the modules in the current frame, so the answer can change from step to step.
  const hasThermocycler = Object.keys(robotState.modules).some(
    id => invariantContext.moduleEntities[id]?.type === THERMOCYCLER_MODULE_TYPE,
  );
  // Kept as picked; the slot to show is derived from it at each render, as it depends on the
  // modules that are there.
  const [pickedSlot, setPickedSlot] = useState<string | null>(null);
  // A thermocycler takes up several slots, and these are all shown as one. With it on the deck, a
  // pick of 10 becomes 7, or a pick of A1 becomes B1 on a QM3_ROBOT_TYPE robot. Without it the
  // pick stays as it is.
  const selectedSlot =
    hasThermocycler && pickedSlot !== null && ['A1', '8', '10', '11'].includes(pickedSlot)
      ? robotType === QM3_ROBOT_TYPE
        ? 'B1'
        : '7'
      : pickedSlot;

  const dispatch = useAppDispatch();
  const trackEvent = useTrackEvent();
  // Null while there is no current command or no slot; both callers then send nothing.
  const getViewerData = (slot: string | null): StepDetailViewerData | null =>
    command === undefined || slot === null
      ? null
      : { protocolKey, slot, command, robotState, invariantContext, analysis: viewerAnalysis, liquids };

  function selectSlot(slot: string): void {
    setPickedSlot(slot);
    // Uses the argument, because the state set above isn't readable before the next render.
    const data = getViewerData(slot);
    if (data === null) return;
    trackEvent({ name: ANALYTICS_LAUNCH_PROTOCOL_VISUALIZATION_SPOTLIGHT_WINDOW, properties: {} });
    dispatch(openStepDetailViewer(data));
  }

  // Reads the latest values when the effect below runs, so the effect can list just the changes
  // that are worth an update. At the first render no slot is picked and nothing is sent.
  const sendUpdate = useEffectEvent(() => {
    const data = getViewerData(selectedSlot);
    if (data !== null) dispatch(updateStepDetailViewer(data));
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: these are what the viewer shows
  useEffect(() => sendUpdate(), [selectedSlot, command, robotState, analysis]);

  // The work is in the cleanup: the viewer is closed when the page is left or the protocol
  // changes.
  useEffect(() => () => void dispatch(closeStepDetailViewer(protocolKey)), [dispatch, protocolKey]);

  const viewerClosed = useAppSelector(({ shell }) => shell.stepDetailViewerClosed);
  // Starts with the value already in the store, so that a closing from before this component was
  // there isn't taken for a new one.
  const [seenClosed, setSeenClosed] = useState(viewerClosed);
  // Runs while rendering, so the slot is no longer marked in what gets drawn. The new value has to
  // be remembered first of all, or the condition would hold again at each render without end. A
  // closing that belongs to another protocol is remembered too but leaves the pick alone.
  if (viewerClosed !== seenClosed) {
    setSeenClosed(viewerClosed);
    if (viewerClosed?.protocolKey === protocolKey) setPickedSlot(null);
  }

  const layoutRef = useRef<HTMLDivElement>(null);
  const { widths, isDragging, startDrag } = useColumnWidths(layoutRef);
  // An effect event, so that the report made at the end has the widths as they were last and not
  // those of the first render.
  const reportSizes = useEffectEvent(() =>
    trackEvent({
      name: ANALYTICS_NOTIFICATION_PROTOCOL_VISUALIZATION_VIEWPORT_SIZES,
      properties: {
        'Window Width': window.innerWidth,
        'Window Height': window.innerHeight,
        'Left Column Width': widths.left,
        'Right Column Width': widths.right,
      },
    }),
  );
  // With no dependencies the cleanup runs when the component goes away, which gives a report on
  // leaving and none for each drag.
  useEffect(() => () => reportSizes(), []);

  return (
    <div ref={layoutRef} className={clsx(styles.page, isDragging && styles.dragging)}>
      <div className={styles.side_column} style={{ width: widths.left }}>
        <CommandSteps
          analysis={analysis}
          groupedCommands={groupedCommands}
          currentCommandIndex={currentStepIndex}
          setSelectedCommand={setSelectedCommand}
          percentComplete={steps.length > 1 ? (currentStepIndex / (steps.length - 1)) * 100 : 100}
          handlePause={() => setIsPlaying(false)}
          isGlobalPlaying={isPlaying}
          milliSecondsPerFrame={milliSecondsPerFrame}
        />
      </div>
      {/* biome-ignore lint/a11y/noStaticElementInteractions: only changes widths */}
      <div className={styles.gutter} onMouseDown={event => startDrag('left', event)} />
      <div className={styles.center_column}>
        <Controls
          protocolName={protocolName}
          numErrors={analysis.errors.length}
          steps={steps}
          currentCommandIndex={currentStepIndex}
          setSelectedCommand={setSelectedCommand}
          isPlaying={isPlaying}
          handlePlayPause={() => setIsPlaying(!isPlaying)}
          milliSecondsPerFrame={milliSecondsPerFrame}
          setMilliSecondsPerFrame={setMilliSecondsPerFrame}
        />
        <DeckView
          robotType={robotType}
          invariantContext={invariantContext}
          robotState={robotState}
          labwareDetails={labwareDetails}
          liquids={liquids}
          command={command}
          stepNumber={Math.max(currentStepIndex, 0)}
          selectedSlot={selectedSlot}
          setSelectedSlot={selectSlot}
        />
      </div>
      {/* biome-ignore lint/a11y/noStaticElementInteractions: only changes widths */}
      <div className={styles.gutter} onMouseDown={event => startDrag('right', event)} />
      <div className={clsx(styles.side_column, styles.details)} style={{ width: widths.right }}>
        {command && (
          <StepDetailContainer
            commands={commands}
            robotState={robotState}
            invariantContext={invariantContext}
            labwareDetails={labwareDetails}
            command={command}
            liquids={liquids}
          />
        )}
      </div>
    </div>
  );
}

/**
 * Goes by the start of the type, unlike isUserVisibleCommand: loadLabware is kept and
 * reloadLabware is not. The stored labware of a stacker is set by a command without that prefix,
 * so it is named here.
 */
function tellsOfLabware({ commandType }: RunTimeCommand): boolean {
  return commandType.startsWith('load') || commandType === 'zevoStacker/setStoredLabware';
}
