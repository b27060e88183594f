/*
 * Answers about instruments, modules, the deck, the door, the E-stop and the lights. Most of it
 * reads the state in `hardware`, while the lights exist only here. Requests that change something
 * check first and write afterwards, so a refused one leaves the hardware as it was.
 */
import type {
  DeckConfigurationData,
  EstopStatus,
  Lights,
  ModulesBody,
} from '#contract/robot-api/hardware.ts';
import { QM2_ROBOT_TYPE } from '#definitions/constants.ts';
import { getDeckDefFromRobotType } from '#definitions/deck/lookups.ts';
import type { CutoutConfig, DeckDefinition } from '#definitions/deck/types.ts';
import { createSession } from '../commands/session.ts';
import { found, refuse } from '../http/replies.ts';
import { data, json, type Routes, routes } from '../http/routes.ts';
import type { Robot } from '../robot.ts';

/** What is attached to the robot, and what one sees and touches on it. */
export function hardwareRoutes({ hardware, notices }: Robot): Routes {
  const { instruments, modules, deck, enclosure, estop } = hardware;
  // Lives as long as these routes do, and starts switched on.
  const lights: Lights = { on: true };

  // Shared by the status request and the acknowledgement, so both give the same answer and both
  // refuse on the older robot.
  const describeEstop = (): { data: EstopStatus } => {
    if (hardware.robotType === QM2_ROBOT_TYPE) refuse(404, 'NotSupported', 'This robot has no E-stop.');
    const status = estop.value;
    // Only the left E-stop is simulated. It has the same status as the whole, and the right one is
    // never present.
    return { data: { status, leftEstopPhysicalStatus: status, rightEstopPhysicalStatus: 'notPresent' } };
  };

  return routes({
    'GET /instruments': () => {
      const list = instruments.list();
      return { data: list, meta: { cursor: 0, totalLength: list.length } };
    },
    'GET /modules': (): ModulesBody => {
      const list = modules.list();
      return { data: list, meta: { cursor: 0, totalLength: list.length } };
    },
    'POST /modules/:serialNumber/update': async ({ params: { serialNumber } }) => {
      // Comes before the fault, so an unknown module is reported as missing, not as a failed
      // update.
      found(modules.find(serialNumber), `module ${serialNumber}`);
      try {
        // A planned fault throws before the update starts, and its message becomes the answer.
        hardware.faults.strike('updateFirmware', {}, createSession());
      } catch (error) {
        refuse(500, 'UpdateFailed', (error as Error).message);
      }
      await modules.updateFirmware(serialNumber);
      return { message: `The firmware of ${serialNumber} is up to date.` };
    },
    'GET /deck_configuration': () => ({ data: deck }),
    'PUT /deck_configuration': request => {
      const { cutoutFixtures } = data<DeckConfigurationData>(request, { cutoutFixtures: 'list' });
      const fault = findDeckFault(cutoutFixtures, getDeckDefFromRobotType(hardware.robotType));
      if (fault != null) refuse(422, 'InvalidDeckConfiguration', fault);
      // Changes the shared `deck` object instead of replacing it, so whoever holds it sees the new
      // fixtures. The notice follows, so that a refetch finds them.
      deck.cutoutFixtures = cutoutFixtures;
      notices.notify('robot-server/deck_configuration');
      return { data: deck };
    },
    'GET /robot/door/status': () => ({ data: { status: enclosure.value } }),
    'GET /robot/control/estopStatus': describeEstop,
    'PUT /robot/control/acknowledgeEstopDisengage': () => {
      // Only a stop that is `logicallyEngaged` can be acknowledged. Any other status stays, and
      // the client learns it from the answer.
      if (estop.value === 'logicallyEngaged') estop.set('disengaged');
      return describeEstop();
    },
    'GET /robot/lights': () => lights,
    'POST /robot/lights': request => {
      lights.on = json<Lights>(request, { on: 'boolean' }).on;
      return lights;
    },
  });
}

/** Why no deck can look like this. */
function findDeckFault(
  configuration: readonly CutoutConfig[],
  { locations, cutoutFixtures }: DeckDefinition,
): string | null {
  // Looks at each entry by itself and reports the first that names an unknown fixture or puts one
  // where it can't be mounted.
  for (const { cutoutId, cutoutFixtureId } of configuration) {
    const fixture = cutoutFixtures.find(({ id }) => id === cutoutFixtureId);
    if (fixture == null) return `There is no fixture ${cutoutFixtureId}.`;
    if (!fixture.mayMountTo.includes(cutoutId)) return `${cutoutFixtureId} does not fit into ${cutoutId}.`;
  }
  // Counts over the whole configuration: for cutouts A and B, a list with A twice fails, since A
  // has two fixtures and B none. An empty list gets through the loop above but fails here.
  const isFilledOnce = ({ id }: { id: string }) =>
    configuration.filter(({ cutoutId }) => cutoutId === id).length === 1;
  return locations.cutouts.every(isFilledOnce) ? null : 'Every cutout needs one fixture.';
}
