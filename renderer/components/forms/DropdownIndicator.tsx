/*
 * Puts the program's own arrow icon into react-select's indicator and turns it upside down while
 * the menu is open. The library's wrapper stays around it, so the props that the library passes
 * still apply.
 */
import type { ReactElement } from 'react';
import { components, type DropdownIndicatorProps, type GroupBase } from 'react-select';
import { Icon } from '../icons/Icon.tsx';
import { Box } from '../primitives/Box.tsx';

export function DropdownIndicator<Option, Group extends GroupBase<Option>>(
  props: DropdownIndicatorProps<Option, false, Group>,
): ReactElement {
  const isOpen = props.selectProps.menuIsOpen;
  return (
    <components.DropdownIndicator {...props}>
      <Box position="absolute" top="calc(50% - 0.5rem)" right="0.5rem" width="1.25rem">
        <Icon name="menu-down" height="1rem" transform={isOpen ? 'rotate(180deg)' : undefined} />
      </Box>
    </components.DropdownIndicator>
  );
}
