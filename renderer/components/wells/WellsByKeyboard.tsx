import { type KeyboardEvent, type ReactElement, type ReactNode, useState } from 'react';
import type { LabwareDefinition } from '#definitions/labware/types.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import styles from './wells.module.css';

/** Columns and rows to go. */
const STEPS: Partial<Record<string, readonly [number, number]>> = {
  ArrowLeft: [-1, 0],
  ArrowRight: [1, 0],
  ArrowUp: [0, -1],
  ArrowDown: [0, 1],
};

interface WellsByKeyboardProps {
  definition: LabwareDefinition;
  /** What a screen reader says of a well. */
  describe: (wellName: string) => string;
  /** The element is the well's in the drawing. */
  onEnterWell: (wellName: string, element: Element) => void;
  onLeaveWell: () => void;
  /** Enter and Space choose the well then. */
  onChooseWell?: (wellName: string) => void;
  /** The drawing. */
  children: ReactNode;
}

/** Lets the arrow keys do what the pointer does over a labware: go from well to well. */
export function WellsByKeyboard({
  definition: { ordering },
  describe,
  onEnterWell,
  onLeaveWell,
  onChooseWell,
  children,
}: WellsByKeyboardProps): ReactElement {
  const { t } = useTranslation('protocol_visualization');
  const [wellName, setWellName] = useState<string | null>(null);

  function handleKeyDown(event: KeyboardEvent<HTMLElement>): void {
    if (onChooseWell && wellName !== null && [' ', 'Enter'].includes(event.key)) {
      event.preventDefault();
      onChooseWell(wellName);
      return;
    }
    const step = STEPS[event.key];
    if (!step) return;
    event.preventDefault();
    const next = wellName === null ? ordering[0]?.[0] : getNeighbour(ordering, wellName, step);
    const wells = [...event.currentTarget.querySelectorAll<SVGElement>('[data-wellname]')];
    const element = wells.find(({ dataset }) => dataset.wellname === next);
    if (!next || !element) return;
    setWellName(next);
    onEnterWell(next, element);
  }

  return (
    // biome-ignore lint/a11y/useSemanticElements: a set of fields would be announced as a form
    <div
      role="group"
      // biome-ignore lint/a11y/noNoninteractiveTabindex: the arrow keys work here
      tabIndex={0}
      className={styles.by_keyboard}
      aria-label={t(onChooseWell ? 'choose_wells_by_keyboard' : 'wells_by_keyboard')}
      onKeyDown={handleKeyDown}
      onBlur={() => {
        setWellName(null);
        onLeaveWell();
      }}
    >
      {children}
      <span className={styles.spoken} role="status">
        {wellName !== null && describe(wellName)}
      </span>
    </div>
  );
}

function getNeighbour(
  ordering: readonly (readonly string[])[],
  wellName: string,
  [columns, rows]: readonly [number, number],
): string | undefined {
  const column = ordering.findIndex(names => names.includes(wellName));
  const row = ordering[column]?.indexOf(wellName) ?? 0;
  return ordering[column + columns]?.[row + rows];
}
