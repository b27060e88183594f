import { formatText } from '#renderer/localization/formats.ts';
import type { Translate } from '#renderer/localization/keys.ts';
import {
  MODULE_LOCATION_NOT_CONFIGURED,
  type WizardDoorStatus,
} from '#renderer/wizards/frame/useWizardDoorStatus.ts';

export interface StartConditions extends WizardDoorStatus {
  isReady: boolean;
  /** The camera does what the protocol needs of it. */
  isCameraOk: boolean;
}

/** What whoever presses start must do first, the door before all else; null when the run can begin. */
export function getStartHindrance(
  { isDoorOpen, moduleDoorLocation, isReady, isCameraOk }: StartConditions,
  t: Translate,
): string | null {
  if (isDoorOpen) {
    if (moduleDoorLocation === null) return t('shared:close_robot_door');
    return moduleDoorLocation === MODULE_LOCATION_NOT_CONFIGURED
      ? t('shared:close_unconfigured_stacker_door')
      : t('shared:close_stacker_door', { module_door_location: moduleDoorLocation });
  }
  if (isReady) return null;
  return isCameraOk
    ? formatText(t('protocol_setup:complete_setup_before_proceeding'), 'capitalize')
    : t('protocol_setup:enable_camera');
}
