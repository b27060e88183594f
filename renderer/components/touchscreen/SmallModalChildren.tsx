/*
 * Fills a small `OddModal` with a heading, a text and one button, and sends each way of dismissing
 * it to the same callback.
 */
import type { ReactElement } from 'react';
import styles from './OddModal.module.css';
import { OddModal } from './OddModal.tsx';
import { SmallButton } from './SmallButton.tsx';

export interface SmallModalChildrenProps {
  header: string;
  subText: string;
  buttonText: string;
  /**
   * Has to make the parent stop rendering the notice, because nothing in here hides it.
   */
  handleCloseMaxPinsAlert: () => void;
}

/** A short notice that its button or a tap beside it puts away. */
export function SmallModalChildren({
  header,
  subText,
  buttonText,
  handleCloseMaxPinsAlert,
}: SmallModalChildrenProps): ReactElement {
  // Without a `header` the dialog shows no exit icon.
  return (
    <OddModal modalSize="small" onOutsideClick={handleCloseMaxPinsAlert}>
      <div className={styles.notice}>
        <h2 className={styles.notice_header}>{header}</h2>
        <p className={styles.notice_text}>{subText}</p>
        <SmallButton
          width="100%"
          marginTop="1.5rem"
          buttonText={buttonText}
          onClick={handleCloseMaxPinsAlert}
        />
      </div>
    </OddModal>
  );
}
