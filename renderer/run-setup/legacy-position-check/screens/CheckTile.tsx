/*
 * Lays out one screen of the check, with the texts beside a picture, optional content below both
 * and a footer at the bottom. It holds no state and does nothing on its own: the screens hand in
 * finished content with its handlers.
 */
import type { ReactElement, ReactNode } from 'react';
import { StyledText } from '#components/primitives/StyledText.tsx';
import styles from './screens.module.css';

interface CheckTileProps {
  /**
   * Plain text, as it becomes the `h1`; `body` goes into a `div`, so it may hold paragraphs and
   * other blocks.
   */
  header: string;
  body: ReactNode;
  picture: ReactNode;
  /** Below both columns. */
  children?: ReactNode;
  /** The help and the buttons. */
  footer: ReactNode;
}

export function CheckTile({ header, body, picture, children, footer }: CheckTileProps): ReactElement {
  return (
    <div className={styles.tile}>
      <div className={styles.columns}>
        <div className={styles.texts}>
          <StyledText as="h1" desktopStyle="headingSmallBold">
            {header}
          </StyledText>
          <StyledText as="div" desktopStyle="bodyDefaultRegular" className={styles.body}>
            {body}
          </StyledText>
        </div>
        <div className={styles.picture}>{picture}</div>
      </div>
      {children}
      <div className={styles.footer}>{footer}</div>
    </div>
  );
}
