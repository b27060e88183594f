/*
 * Shows a tooltip from an icon button, with the hover hook's enter and leave handlers bound to
 * focus and blur as well, so that the keyboard opens it too.
 */
import type { ReactElement } from 'react';
import { Icon } from '../icons/Icon.tsx';
import { Tooltip } from '../pointer/Tooltip.tsx';
import { useHoverTooltip } from '../pointer/useHoverTooltip.ts';
import { Btn } from '../primitives/Btn.tsx';
import { COLORS } from '../styles/tokens.ts';

export interface InformationTooltipProps {
  text: string;
  testId?: string;
}

/** The icon beside a field's title that explains the field, under the pointer or when it has the focus. */
export function InformationTooltip({ text, testId }: InformationTooltipProps): ReactElement {
  const [targetProps, tooltipProps] = useHoverTooltip({ strategy: 'fixed' });
  // The label already carries the whole text, so `aria-describedby` is cleared after the spread to
  // keep screen readers from saying it twice.
  return (
    <>
      <Btn
        type="button"
        {...targetProps}
        onFocus={targetProps.onPointerEnter}
        onBlur={targetProps.onPointerLeave}
        aria-label={text}
        aria-describedby={undefined}
        style={{ lineHeight: 0 }}
      >
        <Icon name="information" size="0.75rem" color={COLORS.grey60} data-testid={testId} />
      </Btn>
      <Tooltip tooltipProps={tooltipProps}>{text}</Tooltip>
    </>
  );
}
