/*
 * Renders a given name as caption text in a `div` with its own style, and hands the optional `id`
 * on to `StyledText`; it keeps no state.
 */
import type { ReactElement } from 'react';
import { StyledText } from '#components/primitives/StyledText.tsx';
import styles from './InstrumentContainer.module.css';

export interface InstrumentContainerProps {
  displayName: string;
  id?: string;
}

/** The name of one pipette or gripper. */
export function InstrumentContainer({ displayName, id }: InstrumentContainerProps): ReactElement {
  return (
    <StyledText as="div" desktopStyle="captionRegular" className={styles.instrument} id={id}>
      {displayName}
    </StyledText>
  );
}
