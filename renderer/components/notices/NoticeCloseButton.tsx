/*
 * Renders a small button that shows a cross, or the caller's children in its place, and hands each
 * click to `onClick`.
 */
import clsx from 'clsx';
import type { MouseEventHandler, ReactElement, ReactNode } from 'react';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { Icon } from '../icons/Icon.tsx';
import { Btn } from '../primitives/Btn.tsx';
import styles from './NoticeCloseButton.module.css';

export interface NoticeCloseButtonProps {
  onClick: MouseEventHandler<HTMLButtonElement>;
  className?: string;
  testId?: string;
  /** Stands in place of the cross. */
  children?: ReactNode;
}

/** The cross at the end of a notice. */
export function NoticeCloseButton({
  onClick,
  className,
  testId,
  children,
}: NoticeCloseButtonProps): ReactElement {
  // The translated label is set only while the cross is shown, because an `aria-label` would
  // replace the children's own text for screen readers. Null and undefined both count as no
  // children.
  const { t } = useTranslation('shared');
  return (
    <Btn
      type="button"
      className={clsx(styles.close_button, className)}
      aria-label={children == null ? t('close') : undefined}
      data-testid={testId}
      onClick={onClick}
    >
      {children ?? <Icon name="close" className={styles.close_icon} aria-label="close_icon" />}
    </Btn>
  );
}
