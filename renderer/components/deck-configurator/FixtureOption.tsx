/*
 * Lays out one row with a fixture's name on the left and one or two buttons on the right. It holds
 * no state: clicks go to the caller's handlers, and the caller decides through the text and
 * handler of the second button whether that button appears.
 */
import type { MouseEventHandler, ReactElement } from 'react';
import { TertiaryButton } from '../buttons/TertiaryButton.tsx';
import { ListItem } from '../lists/ListItem.tsx';
import { LayoutBox } from '../primitives/LayoutBox.tsx';
import { StyledText } from '../primitives/StyledText.tsx';

export interface FixtureOptionProps {
  optionName: string;
  buttonText: string;
  onClickHandler: MouseEventHandler;
  /**
   * Needed for the second button to show. With a text and an undefined handler the button is still
   * there; null is what hides it.
   */
  secondaryButtonText?: string;
  /** Null takes the second button away. */
  secondaryOnClickHandler?: MouseEventHandler | null;
}

/** A fixture that the user may add to the deck. */
export function FixtureOption({
  optionName,
  buttonText,
  onClickHandler,
  secondaryButtonText,
  secondaryOnClickHandler,
}: FixtureOptionProps): ReactElement {
  // Both buttons carry the option's name as description and test id, so a lookup by test id can
  // find two elements, and their texts tell them apart.
  return (
    <ListItem type="default" padding="1rem 0.75rem" alignItems="center" justifyContent="space-between">
      <StyledText desktopStyle="bodyDefaultSemiBold" oddStyle="bodyTextSemiBold">
        {optionName}
      </StyledText>
      <LayoutBox gap="0.25rem" flexShrink={0}>
        {secondaryButtonText && secondaryOnClickHandler !== null && (
          <TertiaryButton
            buttonType="secondary"
            onClick={secondaryOnClickHandler}
            aria-description={optionName}
            data-testid={optionName}
          >
            {secondaryButtonText}
          </TertiaryButton>
        )}
        <TertiaryButton onClick={onClickHandler} aria-description={optionName} data-testid={optionName}>
          {buttonText}
        </TertiaryButton>
      </LayoutBox>
    </ListItem>
  );
}
