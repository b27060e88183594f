/*
 * Renders the general tab: the version with its update state, the update preferences, the way to
 * connect a robot by hand, and the language. Opening the tab dispatches a check for updates, and
 * its result comes back through the store, where the selectors pick it up. The top component owns
 * whether the update dialog and the connection slideout are open, because the banner and the
 * version row both open the same update dialog. Preferences are not kept here either: a change is
 * dispatched, and the rows show what the store then holds.
 */
import { type ReactElement, useEffect, useState } from 'react';
import { ExternalLink } from '#components/buttons/ExternalLink.tsx';
import { TertiaryButton } from '#components/buttons/TertiaryButton.tsx';
import { DropdownMenu } from '#components/forms/DropdownMenu.tsx';
import { Banner } from '#components/notices/Banner.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { updateConfigValue } from '#contract/actions/config.ts';
import { LANGUAGES } from '#renderer/localization/languages.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import {
  ANALYTICS_APP_UPDATE_NOTIFICATIONS_TOGGLED,
  ANALYTICS_LANGUAGE_UPDATED_DESKTOP_APP_SETTINGS,
} from '../analytics/event-names.ts';
import { useTrackEvent } from '../analytics/useTrackEvent.ts';
import { APP_VERSION } from '../build-settings.ts';
import { UpdateAppModal } from '../frame/UpdateAppModal.tsx';
import { getAlertIsPermanentlyIgnored } from '../selectors/alerts.ts';
import { getAppLanguage } from '../selectors/config.ts';
import { getAvailableShellUpdate, getIsAppUpToDate } from '../selectors/shell.ts';
import { ALERT_APP_UPDATE_AVAILABLE, ignoreAlert, unignoreAlert } from '../store/alerts-slice.ts';
import { useAppDispatch, useAppSelector } from '../store/hooks.ts';
import { checkShellUpdate } from '../store/shell-slice.ts';
import { APP_RELEASES_URL, MATCHING_VERSIONS_URL } from '../web-addresses.ts';
import { ConnectRobotSlideout } from './connect-robot/ConnectRobotSlideout.tsx';
import { PreviousVersionModal } from './PreviousVersionModal.tsx';
import { ConfigToggle, LinkButton, Setting, ToggleSetting } from './Setting.tsx';
import styles from './settings.module.css';

export function GeneralSettings(): ReactElement {
  const { t } = useTranslation(['app_settings', 'branded']);
  const dispatch = useAppDispatch();
  const isUpdateAvailable = useAppSelector(state => getAvailableShellUpdate(state) !== null);
  // The store's value counts only as the initial state. The banner therefore stands if an update
  // was already known when the tab was opened, and once closed it stays closed until the tab is
  // mounted anew. The button in the version row follows the store all the time.
  const [isBannerShown, setIsBannerShown] = useState(isUpdateAvailable);
  const [isUpdateOpen, setIsUpdateOpen] = useState(false);
  const [isConnecting, setIsConnecting] = useState(false);

  // Runs when the tab is mounted. The void matters: React takes whatever an effect returns for its
  // cleanup, and the result of dispatch isn't one.
  useEffect(() => void dispatch(checkShellUpdate()), [dispatch]);

  return (
    <>
      {isBannerShown && (
        <Banner type="warning" marginBottom="1.5rem" onCloseClick={() => setIsBannerShown(false)}>
          <span>
            {t('branded:vqpynxwfz_nex_update_available_variation')}{' '}
            <LinkButton textDecoration="underline" onClick={() => setIsUpdateOpen(true)}>
              {t('view_update')}
            </LinkButton>
          </span>
        </Banner>
      )}
      <div className={styles.sections}>
        <SoftwareVersion isUpdateAvailable={isUpdateAvailable} viewUpdate={() => setIsUpdateOpen(true)} />
        <SoftwareUpdate />
        <Setting
          title={t('connect_ip')}
          control={
            <TertiaryButton onClick={() => setIsConnecting(true)}>{t('setup_connection')}</TertiaryButton>
          }
        />
        <LanguageSetting />
      </div>
      {isUpdateOpen && <UpdateAppModal closeModal={() => setIsUpdateOpen(false)} />}
      {isConnecting && <ConnectRobotSlideout isExpanded onCloseClick={() => setIsConnecting(false)} />}
    </>
  );
}

/**
 * The row's control has three outcomes. A known update gives the button that opens the dialog, a
 * check that found nothing newer gives the text, and otherwise the control is false, for which
 * Setting leaves out its right-hand column.
 */
function SoftwareVersion({
  isUpdateAvailable,
  viewUpdate,
}: {
  isUpdateAvailable: boolean;
  viewUpdate: () => void;
}): ReactElement {
  const { t } = useTranslation(['app_settings', 'shared', 'branded']);
  // Not the mere opposite of isUpdateAvailable: before a check has answered, or after one has
  // failed, both are false and the row claims neither.
  const isUpToDate = useAppSelector(getIsAppUpToDate);
  const [isRestoreOpen, setIsRestoreOpen] = useState(false);
  return (
    <div className={styles.group}>
      <Setting
        title={t('software_version')}
        description={APP_VERSION}
        control={
          isUpdateAvailable ? (
            <TertiaryButton onClick={viewUpdate}>{t('view_software_update')}</TertiaryButton>
          ) : (
            isUpToDate && (
              <StyledText as="p" desktopStyle="bodyDefaultRegular">
                {t('up_to_date')}
              </StyledText>
            )
          )
        }
      >
        <StyledText as="p" desktopStyle="bodyDefaultRegular">
          {t('shared:view_latest_release_notes')}
          <ExternalLink href={APP_RELEASES_URL}> {t('shared:github')}</ExternalLink>
        </StyledText>
      </Setting>
      <Setting description={t('manage_versions')}>
        <LinkButton onClick={() => setIsRestoreOpen(true)}>{t('restore_previous')}</LinkButton>
        <ExternalLink href={MATCHING_VERSIONS_URL} whiteSpace="normal">
          {t('branded:versions_sync')}
        </ExternalLink>
      </Setting>
      {isRestoreOpen && <PreviousVersionModal closeModal={() => setIsRestoreOpen(false)} />}
    </div>
  );
}

function SoftwareUpdate(): ReactElement {
  const { t } = useTranslation(['app_settings', 'branded']);
  const dispatch = useAppDispatch();
  const trackEvent = useTrackEvent();
  const isDownloadAutomatic = useAppSelector(
    state => state.config?.update.automaticallyDownloadUpdates === true,
  );
  // Besides true and false this can be null, for which the switch below is disabled. The switch
  // shows the opposite of the value: false, not ignored, is on; true is off; null is off and can't
  // be turned.
  const isIgnored = useAppSelector(state => getAlertIsPermanentlyIgnored(state, ALERT_APP_UPDATE_AVAILABLE));

  // Both uses of isIgnored see the value from before the click, so the event reports its opposite
  // as the new state. If it was false, ignoreAlert is dispatched and updatesIgnored is sent as
  // true.
  function toggleNotifications(): void {
    dispatch((isIgnored ? unignoreAlert : ignoreAlert)(ALERT_APP_UPDATE_AVAILABLE));
    trackEvent({
      name: ANALYTICS_APP_UPDATE_NOTIFICATIONS_TOGGLED,
      properties: { updatesIgnored: !isIgnored },
    });
  }

  return (
    <div className={styles.group}>
      <StyledText as="h2" desktopStyle="bodyLargeSemiBold">
        {t('software_update')}
      </StyledText>
      <ConfigToggle
        title={t('automatically_download_updates')}
        description={t('when_enabled_updates_are_downloaded_automatically')}
        label="Enable update autodownload"
        path="update.automaticallyDownloadUpdates"
        isOn={isDownloadAutomatic}
      />
      <ToggleSetting
        description={t('branded:receive_alert')}
        label="Enable app update notifications"
        isOn={isIgnored === false}
        disabled={isIgnored === null}
        onToggle={toggleNotifications}
      />
    </div>
  );
}

/**
 * Built once when the module loads, so the current option found below is the very object that
 * stands in the list of options, on every render.
 */
const LANGUAGE_OPTIONS = LANGUAGES.map(language => ({ ...language }));

/** Stays away until a language is chosen, which the first start asks for. */
function LanguageSetting(): ReactElement | null {
  const { t } = useTranslation('app_settings');
  const dispatch = useAppDispatch();
  const trackEvent = useTrackEvent();
  const appLanguage = useAppSelector(getAppLanguage);
  // Undefined if no language is set, and also if the one set isn't among the options.
  const current = LANGUAGE_OPTIONS.find(({ value }) => value === appLanguage);
  /** Tells the changes of one visit from those of another. */
  const [transactionId] = useState(() => crypto.randomUUID());
  // Has to come after the hooks, as their number mustn't differ between renders once a language is
  // set.
  if (current === undefined) return null;

  // Keeps no local copy of the choice: the dropdown shows the new language when the store has it.
  // Two choices made while the row stays mounted send two events with the same transactionId.
  function chooseLanguage(language: string): void {
    dispatch(updateConfigValue('language.appLanguage', language));
    trackEvent({
      name: ANALYTICS_LANGUAGE_UPDATED_DESKTOP_APP_SETTINGS,
      properties: { language, transactionId },
    });
  }

  return (
    <Setting
      title={t('app_language_preferences')}
      description={t('app_language_description')}
      control={
        <DropdownMenu
          title={t('language')}
          width="9.5rem"
          filterOptions={LANGUAGE_OPTIONS}
          currentOption={current}
          onClick={chooseLanguage}
        />
      }
    />
  );
}
