/*
 * Draws the top of a wizard: the title, an optional step text, an optional exit button and the
 * step meter below them. Everything follows from the props and the translations, and the position
 * in the wizard belongs to the caller. The text and the meter are decided separately, so the meter
 * stays when the text is hidden.
 */
import type { ReactElement } from 'react';
import { formatText } from '#renderer/localization/formats.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { useDialogTitleId } from '../overlays/dialog-title.ts';
import { Btn } from '../primitives/Btn.tsx';
import { StyledText } from '../primitives/StyledText.tsx';
import { StepMeter } from './StepMeter.tsx';
import styles from './WizardHeader.module.css';

export interface WizardHeaderProps {
  title: string;
  totalSteps?: number | null;
  currentStep?: number | null;
  /**
   * Hides the text even if `stepText` is given; the meter is not affected.
   */
  hideStepText?: boolean;
  /** In place of "Step 1 / 4". */
  stepText?: string;
  /** Brings the exit button. */
  onExit?: (() => void) | null;
  exitDisabled?: boolean;
  /**
   * Replaces both the visible text and the accessible name of the button, and is used exactly as
   * given, whereas the default word is capitalized.
   */
  exitButtonCopy?: string;
}

export function WizardHeader({
  title,
  totalSteps,
  currentStep,
  hideStepText = false,
  stepText,
  onExit,
  exitDisabled = false,
  exitButtonCopy,
}: WizardHeaderProps): ReactElement {
  const { t } = useTranslation('shared');
  const titleId = useDialogTitleId();
  const exit = formatText(t('exit'), 'capitalize');
  // Step 0 counts as not yet started: no text appears, and the meter gets 0. The null checks also
  // let a custom `stepText` appear only when both numbers are known.
  const isStepShown = !hideStepText && totalSteps != null && currentStep != null && currentStep > 0;
  return (
    <div className={styles.box}>
      <div className={styles.header_container}>
        <div className={styles.texts}>
          <StyledText id={titleId} desktopStyle="bodyLargeSemiBold" oddStyle="bodyTextSemiBold">
            {title}
          </StyledText>
          {isStepShown && (
            <StyledText
              desktopStyle="bodyDefaultRegular"
              oddStyle="bodyTextSemiBold"
              className={styles.step_text}
            >
              {stepText ?? t('step', { current: currentStep, max: totalSteps })}
            </StyledText>
          )}
        </div>
        {onExit && (
          <Btn
            type="button"
            aria-label={exitButtonCopy ?? exit}
            className={styles.exit_button}
            disabled={exitDisabled}
            // The second half of a double click would answer the question that the first has raised.
            onClick={event => {
              // `detail` counts the clicks in a row: 1 for a single click, 2 for the second of a
              // double click. A press from the keyboard has 0 and therefore passes too.
              if (event.detail < 2) onExit();
            }}
          >
            <StyledText as="span" desktopStyle="bodyDefaultSemiBold" oddStyle="bodyTextSemiBold">
              {exitButtonCopy ?? exit}
            </StyledText>
          </Btn>
        )}
      </div>
      <StepMeter totalSteps={totalSteps ?? 0} currentStep={currentStep ?? 0} />
    </div>
  );
}
