/*
 * Lays out one step of the login dialog as an HTML form: heading, subheading, the fields passed as
 * children, and the button at the end. The caller learns of a submission through onSubmit, without
 * the event.
 */
import type { FormEvent, ReactElement, ReactNode } from 'react';
import { LayoutBox } from '#components/primitives/LayoutBox.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { COLORS } from '#components/styles/tokens.ts';

export interface AccessFormProps {
  heading: string;
  subheading: string;
  submitButton: ReactNode;
  onSubmit: () => void;
  /** The fields. */
  children?: ReactNode;
}

/** What the steps of the login dialog have in common. */
export function AccessForm({
  heading,
  subheading,
  submitButton,
  onSubmit,
  children,
}: AccessFormProps): ReactElement {
  function submit(event: FormEvent): void {
    // Without this the browser would send the form itself and load the page anew, losing the state
    // of the dialog.
    event.preventDefault();
    onSubmit();
  }

  return (
    <form onSubmit={submit}>
      <StyledText as="h2" desktopStyle="headingSmallBold">
        {heading}
      </StyledText>
      <StyledText as="p" desktopStyle="bodyDefaultRegular" color={COLORS.grey60}>
        {subheading}
      </StyledText>
      <LayoutBox flexDirection="column" gap="1rem" marginY="1.5rem">
        {children}
      </LayoutBox>
      <LayoutBox justifyContent="flex-end">{submitButton}</LayoutBox>
    </form>
  );
}
