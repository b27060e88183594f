/*
 * Reads the robot's on/off settings and pairs each value with a function that writes its opposite.
 * The robot settings share one hook, which finds an entry by id in the settings query and writes
 * it back under that id; the small hooks after it pick an id and give the result a name. Error
 * recovery has its own query and mutation but follows the same pattern: the value being sent is
 * shown while a write runs, the query's data otherwise.
 */
import { useDocumentationState } from '#core/access/useDocumentationState.ts';
import type { DocumentationState } from '#core/data/documentation-state.ts';
import { useErrorRecoverySettingsQuery, useRobotSettingsQuery } from '#core/data/system-queries.ts';
import {
  useUpdateErrorRecoverySettingsMutation,
  useUpdateRobotSettingMutation,
} from '#core/data/system-writes.ts';
import { useFailureToast } from '#core/frame/failures.ts';

export interface RobotSettingSwitch {
  /** What the robot says; while it is being told something else, that. */
  isOn: boolean;
  toggle: () => void;
}

/** One of the page's robot's own settings. */
export function useRobotSettingSwitch(
  documentationState: DocumentationState,
  settingId: string,
  /** Is written where the robot doesn't list the setting. */
  idWithoutSetting = settingId,
): RobotSettingSwitch {
  const showFailure = useFailureToast();
  // Undefined until the settings have been read, and also when the robot doesn't list the id.
  const setting = useRobotSettingsQuery().data?.settings.find(({ id }) => id === settingId);
  const { updateRobotSetting, isLoading, variables } = useUpdateRobotSettingMutation(documentationState, {
    onError: showFailure,
  });
  // With a stored false and a true on its way, the switch already shows on. Comparing with true
  // turns null, undefined and an unlisted setting into off, so the first toggle of such a setting
  // sends true.
  const isOn = (isLoading ? variables?.value : setting?.value) === true;
  return {
    isOn,
    toggle: () => updateRobotSetting({ id: setting?.id ?? idWithoutSetting, value: !isOn }),
  };
}

export function useStatusBarLightsToggle(): { lightsEnabled: boolean; toggleLights: () => void } {
  const { isOn, toggle } = useRobotSettingSwitch(useDocumentationState(), 'disableStatusBar');
  // The stored flag switches the lights off, so true gives lightsEnabled false. The toggle needs
  // no such turn, as it flips the stored flag whichever way that is worded.
  return { lightsEnabled: !isOn, toggleLights: toggle };
}

export function useStackerSensorsToggle(): { sensorsDisabled: boolean; toggleSensors: () => void } {
  const { isOn, toggle } = useRobotSettingSwitch(
    useDocumentationState(),
    'disableZevoStackerLabwareDetection',
  );
  return { sensorsDisabled: isOn, toggleSensors: toggle };
}

export function useVacuumWasteDetectionToggle(): {
  wasteDetectionDisabled: boolean;
  toggleWasteDetection: () => void;
} {
  const { isOn, toggle } = useRobotSettingSwitch(
    useDocumentationState(),
    'disableVacuumModuleWasteDetection',
  );
  return { wasteDetectionDisabled: isOn, toggleWasteDetection: toggle };
}

export function useErrorRecoverySettingsToggle(): { isEREnabled: boolean; toggleERSettings: () => void } {
  const showFailure = useFailureToast();
  const { data, refetch } = useErrorRecoverySettingsQuery();
  const { mutate, isLoading, variables } = useUpdateErrorRecoverySettingsMutation(useDocumentationState(), {
    // Once the write is over the switch goes back to the query's data, which would still hold the
    // former value without this.
    onSuccess: () => refetch(),
    onError: showFailure,
  });
  // Both the request and the answer keep the flag under data.enabled, so one path reads either.
  // Before the first answer it counts as on, and a toggle at that point would send false.
  const isEREnabled = (isLoading ? variables : data)?.data?.enabled ?? true;
  return { isEREnabled, toggleERSettings: () => mutate({ data: { enabled: !isEREnabled } }) };
}
