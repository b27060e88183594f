/*
 * Renders the button of an offset row in one of three looks, with separate components for
 * touchscreen and desktop. The touchscreen maps the look to a button type of SmallButton, while
 * the desktop picks a different component for each look. Both paths call the same handler.
 */
import type { ReactElement } from 'react';
import { PrimaryButton } from '#components/buttons/PrimaryButton.tsx';
import { SecondaryButton } from '#components/buttons/SecondaryButton.tsx';
import { Icon } from '#components/icons/Icon.tsx';
import { Btn } from '#components/primitives/Btn.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { SmallButton, type SmallButtonProps } from '#components/touchscreen/SmallButton.tsx';
import { useLPCWizard } from '../wizard-context.ts';
import styles from './labware.module.css';

/**
 * The keys also define the type of the look prop, so a new look starts here and needs a case in
 * the desktop switch too. The satisfies clause checks each value against the types SmallButton
 * accepts.
 */
const TOUCHSCREEN_LOOKS = {
  filled: 'primary',
  outlined: 'secondary',
  text: 'tertiaryHighLight',
} as const satisfies Record<string, SmallButtonProps['buttonType']>;

interface RowButtonProps {
  text: string;
  /** Tells a screen reader which of several it is. */
  place?: string;
  onClick: () => void;
  /** "filled" for what has to be added. */
  look: keyof typeof TOUCHSCREEN_LOOKS;
  /**
   * Blocks the press altogether, unlike ariaDisabled.
   */
  disabled?: boolean;
  /** Looks disabled, and a press tells why. */
  ariaDisabled?: boolean;
}

/** What can be done with one offset. */
export function RowButton({
  text,
  place,
  onClick,
  look,
  disabled = false,
  ariaDisabled = false,
}: RowButtonProps): ReactElement {
  const { isOnDevice } = useLPCWizard();
  // Drops the click event, so handlers passed by reference, such as makeHardCodedSnackbar, are
  // called without arguments.
  const press = () => onClick();
  // Rows repeat the same texts, so the place sets them apart: "Adjust" with "C2" gives "Adjust
  // C2". Without a place the label is undefined and the visible text names the button.
  const name = place && `${text} ${place}`;
  // If both kinds of disabling are set, the real one wins here and ariaDisabled is passed as
  // false.
  if (isOnDevice) {
    return (
      <SmallButton
        buttonType={TOUCHSCREEN_LOOKS[look]}
        buttonText={text}
        iconName={look === 'filled' ? 'plus' : undefined}
        iconPlacement={look === 'filled' ? 'startIcon' : undefined}
        disabled={disabled}
        ariaDisabled={ariaDisabled && !disabled}
        onClick={press}
      />
    );
  }
  switch (look) {
    case 'filled':
      return (
        <PrimaryButton
          type="button"
          aria-label={name}
          display="flex"
          alignItems="center"
          gap="0.25rem"
          onClick={press}
        >
          <Icon name="plus" size="1rem" />
          {text}
        </PrimaryButton>
      );
    // The aria-disabled attribute only announces the state. The browser still delivers the click,
    // which the message about hard-coded offsets relies on.
    case 'outlined':
      return (
        <SecondaryButton
          type="button"
          aria-label={name}
          disabled={disabled}
          aria-disabled={ariaDisabled}
          onClick={press}
        >
          {text}
        </SecondaryButton>
      );
    case 'text':
      return (
        <Btn
          type="button"
          aria-label={name}
          disabled={disabled}
          aria-disabled={ariaDisabled}
          className={styles.text_button}
          onClick={press}
        >
          <StyledText as="span" desktopStyle="captionRegular">
            {text}
          </StyledText>
        </Btn>
      );
  }
}
