/*
 * Draws the account corner of the bar above a page from two sources: whether the robot has access
 * control, and who is logged in to it. Without access control nothing is drawn; with it, either a
 * button with the account's initial opens a menu, or a link opens the login dialog. Logging out
 * goes through the store, logging in through a function from the dialogs' context.
 */
import { type ReactElement, useContext } from 'react';
import { useNavigate } from 'react-router';
import { PopupMenu } from '#components/pointer/PopupMenu.tsx';
import { Btn } from '#components/primitives/Btn.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { useAccountIconContents } from '../access/account-hooks.ts';
import { DocumentationRequiredModalContext } from '../access/documentation-dialogs.ts';
import { logOut } from '../access/robot-auth-slice.ts';
import { useAccessControlEnabledQuery } from '../data/access-queries.ts';
import { createLogger } from '../helpers/logger.ts';
import { getRobotPath } from '../robots/robot-path.ts';
import { useAppDispatch } from '../store/hooks.ts';
import styles from './AccountSection.module.css';

const log = createLogger('login');

/** Nobody tells when another computer switches access control on. It stays on for good. */
const ACCESS_CONTROL_POLL_MS = 5000;

/** Who is logged in to the page's robot, or the way to log in. Nothing on robots without access control. */
export function AccountSection({ robotName }: { robotName: string | null }): ReactElement | null {
  const { data } = useAccessControlEnabledQuery({
    // Before the first answer the data is undefined, so the comparison is false and no interval
    // runs. An answer of false repeats the query every 5000 ms, and an answer of true ends the
    // polling.
    refetchInterval: ({ state }) => state.data?.data.accessControlEnabled === false && ACCESS_CONTROL_POLL_MS,
  });
  const account = useAccountIconContents(robotName);
  // This also covers a query that is still loading or has failed without data, so no login link
  // flashes up too early.
  if (!data?.data.accessControlEnabled) return null;
  // The menu needs a name for both of its entries, so without one the link is drawn even if there
  // is an icon to show.
  return account.showIcon && robotName !== null ? (
    <AccountIconAndMenu initial={account.iconContents} robotName={robotName} />
  ) : (
    <LoginLink robotName={robotName} />
  );
}

function AccountIconAndMenu({ initial, robotName }: { initial: string; robotName: string }): ReactElement {
  const { t } = useTranslation('top_navigation');
  const dispatch = useAppDispatch();
  const navigate = useNavigate();
  const settingsPath = `${getRobotPath(robotName)}/robot-settings/tallyguard`;
  return (
    <PopupMenu
      entries={[
        { text: t('account_settings'), onClick: () => navigate(settingsPath) },
        { text: t('log_out'), onClick: () => dispatch(logOut({ robotName })) },
      ]}
    >
      {buttonProps => (
        <Btn {...buttonProps} type="button" className={styles.account_button} aria-label={t('account')}>
          <StyledText as="span" desktopStyle="bodyLargeSemiBold">
            {initial}
          </StyledText>
        </Btn>
      )}
    </PopupMenu>
  );
}

function LoginLink({ robotName }: { robotName: string | null }): ReactElement {
  const { t } = useTranslation('top_navigation');
  const { showLoginModal } = useContext(DocumentationRequiredModalContext);

  function logIn(): void {
    if (robotName === null) log.error("Couldn't determine the robot to log in to.");
    else void showLoginModal({ robotName });
  }

  return (
    <Btn type="button" textDecoration="underline" onClick={logIn}>
      <StyledText as="span" desktopStyle="captionRegular">
        {t('log_in')}
      </StyledText>
    </Btn>
  );
}
