/*
 * Reads and changes the robot's settings, offers and carries out resets, and switches error
 * recovery. The options offered depend on the model and are worked out once, when the routes are
 * made. A reset request is checked against the full table instead, and then clears runs,
 * protocols, calibrations or the deck configuration as asked.
 */
import type { ResetConfigOption, ResetConfigRequest, RobotSetting } from '#contract/robot-api/system.ts';
import { QM2_ROBOT_TYPE } from '#definitions/constants.ts';
import { createDeckConfiguration } from '../hardware/deck.ts';
import { refuseWithMessage } from '../http/replies.ts';
import { data, json, type Routes, routes } from '../http/routes.ts';
import type { Robot } from '../robot.ts';

/**
 * The keys are the ids that clients send, and the texts are the names shown. The texts also make
 * up the descriptions: "Boot scripts" becomes "Clears: boot scripts".
 */
const RESETS: Record<string, string> = {
  bootScripts: 'Boot scripts',
  runsHistory: 'Protocol runs',
  authorizedKeys: 'SSH keys',
  pipetteOffsetCalibrations: 'Pipette calibrations',
  deckCalibration: 'Deck calibration',
  tipLengthCalibrations: 'Tip length calibrations',
  gripperOffsetCalibrations: 'Gripper calibration',
  moduleCalibration: 'Module calibrations',
  onDeviceDisplay: 'Settings of the touchscreen',
  deckConfiguration: 'Deck configuration',
};
const OF_OLDER_ROBOT = ['deckCalibration', 'tipLengthCalibrations'];
const OF_NEWER_ROBOT = [
  'gripperOffsetCalibrations',
  'moduleCalibration',
  'onDeviceDisplay',
  'deckConfiguration',
];

export function settingsRoutes(robot: Robot): Routes {
  const { settings, recovery, identity, runs, protocols, hardware, notices } = robot;
  // Foreign resets are those that only the other model has, so a QM2 is not offered
  // deckConfiguration, and any other robot is not offered deckCalibration.
  const foreign = identity.robotType === QM2_ROBOT_TYPE ? OF_NEWER_ROBOT : OF_OLDER_ROBOT;
  const options: ResetConfigOption[] = Object.entries(RESETS)
    .filter(([id]) => !foreign.includes(id))
    .map(([id, name]) => ({ id, name, description: `Clears: ${name.toLowerCase()}` }));

  const describeSettings = () => ({ settings: settings.list(), links: {} });

  return routes({
    'GET /settings': describeSettings,
    'POST /settings': request => {
      const { id, value } = json<RobotSetting>(request, { id: 'text' });
      // set() reports whether it knows the id, and a false result is answered as a bad request.
      if (!settings.set(id, value)) refuseWithMessage(400, `There is no setting ${id}.`);
      return describeSettings();
    },
    'GET /settings/reset/options': () => ({ options }),
    'POST /settings/reset': request => {
      const wanted = json<ResetConfigRequest>(request);
      // Clients send every reset they know to both models.
      const unknown = Object.keys(wanted).filter(id => !Object.hasOwn(RESETS, id));
      // This comes before anything is cleared, so one unknown id leaves the robot as it was. Only
      // the ids are looked at, so an unknown one is refused even if its value is false.
      if (unknown.length > 0) refuseWithMessage(422, `There is no reset ${unknown.join(', ')}.`);
      // Runs and protocols go together, so that no run is left that refers to a removed protocol.
      if (wanted.runsHistory) {
        runs.clear();
        for (const { resource } of protocols.list()) protocols.remove(resource.id);
      }
      // Pipettes sit on the left and right mounts and the gripper on the extension, so each reset
      // forgets only its own instruments.
      if (wanted.pipetteOffsetCalibrations) hardware.instruments.forget(['left', 'right']);
      if (wanted.gripperOffsetCalibrations) hardware.instruments.forget(['extension']);
      if (wanted.moduleCalibration) hardware.modules.forgetCalibrations();
      if (wanted.deckConfiguration) {
        // The deck goes back to the configuration that the model has by default, and the notice
        // follows once it is in place, so a client that then asks gets the new one.
        hardware.deck.cutoutFixtures = createDeckConfiguration(identity.robotType, [], {});
        notices.notify('robot-server/deck_configuration');
      }
      return { message: 'Restart the robot to finish the reset.' };
    },
    'GET /errorRecovery/settings': () => ({ data: { enabled: recovery.isOn } }),
    'PATCH /errorRecovery/settings': request => {
      // The switch lives on the robot object, so other code that holds the robot sees the change.
      recovery.isOn = data<{ enabled: boolean }>(request, { enabled: 'boolean' }).enabled;
      return { data: { enabled: recovery.isOn } };
    },
  });
}
