/** How liquid classes and steps name the point of a well that a height is measured from. */
export const WELL_ORIGIN_BY_POSITION_REFERENCE = {
  'well-bottom': 'bottom',
  'well-center': 'center',
  'well-top': 'top',
  'liquid-meniscus': 'meniscus',
} as const;

export type PositionReference = keyof typeof WELL_ORIGIN_BY_POSITION_REFERENCE;

/** How robot commands name the same points. */
export type WellOrigin = (typeof WELL_ORIGIN_BY_POSITION_REFERENCE)[PositionReference];

/** The height above the well's bottom; null where it depends on the liquid or the depth is unknown. */
export function getHeightAboveWellBottom(
  offset: number,
  origin: WellOrigin | PositionReference,
  depth: number | null | undefined,
): number | null {
  if (depth == null) return null;
  switch (origin) {
    case 'bottom':
    case 'well-bottom':
      return offset;
    case 'center':
    case 'well-center':
      return depth / 2 + offset;
    case 'top':
    case 'well-top':
      return depth + offset;
    default:
      return null;
  }
}
