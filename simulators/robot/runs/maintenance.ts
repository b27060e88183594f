import { randomUUID } from 'node:crypto';
import type { LegacyLabwareOffset, MaintenanceRun } from '#contract/robot-api/runs.ts';
import type { Clock } from '../clock.ts';
import { type CommandLog, createCommandLog } from '../commands/command-log.ts';
import { createSession, type Session } from '../commands/session.ts';
import type { Notices } from '../notices.ts';

const TOPIC = 'robot-server/maintenance_runs/current_run';

export interface Maintenance {
  record: MaintenanceRun;
  session: Session;
  log: CommandLog;
}

/** The one run with which a wizard moves the robot outside any protocol. */
export interface MaintenanceRuns {
  current(): Maintenance | null;
  /** Takes the place of the one before. */
  create(labwareOffsets: LegacyLabwareOffset[]): Maintenance;
  end(): void;
}

export function createMaintenanceRuns(clock: Clock, notices: Notices): MaintenanceRuns {
  let current: Maintenance | null = null;
  return {
    current: () => current,
    create(labwareOffsets) {
      current = {
        record: {
          id: randomUUID(),
          status: 'idle',
          createdAt: clock.date(),
          current: true,
          labwareOffsets,
        },
        session: createSession(),
        log: createCommandLog(clock, () => {}),
      };
      notices.notify(TOPIC);
      return current;
    },
    end() {
      current = null;
      notices.notify(TOPIC);
    },
  };
}
