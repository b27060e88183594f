/*
 * Draws the box to sign in, the printed name and, after a failed submit, the error. It keeps no
 * state: a click calls onSign, and the parent passes the signature back in, which replaces the
 * prompt and changes the style.
 */
import clsx from 'clsx';
import { type ReactElement, useId } from 'react';
import { Btn } from '#components/primitives/Btn.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import styles from './SignatureBox.module.css';

export interface SignatureBoxProps {
  /** Stands in the empty box. */
  prompt: string;
  /** Empty until the user has signed. */
  signature: string;
  /** The legal name of whoever may sign. */
  name: string;
  /**
   * True shows the error and marks the box as invalid; the parent has to clear it after signing.
   */
  isMissing: boolean;
  onSign: () => void;
}

/** Takes a signature by a click, with the name in print beside it. */
export function SignatureBox({
  prompt,
  signature,
  name,
  isMissing,
  onSign,
}: SignatureBoxProps): ReactElement {
  const { t } = useTranslation('access_control');
  // Ties the error to the button for screen readers. The button refers to it only while the error
  // is rendered, so the reference doesn't point at nothing.
  const errorId = useId();
  return (
    <div className={styles.signature}>
      <Btn
        type="button"
        className={clsx(styles.box, signature && styles.signed, isMissing && styles.missing)}
        aria-label={t('legal_name')}
        aria-invalid={isMissing}
        aria-describedby={isMissing ? errorId : undefined}
        onClick={onSign}
      >
        {signature || prompt}
      </Btn>
      <StyledText
        as="span"
        desktopStyle="bodyDefaultRegular"
        oddStyle="bodyTextRegular"
        className={styles.name}
      >
        {name}
      </StyledText>
      {isMissing && (
        <StyledText
          as="p"
          id={errorId}
          role="alert"
          desktopStyle="bodyDefaultRegular"
          oddStyle="bodyTextRegular"
          className={styles.error}
        >
          {t('signature_required')}
        </StyledText>
      )}
    </div>
  );
}
