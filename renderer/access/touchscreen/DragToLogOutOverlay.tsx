/*
 * Draws a curtain over the touchscreen that logs the user out when dragged down, and only while
 * somebody is logged in on this robot. The drag is followed by useCurtainDrag, which gets the
 * curtain's element and the logout function and returns the phase that styles it.
 */
import clsx from 'clsx';
import { type ReactElement, useRef } from 'react';
import { Icon } from '#components/icons/Icon.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { useLoggedInUsername, useLogOut } from '#core/access/logins.ts';
import { useLocalRobotName } from '#core/robots/hooks.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import styles from './DragToLogOutOverlay.module.css';
import { useCurtainDrag } from './useCurtainDrag.ts';

/** Logs out whoever pulls a curtain over the screen: hold near the top edge, then drag down. */
export function DragToLogOutOverlay(): ReactElement | null {
  // The hook for the drag sits in Curtain, so it is mounted and unmounted together with the login.
  const isLoggedIn = useLoggedInUsername(useLocalRobotName()) !== null;
  return isLoggedIn ? <Curtain /> : null;
}

function Curtain(): ReactElement {
  const { t } = useTranslation('access_control');
  const curtainRef = useRef<HTMLDivElement>(null);
  // The phase doubles as a class name, so each of its values is looked up in the stylesheet.
  const phase = useCurtainDrag(curtainRef, useLogOut());
  return (
    <div
      ref={curtainRef}
      className={clsx(styles.curtain, styles[phase])}
      aria-hidden="true"
      data-testid="DragToLogOutOverlay"
    >
      <Icon name="acm" size="3.75rem" />
      <StyledText as="span" oddStyle="level4HeaderSemiBold">
        {t('log_out')}
      </StyledText>
      <div className={styles.handle} />
    </div>
  );
}
