/*
 * Lists the robot's settings as toggles, leaving out the ids in NON_FEATURE_FLAG_SETTING_IDS. What
 * remains isn't known in advance: a setting that the robot adds appears here by itself, with the
 * title and description the robot sends.
 */
import type { ReactElement } from 'react';
import { useDocumentationState } from '#core/access/useDocumentationState.ts';
import { useRobotSettingsQuery } from '#core/data/system-queries.ts';
import { ToggleSetting } from '#core/settings/Setting.tsx';
import settingStyles from '#core/settings/settings.module.css';
import { useRobotSettingSwitch } from './advanced/robot-setting-toggles.ts';

/** Have places of their own. */
const NON_FEATURE_FLAG_SETTING_IDS = new Set([
  'enableDoorSafetySwitch',
  'enableOEMMode',
  'disableHomeOnBoot',
  'deckCalibrationDots',
  'shortFixedTrash',
  'useOldAspirationFunctions',
  'disableFastProtocolUpload',
  'disableStatusBar',
]);

/** The robot's switches for unfinished features, in its own words. */
export function RobotSettingsFeatureFlags(): ReactElement {
  // Without an answer the list is empty, and the tab shows no toggles.
  const settings = useRobotSettingsQuery().data?.settings ?? [];
  return (
    <div className={settingStyles.sections}>
      {settings
        .filter(({ id }) => id && !NON_FEATURE_FLAG_SETTING_IDS.has(id))
        .map(({ id, title, description }) => (
          <FeatureFlagToggle key={id} id={id} title={title} description={description} />
        ))}
    </div>
  );
}

/**
 * A component of its own because each toggle needs its own hook call, and hooks can't be called
 * inside the loop over the settings.
 */
function FeatureFlagToggle({
  id,
  title,
  description,
}: {
  id: string;
  title: string;
  description: string;
}): ReactElement {
  const { isOn, toggle } = useRobotSettingSwitch(useDocumentationState(), id);
  return (
    <ToggleSetting title={title} description={description} label={title} isOn={isOn} onToggle={toggle} />
  );
}
