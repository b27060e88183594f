import type { ReactElement } from 'react';
import { PrimaryButton } from '#components/buttons/PrimaryButton.tsx';
import { SecondaryButton } from '#components/buttons/SecondaryButton.tsx';
import { Icon } from '#components/icons/Icon.tsx';
import { Tooltip } from '#components/pointer/Tooltip.tsx';
import { useHoverTooltip } from '#components/pointer/useHoverTooltip.ts';

interface StepButtonProps {
  text: string;
  onClick: () => void;
  /** Why it can't be pressed, told beside the button. */
  hindrance: string | null;
  isSecondary?: boolean;
  isWaiting?: boolean;
}

export function StepButton({
  text,
  onClick,
  hindrance,
  isSecondary = false,
  isWaiting = false,
}: StepButtonProps): ReactElement {
  // Around the button: a disabled one tells nobody that the pointer is there.
  const [targetProps, tooltipProps] = useHoverTooltip();
  const Button = isSecondary ? SecondaryButton : PrimaryButton;
  return (
    <>
      <span {...targetProps}>
        <Button
          type="button"
          display="flex"
          alignItems="center"
          gap="0.5rem"
          disabled={hindrance !== null}
          // It keeps the focus, and has it again after the check.
          aria-disabled={isWaiting || undefined}
          onClick={() => {
            if (!isWaiting) onClick();
          }}
        >
          {isWaiting && <Icon name="qm-spinner" spin size="1rem" aria-label="spinner" />}
          {text}
        </Button>
      </span>
      {hindrance && <Tooltip tooltipProps={tooltipProps}>{hindrance}</Tooltip>}
    </>
  );
}
