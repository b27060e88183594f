/*
 * Frames a desktop jog control with a heading above its content, and hands the outer div to the
 * caller's ref, which the controls give to HandleKeypress as owner.
 */
import type { ReactElement, ReactNode, Ref } from 'react';
import { StyledText } from '#components/primitives/StyledText.tsx';
import styles from './jog.module.css';

export function ControlContainer({
  title,
  children,
  ref,
}: {
  title: string;
  children: ReactNode;
  ref?: Ref<HTMLDivElement>;
}): ReactElement {
  return (
    <div className={styles.control} ref={ref}>
      <StyledText as="h3" desktopStyle="bodyDefaultSemiBold">
        {title}
      </StyledText>
      <div className={styles.control_content}>{children}</div>
    </div>
  );
}
