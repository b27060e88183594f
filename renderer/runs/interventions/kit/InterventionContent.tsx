/*
 * Supplies the text blocks that dialogs are built from: a headline, a labware card with an
 * optional notification, a description with an optional alert, and a bulleted list. The card and
 * the description both open with the shared headline component, so a change to its style reaches
 * the two alike.
 */
import clsx from 'clsx';
import type { ReactElement, ReactNode } from 'react';
import { InlineNotification, type InlineNotificationProps } from '#components/notices/InlineNotification.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import styles from './InterventionContent.module.css';
import { InterventionInfo, type InterventionInfoProps } from './InterventionInfo.tsx';

export function InterventionHeadline({ children }: { children: string }): ReactElement {
  return (
    <StyledText as="h2" desktopStyle="headingSmallBold" oddStyle="level4HeaderSemiBold">
      {children}
    </StyledText>
  );
}

/** What is to be done with one labware. */
export function InterventionContent({
  headline,
  infoProps,
  notificationProps,
}: {
  headline: string;
  infoProps: InterventionInfoProps;
  notificationProps?: InlineNotificationProps;
}): ReactElement {
  return (
    <div className={clsx(styles.column, styles.card_column)}>
      <InterventionHeadline>{headline}</InterventionHeadline>
      <InterventionInfo {...infoProps} />
      {notificationProps && <InlineNotification {...notificationProps} />}
    </div>
  );
}

export interface DescriptionContentProps {
  headline: string;
  /** A text, or an element that is shown as given. */
  message: ReactNode;
  /**
   * Either of the two notification texts is enough to bring up the alert. If both are missing or
   * empty, there is none.
   */
  notificationHeader?: string;
  notificationMessage?: string;
}

export function DescriptionContent({
  headline,
  message,
  notificationHeader,
  notificationMessage,
}: DescriptionContentProps): ReactElement {
  // A plain string gets the body text style wrapped around it. Anything else is rendered untouched
  // and has to bring its own styling.
  return (
    <div className={styles.column}>
      <InterventionHeadline>{headline}</InterventionHeadline>
      {typeof message === 'string' ? (
        <StyledText desktopStyle="bodyDefaultRegular" oddStyle="bodyTextRegular">
          {message}
        </StyledText>
      ) : (
        message
      )}
      {(notificationHeader || notificationMessage) && (
        <InlineNotification type="alert" heading={notificationHeader} message={notificationMessage} />
      )}
    </div>
  );
}

/**
 * Each item lands inside a paragraph, so it should be text or inline elements: HTML allows no
 * block such as a `div` or another list within a `p`.
 */
export function UnorderedList({ items }: { items: readonly ReactNode[] }): ReactElement {
  return (
    <ul className={styles.list}>
      {items.map((item, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: the items are fixed texts
        <li key={index}>
          <StyledText as="p" desktopStyle="bodyDefaultRegular" oddStyle="bodyTextRegular">
            {item}
          </StyledText>
        </li>
      ))}
    </ul>
  );
}
