/*
 * Lays out one line of the hardware list: picture and name, then location and port, then state.
 * The row doesn't look at what the hardware is; callers pass the finished parts in, and can put
 * the small state chip among the children.
 */
import clsx from 'clsx';
import type { ReactElement, ReactNode } from 'react';
import { Chip } from '#components/choices/Chip.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import styles from './hardware.module.css';

export interface HardwareRowProps {
  picture: ReactNode;
  name: string;
  location: string;
  /** Where it is plugged in. */
  port?: string | null;
  /** Below its name. */
  instructions?: ReactNode;
  /** How it stands, and what the user can do about it. */
  children: ReactNode;
}

/** A module or fixture that the protocol needs. */
export function HardwareRow({
  picture,
  name,
  location,
  port,
  instructions,
  children,
}: HardwareRowProps): ReactElement {
  // The three cells must keep in step with the heading in SetupModuleAndDeck, which has three
  // cells under the same columns class.
  return (
    <div className={clsx(styles.row, styles.columns)}>
      <div className={styles.device}>
        <span className={styles.picture}>{picture}</span>
        <div>
          <StyledText desktopStyle="bodyDefaultSemiBold">{name}</StyledText>
          {instructions}
        </div>
      </div>
      <div>
        <StyledText desktopStyle="bodyDefaultRegular">{location}</StyledText>
        {port && (
          <StyledText desktopStyle="captionRegular" className={styles.minor}>
            {port}
          </StyledText>
        )}
      </div>
      <div className={styles.state}>{children}</div>
    </div>
  );
}

/**
 * Readiness has to be stated outright: without isReady the chip is a warning.
 */
export function HardwareState({ isReady = false, text }: { isReady?: boolean; text: string }): ReactElement {
  return <Chip type={isReady ? 'success' : 'warning'} text={text} chipSize="small" />;
}
