import type { ReactElement } from 'react';
import { Icon } from '../icons/Icon.tsx';
import { Tooltip } from '../pointer/Tooltip.tsx';
import { useHoverTooltip } from '../pointer/useHoverTooltip.ts';
import { COLORS } from '../styles/tokens.ts';

export interface InformationTooltipProps {
  text: string;
  testId?: string;
}

/** The icon beside a field's title that explains the field under the pointer. */
export function InformationTooltip({ text, testId }: InformationTooltipProps): ReactElement {
  const [targetProps, tooltipProps] = useHoverTooltip({ strategy: 'fixed' });
  return (
    <>
      <span {...targetProps} style={{ lineHeight: 0 }}>
        <Icon name="information" size="0.75rem" color={COLORS.grey60} data-testid={testId} />
      </span>
      <Tooltip tooltipProps={tooltipProps}>{text}</Tooltip>
    </>
  );
}
