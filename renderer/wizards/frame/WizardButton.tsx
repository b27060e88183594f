/*
 * Draws a wizard button in the style of the screen it stands on. On the device, `look` is
 * translated into a type of the touchscreen button; on the desktop it selects a component. Label,
 * click handler and the remaining props are prepared once, before the paths part, so both behave
 * alike.
 */
import { type ReactElement, useId } from 'react';
import { PrimaryButton } from '#components/buttons/PrimaryButton.tsx';
import { SecondaryButton } from '#components/buttons/SecondaryButton.tsx';
import { Icon } from '#components/icons/Icon.tsx';
import { Btn } from '#components/primitives/Btn.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { SmallButton, type SmallButtonProps } from '#components/touchscreen/SmallButton.tsx';
import { getIsOnDevice } from '#core/selectors/config.ts';
import { useAppSelector } from '#core/store/hooks.ts';
import { formatText } from '#renderer/localization/formats.ts';

/**
 * Its keys are the looks a caller may ask for, so a new look starts here and then needs a desktop
 * form in the switch below.
 */
const TOUCHSCREEN_LOOKS = {
  primary: 'primary',
  warning: 'alert',
  secondary: 'secondary',
  text: 'tertiaryLowLight',
} as const satisfies Record<string, SmallButtonProps['buttonType']>;

export interface WizardButtonProps {
  /** May be stored in lower case. */
  text: string;
  onClick: () => void;
  look?: keyof typeof TOUCHSCREEN_LOOKS;
  disabled?: boolean;
  /** Shows a spinner, but can still be pressed. */
  isBusy?: boolean;
  'aria-label'?: string;
}

/** One button for both kinds of screen. */
export function WizardButton({
  text,
  look = 'primary',
  isBusy = false,
  onClick,
  ...rest
}: WizardButtonProps): ReactElement {
  const isOnDevice = useAppSelector(getIsOnDevice);
  const label = formatText(text, 'capitalize');
  const textId = useId();
  // The wrapper keeps the click event from the handler. One with an optional parameter can thus be
  // passed directly, without taking the event for its argument.
  const props = { ...rest, onClick: () => onClick() };
  if (isOnDevice) {
    // When nothing is busy this is `false`, and spreading `false` adds no props.
    const icon = isBusy && ({ iconName: 'qm-spinner', iconPlacement: 'startIcon' } as const);
    return <SmallButton {...props} {...icon} buttonType={TOUCHSCREEN_LOOKS[look]} buttonText={label} />;
  }
  switch (look) {
    case 'secondary':
      return <SecondaryButton {...props}>{label}</SecondaryButton>;
    case 'text':
      return (
        <Btn type="button" {...props} aria-labelledby={textId}>
          <StyledText as="span" id={textId} desktopStyle="bodyDefaultSemiBold">
            {label}
          </StyledText>
        </Btn>
      );
    // `primary` and `warning` both end here and differ by `variant` only. `undefined` in place of
    // `false` leaves `aria-busy` off the element.
    default:
      return (
        <PrimaryButton
          {...props}
          aria-busy={isBusy || undefined}
          variant={look === 'warning' ? 'warning' : undefined}
        >
          {isBusy && <Icon name="qm-spinner" size="1rem" spin marginRight="0.5rem" />}
          {label}
        </PrimaryButton>
      );
  }
}
