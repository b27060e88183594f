/*
 * Renders the header bar of the top-level pages: a row of links that can scroll sideways, an
 * optional account link and a button that opens the overflow menu. The robot's name doubles as the
 * text of the dashboard link and is also handed to the menu. Whether the menu is open is state of
 * this component, so the menu is mounted only while that flag is true and closes by having it set
 * to false.
 */
import clsx from 'clsx';
import { type ReactElement, useEffect, useRef, useState } from 'react';
import { Link } from 'react-router';
import { Icon } from '#components/icons/Icon.tsx';
import { truncateString } from '#components/pointer/truncate-string.ts';
import { Btn } from '#components/primitives/Btn.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { useScrollPosition } from '#components/touchscreen/useScrollPosition.ts';
import { useAccountIconContents } from '#core/access/account-hooks.ts';
import { useLocalRobotName } from '#core/robots/hooks.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { useNetworkConnection } from '#renderer/robot-settings/useNetworkConnection.ts';
import styles from './Navigation.module.css';
import { NavigationLink } from './NavigationLink.tsx';
import { NavigationMenu } from './NavigationMenu.tsx';

const MAX_NAME_LENGTH = 15;
/**
 * The network icon stands right after the name, so the name gets three characters fewer while
 * there is one.
 */
const MAX_NAME_LENGTH_BESIDE_ICON = 12;

/** The header of the top-level pages, with the way from one to the other. */
export function Navigation(): ReactElement {
  const { t } = useTranslation('top_navigation');
  const localRobotName = useLocalRobotName();
  // The fallback is for display and for the menu. The account hook below gets the unreplaced
  // value, so it can tell a missing name from a real one.
  const robotName = localRobotName ?? 'no name';
  const { icon } = useNetworkConnection();
  const account = useAccountIconContents(localRobotName);
  // The ref belongs to the empty element in front of the header, and the flag adds the class for a
  // bar with the page beneath it.
  const { scrollRef, isScrolled } = useScrollPosition();
  const [isMenuOpen, setIsMenuOpen] = useState(false);

  const linksRef = useRef<HTMLElement>(null);
  // Centres the link of the open page, once after mounting. NavLink sets aria-current on the
  // active link, which is how it is found. With a link at 700, the row at 40, a row width of 800
  // and a link width of 200, scrollLeft becomes 700 - 40 - 300 = 360. For links near the left edge
  // the result is negative, which the browser treats as 0.
  useEffect(() => {
    const links = linksRef.current;
    const current = links?.querySelector<HTMLElement>('[aria-current="page"]');
    if (!links || !current) return;
    // Nothing but the links: `scrollIntoView` would also move the page below its scroll bar.
    links.scrollLeft = current.offsetLeft - links.offsetLeft - (links.clientWidth - current.offsetWidth) / 2;
  }, []);

  return (
    <>
      <div ref={scrollRef} />
      <header className={clsx(styles.bar, isScrolled && styles.above_page)}>
        <nav ref={linksRef} className={styles.links}>
          <NavigationLink
            to="/dashboard"
            name={truncateString(robotName, icon ? MAX_NAME_LENGTH_BESIDE_ICON : MAX_NAME_LENGTH)}
          />
          {icon && (
            <Icon name={icon} size="2.5rem" aria-label="network icon" aria-hidden={false} role="img" />
          )}
          <NavigationLink to="/protocols" name={t('protocols')} />
          <NavigationLink to="/instruments" name={t('instruments')} />
          <NavigationLink to="/robot-settings" name={t('settings')} />
        </nav>
        {account.showIcon && (
          <Link to="/account" className={styles.account} aria-label={t('account')}>
            <StyledText as="span" oddStyle="level4HeaderSemiBold">
              {account.iconContents}
            </StyledText>
          </Link>
        )}
        <Btn
          type="button"
          className={styles.menu_button}
          aria-label="overflow menu button"
          onClick={() => setIsMenuOpen(true)}
        >
          <Icon name="overflow-btn-touchscreen" width="3.75rem" height="3rem" />
        </Btn>
      </header>
      {isMenuOpen && (
        <NavigationMenu
          robotName={robotName}
          onClick={() => setIsMenuOpen(false)}
          setShowNavMenu={setIsMenuOpen}
        />
      )}
    </>
  );
}
