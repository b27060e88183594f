/*
 * Draws an svg element whose size comes from `svgWidth` and `svgHeight`.
 */
import type { ComponentProps, ReactElement } from 'react';

/**
 * `width` and `height` are left out because `rest` is spread last and would override the two
 * sizes.
 */
export interface SvgProps extends Omit<ComponentProps<'svg'>, 'width' | 'height'> {
  svgWidth?: string | number;
  svgHeight?: string | number;
}

export function Svg({ svgWidth, svgHeight, className = '', ...rest }: SvgProps): ReactElement {
  return (
    <svg
      xmlns="http://www.w3.org/2000/svg"
      width={svgWidth}
      height={svgHeight}
      className={className}
      {...rest}
    />
  );
}
