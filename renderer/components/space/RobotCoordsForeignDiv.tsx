import type { ComponentProps, CSSProperties, ReactElement, ReactNode } from 'react';

export interface RobotCoordsForeignDivProps {
  x?: string | number;
  y?: string | number;
  width?: string | number;
  height?: string | number;
  children?: ReactNode;
  outerProps?: ComponentProps<'foreignObject'>;
  /** Inline style of the inner block. */
  innerDivProps?: CSSProperties;
  innerDivEvents?: ComponentProps<'div'>;
  dataTestId?: string;
  transformWithSVG?: boolean;
  extraTransform?: string;
}

/** Page content on the deck. It lies upside down unless the caller turns it, with `innerDivProps` as a rule. */
export function RobotCoordsForeignDiv({
  x = 0,
  y = 0,
  width = '100%',
  height = '100%',
  children,
  outerProps,
  innerDivProps,
  innerDivEvents,
  dataTestId = '',
  transformWithSVG = false,
  extraTransform = '',
}: RobotCoordsForeignDivProps): ReactElement {
  const transform = transformWithSVG ? `scale(1, -1) ${extraTransform}` : extraTransform;
  return (
    <foreignObject
      x={x}
      y={y}
      width={width}
      height={height}
      data-testid={dataTestId}
      transform={transform}
      {...outerProps}
    >
      <div style={transformWithSVG ? { transform, ...innerDivProps } : innerDivProps} {...innerDivEvents}>
        {children}
      </div>
    </foreignObject>
  );
}
