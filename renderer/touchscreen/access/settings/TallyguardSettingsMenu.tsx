/*
 * Lists the groups of access settings and draws the chosen one in place of the list. The settings
 * are read once here and handed to whichever page is open, so the pages share the same data, patch
 * functions and handling of failures and forced logouts. Which page is open is local state and not
 * a route.
 */
import { type ReactElement, useState } from 'react';
import { useLogOut } from '#core/access/logins.ts';
import { useAccessSettings } from '#core/access/useAccessSettings.ts';
import { useFailureToast } from '#core/frame/failures.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { ChildNavigation } from '../../chrome/ChildNavigation.tsx';
import styles from '../access.module.css';
import { SettingsListButton } from '../SettingsListButton.tsx';
import { AuditLogRequirements } from './AuditLogRequirements.tsx';
import { LoginSettings } from './LoginSettings.tsx';
import { AdminActions, RobotStorage } from './toggle-pages.tsx';

/**
 * Each key is both the translation key of the title and the identity of the page, and the list
 * follows the order of the entries. A component added here must accept AccessSettingsPageProps.
 */
const PAGES = {
  odd_login_title: LoginSettings,
  odd_admin_title: AdminActions,
  odd_audit_title: AuditLogRequirements,
  odd_storage_title: RobotStorage,
} as const;
const TITLES = Object.keys(PAGES) as Array<keyof typeof PAGES>;

/** What administrators demand of everyone who uses the robot. */
export function TallyguardSettingsMenu({ onBack }: { onBack: () => void }): ReactElement {
  const { t } = useTranslation('device_settings');
  const settings = useAccessSettings({ onError: useFailureToast(), onLogoutRequired: useLogOut() });
  const [openPage, setOpenPage] = useState<keyof typeof PAGES | null>(null);

  if (openPage !== null) {
    // The capital letter matters: JSX would take a lower-case name for an HTML element.
    const Page = PAGES[openPage];
    const isLastPage = openPage === 'odd_storage_title';
    return <Page settings={settings} onClickBack={isLastPage ? onBack : () => setOpenPage(null)} />;
  }
  return (
    <>
      <ChildNavigation header={t('odd_tallyguard_software')} onClickBack={onBack} />
      <div className={styles.page}>
        {TITLES.map(title => (
          <SettingsListButton key={title} title={t(title)} onClick={() => setOpenPage(title)} />
        ))}
      </div>
    </>
  );
}
