import {
  type Dispatch,
  type MouseEvent,
  type ReactElement,
  type SetStateAction,
  useEffect,
  useRef,
  useState,
} from 'react';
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
  const button = useRef<Element>(null);

  useEffect(() => {
    if (!showOverflowMenu) return;
    function handleKey(event: KeyboardEvent): void {
      if (event.key !== 'Escape') return;
      event.preventDefault();
      setShowOverflowMenu(false);
      if (button.current instanceof HTMLElement) button.current.focus();
    }
    // A dialog around the menu stays open: it hears of the key later, and that it has been used.
    document.addEventListener('keydown', handleKey, { capture: true });
    return () => document.removeEventListener('keydown', handleKey, { capture: true });
  }, [showOverflowMenu]);

  function handleOverflowClick(event: MouseEvent): void {
    event.preventDefault();
    event.stopPropagation();
    button.current = event.currentTarget;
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
