/*
 * Draws the main settings list of the touchscreen, with two kinds of row. Some rows open a page,
 * mostly by handing an option name to `setCurrentOption`, which makes the parent swap this list
 * for that page. The others are switches that act in place, each reading its state from a hook or
 * the store and calling back to change it. Nothing is stored in this component, so a switch moves
 * when its source changes, not when it is tapped. Turning on the developer tools adds one more
 * switch for each feature flag at the end.
 */
import type { ReactElement } from 'react';
import { useNavigate } from 'react-router';
import { Icon, type IconName } from '#components/icons/Icon.tsx';
import { InlineNotification } from '#components/notices/InlineNotification.tsx';
import { toggleConfigValue } from '#contract/actions/config.ts';
import { useDocumentationState } from '#core/access/useDocumentationState.ts';
import { useDocumentedCallback } from '#core/access/useDocumentedCallback.ts';
import { getLocalRobot } from '#core/robots/discovered-robots.ts';
import { getRobotApiVersion } from '#core/robots/robot-software.ts';
import { getAppLanguage, getConfig, getIsDevtoolsEnabled, toggleDevtools } from '#core/selectors/config.ts';
import { FEATURE_FLAGS, getFeatureFlags, toggleDevInternalFlag } from '#core/selectors/feature-flags.ts';
import { useAppDispatch, useAppSelector } from '#core/store/hooks.ts';
import { formatText } from '#renderer/localization/formats.ts';
import { LANGUAGES } from '#renderer/localization/languages.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import {
  useErrorRecoverySettingsToggle,
  useRobotSettingSwitch,
  useStackerSensorsToggle,
  useStatusBarLightsToggle,
  useVacuumWasteDetectionToggle,
} from '#renderer/robot-settings/advanced/robot-setting-toggles.ts';
import { useNetworkConnection } from '#renderer/robot-settings/useNetworkConnection.ts';
import { Navigation } from '../chrome/Navigation.tsx';
import { OnOffToggle } from '../shared/OnOffToggle.tsx';
import { RobotSettingButton } from '../shared/RobotSettingButton.tsx';
import { useLocalRobotUpdate } from '../shared/useLocalRobotUpdate.ts';
import styles from './settings.module.css';
import type { SettingsOption, SettingsPageProps } from './settings-option.ts';
import { useDebugLoggingToggle } from './useDebugLoggingToggle.ts';

/** All settings of the robot and its screen. Switches work right here. */
export function RobotSettingsList({ setCurrentOption }: SettingsPageProps): ReactElement {
  // Keys without a prefix belong to the first namespace, device_settings; those from the other two
  // need theirs, as in `app_settings:language`.
  const { t } = useTranslation(['device_settings', 'app_settings', 'branded']);
  const dispatch = useAppDispatch();
  // Needed for the robot name row alone, which leads to a route of its own. The other pages are
  // not routes but options of the parent.
  const navigate = useNavigate();
  const { connectionStatus } = useNetworkConnection();
  const robot = useAppSelector(getLocalRobot);
  // A null robot passes through `&&` as null, and the version row then shows the "unknown" text. A
  // known version gets a "v" in front, so 8.0.0 would read v8.0.0.
  const version = robot && getRobotApiVersion(robot);
  // Adds only the notice on the version row; the row opens the same page with or without an
  // update.
  const { isUpdateAvailable } = useLocalRobotUpdate();
  // Read with `?.` and compared with `=== true` below, so both switches that depend on it show off
  // while there is no config.
  const config = useAppSelector(getConfig);
  // Looked up in LANGUAGES to show its name. A value that matches no entry falls back to the first
  // language, so the row is never without text.
  const appLanguage = useAppSelector(getAppLanguage);
  // Drives its own switch and also decides whether the feature flag rows are mounted at all.
  const isDevtoolsEnabled = useAppSelector(getIsDevtoolsEnabled);
  const { lightsEnabled, toggleLights } = useStatusBarLightsToggle();
  const { isEREnabled, toggleERSettings } = useErrorRecoverySettingsToggle();
  // The stored setting is a negative, `disableHomeOnBoot`, while the row speaks of homing, so the
  // row shows `!homing.isOn`. With the setting on, the gantry switch is off. Dropping the negation
  // would make the switch show the opposite of what the robot does.
  const homing = useRobotSettingSwitch(useDocumentationState(), 'disableHomeOnBoot');
  // Unlike homing, this row is itself worded as "disable", so the value is shown as it is: switch
  // on means sensors off. The waste detection row below follows the same rule.
  const { sensorsDisabled, toggleSensors } = useStackerSensorsToggle();
  const { wasteDetectionDisabled, toggleWasteDetection } = useVacuumWasteDetectionToggle();
  const debugLogging = useDebugLoggingToggle();
  // The action only flips the stored value; the boolean feeds nothing but the message. It has to
  // be the state after the switch, which is why the row passes `!isDevtoolsEnabled`: from off,
  // that is true and the message ends in "on".
  const switchDevtools = useDocumentedCallback<boolean>(
    () => dispatch(toggleDevtools()),
    'toggle_devtools',
    isOn => ({ action: 'toggle devtools', message: `User toggled devtools to ${isOn ? 'on' : 'off'}` }),
  );

  // Returns a handler instead of acting at once, so `onClick={open('Devices')}` is right although
  // it looks like a call during render. Passing `setCurrentOption('Devices')` there would change
  // the page while the list is still rendering. The SettingsOption type rejects names that have no
  // page.
  const open = (option: SettingsOption) => () => setCurrentOption(option);

  return (
    <>
      <Navigation />
      <div className={styles.list}>
        <RobotSettingButton
          settingName={t('network_settings')}
          settingInfo={connectionStatus}
          iconName="wifi"
          dataTestId="RobotSettingButton_network_settings"
          onClick={open('NetworkSettings')}
        />
        <RobotSettingButton
          settingName={t('robot_name')}
          settingInfo={robot?.name ?? 'no name'}
          iconName="zevo-robot"
          onClick={() => void navigate('/robot-settings/rename-robot')}
        />
        <RobotSettingButton
          settingName={t('robot_system_version')}
          settingInfo={version === null ? t('robot_settings_advanced_unknown') : `v${version}`}
          iconName="update"
          dataTestId="RobotSettingButton_robot_system_version"
          rightElement={
            <span className={styles.right}>
              {isUpdateAvailable && (
                <InlineNotification
                  type="alert"
                  heading={formatText(t('app_settings:update_available'), 'capitalize')}
                  hug
                />
              )}
              <Icon name="more" size="3rem" />
            </span>
          }
          onClick={open('RobotSystemVersion')}
        />
        <RobotSettingButton
          settingName={t('app_settings:language')}
          settingInfo={(LANGUAGES.find(({ value }) => value === appLanguage) ?? LANGUAGES[0]).name}
          iconName="language"
          onClick={open('LanguageSetting')}
        />
        <RobotSettingButton
          settingName={t('app_settings:file_manager')}
          settingInfo={t('app_settings:file_manager_description')}
          iconName="folder"
          onClick={open('FileManager')}
        />
        <SwitchRow
          name={t('display_led_lights')}
          info={t('display_led_lights_description')}
          icon="light"
          testId="display_led_lights"
          isOn={lightsEnabled}
          onToggle={toggleLights}
        />
        <SwitchRow
          name={t('app_settings:automatically_download_updates')}
          info={t('app_settings:if_on_fetch_updates_in_the_background')}
          icon="download"
          testId="automatically_download_updates"
          isOn={config?.update.automaticallyDownloadUpdates === true}
          onToggle={() => dispatch(toggleConfigValue('update.automaticallyDownloadUpdates'))}
        />
        <RobotSettingButton
          settingName={t('touchscreen_sleep')}
          iconName="sleep"
          dataTestId="RobotSettingButton_touchscreen_sleep"
          onClick={open('TouchscreenSleep')}
        />
        <RobotSettingButton
          settingName={t('touchscreen_brightness')}
          iconName="brightness"
          dataTestId="RobotSettingButton_touchscreen_brightness"
          onClick={open('TouchscreenBrightness')}
        />
        <RobotSettingButton
          settingName={t('camera_preferences')}
          settingInfo={t('camera_preferences_description')}
          iconName="camera"
          dataTestId="RobotSettingButton_camera_preferences"
          onClick={open('CameraPreferences')}
        />
        <RobotSettingButton
          settingName={t('devices')}
          iconName="device"
          dataTestId="RobotSettingButton_devices"
          onClick={open('Devices')}
        />
        <RobotSettingButton
          settingName={t('app_settings:privacy')}
          settingInfo={t('branded:choose_what_data_to_share')}
          iconName="privacy"
          dataTestId="RobotSettingButton_privacy"
          onClick={open('Privacy')}
        />
        <RobotSettingButton
          settingName={t('robot_encryption_key')}
          iconName="verified"
          dataTestId="RobotSettingButton_encryption"
          onClick={open('RobotEncryptionKey')}
        />
        <SwitchRow
          name={t('app_settings:include_protocol_source_in_run_download')}
          info={t('app_settings:include_protocol_source_in_run_download_description_odd')}
          icon="download"
          testId="include_protocol_source_in_run_download"
          isOn={config?.protocols.includeProtocolSourceInRunDownload === true}
          onToggle={() => dispatch(toggleConfigValue('protocols.includeProtocolSourceInRunDownload'))}
        />
        <SwitchRow
          name={t('app_settings:error_recovery_mode')}
          info={t('app_settings:error_recovery_mode_description')}
          icon="recovery-alt"
          testId="error_recovery_mode"
          isOn={isEREnabled}
          onToggle={toggleERSettings}
        />
        <RobotSettingButton
          settingName={t('device_reset')}
          iconName="reset"
          dataTestId="RobotSettingButton_device_reset"
          onClick={open('DeviceReset')}
        />
        <SwitchRow
          name={t('gantry_homing')}
          info={t('gantry_homing_description')}
          icon="gantry-homing"
          testId="home_gantry_on_restart"
          isOn={!homing.isOn}
          onToggle={homing.toggle}
        />
        <SwitchRow
          name={t('disable_stacker_sensors')}
          info={t('disable_stacker_sensors_description')}
          icon="qm-zevo-stacker"
          testId="disable_stacker_sensors"
          isOn={sensorsDisabled}
          onToggle={toggleSensors}
        />
        <SwitchRow
          name={t('disable_vacuum_module_waste_detection')}
          info={t('disable_vacuum_module_waste_detection_description')}
          icon="qm-vacuum"
          testId="disable_vacuum_module_waste_detection"
          isOn={wasteDetectionDisabled}
          onToggle={toggleWasteDetection}
        />
        <RobotSettingButton
          settingName={t('app_settings:update_channel')}
          iconName="update-channel"
          dataTestId="RobotSettingButton_update_channel"
          onClick={open('UpdateChannel')}
        />
        <SwitchRow
          name={t('debug_logging')}
          info={t('debug_logging_description')}
          icon="compliance"
          testId="enable_debug_logging"
          isOn={debugLogging.isOn}
          onToggle={debugLogging.toggle}
        />
        <SwitchRow
          name={t('app_settings:enable_dev_tools')}
          info={t('dev_tools_description')}
          icon="build"
          testId="enable_dev_tools"
          isOn={isDevtoolsEnabled}
          onToggle={() => switchDevtools(!isDevtoolsEnabled)}
        />
        {isDevtoolsEnabled && <TouchscreenFeatureFlags />}
      </div>
    </>
  );
}

/**
 * What a switch row needs from its owner, which keeps the state and changes it in `onToggle`.
 */
interface SwitchRowProps {
  name: string;
  info?: string;
  icon: IconName;
  /**
   * Only the ending of the test id: `debug_logging` would become
   * `RobotSettingButton_debug_logging`. Left out, as for the feature flags, the row gets no test
   * id.
   */
  testId?: string;
  isOn: boolean;
  /**
   * Gets no new value, so the owner must work out or flip the state itself.
   */
  onToggle: () => void;
}

/**
 * A RobotSettingButton with a toggle on its right. The click handler belongs to the row and the
 * toggle only displays `isOn`, so the row is one target for the finger.
 */
function SwitchRow({ name, info, icon, testId, isOn, onToggle }: SwitchRowProps): ReactElement {
  return (
    <RobotSettingButton
      settingName={name}
      settingInfo={info}
      iconName={icon}
      dataTestId={testId && `RobotSettingButton_${testId}`}
      rightElement={<OnOffToggle isOn={isOn} />}
      onClick={onToggle}
    />
  );
}

/**
 * Returns a bare array, so the rows become direct children of the list and take its layout like
 * the others. Each one needs a key for that reason.
 */
function TouchscreenFeatureFlags(): ReactElement[] {
  const { t } = useTranslation('app_settings');
  const dispatch = useAppDispatch();
  // May lack an entry for a flag, hence the `=== true` below: a flag that was never set shows as
  // off.
  const flags = useAppSelector(getFeatureFlags);
  // FEATURE_FLAGS sets both which rows appear and their order. The label key is built from the
  // flag's name, so a new flag also needs a text under `__dev_internal__` plus that name in
  // app_settings.
  return FEATURE_FLAGS.map(flag => (
    <SwitchRow
      key={flag}
      name={t(`__dev_internal__${flag}`)}
      icon="qm-alert"
      isOn={flags[flag] === true}
      onToggle={() => dispatch(toggleDevInternalFlag(flag))}
    />
  ));
}
