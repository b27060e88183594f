/*
 * Draws an arrow and an optional title as one button, so a tap on the title leads back too.
 */
import type { ReactElement } from 'react';
import { Icon } from '#components/icons/Icon.tsx';
import { Btn } from '#components/primitives/Btn.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';

export interface ODDBackButtonProps {
  /**
   * Without it the arrow stands alone, and a fixed English text that isn't translated names the
   * button for screen readers.
   */
  label?: string;
  onClick: () => void;
}

/** Leads back from a step of a run's setup, beside that step's title. */
export function ODDBackButton({ label, onClick }: ODDBackButtonProps): ReactElement {
  return (
    <Btn
      type="button"
      display="flex"
      alignItems="center"
      gap="1rem"
      minWidth="0"
      aria-label={label ?? 'Back to previous page'}
      onClick={() => onClick()}
    >
      <Icon name="back" size="3rem" flex="none" data-testid="back_icon" />
      {label && (
        <StyledText as="h2" oddStyle="level2HeaderBold">
          {label}
        </StyledText>
      )}
    </Btn>
  );
}
