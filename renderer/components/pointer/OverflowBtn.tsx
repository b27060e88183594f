import clsx from 'clsx';
import { type ReactElement, useId } from 'react';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { Btn, type BtnProps } from '../primitives/Btn.tsx';
import { COLORS } from '../styles/tokens.ts';
import styles from './menu.module.css';

export interface OverflowBtnProps extends BtnProps {
  /** The colour of the dots at rest. */
  fillColor?: string;
  /** What the menu belongs to: a screen reader names it by that, whatever the button's label is. */
  menuOf?: string;
}

/** Three dots that open a menu. */
export function OverflowBtn({
  fillColor = COLORS.grey50,
  menuOf,
  className,
  ...rest
}: OverflowBtnProps): ReactElement {
  const { t } = useTranslation('shared');
  const nameId = useId();
  return (
    <Btn
      type="button"
      aria-labelledby={menuOf === undefined ? undefined : nameId}
      {...rest}
      className={clsx(styles.overflow_button, className)}
    >
      {menuOf !== undefined && (
        <span id={nameId} hidden>
          {t('menu_of', { name: menuOf })}
        </span>
      )}
      <svg width="19" height="31" viewBox="0 0 19 31" fill={fillColor} aria-hidden="true">
        <circle cx="9.5" cy="9.5" r="1.5" />
        <circle cx="9.5" cy="15.5" r="1.5" />
        <circle cx="9.5" cy="21.5" r="1.5" />
      </svg>
    </Btn>
  );
}
