import type { ReactElement } from 'react';
import { Box, type BoxProps } from '../primitives/Box.tsx';
import { Z_INDEX_LAYERS } from '../styles/tokens.ts';

export interface OverlayProps extends BoxProps {
  /** The grey of alerts, whatever `backgroundColor` says. */
  alertOverlay?: boolean;
}

/** Dims the whole window, or only catches its clicks when it is transparent. */
export function Overlay({
  alertOverlay = false,
  backgroundColor = 'rgba(0, 0, 0, 0.9)',
  ...rest
}: OverlayProps): ReactElement {
  return (
    <Box
      position="fixed"
      left="0"
      right="0"
      top="0"
      bottom="0"
      zIndex={Z_INDEX_LAYERS.BASE}
      backgroundColor={alertOverlay ? 'rgba(115, 115, 115, 0.9)' : backgroundColor}
      {...rest}
    />
  );
}
