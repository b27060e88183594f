/*
 * Shows a spinner, or an element in its place, with optional texts below and room for further
 * content.
 */
import type { ReactElement, ReactNode } from 'react';
import { Icon } from '#components/icons/Icon.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import styles from './wizard-screens.module.css';

export interface InProgressModalProps {
  /** In place of the spinner. */
  alternativeSpinner?: ReactNode;
  description?: ReactNode;
  body?: ReactNode;
  children?: ReactNode;
}

/** Stands while the robot moves. */
export function InProgressModal({
  alternativeSpinner,
  description,
  body,
  children,
}: InProgressModalProps): ReactElement {
  // Only null or undefined brings the spinner; false would show nothing in its place. The texts
  // stand in a `status` region, so screen readers can announce a change of description without
  // moving the focus. The children are outside that region.
  return (
    <div className={styles.in_progress}>
      {alternativeSpinner ?? <Icon name="qm-spinner" spin aria-label="spinner" className={styles.spinner} />}
      <div className={styles.in_progress_texts} role="status">
        {description && (
          <StyledText desktopStyle="headingSmallBold" oddStyle="level4HeaderSemiBold">
            {description}
          </StyledText>
        )}
        {body && (
          <StyledText desktopStyle="bodyDefaultRegular" oddStyle="bodyTextRegular">
            {body}
          </StyledText>
        )}
      </div>
      {children}
    </div>
  );
}
