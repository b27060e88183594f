/*
 * Renders one text label for an item on the deck, with an optional module icon before the text.
 * Selection and zoom choose the CSS classes, while the corner radius reaches the stylesheet
 * through a custom property. DeckLabelSet stacks several of these and tells the last one that it
 * is last.
 */
import clsx from 'clsx';
import type { CSSProperties, ReactElement } from 'react';
import type { ModuleModel } from '#definitions/constants.ts';
import { getModuleType } from '#definitions/modules/helpers.ts';
import { ModuleIcon } from '../icons/ModuleIcon.tsx';
import { LayoutBox } from '../primitives/LayoutBox.tsx';
import { StyledText } from '../primitives/StyledText.tsx';
import styles from './deck-labels.module.css';

export interface DeckLabelInfo {
  text: string;
  isSelected: boolean;
  /** The deck is shown enlarged, so the label is smaller against it. */
  isZoomed: boolean;
  /** Brings its icon on zoomed labels. */
  moduleModel?: ModuleModel;
  /**
   * DeckLabelSet fills this in when it is missing: an item 128 wide gives calc(128px - 8px), so
   * 120px.
   */
  maxWidth?: CSSProperties['maxWidth'];
  /**
   * Takes effect on a selected label or on the last of a set.
   */
  labelBorderRadius?: CSSProperties['borderRadius'];
}

export interface DeckLabelProps extends DeckLabelInfo {
  isLast?: boolean;
}

/** Hangs below an item of the deck. */
export function DeckLabel({
  text,
  isSelected,
  isZoomed,
  moduleModel,
  maxWidth = 'max-content',
  labelBorderRadius = 0,
  isLast = false,
}: DeckLabelProps): ReactElement {
  // Of two unselected labels with a radius of 4px, the first gets 0 and the second 4px, so the
  // corners are rounded at the end of the stack. The cast below is needed because CSSProperties
  // doesn't know custom properties.
  const radius = { '--label-border-radius': isSelected || isLast ? labelBorderRadius : 0 };
  return (
    <LayoutBox
      className={clsx(
        styles.deck_label,
        isSelected ? styles.deck_label_selected : styles.deck_label_unselected,
        isZoomed && styles.deck_label_zoomed,
      )}
      style={{ ...(radius as CSSProperties), maxWidth }}
      data-testid={`DeckLabel_${isSelected ? 'Selected' : 'UnSelected'}`}
    >
      {isZoomed && moduleModel && (
        <ModuleIcon moduleType={getModuleType(moduleModel)} size="0.5rem" flexShrink={0} />
      )}
      <StyledText as="span">{text}</StyledText>
    </LayoutBox>
  );
}
