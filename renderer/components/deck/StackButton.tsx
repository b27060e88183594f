import type { ReactElement, ReactNode } from 'react';

export interface StackButtonProps {
  /** For users who can't see the drawing. */
  name: string;
  onClick: () => void;
  onHover: (isHovered: boolean) => void;
  children: ReactNode;
}

/** A part of a drawing that can be pressed, also by keyboard. */
export function StackButton({ name, onClick, onHover, children }: StackButtonProps): ReactElement {
  return (
    // biome-ignore lint/a11y/useSemanticElements: a drawing can't hold a <button> around its parts
    <g
      role="button"
      tabIndex={0}
      aria-label={name}
      cursor="pointer"
      onClick={onClick}
      onKeyDown={event => {
        if (event.key !== 'Enter' && event.key !== ' ') return;
        event.preventDefault();
        onClick();
      }}
      onPointerEnter={() => onHover(true)}
      onPointerLeave={() => onHover(false)}
      onFocus={() => onHover(true)}
      onBlur={() => onHover(false)}
    >
      {children}
    </g>
  );
}
