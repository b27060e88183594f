/*
 * Draws the frame as a single path of two outlines, where the even-odd rule leaves the inner one
 * open as a window.
 */
import type { ReactElement } from 'react';
import { drawRectangle, OUTLINE } from '../../space/shapes.ts';
import { COLORS } from '../../styles/tokens.ts';
import type { AdapterPictureProps } from './shapes.tsx';

const BORDER = 10;

/** A flat frame between two parts of the vacuum manifold. */
export function QuillmarkVacuumManifoldSpacer({ lidDimensions }: AdapterPictureProps): ReactElement {
  const { xDimension, yDimension } = lidDimensions ?? { xDimension: 128, yDimension: 86 };
  const outline = drawRectangle({ x: 0, y: 0, width: xDimension, height: yDimension }, 7);
  // At the default size the window runs from 10 to 118 across and from 10 to 76 in depth.
  const hole = `M${BORDER} ${BORDER}H${xDimension - BORDER}V${yDimension - BORDER}H${BORDER}Z`;
  return <path d={outline + hole} fillRule="evenodd" fill={COLORS.white} {...OUTLINE} />;
}
