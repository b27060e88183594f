import type {
  DeckConfigurationData,
  EstopStatus,
  Lights,
  ModulesBody,
} from '#contract/robot-api/hardware.ts';
import { QM2_ROBOT_TYPE } from '#definitions/constants.ts';
import { found, refuse } from '../http/replies.ts';
import { data, json, type Routes, routes } from '../http/routes.ts';
import type { Robot } from '../robot.ts';

/** What is attached to the robot, and what one sees and touches on it. */
export function hardwareRoutes({ hardware, notices }: Robot): Routes {
  const { instruments, modules, deck, enclosure, estop } = hardware;
  const lights: Lights = { on: true };

  const describeEstop = (): { data: EstopStatus } => {
    if (hardware.robotType === QM2_ROBOT_TYPE) refuse(404, 'NotSupported', 'This robot has no E-stop.');
    const status = estop.value;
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
      found(modules.find(serialNumber), `module ${serialNumber}`);
      await modules.updateFirmware(serialNumber);
      return { message: `The firmware of ${serialNumber} is up to date.` };
    },
    'GET /deck_configuration': () => ({ data: deck }),
    'PUT /deck_configuration': request => {
      const { cutoutFixtures } = data<DeckConfigurationData>(request);
      const cutouts = new Set(cutoutFixtures.map(({ cutoutId }) => cutoutId));
      if (deck.cutoutFixtures.some(({ cutoutId }) => !cutouts.has(cutoutId))) {
        refuse(422, 'InvalidDeckConfiguration', 'Every cutout needs a fixture.');
      }
      deck.cutoutFixtures = cutoutFixtures;
      notices.notify('robot-server/deck_configuration');
      return { data: deck };
    },
    'GET /robot/door/status': () => ({ data: { status: enclosure.value } }),
    'GET /robot/control/estopStatus': describeEstop,
    'PUT /robot/control/acknowledgeEstopDisengage': () => {
      if (estop.value === 'logicallyEngaged') estop.set('disengaged');
      return describeEstop();
    },
    'GET /robot/lights': () => lights,
    'POST /robot/lights': request => {
      lights.on = json<Lights>(request).on;
      return lights;
    },
  });
}
