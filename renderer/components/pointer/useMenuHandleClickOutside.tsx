import { type Dispatch, type MouseEvent, type ReactElement, type SetStateAction, useState } from 'react';
import { Overlay } from '../overlays/Overlay.tsx';
import { COLORS } from '../styles/tokens.ts';

export interface MenuHandling {
  showOverflowMenu: boolean;
  setShowOverflowMenu: Dispatch<SetStateAction<boolean>>;
  /** For the `OverflowBtn`. */
  handleOverflowClick: (event: MouseEvent) => void;
  /** Stands beside the menu: a click outside closes the menu and does nothing else. */
  menuOverlay: ReactElement | null;
}

export function useMenuHandleClickOutside(): MenuHandling {
  const [showOverflowMenu, setShowOverflowMenu] = useState(false);

  function handleOverflowClick(event: MouseEvent): void {
    event.preventDefault();
    event.stopPropagation();
    setShowOverflowMenu(isShown => !isShown);
  }

  function close(event: MouseEvent): void {
    event.preventDefault();
    event.stopPropagation();
    setShowOverflowMenu(false);
  }

  const menuOverlay = showOverflowMenu ? (
    <Overlay backgroundColor={COLORS.transparent} onClick={close} />
  ) : null;
  return { showOverflowMenu, setShowOverflowMenu, handleOverflowClick, menuOverlay };
}
