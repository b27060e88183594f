/*
 * Maps a module type to its screens, in the order in which the wizard shows them. In each list
 * `SELECT_LOCATION` precedes the steps that send commands to the run, because confirming the
 * location creates that run.
 */
import {
  ABSORBANCE_READER_TYPE,
  type ModuleType,
  VACUUM_MODULE_TYPE,
  ZEVO_STACKER_MODULE_TYPE,
} from '#definitions/constants.ts';

export type ModuleWizardSection =
  | 'UPDATE_FIRMWARE'
  | 'SELECT_LOCATION'
  | 'CLOSE_DOOR'
  | 'CHECK_INSTALLATION_PINS'
  | 'INSTALL_SHUTTLE'
  | 'BEFORE_BEGINNING'
  | 'PLACE_ADAPTER'
  | 'ATTACH_PROBE'
  | 'DETACH_PROBE'
  | 'VERIFY_VACUUM'
  | 'SUCCESS';

export function getModuleWizardSteps(moduleType: ModuleType): ModuleWizardSection[] {
  switch (moduleType) {
    case ABSORBANCE_READER_TYPE:
      return ['UPDATE_FIRMWARE', 'SELECT_LOCATION', 'SUCCESS'];
    case ZEVO_STACKER_MODULE_TYPE:
      return [
        'CHECK_INSTALLATION_PINS',
        'UPDATE_FIRMWARE',
        'SELECT_LOCATION',
        'CLOSE_DOOR',
        'INSTALL_SHUTTLE',
        'SUCCESS',
      ];
    case VACUUM_MODULE_TYPE:
      return ['UPDATE_FIRMWARE', 'SELECT_LOCATION', 'VERIFY_VACUUM', 'SUCCESS'];
    // Any type not named above is calibrated with a pipette and a probe, which adds the adapter
    // and probe steps.
    default:
      return [
        'UPDATE_FIRMWARE',
        'BEFORE_BEGINNING',
        'SELECT_LOCATION',
        'PLACE_ADAPTER',
        'ATTACH_PROBE',
        'DETACH_PROBE',
        'SUCCESS',
      ];
  }
}
