/*
 * Shows a question above a column of radio buttons and reports a tap by position, leaving the
 * parent to hold the selection.
 */
import type { ReactElement } from 'react';
import { RadioButton } from '#components/choices/RadioButton.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import styles from './settings.module.css';

interface ChoicesProps {
  question: string;
  /**
   * The labels serve as React keys as well, so no two may be the same.
   */
  options: readonly string[];
  /**
   * A position outside the options, such as -1, leaves every button unselected.
   */
  selectedIndex: number;
  onChoose: (index: number) => void;
}

export function Choices({ question, options, selectedIndex, onChoose }: ChoicesProps): ReactElement {
  return (
    <div className={styles.column}>
      <StyledText oddStyle="level4HeaderRegular">{question}</StyledText>
      <div className={styles.rows}>
        {options.map((label, index) => (
          <RadioButton
            key={label}
            buttonLabel={label}
            buttonValue={index}
            isSelected={index === selectedIndex}
            onChange={() => onChoose(index)}
          />
        ))}
      </div>
    </div>
  );
}
