/*
 * Holds the switches of one simulated robot, with a set of rows chosen by robot type. The rows are
 * templates: createSettings copies them into objects of its own, which set changes and list and
 * isOn read, so robots in the same process don't share values.
 */
import type { RobotSetting } from '#contract/robot-api/system.ts';
import { QM2_ROBOT_TYPE, type RobotType } from '#definitions/constants.ts';

/**
 * A null value means that nobody has chosen yet, which differs from false in the list.
 */
type Row = [id: string, value: boolean | null, title: string, description: string];

const COMMON: Row[] = [
  ['enableDoorSafetySwitch', true, 'Door safety switch', 'Opening the door pauses the robot.'],
  ['disableHomeOnBoot', false, 'Disable home on boot', 'The gantry stays where it is when the robot starts.'],
];

const OLDER_ROBOT: Row[] = [
  ...COMMON,
  ['shortFixedTrash', null, 'Short trash', 'The trash bin is 55 mm tall.'],
  ['deckCalibrationDots', null, 'Deck calibration to dots', 'Calibrate to the dots, not to the crosses.'],
  ['useOldAspirationFunctions', null, 'Older aspirate behavior', 'Aspirate as the first versions did.'],
  ['disableFastProtocolUpload', null, 'Careful protocol upload', 'Analyze protocols twice.'],
];

const NEWER_ROBOT: Row[] = [
  ...COMMON,
  ['disableStatusBar', false, 'Disable the status bar', 'The status bar stays dark.'],
  ['enableOEMMode', null, 'OEM mode', 'Show no brand.'],
  [
    'disableZevoStackerLabwareDetection',
    null,
    'Disable stacker sensors',
    'Stackers do not look for labware.',
  ],
  [
    'disableVacuumModuleWasteDetection',
    null,
    'Disable waste detection',
    'The vacuum module does not watch its waste.',
  ],
];

export interface Settings {
  list(): RobotSetting[];
  isOn(id: string): boolean;
  /** False when the robot has no such setting. */
  set(id: string, value: boolean | null): boolean;
}

export function createSettings(robotType: RobotType): Settings {
  const rows = robotType === QM2_ROBOT_TYPE ? OLDER_ROBOT : NEWER_ROBOT;
  const settings: RobotSetting[] = rows.map(([id, value, title, description]) => ({
    id,
    title,
    description,
    value,
    restart_required: false,
  }));
  const find = (id: string) => settings.find(setting => setting.id === id);
  return {
    // Hands out the live objects, so a list taken earlier shows later changes too.
    list: () => settings,
    // Null and unknown ids both count as off.
    isOn: id => find(id)?.value === true,
    // An unknown id changes nothing and adds no setting; null puts a setting back to unchosen.
    set(id, value) {
      const setting = find(id);
      if (setting != null) setting.value = value;
      return setting != null;
    },
  };
}
