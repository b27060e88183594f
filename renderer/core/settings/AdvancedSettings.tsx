/*
 * Lays out the advanced settings page as a fixed column of sections, some imported and some
 * defined here. The ones defined here are all a ConfigToggle that gets a configuration path and,
 * separately, the value to show, read from the store. The two must belong to the same setting, or
 * the switch would show something other than what its path names. Until the configuration has
 * arrived, the values read fall back to false.
 */
import type { ReactElement } from 'react';
import { TYPOGRAPHY } from '#components/styles/typography.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { getConfig, getIsDevtoolsEnabled, getIsHeaterShakerAttached } from '../selectors/config.ts';
import { useAppSelector } from '../store/hooks.ts';
import { ClearUnavailableRobots } from './ClearUnavailableRobots.tsx';
import { AdditionalCustomLabwareSourceFolder, LogFolder, OverridePathToPython } from './folder-settings.tsx';
import { ConfigToggle } from './Setting.tsx';
import styles from './settings.module.css';
import { UpdatedChannel } from './UpdatedChannel.tsx';
import { UsbAdapterInformation } from './UsbAdapterInformation.tsx';

export function AdvancedSettings(): ReactElement {
  return (
    <div className={styles.sections}>
      <UpdatedChannel />
      <LogFolder />
      <AdditionalCustomLabwareSourceFolder />
      <IncludeProtocolInRunDownload />
      <ShowLabwareOffsetSnippets />
      <ConfirmHeaterShakerAttachment />
      <ClearUnavailableRobots />
      <PreventRobotCaching />
      <UsbAdapterInformation />
      <EnableDevTools />
      <OverridePathToPython />
    </div>
  );
}

/**
 * On means that caching is disabled, as the path says, so the value is passed on without being
 * inverted. Before the configuration is there the switch shows off.
 */
export function PreventRobotCaching(): ReactElement {
  const { t } = useTranslation('app_settings');
  return (
    <ConfigToggle
      title={t('prevent_robot_caching')}
      description={t.rich('prevent_robot_caching_description', {
        strong: <span style={{ fontWeight: TYPOGRAPHY.fontWeight.bold }} />,
      })}
      label="disable_robot_cache"
      path="discovery.disableCache"
      isOn={useAppSelector(state => getConfig(state)?.discovery.disableCache ?? false)}
    />
  );
}

/**
 * Exported like PreventRobotCaching, so it can also be placed outside this page. Its path is the
 * one that toggleDevtools in the config selectors uses.
 */
export function EnableDevTools(): ReactElement {
  const { t } = useTranslation('app_settings');
  return (
    <ConfigToggle
      title={t('enable_dev_tools')}
      description={t('enable_dev_tools_description')}
      label="enable_dev_tools"
      path="devtools"
      isOn={useAppSelector(getIsDevtoolsEnabled)}
    />
  );
}

function IncludeProtocolInRunDownload(): ReactElement {
  const { t } = useTranslation('app_settings');
  return (
    <ConfigToggle
      title={t('include_protocol_source_in_run_download')}
      description={t('include_protocol_source_in_run_download_description')}
      label="include_protocol_source_in_run_download"
      path="protocols.includeProtocolSourceInRunDownload"
      isOn={useAppSelector(state => getConfig(state)?.protocols.includeProtocolSourceInRunDownload ?? false)}
    />
  );
}

function ShowLabwareOffsetSnippets(): ReactElement {
  // The first namespace is the default for plain keys; the description lives in the second and
  // needs the "branded:" prefix.
  const { t } = useTranslation(['app_settings', 'branded']);
  return (
    <ConfigToggle
      title={t('show_labware_offset_snippets')}
      description={t('branded:show_labware_offset_snippets_description')}
      label="show_labware_offset_snippets"
      path="labware.showLabwareOffsetCodeSnippets"
      isOn={useAppSelector(state => getConfig(state)?.labware.showLabwareOffsetCodeSnippets ?? false)}
    />
  );
}

/** The confirmation itself offers to be left out; here it comes back. */
function ConfirmHeaterShakerAttachment(): ReactElement {
  // The switch shows the opposite of what is stored: on means that the confirmation appears. With
  // isAttached true it is off; with false, or before the configuration has arrived, it is on. The
  // path still names the stored flag, so dropping the negation would turn the meaning of the
  // switch around.
  const { t } = useTranslation('app_settings');
  return (
    <ConfigToggle
      title={t('heater_shaker_attach_visible')}
      description={t('heater_shaker_attach_description')}
      label="heater_shaker_attach_visible"
      path="modules.heaterShaker.isAttached"
      isOn={!useAppSelector(getIsHeaterShakerAttached)}
    />
  );
}
