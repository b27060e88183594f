import type { ComponentProps, ReactElement } from 'react';
import { COLORS } from '../styles/tokens.ts';

/** The plate of a slot. */
export function SlotBase(props: ComponentProps<'path'>): ReactElement {
  return <path data-testid="slot-base" {...props} />;
}

/** One of the corners that hold labware in its slot. */
export function SlotClip(props: ComponentProps<'path'>): ReactElement {
  return (
    <path
      fill="none"
      stroke={COLORS.black90}
      strokeWidth={3}
      strokeOpacity={0.7}
      data-testid="slot-clip"
      {...props}
    />
  );
}
