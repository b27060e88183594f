/*
 * Draws a coloured box with an icon and up to two pieces of text, with an optional link and
 * closing cross. The `type` picks the icon, the stylesheet class and the test ids together. It
 * holds no state: clicks go straight to the caller's handlers, and the box stays until the caller
 * stops rendering it.
 */
import clsx from 'clsx';
import type { ReactElement } from 'react';
import { getPeriod } from '#renderer/localization/formats.ts';
import { Icon, type IconName } from '../icons/Icon.tsx';
import { Btn } from '../primitives/Btn.tsx';
import { LayoutBox } from '../primitives/LayoutBox.tsx';
import { StyledText } from '../primitives/StyledText.tsx';
import type { StyleProps } from '../primitives/style-props.ts';
import styles from './InlineNotification.module.css';
import { NoticeCloseButton } from './NoticeCloseButton.tsx';

/**
 * The keys are also class names in the stylesheet and become `InlineNotificationType` below, so a
 * new kind needs an entry here and a class of the same name to get its colours.
 */
const ICONS = {
  alert: 'qm-alert',
  warning: 'qm-alert',
  error: 'qm-alert',
  neutral: 'information',
  success: 'qm-check',
} as const satisfies Record<string, IconName>;

export type InlineNotificationType = keyof typeof ICONS;

export interface InlineNotificationProps extends StyleProps {
  type: InlineNotificationType;
  heading?: string;
  /** Ends as a sentence, whether it brings a period or not. */
  message?: string;
  /** The compact form of the touchscreen's page headers. */
  hug?: boolean;
  linkText?: string;
  /**
   * The link appears by `linkText` alone; without this handler a click on it does nothing.
   */
  onLinkClick?: () => void;
  onCloseClick?: () => void;
  className?: string;
}

/** A boxed sentence about a state, often with a link. */
export function InlineNotification({
  type,
  heading,
  message,
  hug = false,
  linkText,
  onLinkClick,
  onCloseClick,
  className,
  ...styleProps
}: InlineNotificationProps): ReactElement {
  // The heading gets its period only when a message follows: "Module missing" and "Connect it"
  // read "Module missing. Connect it.", while "Module missing" alone stays without one.
  return (
    <LayoutBox
      {...styleProps}
      className={clsx(styles.notification, styles[type], hug && styles.hug, className)}
      data-testid={`InlineNotification_${type}`}
    >
      <span className={styles.icon}>
        <Icon name={ICONS[type]} size="100%" aria-label={`icon_${type}`} />
      </span>
      <StyledText
        as="span"
        role="status"
        className={styles.text}
        oddStyle="bodyTextRegular"
        desktopStyle="bodyDefaultRegular"
      >
        {heading && <span className={styles.heading}>{heading}</span>}
        {heading && message && (
          <>
            {`${getPeriod(heading)} `}
            <span className={styles.gap} />
          </>
        )}
        {message && `${message}${getPeriod(message)}`}
      </StyledText>
      {(linkText || onCloseClick) && (
        <div className={styles.actions}>
          {linkText && (
            <Btn type="button" className={styles.link} onClick={() => onLinkClick?.()}>
              <StyledText as="span" oddStyle="bodyTextRegular" desktopStyle="bodyDefaultRegular">
                {linkText}
              </StyledText>
            </Btn>
          )}
          {onCloseClick && (
            <NoticeCloseButton testId="InlineNotification_close-button" onClick={() => onCloseClick()} />
          )}
        </div>
      )}
    </LayoutBox>
  );
}
