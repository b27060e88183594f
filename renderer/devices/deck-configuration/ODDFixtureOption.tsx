/*
 * Lays out one option as a list row with its name on the left and one or two buttons on the right.
 * The second button appears only if both its text and its handler are given, and it comes before
 * the main one.
 */
import type { ReactElement } from 'react';
import type { FixtureOptionProps } from '#components/deck-configurator/FixtureOption.tsx';
import { ListItem } from '#components/lists/ListItem.tsx';
import { LayoutBox } from '#components/primitives/LayoutBox.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { SmallButton } from '#components/touchscreen/SmallButton.tsx';

/** A fixture that the user may add to the deck, at the robot's own screen. */
export function ODDFixtureOption({
  optionName,
  buttonText,
  onClickHandler,
  secondaryButtonText,
  secondaryOnClickHandler,
}: FixtureOptionProps): ReactElement {
  // The const assertion keeps 'rounded' a literal type, which a plain object would widen to
  // string. Both buttons get the same test id, so a lookup by option name finds two elements when
  // the secondary button is shown.
  const buttonProps = { buttonCategory: 'rounded', 'data-testid': optionName } as const;
  return (
    <ListItem type="default" alignItems="center" justifyContent="space-between">
      <StyledText oddStyle="bodyTextSemiBold">{optionName}</StyledText>
      <LayoutBox gap="0.5rem" flexShrink={0}>
        {secondaryButtonText && secondaryOnClickHandler && (
          <SmallButton
            {...buttonProps}
            buttonType="secondary"
            buttonText={secondaryButtonText}
            onClick={secondaryOnClickHandler}
          />
        )}
        <SmallButton {...buttonProps} buttonText={buttonText} onClick={onClickHandler} />
      </LayoutBox>
    </ListItem>
  );
}
