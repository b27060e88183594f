/*
 * Centres a picture, a heading and a line of explanation, all worded by the caller.
 */
import type { ReactElement } from 'react';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { EmptyDashboardPicture } from './EmptyDashboardPicture.tsx';
import styles from './EmptyPanel.module.css';

export interface EmptyPanelProps {
  /**
   * Used twice, as the visible heading and as the accessible name of the picture, so it has to
   * make sense alone.
   */
  header: string;
  description: string;
}

/** Fills a top-level page that has nothing to list yet. */
export function EmptyPanel({ header, description }: EmptyPanelProps): ReactElement {
  return (
    <div className={styles.panel}>
      <EmptyDashboardPicture label={header} />
      <StyledText as="h2" oddStyle="level3HeaderBold">
        {header}
      </StyledText>
      <StyledText oddStyle="level4HeaderRegular" className={styles.description}>
        {description}
      </StyledText>
    </div>
  );
}
