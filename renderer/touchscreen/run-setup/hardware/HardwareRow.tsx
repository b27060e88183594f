import clsx from 'clsx';
import type { ReactElement, ReactNode } from 'react';
import { RobotInfoLabel } from '#components/deck-labels/RobotInfoLabel.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import styles from './hardware.module.css';

export interface HardwareRowProps {
  name: string;
  location: string;
  isReady: boolean;
  /** How it stands, and the button that solves its trouble. */
  children: ReactNode;
}

/** A module or fixture that the protocol needs. */
export function HardwareRow({ name, location, isReady, children }: HardwareRowProps): ReactElement {
  return (
    <div className={clsx(styles.columns, styles.row, isReady && styles.ready)}>
      <StyledText oddStyle="bodyTextSemiBold" className={styles.name}>
        {name}
      </StyledText>
      <RobotInfoLabel deckLabel={location} />
      <div className={styles.state}>{children}</div>
    </div>
  );
}
