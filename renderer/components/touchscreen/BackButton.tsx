/*
 * Draws a back arrow with a label; a tap runs the caller's handler or, without one, steps back in
 * the router's history.
 */
import type { ReactElement, ReactNode } from 'react';
import { useNavigate } from 'react-router';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { Icon } from '../icons/Icon.tsx';
import { Btn } from '../primitives/Btn.tsx';
import { TYPOGRAPHY } from '../styles/typography.ts';

export interface BackButtonProps {
  /** Goes one page back when it isn't given. */
  onClick?: () => void;
  /** The label; "Back" without one. */
  children?: ReactNode;
}

export function BackButton({ onClick, children }: BackButtonProps): ReactElement {
  // Runs even when `onClick` is given, so a router has to stand above the button in either case.
  const navigate = useNavigate();
  const { t } = useTranslation('shared');
  // Only null or undefined `children` fall back to the translated label.
  return (
    <Btn
      type="button"
      display="flex"
      alignItems="center"
      gap="1rem"
      width="max-content"
      marginBottom="1rem"
      fontSize={TYPOGRAPHY.fontSize[32]}
      fontWeight={TYPOGRAPHY.fontWeight.bold}
      onClick={() => (onClick ? onClick() : void navigate(-1))}
    >
      <Icon name="back" height="3rem" />
      {children ?? t('back')}
    </Btn>
  );
}
