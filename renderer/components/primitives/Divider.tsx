/*
 * Draws a line as the bottom border of a `Box`. Callers can replace border and margins, but not
 * the test id.
 */
import type { ReactElement } from 'react';
import { COLORS, SPACING } from '../styles/tokens.ts';
import { Box, type BoxProps } from './Box.tsx';

export function Divider(props: BoxProps): ReactElement {
  return (
    <Box borderBottom={`1px solid ${COLORS.grey30}`} marginY={SPACING[4]} {...props} data-testid="divider" />
  );
}
