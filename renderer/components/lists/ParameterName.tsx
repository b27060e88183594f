/*
 * Draws a parameter's name and, if there is a description, an information button that shows it in
 * a tooltip.
 */
import clsx from 'clsx';
import type { ReactElement } from 'react';
import { Icon } from '../icons/Icon.tsx';
import { LegacyTooltip } from '../pointer/LegacyTooltip.tsx';
import { useHoverTooltip } from '../pointer/useHoverTooltip.ts';
import { Btn } from '../primitives/Btn.tsx';
import { StyledText } from '../primitives/StyledText.tsx';
import { COLORS } from '../styles/tokens.ts';
import styles from './ParametersTable.module.css';

export interface ParameterNameProps {
  displayName: string;
  /**
   * Null, undefined and an empty string all leave out the button and its tooltip.
   */
  description?: string | null;
  isLast: boolean;
  /**
   * Used only in the icon's test id.
   */
  index: number;
}

/** The first cell of a parameter's row. */
export function ParameterName({ displayName, description, isLast, index }: ParameterNameProps): ReactElement {
  // Called even without a description, since hooks must run in the same order on each render. The
  // button uses the pointer handlers for focus and blur too, so the keyboard also brings up the
  // tooltip. Its `aria-label` already holds the description, so `aria-describedby` is cleared
  // after the spread to keep it from being announced twice.
  const [targetProps, tooltipProps] = useHoverTooltip();
  return (
    <td className={clsx(styles.parameter_name, isLast && styles.last)}>
      <StyledText as="span" desktopStyle="bodyDefaultRegular" paddingRight="0.5rem">
        {displayName}
      </StyledText>
      {description && (
        <>
          <Btn
            type="button"
            {...targetProps}
            onFocus={targetProps.onPointerEnter}
            onBlur={targetProps.onPointerLeave}
            aria-label={description}
            aria-describedby={undefined}
            className={styles.information}
          >
            <Icon name="information" size="1rem" color={COLORS.grey60} data-testid={`Icon_${index}`} />
          </Btn>
          <LegacyTooltip
            {...tooltipProps}
            width="8.75rem"
            backgroundColor={COLORS.black90}
            fontSize="0.6875rem"
            lineHeight="0.75rem"
          >
            {description}
          </LegacyTooltip>
        </>
      )}
    </td>
  );
}
