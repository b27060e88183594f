/*
 * Draws a link for each route that has a navigation target, and below them the settings button and
 * the link to the support page. Routes without a target are left out. The settings button
 * navigates by code rather than as a link, which lets it ignore clicks that follow too closely.
 */
import { type MouseEvent, type ReactElement, useRef } from 'react';
import { NavLink, useNavigate } from 'react-router';
import { Icon } from '#components/icons/Icon.tsx';
import { Btn } from '#components/primitives/Btn.tsx';
import { LegacyStyledText } from '#components/primitives/LegacyStyledText.tsx';
import { Link } from '#components/primitives/Link.tsx';
import { TYPOGRAPHY } from '#components/styles/typography.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { SUPPORT_PAGE } from '../web-addresses.ts';
import { Logo } from './Logo.tsx';
import styles from './Navbar.module.css';
import type { RouteEntry } from './route-entry.ts';

const NAVIGATION_WINDOW_MS = 300;

/** The way to the application's sections, at the window's left edge. */
export function Navbar({ routes }: { routes: readonly RouteEntry[] }): ReactElement {
  const { t } = useTranslation('top_navigation');
  const navigate = useNavigate();
  // Minus infinity lets the first click through at any time. Zero would swallow a click in the
  // first 300 ms of the page's clock.
  const lastNavigation = useRef(Number.NEGATIVE_INFINITY);

  /** A burst of clicks leads there once, so that the way back takes one step. */
  function openSettings(event: MouseEvent): void {
    event.preventDefault();
    // Ignored clicks don't move the stored time. Of clicks at 1000, 1200 and 1350 ms the second is
    // dropped, while the third navigates, being 350 ms after the first.
    if (event.timeStamp - lastNavigation.current < NAVIGATION_WINDOW_MS) return;
    lastNavigation.current = event.timeStamp;
    navigate('/app-settings');
  }

  return (
    <nav className={styles.navbar}>
      <div className={styles.sections}>
        <Logo className={styles.logo} />
        {routes.map(
          ({ name, navLinkTo }) =>
            navLinkTo !== undefined && (
              <NavLink key={navLinkTo} to={navLinkTo} className={styles.section}>
                <LegacyStyledText forwardedAs="h3" fontWeight={TYPOGRAPHY.fontWeight.semiBold}>
                  {t(name)}
                </LegacyStyledText>
              </NavLink>
            ),
        )}
      </div>
      <div className={styles.tools}>
        <Btn type="button" className={styles.tool} aria-label={t('app_settings')} onClick={openSettings}>
          <Icon name="gear" size="1.5rem" aria-label={t('settings_icon')} />
        </Btn>
        <Link external href={SUPPORT_PAGE} className={styles.tool} aria-label={t('help')}>
          <Icon name="help" size="1.5rem" aria-label={t('help_icon')} />
        </Link>
      </div>
    </nav>
  );
}
