/** Before a row has been measured. */
export const ANNOTATED_LIST_ROW_HEIGHT = 64;

const GROUP_HEADER_HEIGHT = 80;
const SPACE_BELOW_GROUP = 8;
const MIN_GROUP_HEIGHT = 160;

/** How much of the list an open group may take, so that its header stays in sight; null while the list has no height. */
export function getAnnotatedGroupMaxHeight(viewportHeight: number): number | null {
  if (viewportHeight <= 0) return null;
  return Math.max(MIN_GROUP_HEIGHT, viewportHeight - GROUP_HEADER_HEIGHT - SPACE_BELOW_GROUP);
}
