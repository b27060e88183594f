/*
 * Three settings sections that show a folder from the window's copy of the configuration and
 * dispatch a request when their button is clicked. None keeps the folder itself, so the text and
 * the button change only once an updated configuration has reached the store. The sections for
 * labware and Python also report the choosing click to analytics and show the folder as a link
 * that asks to open it; the log folder does neither.
 */
import type { ReactElement } from 'react';
import { TertiaryButton } from '#components/buttons/TertiaryButton.tsx';
import { Icon } from '#components/icons/Icon.tsx';
import { changeAuditLogDirectory } from '#contract/actions/audit.ts';
import { resetConfigValue } from '#contract/actions/config.ts';
import { changeCustomLabwareDirectory, openCustomLabwareDirectory } from '#contract/actions/labware.ts';
import {
  changePythonPathOverrideConfig,
  openPythonInterpreterDirectory,
} from '#contract/actions/protocols.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import {
  ANALYTICS_CHANGE_CUSTOM_LABWARE_SOURCE_FOLDER,
  ANALYTICS_CHANGE_PATH_TO_PYTHON_DIRECTORY,
} from '../analytics/event-names.ts';
import { useTrackEvent } from '../analytics/useTrackEvent.ts';
import { getConfig } from '../selectors/config.ts';
import { useAppDispatch, useAppSelector } from '../store/hooks.ts';
import { CurrentValue, LinkButton, Setting } from './Setting.tsx';

/*
 * Folders that the user chooses. The main process asks for them and stores the choice.
 */

/** Where audit logs, run records and robot logs are saved. */
export function LogFolder(): ReactElement {
  const { t } = useTranslation('app_settings');
  const dispatch = useAppDispatch();
  // Before the configuration has arrived this is null as well, so the section looks as if no
  // folder were chosen.
  const folder = useAppSelector(state => getConfig(state)?.audit.logDirectory ?? null);
  return (
    <Setting
      title={t('log_folder_title')}
      description={t('log_folder_description')}
      control={
        <TertiaryButton onClick={() => dispatch(changeAuditLogDirectory())}>
          {folder === null ? t('add_log_folder_button') : t('change_log_folder_button')}
        </TertiaryButton>
      }
    >
      <CurrentValue caption={t('log_folder_location')}>{folder ?? t('no_log_folder')}</CurrentValue>
    </Setting>
  );
}

/**
 * The button only goes from "add" to "change": a folder can be replaced here but not taken away.
 */
export function AdditionalCustomLabwareSourceFolder(): ReactElement {
  const { t } = useTranslation('app_settings');
  const dispatch = useAppDispatch();
  const trackEvent = useTrackEvent();
  // With `||` an empty string also counts as no folder; `??` would let it through and draw a link
  // without a path.
  const folder = useAppSelector(state => getConfig(state)?.labware.directory || null);

  // The event tells of the click, not of its outcome: it follows the request directly, and its
  // properties carry no path.
  function chooseFolder(): void {
    dispatch(changeCustomLabwareDirectory());
    trackEvent({ name: ANALYTICS_CHANGE_CUSTOM_LABWARE_SOURCE_FOLDER, properties: {} });
  }

  return (
    <Setting
      title={t('additional_labware_folder_title')}
      description={t('additional_folder_description')}
      control={
        <TertiaryButton onClick={chooseFolder}>
          {folder === null ? t('add_folder_button') : t('change_folder_button')}
        </TertiaryButton>
      }
    >
      <CurrentValue caption={t('additional_folder_location')}>
        {folder === null ? (
          t('no_folder')
        ) : (
          <FolderLink folder={folder} open={() => dispatch(openCustomLabwareDirectory())} />
        )}
      </CurrentValue>
    </Setting>
  );
}

/** Which Python analyses protocols on this computer. */
export function OverridePathToPython(): ReactElement {
  // The second namespace is there for the description, whose key has the 'branded:' prefix.
  const { t } = useTranslation(['app_settings', 'branded']);
  const dispatch = useAppDispatch();
  const trackEvent = useTrackEvent();
  const folder = useAppSelector(state => getConfig(state)?.python.pathToPythonOverride ?? null);

  // Offered only while there is no override. Once there is one, the button resets it instead, so
  // going from one folder to another takes a reset first. The reset isn't reported to analytics.
  function chooseFolder(): void {
    dispatch(changePythonPathOverrideConfig());
    trackEvent({ name: ANALYTICS_CHANGE_PATH_TO_PYTHON_DIRECTORY, properties: {} });
  }

  return (
    <Setting
      title={t('override_path_to_python')}
      description={t('branded:vqpynxwfz_nex_will_use_interpreter')}
      control={
        folder === null ? (
          <TertiaryButton onClick={chooseFolder}>{t('add_override_path')}</TertiaryButton>
        ) : (
          <TertiaryButton onClick={() => dispatch(resetConfigValue('python.pathToPythonOverride'))}>
            {t('reset_to_default')}
          </TertiaryButton>
        )
      }
    >
      <CurrentValue caption={t('override_path')}>
        {folder === null ? (
          t('no_specified_folder')
        ) : (
          <FolderLink folder={folder} open={() => dispatch(openPythonInterpreterDirectory())} />
        )}
      </CurrentValue>
    </Setting>
  );
}

/**
 * The path is only text here. `open` takes no argument, so what gets opened is decided by the
 * action that the caller dispatches, not by the folder shown.
 */
function FolderLink({ folder, open }: { folder: string; open: () => void }): ReactElement {
  return (
    <LinkButton onClick={open}>
      {folder} <Icon name="open-in-new" size="0.625rem" />
    </LinkButton>
  );
}
