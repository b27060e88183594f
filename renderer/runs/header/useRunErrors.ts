import type { RobotRun, RunError } from '#contract/robot-api/runs.ts';
import { useRunCommandErrorsQuery } from '#core/data/run-queries.ts';
import { isRunTerminal } from '#core/data/run-status.ts';
import { getHighestPriorityErrorOfList } from '#core/helpers/run-errors.ts';

const COMMAND_ERRORS_PAGE_LENGTH = 100;

export interface RunErrors {
  /** Null until the run has ended and the robot has told them. */
  commandErrorList: RunError[] | null;
  /** What ended the run; null for one that has reached its end. */
  highestPriorityError: RunError | null;
}

export function useRunErrors(run: RobotRun): RunErrors {
  const page = { cursor: 0, pageLength: COMMAND_ERRORS_PAGE_LENGTH };
  const { data } = useRunCommandErrorsQuery(run.id, page, { enabled: isRunTerminal(run.status) });
  return {
    commandErrorList: data?.data ?? null,
    highestPriorityError: getHighestPriorityErrorOfList(run.errors),
  };
}
