import type { ComponentProps, ReactElement } from 'react';

export interface RobotCoordsTextProps extends Omit<ComponentProps<'text'>, 'x' | 'y' | 'transform'> {
  x: number;
  y: number;
  /** Whether the user can mark the text with the pointer. */
  canHighlight?: boolean;
}

/** Text that stands upright at a point of the deck. */
export function RobotCoordsText({
  x,
  y,
  canHighlight = true,
  style,
  ...textProps
}: RobotCoordsTextProps): ReactElement {
  return (
    <text
      {...textProps}
      x={x}
      y={-y}
      transform="scale(1, -1)"
      style={canHighlight ? style : { userSelect: 'none', ...style }}
    />
  );
}
