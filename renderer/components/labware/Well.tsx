/*
 * Draws one well around its centre, as a circle or, for any other shape, as a rectangle. An
 * interactive well takes pointer events, carries its name in data-wellname and reports enter and
 * leave with that name. The memo compares props by identity, so a handler made anew on each render
 * redraws the well.
 */
import { type CSSProperties, type MouseEvent, memo, type ReactElement } from 'react';
import type { LabwareWell } from '#definitions/labware/types.ts';
import { COLORS } from '../styles/tokens.ts';
import { getWellRadii } from './well-paths.ts';
import type { OnWellMouseEvent } from './well-types.ts';

export interface WellProps {
  well: LabwareWell;
  wellName: string;
  stroke?: string;
  strokeWidth?: number;
  fill?: string;
  onMouseEnterWell?: OnWellMouseEvent;
  onMouseLeaveWell?: OnWellMouseEvent;
  /**
   * Follows from the presence of either handler unless set; true without handlers still exposes
   * data-wellname.
   */
  isInteractive?: boolean;
}

/** A single well that the pointer can find. Wells that only show something are drawn many at a time. */
export const Well = memo(function Well({
  well,
  wellName,
  stroke = COLORS.black90,
  strokeWidth = 1,
  fill = COLORS.white,
  onMouseEnterWell,
  onMouseLeaveWell,
  isInteractive = onMouseEnterWell != null || onMouseLeaveWell != null,
}: WellProps): ReactElement {
  // Without pointer events the pointer reaches whatever lies beneath the well.
  const style: CSSProperties = { pointerEvents: isInteractive ? 'auto' : 'none', stroke, strokeWidth, fill };
  const attributes = isInteractive
    ? {
        style,
        'data-wellname': wellName,
        onMouseEnter: (event: MouseEvent) => onMouseEnterWell?.({ wellName, event }),
        onMouseLeave: (event: MouseEvent) => onMouseLeaveWell?.({ wellName, event }),
      }
    : { style };
  const radii = getWellRadii(well);
  return well.shape === 'circular' ? (
    <circle cx={well.x} cy={well.y} r={radii.x} {...attributes} />
  ) : (
    <rect
      x={well.x - radii.x}
      y={well.y - radii.y}
      width={well.xDimension}
      height={well.yDimension}
      {...attributes}
    />
  );
});
