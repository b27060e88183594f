/*
 * Draws the two sorts of tile of the deck configurator as HTML inside the SVG drawing. In both,
 * the presence of a click handler decides whether the tile can be used. Fixture tiles get their
 * rectangle from outside, while empty tiles work theirs out from their entry. The data-slot
 * attribute on the buttons is what useFocusedTile reads on focus and searches for after a change,
 * so both sorts must write the same slot name.
 */
import clsx from 'clsx';
import type { ReactElement } from 'react';
import { getSlotDisplayNameForArea } from '#definitions/deck/lookups.ts';
import type { CutoutConfigWithArea } from '#definitions/deck/types.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { Icon } from '../icons/Icon.tsx';
import { Btn } from '../primitives/Btn.tsx';
import { StyledText } from '../primitives/StyledText.tsx';
import { RobotCoordsForeignObject } from '../space/RobotCoordsForeignObject.tsx';
import type { Rectangle } from '../space/shapes.ts';
import styles from './deck-configurator.module.css';
import { EMPTY_TILE, placeTile } from './tile-kinds.ts';

/**
 * Stretches the box inside the foreign object over the tile's whole rectangle.
 */
const FILL = { width: '100%', height: '100%' } as const;

export interface FixtureTileProps {
  place: Rectangle;
  label: string;
  /**
   * Describes the button to screen readers and marks it for the return of the focus. Static
   * fixtures leave it out.
   */
  slot?: string;
  /** Without it the tile only shows what is there. */
  onRemove?: () => void;
  isSelected?: boolean;
  testId?: string;
}

/** Something that stands in the deck; a click takes it out. */
export function FixtureTile({
  place,
  label,
  slot,
  onRemove,
  isSelected = false,
  testId,
}: FixtureTileProps): ReactElement {
  const { t } = useTranslation('shared');
  const text = (
    <StyledText as="span" desktopStyle="bodyDefaultSemiBold" oddStyle="smallBodyTextSemiBold">
      {label}
    </StyledText>
  );
  // Without a handler the tile is a plain div: it takes no focus, has no data-slot and doesn't
  // show the selection, even if isSelected is true.
  return (
    <RobotCoordsForeignObject {...place} layoutBoxProps={FILL}>
      {onRemove ? (
        <Btn
          type="button"
          className={clsx(styles.tile, styles.removable, isSelected && styles.selected)}
          onClick={onRemove}
          aria-description={slot && t('slot', { slot })}
          data-slot={slot}
          data-testid={testId}
        >
          {text}
          <Icon name="remove" size="2rem" flexShrink={0} />
        </Btn>
      ) : (
        <div className={styles.tile} data-testid={testId}>
          {text}
        </div>
      )}
    </RobotCoordsForeignObject>
  );
}

export interface EmptyTileProps {
  entry: CutoutConfigWithArea;
  /** Without it the place is closed. */
  onAdd?: () => void;
}

/** A free slot; a click lets the user choose what to add. */
export function EmptyTile({ entry, onAdd }: EmptyTileProps): ReactElement {
  const { t } = useTranslation('shared');
  const { cutoutId, addressableAreaId } = entry;
  // The name must come from the same lookup that the configurator uses for fixture tiles. If the
  // two differed, the focus would be lost when an empty tile gives way to a fixture.
  const slot = getSlotDisplayNameForArea(addressableAreaId);
  // The button has at most an icon, so the slot name is its label. A closed place stays in the
  // drawing as a disabled button.
  return (
    <RobotCoordsForeignObject {...placeTile(EMPTY_TILE, cutoutId, addressableAreaId)} layoutBoxProps={FILL}>
      <Btn
        type="button"
        className={styles.add_tile}
        onClick={onAdd}
        disabled={!onAdd}
        aria-label={t('slot', { slot })}
        data-slot={slot}
        data-testid={addressableAreaId}
      >
        {onAdd && <Icon name="add-circle" size="2rem" />}
      </Btn>
    </RobotCoordsForeignObject>
  );
}
