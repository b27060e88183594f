/*
 * Turns plain pairs of value and label into the options that `RadioGroup` takes, while `value` and
 * `onChange` pass through untouched, so the parent holds the selection.
 */
import type { ChangeEventHandler, ReactElement } from 'react';
import { RadioGroup } from '#components/forms-legacy/RadioGroup.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';

export interface RecoveryRadioGroupProps {
  /**
   * Labels are drawn as they come, so the caller has to pass them already translated.
   */
  options: readonly { value: string; label: string }[];
  value: string;
  onChange: ChangeEventHandler<HTMLInputElement>;
}

/** The desktop's list of choices. */
export function RecoveryRadioGroup({ options, ...props }: RecoveryRadioGroupProps): ReactElement {
  return (
    <RadioGroup
      {...props}
      useBlueChecked
      options={options.map(({ value, label }) => ({
        name: '',
        value,
        children: (
          <StyledText as="span" desktopStyle="bodyDefaultRegular" marginX="0.5rem" marginY="0.25rem">
            {label}
          </StyledText>
        ),
      }))}
    />
  );
}
