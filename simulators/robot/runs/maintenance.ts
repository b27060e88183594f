/*
 * Keeps at most one maintenance run, held in a closure variable that creating replaces and ending
 * clears. Each run gets a session of its own, into which its commands load labware, pipettes and
 * modules, and a log of those commands. Both changes notify clients on one topic, and always after
 * the variable has been set, so that whoever asks in response finds the new state.
 */
import { randomUUID } from 'node:crypto';
import type { LegacyLabwareOffset, MaintenanceRun } from '#contract/robot-api/runs.ts';
import { FIXED_TRASH_ID, QM2_ROBOT_TYPE, type RobotType } from '#definitions/constants.ts';
import { FIXED_TRASH_LABWARE_DEFINITION as fixedTrash } from '#definitions/labware/registry.ts';
import type { Clock } from '../clock.ts';
import { type CommandLog, createCommandLog } from '../commands/command-log.ts';
import { addDefinition, createSession, type Session } from '../commands/session.ts';
import type { Notices } from '../notices.ts';

const TOPIC = 'robot-server/maintenance_runs/current_run';

export interface Maintenance {
  /**
   * What clients read. Its pipettes, labware and modules come from the session beside it and
   * aren't stored twice.
   */
  record: MaintenanceRun;
  session: Session;
  log: CommandLog;
}

/** The one run with which a wizard moves the robot outside any protocol. */
export interface MaintenanceRuns {
  current(): Maintenance | null;
  /** Takes the place of the one before. */
  create(labwareOffsets: LegacyLabwareOffset[]): Maintenance;
  /**
   * Harmless without a run, but clients are notified even then.
   */
  end(): void;
}

export function createMaintenanceRuns(robotType: RobotType, clock: Clock, notices: Notices): MaintenanceRuns {
  let current: Maintenance | null = null;
  return {
    current: () => current,
    create(labwareOffsets) {
      const session = createOwnSession(robotType);
      // The former run isn't told; it merely stops being the current one.
      current = {
        record: {
          id: randomUUID(),
          status: 'idle',
          createdAt: clock.date(),
          current: true,
          labwareOffsets,
          // What commands have loaded until somebody asks.
          get pipettes() {
            // A getter, so that a record handed out earlier still shows what was loaded later.
            return session.pipettes;
          },
          get labware() {
            return session.labware;
          },
          get modules() {
            return session.modules;
          },
        },
        session,
        log: createCommandLog(clock, () => {}),
      };
      notices.notify(TOPIC);
      return current;
    },
    end() {
      // Cleared before the notice, so that clients who read again get no run.
      current = null;
      notices.notify(TOPIC);
    },
  };
}

function createOwnSession(robotType: RobotType): Session {
  const session = createSession();
  // Only this type gets a trash from the start, in slot 12. Its definition is registered in the
  // session at the same time, since the entry refers to it by URI.
  if (robotType === QM2_ROBOT_TYPE) {
    // The older robot has its trash without being told.
    session.labware.push({
      id: FIXED_TRASH_ID,
      loadName: fixedTrash.parameters.loadName,
      definitionUri: addDefinition(session, fixedTrash),
      location: { slotName: '12' },
    });
  }
  return session;
}
