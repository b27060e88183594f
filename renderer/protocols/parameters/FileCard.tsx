/*
 * Shows the chosen file with a button to remove it, and below it the error if there is one. It
 * also catches the keyboard focus that got lost when the control for choosing was replaced by this
 * card.
 */
import clsx from 'clsx';
import { type ReactElement, useId } from 'react';
import { Icon } from '#components/icons/Icon.tsx';
import { truncateString } from '#components/pointer/truncate-string.ts';
import { Btn } from '#components/primitives/Btn.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import styles from './FileCard.module.css';

/**
 * Limits for the name as drawn; the title attribute carries it in full.
 */
const MAX_NAME_LENGTH = 35;
const KEPT_START = 18;

interface FileCardProps {
  fileName: string;
  error: string | null;
  onRemove: () => void;
}

/** The file that the user chose, with what is wrong with it. */
export function FileCard({ fileName, error, onRemove }: FileCardProps): ReactElement {
  const { t } = useTranslation('shared');
  // An id of its own for each card, so that aria-labelledby finds the right text. That label wins
  // over the plain aria-label, and may point to a hidden element.
  const removalId = useId();
  return (
    <div>
      <div className={clsx(styles.card, error !== null && styles.with_error)}>
        <StyledText as="span" desktopStyle="bodyDefaultRegular" className={styles.name} title={fileName}>
          {truncateString(fileName, MAX_NAME_LENGTH, KEPT_START)}
        </StyledText>
        <Btn
          ref={takeLostFocus}
          type="button"
          data-testid="close_button"
          aria-label="remove"
          aria-labelledby={removalId}
          className={styles.close_button}
          onClick={onRemove}
        >
          <span id={removalId} hidden>
            {t('remove_name', { name: fileName })}
          </span>
          <Icon name="close" size="1.5625rem" />
        </Btn>
      </div>
      {error !== null && (
        <StyledText as="p" role="alert" desktopStyle="bodyDefaultRegular" className={styles.error}>
          {error}
        </StyledText>
      )}
    </div>
  );
}

/** The control with which the file was chosen has gone, and the focus with it. */
function takeLostFocus(button: HTMLButtonElement | null): void {
  // The browser falls back to body when the focused element is removed; a focus that is anywhere
  // else is left alone. As a ref callback defined outside the component, this keeps its identity
  // and runs on mount and, with null, on unmount. An inline function would run again at each
  // render.
  if (document.activeElement === document.body) button?.focus({ preventScroll: true });
}
