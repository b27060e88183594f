/*
 * Draws the row of buttons at the foot of a recovery screen from a flat set of props. The primary
 * button is drawn in every case, while the secondary one needs a click handler and the tertiary
 * one a text. The secondary button is built once and then put in one of two places, as
 * `secondaryAsTertiary` says.
 */
import type { ReactElement } from 'react';
import { TextOnlyButton } from '#components/touchscreen/TextOnlyButton.tsx';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { WizardButton } from '#renderer/wizards/frame/WizardButton.tsx';
import styles from './recovery-kit.module.css';

export interface RecoveryFooterButtonsProps {
  primaryBtnOnClick: () => void;
  /** "Continue" without it. */
  primaryBtnTextOverride?: string;
  primaryBtnDisabled?: boolean;
  /**
   * Handed on as `isBusy`, apart from `disabled`, so a screen can report a running action without
   * also disabling the button itself.
   */
  isLoadingPrimaryBtnAction?: boolean;
  secondaryBtnOnClick?: () => void;
  /** "Go back" without it. */
  secondaryBtnTextOverride?: string;
  /** Puts the secondary button beside the primary one, as it doesn't lead back. */
  secondaryAsTertiary?: boolean;
  tertiaryBtnOnClick?: () => void;
  /**
   * This text alone decides whether the tertiary button appears. With a text but no
   * `tertiaryBtnOnClick` the button is drawn, and a press on it does nothing.
   */
  tertiaryBtnText?: string;
  tertiaryBtnDisabled?: boolean;
}

/** The way back on the left, the way on at the right. */
export function RecoveryFooterButtons({
  primaryBtnOnClick,
  primaryBtnTextOverride,
  primaryBtnDisabled = false,
  isLoadingPrimaryBtnAction = false,
  secondaryBtnOnClick,
  secondaryBtnTextOverride,
  secondaryAsTertiary = false,
  tertiaryBtnOnClick,
  tertiaryBtnText,
  tertiaryBtnDisabled,
}: RecoveryFooterButtonsProps): ReactElement {
  const { t } = useTranslation('error_recovery');
  // Undefined without a handler, which React draws as nothing, so a screen with no way back simply
  // omits `secondaryBtnOnClick`. The arrow function keeps the click event away from a handler that
  // is declared to take no arguments.
  const secondaryButton = secondaryBtnOnClick && (
    <TextOnlyButton
      buttonText={secondaryBtnTextOverride ?? t('go_back')}
      onClick={() => secondaryBtnOnClick()}
    />
  );
  return (
    <div className={styles.footer}>
      {!secondaryAsTertiary && secondaryButton}
      <div className={styles.onward_buttons}>
        {secondaryAsTertiary && secondaryButton}
        {tertiaryBtnText !== undefined && (
          <WizardButton
            look="secondary"
            text={tertiaryBtnText}
            disabled={tertiaryBtnDisabled}
            onClick={() => tertiaryBtnOnClick?.()}
          />
        )}
        <WizardButton
          text={primaryBtnTextOverride ?? t('continue')}
          disabled={primaryBtnDisabled}
          isBusy={isLoadingPrimaryBtnAction}
          onClick={primaryBtnOnClick}
        />
      </div>
    </div>
  );
}
