import type { ReactElement } from 'react';
import { StyledText } from '#components/primitives/StyledText.tsx';

const USUAL_DIGITS = 3;

/** The number of a step, in front of its row. The touchscreen has no room for it. */
export function CommandIndex({
  index,
  allowSpaceForNDigits = 0,
}: {
  index: string;
  /** Of the longest number in the list, so that all rows begin at the same place. */
  allowSpaceForNDigits?: number;
}): ReactElement {
  return (
    <StyledText
      desktopStyle="captionRegular"
      oddStyle="hidden"
      alignSelf="center"
      width="100%"
      maxWidth={`${Math.max(allowSpaceForNDigits, USUAL_DIGITS)}ch`}
      whiteSpace="pre"
    >
      {` ${index} `}
    </StyledText>
  );
}
