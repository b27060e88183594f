import { type ReactElement, useState } from 'react';
import { ToggleGroup } from '#components/forms/ToggleGroup.tsx';

/** A switch between two views, named by their texts. The selected text comes first, then the switch itself. */
export function useToggleGroup(
  leftText: string,
  rightText: string,
  startsOnRight = false,
): [selectedText: string, toggleGroup: ReactElement] {
  const [isRight, setIsRight] = useState(startsOnRight);
  const selectedText = isRight ? rightText : leftText;
  return [
    selectedText,
    <ToggleGroup
      key={`ToggleGroup_${leftText}_${rightText}`}
      leftText={leftText}
      rightText={rightText}
      leftClick={() => setIsRight(false)}
      rightClick={() => setIsRight(true)}
      selectedValue={selectedText}
    />,
  ];
}
