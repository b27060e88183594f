import { type ReactElement, useRef } from 'react';
import { Icon } from '#components/icons/Icon.tsx';
import { useDialogFocus } from '#components/overlays/useDialogFocus.ts';
import { Btn } from '#components/primitives/Btn.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { useLoggedInUsername } from '#core/access/logins.ts';
import { useAccessControlEnabledQuery, useSelfQuery } from '#core/data/access-queries.ts';
import { useLocalRobotName } from '#core/robots/hooks.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import styles from './LoggedOutOverlay.module.css';
import { showOnDeviceLoginModal, useIsLoginOpen } from './show-login.tsx';

/** Nobody tells the screen when a computer switches access control on. */
const ACCESS_CONTROL_POLL_MS = 5000;

/** Keeps everybody off a protected robot's screen who isn't logged in, or still has to choose a password. */
export function LoggedOutOverlayMount(): ReactElement | null {
  const accessControlQuery = useAccessControlEnabledQuery({ refetchInterval: ACCESS_CONTROL_POLL_MS });
  const isProtected = accessControlQuery.data?.data.accessControlEnabled === true;
  const isLoggedIn = useLoggedInUsername(useLocalRobotName()) !== null;
  const self = useSelfQuery({ enabled: isProtected && isLoggedIn }).data?.data;
  const isLoginOpen = useIsLoginOpen();
  const isLoggedOut = !isLoggedIn || self?.resetPassword === true;
  return isProtected && isLoggedOut && !isLoginOpen ? (
    <LoggedOutOverlay onClick={() => void showOnDeviceLoginModal()} />
  ) : null;
}

/**
 * What happens on the robot shows through. A tap anywhere opens the login. In a portal its layer would count among the
 * dialogs there alone, and those that stand outside, such as the note for the audit log, would lie above it.
 */
export function LoggedOutOverlay({ onClick }: { onClick: () => void }): ReactElement {
  const { t } = useTranslation('access_control');
  const overlayRef = useRef<HTMLDivElement>(null);
  useDialogFocus(overlayRef, { onEscape: () => {} });
  return (
    // biome-ignore lint/a11y/useKeyWithClickEvents: the button inside takes the keys
    <div
      ref={overlayRef}
      role="dialog"
      aria-modal="true"
      aria-label="Logged out"
      tabIndex={-1}
      className={styles.overlay}
      onClick={() => onClick()}
    >
      <Btn type="button" className={styles.badge}>
        <Icon name="acm" size="5rem" />
        <StyledText as="span" oddStyle="level4HeaderSemiBold">
          {t('on_device_login')}
        </StyledText>
      </Btn>
    </div>
  );
}
