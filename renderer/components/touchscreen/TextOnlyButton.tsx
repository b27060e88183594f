/*
 * Shows a button that is nothing but its text, styled by its own stylesheet.
 */
import clsx from 'clsx';
import type { ReactElement } from 'react';
import { Btn, type BtnProps } from '../primitives/Btn.tsx';
import { StyledText } from '../primitives/StyledText.tsx';
import styles from './TextOnlyButton.module.css';

export interface TextOnlyButtonProps extends BtnProps {
  buttonText: string;
}

export function TextOnlyButton({ buttonText, className, ...rest }: TextOnlyButtonProps): ReactElement {
  // `type` stands before `rest`, so a caller can still ask for a submit button; a `className` is
  // added to the button's own.
  return (
    <Btn type="button" {...rest} className={clsx(styles.text_only_button, className)}>
      <StyledText as="span" desktopStyle="bodyDefaultSemiBold" oddStyle="bodyTextSemiBold">
        {buttonText}
      </StyledText>
    </Btn>
  );
}
