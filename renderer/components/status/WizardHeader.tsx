import type { ReactElement } from 'react';
import { Btn } from '../primitives/Btn.tsx';
import { StyledText } from '../primitives/StyledText.tsx';
import { StepMeter } from './StepMeter.tsx';
import styles from './WizardHeader.module.css';

export interface WizardHeaderProps {
  title: string;
  totalSteps?: number | null;
  currentStep?: number | null;
  hideStepText?: boolean;
  /** Brings the exit button. */
  onExit?: (() => void) | null;
  exitDisabled?: boolean;
  exitButtonCopy?: string;
}

export function WizardHeader({
  title,
  totalSteps,
  currentStep,
  hideStepText = false,
  onExit,
  exitDisabled = false,
  exitButtonCopy = 'Exit',
}: WizardHeaderProps): ReactElement {
  const isStepShown = !hideStepText && totalSteps != null && currentStep != null && currentStep > 0;
  return (
    <div className={styles.box}>
      <div className={styles.header_container}>
        <div className={styles.texts}>
          <StyledText desktopStyle="bodyLargeSemiBold" oddStyle="bodyTextSemiBold">
            {title}
          </StyledText>
          {isStepShown && (
            <StyledText
              desktopStyle="bodyDefaultRegular"
              oddStyle="bodyTextSemiBold"
              className={styles.step_text}
            >
              {`Step ${currentStep} / ${totalSteps}`}
            </StyledText>
          )}
        </div>
        {onExit && (
          <Btn
            type="button"
            aria-label="Exit"
            className={styles.exit_button}
            disabled={exitDisabled}
            onClick={() => onExit()}
          >
            <StyledText as="span" desktopStyle="bodyDefaultSemiBold" oddStyle="bodyTextSemiBold">
              {exitButtonCopy}
            </StyledText>
          </Btn>
        )}
      </div>
      <StepMeter totalSteps={totalSteps ?? 0} currentStep={currentStep ?? 0} />
    </div>
  );
}
