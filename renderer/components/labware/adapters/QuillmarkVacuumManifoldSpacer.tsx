import type { ReactElement } from 'react';
import { COLORS } from '../../styles/tokens.ts';
import { type AdapterPictureProps, drawRoundedRectangle } from './shapes.tsx';

const BORDER = 10;

/** A flat frame between two parts of the vacuum manifold. */
export function QuillmarkVacuumManifoldSpacer({ lidDimensions }: AdapterPictureProps): ReactElement {
  const { xDimension, yDimension } = lidDimensions ?? { xDimension: 128, yDimension: 86 };
  const hole = `M${BORDER} ${BORDER}H${xDimension - BORDER}V${yDimension - BORDER}H${BORDER}Z`;
  return (
    <path
      d={drawRoundedRectangle(0, 0, xDimension, yDimension, 7) + hole}
      fillRule="evenodd"
      fill={COLORS.white}
      stroke={COLORS.black90}
      strokeWidth={1}
    />
  );
}
