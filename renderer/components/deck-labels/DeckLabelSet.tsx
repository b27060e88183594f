import type { ReactElement, Ref } from 'react';
import { RobotCoordsForeignDiv } from '../space/RobotCoordsForeignDiv.tsx';
import { COLORS } from '../styles/tokens.ts';
import { DeckLabel, type DeckLabelInfo } from './DeckLabel.tsx';
import styles from './deck-labels.module.css';
import { RobotInfoLabel } from './RobotInfoLabel.tsx';

export interface DeckLabelSetProps {
  deckLabels: DeckLabelInfo[];
  /** The lower left corner of labels and item together: the item's own, less the height of the labels. */
  x: number;
  y: number;
  /** The item's footprint. */
  width: number;
  height: number;
  invert?: boolean;
  showModuleIcon?: boolean;
  showBorder?: boolean;
  /** Gets the element that holds the labels, to measure its height. */
  ref?: Ref<HTMLDivElement>;
}

/** An outline around an item of the deck, with its labels below. */
export function DeckLabelSet({
  deckLabels,
  x,
  y,
  width,
  height,
  invert = false,
  showModuleIcon = false,
  showBorder = true,
  ref,
}: DeckLabelSetProps): ReactElement {
  const borderWidth = deckLabels.length === 0 || deckLabels[0]!.isZoomed ? '1.5px' : '3px';
  return (
    <RobotCoordsForeignDiv
      x={x}
      y={y}
      width={width + 15}
      height={height + 30}
      outerProps={{ overflow: 'visible' }}
      innerDivProps={{ transform: `rotate(180deg) scaleX(-1) scaleY(${invert ? -1 : 1})` }}
    >
      <div className={styles.deck_label_set}>
        <div
          className={styles.outline}
          style={{ width, height, border: showBorder ? `${borderWidth} solid ${COLORS.blue50}` : 'none' }}
          data-testid="DeckLabeSet"
        />
        {showModuleIcon && (
          <div className={styles.module_icon} style={{ left: `${width - 16}px` }}>
            <RobotInfoLabel highlight iconName="stacked" transform="scale(0.75)" />
          </div>
        )}
        <div ref={ref} className={styles.labels}>
          {deckLabels.map((label, position) => (
            <DeckLabel
              // biome-ignore lint/suspicious/noArrayIndexKey: a label has no other identity than its place
              key={position}
              {...label}
              maxWidth={label.maxWidth ?? `calc(${width}px - 8px)`}
              isLast={position === deckLabels.length - 1}
            />
          ))}
        </div>
      </div>
    </RobotCoordsForeignDiv>
  );
}
