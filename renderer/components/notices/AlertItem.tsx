/*
 * Draws an alert line with an icon and a title, and if given, a close button and a message below.
 * The type selects both the icon and the CSS class, while the icon prop can adjust or replace the
 * former.
 */
import clsx from 'clsx';
import type { ReactElement, ReactNode } from 'react';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { FlatIconButton } from '../buttons/FlatIconButton.tsx';
import { Icon, type IconName, type IconProps } from '../icons/Icon.tsx';
import styles from './AlertItem.module.css';

/**
 * The keys are the allowed types and also name classes in the style sheet, so a new type needs an
 * entry in both.
 */
export const ALERT_ITEM_TYPES = {
  success: 'check-circle',
  info: 'information',
  warning: 'qm-alert',
  error: 'qm-alert',
} as const satisfies Record<string, IconName>;

export type AlertItemType = keyof typeof ALERT_ITEM_TYPES;

export interface AlertItemProps {
  type: AlertItemType;
  title: ReactNode;
  /** The message below the title. */
  children?: ReactNode;
  /**
   * Without it there is no close button; it is called without the click event.
   */
  onCloseClick?: () => void;
  /**
   * Spread over the type's icon, so a name given here wins, while its class is added to the usual
   * one.
   */
  icon?: IconProps;
  className?: string;
}

/** The older pages' alert line. Several in a row share their borders. */
export function AlertItem({
  type,
  title,
  children,
  onCloseClick,
  icon,
  className,
}: AlertItemProps): ReactElement {
  const { t } = useTranslation('shared');
  return (
    <div className={clsx(styles.alert, styles[type], className)}>
      <div className={styles.title_bar}>
        <Icon name={ALERT_ITEM_TYPES[type]} {...icon} className={clsx(styles.icon, icon?.className)} />
        <span className={styles.title} data-testid="alert_item_title">
          {title}
        </span>
        {onCloseClick && (
          <FlatIconButton
            name="close"
            className={styles.close}
            title={t('close')}
            onClick={() => onCloseClick()}
          />
        )}
      </div>
      {children && <div className={styles.message}>{children}</div>}
    </div>
  );
}
