import type { ReactElement, ReactNode } from 'react';
import { RadioButton } from '#components/choices/RadioButton.tsx';
import type { WizardScreenProps } from '../types.ts';
import { WizardScreen } from './WizardScreen.tsx';
import styles from './wizard.module.css';

export interface Choice<Value> {
  value: Value;
  label: string;
  subLabel?: string;
  /** Beside the label, not below. */
  isSubLabelBeside?: boolean;
  isSelected: boolean;
  /** Called in place of choosing; the choice looks disabled. */
  onRefuse?: () => void;
}

export interface ChoiceScreenProps<Value> extends Pick<WizardScreenProps, 'onBack' | 'exitButtonProps'> {
  title: string;
  choices: readonly Choice<Value>[];
  onChoose: (value: Value) => void;
  /** Absent as long as nothing is chosen. */
  onContinue: (() => void) | undefined;
  /** Above the choices. */
  children?: ReactNode;
}

/** A screen with one question. */
export function ChoiceScreen<Value>({
  title,
  choices,
  onChoose,
  onBack,
  onContinue,
  exitButtonProps,
  children,
}: ChoiceScreenProps<Value>): ReactElement {
  return (
    <WizardScreen
      title={title}
      onBack={onBack}
      onContinue={() => onContinue?.()}
      isContinueDisabled={!onContinue}
      secondaryButtonProps={exitButtonProps}
    >
      {children}
      <div className={styles.choices}>
        {choices.map(({ value, label, subLabel, isSubLabelBeside, isSelected, onRefuse }, index) => (
          <RadioButton
            // biome-ignore lint/suspicious/noArrayIndexKey: labels needn't differ, and the choices hold no state
            key={index}
            id={`choice_${index}`}
            buttonLabel={label}
            buttonSubLabel={
              subLabel === undefined
                ? undefined
                : { label: subLabel, align: isSubLabelBeside ? 'horizontal' : 'vertical' }
            }
            buttonValue={index}
            isSelected={isSelected}
            ariaDisabled={onRefuse !== undefined}
            onClick={onRefuse}
            onChange={() => onChoose(value)}
          />
        ))}
      </div>
    </WizardScreen>
  );
}
