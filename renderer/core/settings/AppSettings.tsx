/*
 * Shows the settings page for the tab that the address names. The route parameter is looked up in
 * a map from tab names to components: a known name renders its component under the row of links,
 * an unknown or absent one redirects to the general tab. The page keeps no state of its own about
 * the open tab, so a change of tab is a change of address.
 */
import { type ComponentType, type ReactElement, useLayoutEffect, useRef } from 'react';
import { Navigate, useParams } from 'react-router';
import { RoundTab } from '#components/lists/RoundTab.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { getIsDevtoolsEnabled } from '../selectors/config.ts';
import { useAppSelector } from '../store/hooks.ts';
import { AdvancedSettings } from './AdvancedSettings.tsx';
import { FeatureFlags } from './FeatureFlags.tsx';
import { GeneralSettings } from './GeneralSettings.tsx';
import { PrivacySettings } from './PrivacySettings.tsx';
import styles from './settings.module.css';

/**
 * The keys have to match the last part of the addresses in the links below. The key type admits
 * undefined because the route parameter may be absent; that lookup finds nothing and ends in the
 * redirect.
 */
const TABS = new Map<string | undefined, ComponentType>([
  ['general', GeneralSettings],
  ['privacy', PrivacySettings],
  ['advanced', AdvancedSettings],
  ['feature-flags', FeatureFlags],
]);

/** The application's own settings, one tab for each part of them. */
export function AppSettings(): ReactElement {
  const { t } = useTranslation('app_settings');
  const isDevtoolsEnabled = useAppSelector(getIsDevtoolsEnabled);
  const { appSettingsTab } = useParams();
  const page = useRef<HTMLDivElement>(null);

  // biome-ignore lint/correctness/useExhaustiveDependencies: each tab begins at its top, whatever led there
  useLayoutEffect(() => {
    // While the redirect is rendered there is no page element, so the ref can be null here.
    page.current?.scrollIntoView();
  }, [appSettingsTab]);

  // The hooks stand above the early return, since React needs them called in the same order on
  // each render.
  const Tab = TABS.get(appSettingsTab);
  // In place of the address that led here, so that the way back doesn't end at it again.
  if (Tab === undefined) return <Navigate to="/app-settings/general" replace />;

  return (
    <div ref={page} className={styles.page}>
      <StyledText as="h1" desktopStyle="headingLargeBold">
        {t('app_settings')}
      </StyledText>
      <nav className={styles.tabs}>
        <RoundTab to="/app-settings/general" tabName={t('general')} />
        <RoundTab to="/app-settings/privacy" tabName={t('privacy')} />
        <RoundTab to="/app-settings/advanced" tabName={t('advanced')} />
        {isDevtoolsEnabled && <RoundTab to="/app-settings/feature-flags" tabName={t('feature_flags')} />}
      </nav>
      <div className={styles.panel}>
        <Tab />
      </div>
    </div>
  );
}
