/*
 * Keeps the runs of a robot, oldest first, and decides when one may be created, dismissed or
 * removed. Creating a run dismisses the previous current one, builds the new one with callbacks
 * that turn its changes into notices, and drops the oldest beyond the limit. Refusals come before
 * any change, so a refused request leaves the list and the details as they were.
 */
import { REFUSAL_IDS } from '#contract/robot-api/refusals.ts';
import type { RobotRun, RunLabwareOffset } from '#contract/robot-api/runs.ts';
import type { ProtocolAnalysisOutput } from '#definitions/protocol/types.ts';
import { refuse } from '../http/replies.ts';
import type { Notices } from '../notices.ts';
import { createRun, type Run, type RunOptions } from './run.ts';

const MOST_RUNS = 20;

export interface NewRun {
  protocolId: string | null;
  /** What its protocol does. */
  outcome: Promise<ProtocolAnalysisOutput> | null;
  labwareOffsets: RunLabwareOffset[];
}

export interface Runs {
  /** Oldest first. */
  list(): Run[];
  get(id: string): Run | undefined;
  current(): Run | undefined;
  /** Makes it the current run; refused while another one goes on. */
  create(run: NewRun): Run;
  /** Changes what clients may change. */
  update(run: Run, details: Partial<RobotRun>): void;
  remove(run: Run): void;
  clear(): void;
  /** The robot is switched off in the middle of it. */
  interrupt(): void;
}

export type RunSurroundings = Pick<RunOptions, 'clock' | 'hardware' | 'isDoorSafetyOn' | 'isRecoveryOn'> & {
  onStep: (run: Run, command: Parameters<RunOptions['onStep']>[0]) => void;
  /** The current one of the audit log, where the robot keeps one. It ends with the run. */
  getLogPeriod: () => string | null;
  closeLogPeriod: () => void;
};

export function createRuns(
  notices: Notices,
  { onStep, getLogPeriod, closeLogPeriod, ...surroundings }: RunSurroundings,
): Runs {
  // Removal replaces this array instead of changing it, so the loop in clear can call remove
  // without skipping a run.
  let runs: Run[] = [];

  const current = () => runs.find(({ details }) => details.current);
  const notify = ({ id }: Run) => notices.notify('robot-server/runs', `robot-server/runs/${id}`);

  function update(run: Run, details: Partial<RobotRun>): void {
    const isDismissed = run.details.current && details.current === false;
    // An idle run isn't over yet but may still be dismissed, as nothing has begun.
    if (isDismissed && !run.isOver() && run.describe().status !== 'idle') {
      refuse(409, 'RunNotIdle', 'The run is still going on.');
    }
    Object.assign(run.details, details);
    notify(run);
    notices.notify('robot-server/runs/commands_links');
  }

  function remove(run: Run): void {
    // Stricter than update: a current run that is merely idle can't be removed until it is
    // dismissed.
    if (run.details.current && !run.isOver()) {
      refuse(409, REFUSAL_IDS.runNotDeletable, 'Cancel the run or let it end first.');
    }
    runs = runs.filter(other => other !== run);
    notices.notify('robot-server/runs');
    notices.end(`robot-server/runs/${run.id}`);
    notices.end(`robot-server/runs/pre_serialized_commands/${run.id}`);
  }

  return {
    list: () => runs,
    get: id => runs.find(run => run.id === id),
    current,
    create(newRun) {
      const previous = current();
      if (previous != null) {
        if (!previous.isOver() && previous.describe().status !== 'idle') {
          refuse(409, 'RunAlreadyActive', 'Another run is going on.');
        }
        // The previous run is idle or over by now, so the check in update lets this pass.
        update(previous, { current: false });
      }
      const run: Run = createRun({
        ...surroundings,
        ...newRun,
        // These callbacks use the run that createRun is still building, so they must not be called
        // before it returns.
        onChange: () => {
          if (run.isOver()) closeLogPeriod();
          notify(run);
        },
        onCommandChange: () =>
          notices.notify(
            'robot-server/runs/commands_links',
            `robot-server/runs/pre_serialized_commands/${run.id}`,
          ),
        onStep: command => onStep(run, command),
      });
      run.details.logPeriodId = getLogPeriod();
      runs.push(run);
      // With 20 runs kept, the push makes 21 and the slice holds just the oldest; up to 20 it is
      // empty.
      for (const old of runs.slice(0, -MOST_RUNS)) remove(old);
      notify(run);
      return run;
    },
    update,
    remove,
    interrupt() {
      const run = current();
      if (run == null) return;
      if (!run.isOver()) run.act('stop');
      run.details.current = false;
    },
    clear() {
      // The condition mirrors the refusal in remove, so a current run that isn't over stays in the
      // list.
      for (const run of runs) if (run.isOver() || !run.details.current) remove(run);
    },
  };
}
