/*
 * Lays out the body of a recovery screen: content in one or two columns, or an alert, with the
 * footer buttons beneath it. The two-column layout and the alert both render through the
 * single-column one, so the footer is placed in one spot only. `footerDetails` travels unchanged
 * from the screen down to `RecoveryFooterButtons`, which decides what buttons come of it.
 */
import type { ReactElement, ReactNode } from 'react';
import { Icon } from '#components/icons/Icon.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { RecoveryFooterButtons, type RecoveryFooterButtonsProps } from './RecoveryFooterButtons.tsx';
import styles from './recovery-kit.module.css';

export interface RecoveryContentWrapperProps {
  footerDetails: RecoveryFooterButtonsProps;
  children: ReactNode;
}

/** Content above its buttons, which stay in view however long the content is. */
export function RecoverySingleColumnContentWrapper({
  footerDetails,
  children,
}: RecoveryContentWrapperProps): ReactElement {
  return (
    <div className={styles.screen}>
      <div className={styles.content}>{children}</div>
      <RecoveryFooterButtons {...footerDetails} />
    </div>
  );
}

/**
 * Takes exactly two children as a tuple and places them by position, the first on the left and the
 * second on the right. A child that is null still holds its place: its column is drawn empty and
 * the other one doesn't move over.
 */
export function RecoveryTwoColumnContentWrapper({
  footerDetails,
  children: [left, right],
}: Omit<RecoveryContentWrapperProps, 'children'> & { children: [ReactNode, ReactNode] }): ReactElement {
  return (
    <RecoverySingleColumnContentWrapper footerDetails={footerDetails}>
      <div className={styles.columns}>
        <div className={styles.left_column}>{left}</div>
        <div className={styles.right_column}>{right}</div>
      </div>
    </RecoverySingleColumnContentWrapper>
  );
}

/** Something that the user must know or do first, in the middle below a large sign. */
export function RecoveryAlertContent({
  title,
  text,
  testId,
  footerDetails,
}: {
  title: string;
  text: ReactNode;
  /**
   * Goes to the icon, not to the box around the alert, so a test that looks it up gets the sign
   * without the title and text.
   */
  testId?: string;
  footerDetails: RecoveryFooterButtonsProps;
}): ReactElement {
  return (
    <RecoverySingleColumnContentWrapper footerDetails={footerDetails}>
      <div className={styles.alert}>
        <Icon name="qm-alert" className={styles.alert_icon} data-testid={testId} />
        <StyledText as="h2" desktopStyle="headingSmallBold" oddStyle="level3HeaderBold">
          {title}
        </StyledText>
        <StyledText as="p" desktopStyle="bodyDefaultRegular" oddStyle="level4HeaderRegular">
          {text}
        </StyledText>
      </div>
    </RecoverySingleColumnContentWrapper>
  );
}
