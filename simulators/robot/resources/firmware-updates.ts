/*
 * Simulates firmware updates of subsystems, which run in the background after the request is
 * answered. Clients follow an update by polling, either by its ID or by its subsystem. The list,
 * the set of current updates and the background task share one object for each update, so progress
 * written by the task shows up in the next answer.
 */
import { randomUUID } from 'node:crypto';
import type { Subsystem, SubsystemUpdate } from '#contract/robot-api/hardware.ts';
import { createSession } from '../commands/session.ts';
import { created, found, refuse } from '../http/replies.ts';
import { type Routes, routes } from '../http/routes.ts';
import type { Robot } from '../robot.ts';

const SECONDS_IN_QUEUE = 1;
const SECONDS_OF_UPDATE = 15;
/** So long a finished update still shows how it ended. */
const SECONDS_AFTER_UPDATE = 5;

/** Firmware of instruments and of the robot's own boards. */
export function firmwareUpdateRoutes({ clock, hardware }: Robot): Routes {
  // Keeps finished updates too, so that they can still be looked up by ID.
  const updates: SubsystemUpdate[] = [];
  const current = new Set<SubsystemUpdate>();

  // Takes 21 seconds on the robot's clock: 1 in the queue, 15 updating and 5 during which the
  // result stays among the current updates.
  async function run(update: SubsystemUpdate): Promise<void> {
    await clock.wait(SECONDS_IN_QUEUE);
    update.updateStatus = 'updating';
    // Ten steps of 1.5 seconds each, from 10 to 100 percent.
    for (let progress = 10; progress <= 100; progress += 10) {
      await clock.wait(SECONDS_OF_UPDATE / 10);
      update.updateProgress = progress;
    }
    try {
      // A planned fault throws here, before the firmware changes. Progress is already at 100 by
      // then, and the update still ends as `done`, so only `updateError` tells a failure from a
      // success.
      hardware.faults.strike('updateFirmware', {}, createSession());
      hardware.instruments.updateFirmware(update.subsystem);
    } catch (error) {
      update.updateError = (error as Error).message;
    }
    update.updateStatus = 'done';
    await clock.wait(SECONDS_AFTER_UPDATE);
    current.delete(update);
  }

  return routes({
    'GET /subsystems/updates/current': () => ({ data: [...current] }),
    'GET /subsystems/updates/current/:subsystem': ({ params }) => ({
      data: found(
        [...current].findLast(({ subsystem }) => subsystem === params.subsystem),
        `update of ${params.subsystem}`,
      ),
    }),
    'GET /subsystems/updates/all/:updateId': ({ params }) => ({
      data: found(
        updates.find(({ id }) => id === params.updateId),
        `update ${params.updateId}`,
      ),
    }),
    'POST /subsystems/updates/:subsystem': ({ params }) => {
      const subsystem = params.subsystem as Subsystem;
      // A finished update doesn't block a new one, though it is still current for a few seconds.
      // The set can then hold two for one subsystem, which is why the lookup takes the last.
      if ([...current].some(update => update.subsystem === subsystem && update.updateStatus !== 'done')) {
        refuse(409, 'UpdateInProgress', `${subsystem} is being updated already.`);
      }
      const update: SubsystemUpdate = {
        id: randomUUID(),
        createdAt: new Date().toISOString(),
        subsystem,
        updateStatus: 'queued',
        updateProgress: 0,
        updateError: null,
      };
      updates.push(update);
      current.add(update);
      // Not awaited, so the client gets its answer while the update is still queued.
      void run(update);
      return created({ data: update });
    },
  });
}
