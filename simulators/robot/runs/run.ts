/*
 * Carries out one run, from idle to a terminal status. A watched status is its centre: client
 * actions and the door change it through the tables, and the protocol loop waits on it before each
 * step, which is how pausing, blocking and recovery hold the run back. Steps come from the
 * analysis and are replayed on the simulated hardware with the ids that the analysis gave.
 * Stopping works beside this through an abort signal that breaks off waits and commands. Commands
 * sent by clients go into the same log and session as those of the protocol.
 */
import { randomUUID } from 'node:crypto';
import type { CameraImageSettings } from '#contract/robot-api/hardware.ts';
import {
  type ErrorRecoveryPolicy,
  type RecoveryIfMatch,
  type RobotRun,
  RUN_ACTION_TYPE_RESUME_FROM_RECOVERY_ASSUMING_FALSE_POSITIVE,
  RUN_STATUSES_TERMINAL,
  type RunActionType,
  type RunCommandSummary,
  type RunLabwareOffset,
  type RunStatus,
} from '#contract/robot-api/runs.ts';
import type { AnalysisError, ProtocolAnalysisOutput, RunTimeCommand } from '#definitions/protocol/types.ts';
import type { Clock } from '../clock.ts';
import { CommandError, describeError } from '../commands/command-error.ts';
import { type AddedCommand, type CommandRequest, createCommandLog } from '../commands/command-log.ts';
import { waitsForPerson } from '../commands/durations.ts';
import { assumeTipsMoved } from '../commands/pipette-actions.ts';
import { createSession, type Session } from '../commands/session.ts';
import { refillTips } from '../commands/tips.ts';
import type { Hardware } from '../hardware/hardware.ts';
import { refuse } from '../http/replies.ts';
import { createWatched } from '../watched.ts';
import { adoptDefinitions, adoptFromAnalysis } from './adopt.ts';
import { STATUS_AFTER_ACTION, STATUS_WHEN_DOOR_CLOSES, STATUS_WHEN_DOOR_OPENS } from './run-status.ts';

const SECONDS_TO_LOAD = 0.1;
const SECONDS_TO_FINISH = 3;
const SECONDS_TO_STOP = 2;

/** What lets go of labware, for whoever has opened a door to take it out. */
const COMMANDS_BEHIND_OPEN_DOOR = [
  'unsafe/ungripLabware',
  'unsafe/zevoStacker/openLatch',
  'unsafe/zevoStacker/closeLatch',
  'unsafe/zevoStacker/prepareShuttle',
];

export interface RunOptions {
  clock: Clock;
  hardware: Hardware;
  /** Null for a run that only carries out what clients send. */
  protocolId: string | null;
  /**
   * Null without a protocol. "Play" then finds no steps and leads straight to the finish.
   */
  outcome: Promise<ProtocolAnalysisOutput> | null;
  labwareOffsets: RunLabwareOffset[];
  /** Settings of the robot: an open door stops the run; a failed command waits for recovery. */
  isDoorSafetyOn: () => boolean;
  isRecoveryOn: () => boolean;
  onChange: () => void;
  onCommandChange: () => void;
  /** After each command of the protocol, also a failed one from which the run can be recovered. */
  onStep: (command: RunCommandSummary) => void;
}

export interface Run {
  id: string;
  /** What clients may change. */
  details: Pick<RobotRun, 'current' | 'signedBy' | 'cameraSettings' | 'logPeriodId'> & {
    labwareOffsets: RunLabwareOffset[];
  };
  describe(): RobotRun;
  isOver(): boolean;
  /** Of the pictures taken during the run; without them those of the robot count. */
  imageSettings?: CameraImageSettings;
  session: Session;
  commands: readonly RunCommandSummary[];
  /**
   * A shared object that clients' rules are put into; it is read anew at each failure.
   */
  policy: ErrorRecoveryPolicy;
  /** The failed command while the run awaits recovery. */
  recoveringFrom(): string | null;
  act(actionType: RunActionType): void;
  /** Carries out a command that a client sends beside those of the protocol. */
  send(request: CommandRequest): AddedCommand;
}

export function createRun(options: RunOptions): Run {
  const { clock, hardware, outcome, isDoorSafetyOn, isRecoveryOn } = options;
  const id = randomUUID();
  const createdAt = clock.date();
  const session = createSession();
  const log = createCommandLog(clock, options.onCommandChange);
  const status = createWatched<RunStatus>('idle');
  // Once aborted it stays so, which marks the run as stopped for good.
  const stopping = new AbortController();
  const policy: ErrorRecoveryPolicy = { policyRules: [] };
  const actions: RobotRun['actions'] = [];
  const errors: AnalysisError[] = [];
  let analysis: ProtocolAnalysisOutput | null = null;
  let startedAt: string | null = null;
  let completedAt: string | null = null;
  let hasEverEnteredErrorRecovery = false;
  let recoveringFrom: string | null = null;

  const details: Run['details'] = {
    current: true,
    signedBy: null,
    cameraSettings: null,
    logPeriodId: null,
    labwareOffsets: options.labwareOffsets,
  };

  const isOver = () => RUN_STATUSES_TERMINAL.includes(status.value);
  // The signal is made anew for each wait and aborts on whichever comes first, the stop or the
  // emergency.
  const untilRunning = () =>
    status.until(value => value === 'running', AbortSignal.any([stopping.signal, hardware.emergency()]));

  outcome
    ?.then(read => {
      // Registered when the run is created, so it has run by the time the start, which waits for
      // the same promise later, goes on and reads the analysis.
      analysis = read;
      options.onChange();
    })
    // The run fails with it once it starts.
    .catch(() => {});

  const stopWatchingDoor = hardware.enclosure.watch(door => {
    const next = (door === 'open' ? STATUS_WHEN_DOOR_OPENS : STATUS_WHEN_DOOR_CLOSES)[status.value];
    // The setting is asked at the moment the door moves. Statuses outside the tables, such as
    // "finishing", stay as they are.
    if (next != null && isDoorSafetyOn()) setStatus(next);
  });

  function setStatus(value: RunStatus): void {
    // The time of completion is set before the status, so that whoever watches the status finds
    // it. The door no longer concerns a run that is over.
    if (RUN_STATUSES_TERMINAL.includes(value)) {
      completedAt = clock.date();
      stopWatchingDoor();
    }
    status.set(value);
    options.onChange();
  }

  // --- The protocol ---

  async function start(): Promise<void> {
    startedAt = clock.date();
    try {
      // A failed analysis throws here and ends the run as failed.
      await outcome;
      for (const step of analysis?.commands ?? []) {
        // Pausing takes effect here, between steps: a command already under way is finished first.
        await untilRunning();
        const command = await runStep(step);
        // A stop makes the current command fail as well. Without this line that failure would be
        // reported as a step and could open a recovery.
        stopping.signal.throwIfAborted();
        options.onStep(command);
        // Where the analysis failed as well, the protocol ends with its error, or has dealt with it.
        if (command.status === 'failed' && step.status !== 'failed') {
          if (!(await recover(command))) return end('failed');
          // Somebody has repeated or replaced it. What it loads has the names that the next steps use.
          if (analysis != null) adoptFromAnalysis(session, analysis, step);
        }
      }
      // A pause during the last step still holds back the finish.
      await untilRunning();
      errors.push(...listErrorsOfAnalysis());
      if (errors.length > 0) return end('failed');
      setStatus('finishing');
      await clock.wait(SECONDS_TO_FINISH, stopping.signal);
      end('succeeded');
    } catch (error) {
      // A stopped run ends on its own.
      if (stopping.signal.aborted) return;
      errors.push(describeError(error, clock.date()));
      end('failed');
    }
  }

  /** What stops the analysis, stops the robot as well when it gets there. */
  function listErrorsOfAnalysis(): AnalysisError[] {
    // An absent analysis gives an empty list, with which the run succeeds.
    const { result, runTimeParameters = [], errors: found = [] } = analysis ?? {};
    if (result !== 'parameter-value-required') {
      // The errors get the time at which this run met them, not that of the analysis.
      return found.map(error => ({ ...error, createdAt: clock.date() }));
    }
    const missing = runTimeParameters.find(parameter => parameter.type === 'csv_file' && !parameter.file);
    const detail = `The protocol needs a file for "${missing?.displayName}".`;
    return [describeError(new CommandError('ParameterValueMissingError', detail), clock.date())];
  }

  function runStep(step: RunTimeCommand): Promise<RunCommandSummary> {
    const { commandType, params, key, commandAnnotationIds } = step;
    const request = { commandType, params, key, commandAnnotationIds, intent: 'protocol' as const };
    // Resolves to the command also when it failed; the caller looks at its status.
    return log.add(request, () => performStep(step)).finished;
  }

  async function performStep(step: RunTimeCommand): Promise<object> {
    const { commandType, result, error } = step;
    // A step that failed in the analysis fails here with the same type and detail, without
    // touching the hardware.
    if (error != null) throw new CommandError(error.errorType, error.detail);
    if (waitsForPerson(commandType, step.params)) {
      // The run pauses itself and goes on with the next "play". If the door has already blocked
      // it, that status must stay, or closing the door would no longer count.
      if (status.value === 'running') setStatus('paused');
      await untilRunning();
      // After a person's turn, the wells recorded as empty no longer count as such.
      session.emptyTipWells.clear();
    }
    // Modules are the robot's own; everything else is loaded as the analysis says.
    const isLoaded = commandType.startsWith('load') && commandType !== 'loadModule';
    // Ids that the analysis handed out in results are passed along, so that the hardware uses the
    // same ones and later steps find what they refer to.
    const params = {
      ...step.params,
      ...(commandType === 'loadModule' && { moduleId: result?.moduleId }),
      ...(commandType === 'zevoStacker/retrieve' && { labwareId: result?.labwareId }),
    };
    // Comes before the check and the command, both of which get the session and may need the
    // definition.
    adoptDefinitions(session, step);
    if (isLoaded) hardware.check(commandType, params, session);
    const ownResult = isLoaded
      ? await clock.wait(SECONDS_TO_LOAD, stopping.signal)
      : await hardware.perform(commandType, params, session, stopping.signal);
    // Reached only when the command succeeded. After a recovery the protocol loop does this
    // instead.
    if (analysis != null) adoptFromAnalysis(session, analysis, step);
    tellOfDeck(commandType);
    // Where both name a member, the one from this robot wins over the one from the analysis.
    return { ...result, ...ownResult };
  }

  /** What the run has on the deck, and where, is part of what clients read of it. */
  function tellOfDeck(commandType: string): void {
    // The stacker part isn't bound to the start, so "unsafe/zevoStacker/openLatch" matches too,
    // while "moveToWell" doesn't.
    if (/^load|^moveLabware|zevoStacker\//.test(commandType)) options.onChange();
  }

  /** False when the run can't go on. */
  async function recover(command: RunCommandSummary): Promise<boolean> {
    const error = command.error as AnalysisError;
    // The policy is asked only about defined errors and with recovery switched on; otherwise the
    // run fails.
    const reaction = error.isDefined && isRecoveryOn() ? findReaction(policy, command) : 'failRun';
    if (reaction === 'failRun') {
      const failure = new CommandError('CommandFailedError', error.detail);
      errors.push({ ...describeError(failure, clock.date()), wrappedErrors: [error] });
    }
    if (reaction === 'assumeFalsePositiveAndContinue') assumeTipsMoved(command, session);
    // True when the failure is to be ignored, false when the run fails.
    if (reaction !== 'waitForRecovery') return reaction !== 'failRun';

    // Set before the status, so that clients who react to the change already find the failed
    // command.
    recoveringFrom = command.id;
    hasEverEnteredErrorRecovery = true;
    setStatus('awaiting-recovery');
    options.onCommandChange();
    // With a door opened in between, the run goes through blocked and paused back to awaiting
    // recovery; only a resume action makes it run again.
    await untilRunning();
    // Actions are recorded before the status changes, so the last one is that which ended the
    // wait.
    if (actions.at(-1)?.actionType === RUN_ACTION_TYPE_RESUME_FROM_RECOVERY_ASSUMING_FALSE_POSITIVE) {
      assumeTipsMoved(command, session);
    }
    endRecovery();
    return true;
  }

  function endRecovery(): void {
    // Also called at the end of every run, where mostly there is no recovery to close and nothing
    // to tell.
    if (recoveringFrom === null) return;
    recoveringFrom = null;
    options.onCommandChange();
  }

  function end(outcome: RunStatus): void {
    endRecovery();
    setStatus(outcome);
  }

  async function stop(): Promise<void> {
    // Aborts at once, so that waits and commands break off; the status stays "stop-requested" for
    // 2 seconds more. That wait gets no signal, because the run's own is already aborted.
    stopping.abort(new CommandError('RunStoppedError', 'The run was stopped.'));
    await clock.wait(SECONDS_TO_STOP);
    end('stopped');
  }

  return {
    id,
    details,
    // Built anew at each call, with what the session has loaded up to then.
    describe: () => ({
      id,
      createdAt,
      startedAt,
      completedAt,
      status: status.value,
      actions,
      errors,
      protocolId: options.protocolId,
      runTimeParameters: analysis?.runTimeParameters ?? [],
      pipettes: session.pipettes,
      labware: session.labware,
      modules: session.modules,
      liquids: analysis?.liquids ?? [],
      hasEverEnteredErrorRecovery,
      ...details,
    }),
    isOver,
    session,
    commands: log.commands,
    policy,
    recoveringFrom: () => recoveringFrom,
    act(actionType) {
      const next = STATUS_AFTER_ACTION[actionType]?.[status.value];
      // The tables know nothing of the present door, so "play" is checked against it separately.
      const isDoorInTheWay = actionType === 'play' && hardware.enclosure.value === 'open' && isDoorSafetyOn();
      if (next == null || isDoorInTheWay) {
        const reason = isDoorInTheWay ? 'the door is open' : `the run is ${status.value}`;
        refuse(409, 'RunActionNotAllowed', `"${actionType}" is not possible while ${reason}.`);
      }
      // Recorded before the status changes, since the recovery reads the last action once the run
      // goes on.
      actions.push({ id: randomUUID(), actionType, createdAt: clock.date() });
      // Has to be taken before the status is set: afterwards a first start can't be told from
      // resuming a paused run.
      const isStart = actionType === 'play' && status.value === 'idle';
      setStatus(next);
      if (isStart) void start();
      // Works from idle too: the protocol never starts, and the run ends as stopped.
      if (actionType === 'stop') void stop();
    },
    send(request) {
      if (isOver()) refuse(409, 'RunStopped', 'The run has ended.');
      const { commandType, params, intent } = request;
      // Repairs are for a run that awaits recovery. Letting go of labware is also possible in
      // other statuses, since the door may have blocked the run. Commands with another intent
      // aren't held to this.
      const isPossible =
        status.value === 'awaiting-recovery' || COMMANDS_BEHIND_OPEN_DOOR.includes(commandType);
      if (intent === 'fixit' && !isPossible) {
        refuse(409, 'FixitCommandNotAllowed', `No recovery is possible while the run is ${status.value}.`);
      }
      return log.add(request, async () => {
        // The page asks for new tips before it lets the robot fetch them.
        if (intent === 'fixit' && commandType === 'pickUpTip') refillTips(params, session);
        // Shares the abort signal of the run, so that a stop breaks off these commands as well.
        const result = await hardware.perform(commandType, params, session, stopping.signal);
        tellOfDeck(commandType);
        return result;
      });
    },
  };
}

/** The newest rule that fits decides. */
function findReaction({ policyRules }: ErrorRecoveryPolicy, command: RunCommandSummary): RecoveryIfMatch {
  // Both the command type and the error type must match. Of two rules for the same pair, the later
  // one wins, so a client overrules an earlier choice by appending. Without a matching rule the
  // run waits for recovery.
  const rule = policyRules.findLast(
    ({ matchCriteria: { command: wanted } }) =>
      wanted.commandType === command.commandType && wanted.error.errorType === command.error?.errorType,
  );
  return rule?.ifMatch ?? 'waitForRecovery';
}
