/*
 * Describes commands that move axes directly, take pictures, calibrate or recover the robot. Four
 * builders each cover their own command types and return undefined for others, so a caller can try
 * them one after another. Names of modules, pipettes and labware are looked up in the analysis,
 * which may be null, while mounts and axes are translated by the helpers at the end. One table of
 * axes serves both axis formatters: it supplies the translation keys, and for axis maps the order
 * as well.
 */
import type { Point } from '#definitions/geometry/point.ts';
import type { TextKey } from '#renderer/localization/keys.ts';
import type { CommandTextBuilderInput, TranslateCommand } from './command-text-data.ts';
import { formatCommandNumber } from './command-values.ts';
import { getLocationText } from './load-texts.ts';
import {
  getLoadedLabware,
  getPipetteDisplayName,
  getPipetteNameOnMount,
  getPipetteNameText,
} from './loaded-names.ts';
import { getModuleNameById } from './module-texts.ts';

/* Texts of what is done to the robot itself: direct moves, photos, calibration and maintenance. */

export function getRobotCommandText({ command, t }: CommandTextBuilderInput): string | undefined {
  switch (command.commandType) {
    case 'robot/moveTo': {
      // A missing coordinate stays blank instead of becoming 0, which would read as a real
      // position.
      const { x = '', y = '', z = '' } = (command.params.destination ?? {}) as Partial<Point>;
      return t('robot_move_to', { x, y, z, mount: getMountText(command.params.mount, t) });
    }
    case 'robot/moveAxesTo':
      return t('robot_move_axes_to', { position: formatAxisMap(command.params.axis_map, t) });
    case 'robot/moveAxesRelative':
      return t('robot_move_axes_relative', { displacement: formatAxisMap(command.params.axis_map, t) });
    case 'robot/openGripperJaw':
      return t('robot_open_gripper_jaw');
    case 'robot/closeGripperJaw':
      return t('robot_close_gripper_jaw');
  }
}

export function getCaptureImageCommandText({ command, t }: CommandTextBuilderInput): string | undefined {
  if (command.commandType !== 'captureImage') return undefined;
  // The cast lists these settings as optional and nullable, so both absent and null have to be
  // handled below.
  const { resolution, zoom, contrast, brightness, saturation } = command.params as {
    resolution?: [width: number, height: number] | null;
  } & Partial<Record<'zoom' | 'contrast' | 'brightness' | 'saturation', number | null>>;
  // Settings that are absent turn into a falsy entry and are filtered out. The numbers are
  // compared with null rather than tested for truth, because 0 is a setting too: { zoom: 2,
  // contrast: 0 } gives two options.
  const options = [
    resolution && t('capture_image_resolution', { width: resolution[0], height: resolution[1] }),
    zoom != null && t('capture_image_zoom', { zoom }),
    contrast != null && t('capture_image_contrast', { contrast }),
    brightness != null && t('capture_image_brightness', { brightness }),
    saturation != null && t('capture_image_saturation', { saturation }),
  ].filter(Boolean);
  // The separator is itself translated, since how a list is joined depends on the language.
  return options.length === 0
    ? t('capture_image_simple')
    : t('capture_image_with_options', { options: options.join(t('capture_image_list_separator')) });
}

export function getCalibrationCommandText({
  command,
  commandTextData,
  t,
}: CommandTextBuilderInput): string | undefined {
  // Without an analysis the lists are empty, so the lookups below find nothing and their fallback
  // texts apply.
  const { labware = [], modules = [], pipettes = [] } = commandTextData ?? {};
  const { moduleId, labwareId = '' } = command.params;
  const mount = getMountText(command.params.mount, t);
  switch (command.commandType) {
    case 'calibration/calibratePipette': {
      // The pipette is found by the mount that the command names, not by a pipette id.
      const pipetteName = getPipetteNameOnMount(pipettes, command.params.mount);
      return t('calibrate_pipette', { pipette: getPipetteNameText(pipetteName), mount });
    }
    case 'calibration/calibrateGripper':
      return t('calibrate_gripper', { jaw: t(command.params.jaw === 'front' ? 'front' : 'rear') });
    case 'calibration/calibrateModule':
      // The labware and slot are looked up separately, so if one of them is unknown the sentence
      // can still name the other.
      return t('calibrate_module', {
        module: getModuleNameById(moduleId, commandTextData),
        labware: getLoadedLabware(labware, labwareId)?.displayName ?? t('unknown_labware'),
        mount,
        slot: modules.find(({ id }) => id === moduleId)?.location.slotName ?? 'unknown slot',
      });
    case 'calibration/moveToMaintenancePosition':
      return t('move_to_maintenance_position', { mount });
  }
}

export function getUnsafeCommandText(input: CommandTextBuilderInput): string | undefined {
  const { command, commandTextData, t } = input;
  // A function rather than a value, so that the lookup runs only in the cases that name a module.
  const module = () => getModuleNameById(command.params.moduleId, commandTextData);
  switch (command.commandType) {
    case 'unsafe/blowOutInPlace':
      return t('blowout_in_place', {
        pipette: getPipetteDisplayName(command.params.pipetteId, commandTextData),
        flow_rate: formatCommandNumber(command, 'flowRate') ?? '',
      });
    case 'unsafe/dropTipInPlace':
      return t('drop_tip_in_place');
    case 'unsafe/updatePositionEstimators':
      return t('update_position_estimators', { axes: formatAxisList(command.params.axes, t) });
    case 'unsafe/engageAxes':
      return t('engage_axes', { axes: formatAxisList(command.params.axes, t) });
    case 'unsafe/ungripLabware':
      return t('ungrip_labware');
    case 'unsafe/placeLabware': {
      const { labwareURI, location } = command.params;
      // The command identifies the labware by its definition, not by an id. Several loaded
      // labwares may share a definition, and the first match is enough because only the display
      // name is used.
      const labware = commandTextData?.labware.find(({ definitionUri }) => definitionUri === labwareURI);
      return t('place_labware', {
        labware: labware?.displayName ?? '',
        location: getLocationText(location, input),
      });
    }
    case 'unsafe/zevoStacker/manualRetrieve':
      return t('manual_retrieve', { module: module() });
    case 'zevoStacker/closeLatch':
    // Both spellings of the command, with and without the prefix, share one text. The same holds
    // for the two pairs below.
    case 'unsafe/zevoStacker/closeLatch':
      return t('close_latch', { module: module() });
    case 'zevoStacker/openLatch':
    case 'unsafe/zevoStacker/openLatch':
      return t('open_latch', { module: module() });
    case 'zevoStacker/prepareShuttle':
    case 'unsafe/zevoStacker/prepareShuttle':
      return t('prepare_shuttle', { module: module() });
  }
}

// --- Mounts and axes ---

/** Empty for an unknown mount. */
export function getMountText(mount: unknown, t: TranslateCommand): string {
  // Takes unknown because the mount comes from loosely typed params; callers needn't check it
  // first.
  switch (mount) {
    case 'left':
      return t('left_mount');
    case 'right':
      return t('right_mount');
    case 'extension':
      return t('extension_mount');
    default:
      return '';
  }
}

/** In the order in which they are listed. */
const AXIS_TEXT_KEYS = {
  x: 'x',
  y: 'y',
  leftZ: 'left_z',
  rightZ: 'right_z',
  extensionZ: 'extension_z',
  leftPlunger: 'left_plunger',
  rightPlunger: 'right_plunger',
  extensionJaw: 'extension_jaw',
  axis96ChannelCam: 'ninety_six_channel_cam',
} as const satisfies Record<string, TextKey<'protocol_command_text'>>;

/** Such as "(X: 5, left Z: 100)". */
export function formatAxisMap(axisMap: unknown, t: TranslateCommand): string {
  const values = (axisMap ?? {}) as Record<string, number>;
  // Walks the table instead of the given map. This fixes the order and leaves out axes that the
  // table doesn't know: { rightZ: 10, y: 0 } lists y first and then rightZ.
  const entries = Object.entries(AXIS_TEXT_KEYS)
    .filter(([axis]) => Object.hasOwn(values, axis))
    .map(([axis, key]) => `${t(key)}: ${values[axis]}`);
  // The parentheses are added even when no axis is left, so an empty or missing map gives "()".
  return `(${entries.join(', ')})`;
}

export function formatAxisList(axes: readonly string[] | undefined, t: TranslateCommand): string {
  // Unlike formatAxisMap, this keeps the order it is given and passes unknown axes through under
  // their raw names. An undefined list gives an empty string.
  return (axes ?? []).map(axis => (isKnownAxis(axis) ? t(AXIS_TEXT_KEYS[axis]) : axis)).join(', ');
}

function isKnownAxis(axis: string): axis is keyof typeof AXIS_TEXT_KEYS {
  // An "in" test would also accept inherited names such as "toString", which would then be looked
  // up as if they had a translation key.
  return Object.hasOwn(AXIS_TEXT_KEYS, axis);
}
