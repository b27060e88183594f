/*
 * Draws two strips of labels in the deck's coordinates: row letters on the left and column numbers
 * along the front. The number of columns and their widths follow from whether a fourth column
 * shows, and the widths reach the stylesheet as a custom property. The strip of numbers moves
 * further out when a waste chute is there.
 */
import type { CSSProperties, ReactElement } from 'react';
import { QM3_ROBOT_TYPE, type RobotType } from '#definitions/constants.ts';
import { RobotInfoLabel } from '../deck-labels/RobotInfoLabel.tsx';
import { RobotCoordsForeignObject } from '../space/RobotCoordsForeignObject.tsx';
import styles from './deck.module.css';

const WIDE_COLUMN = 15.25;
const NARROW_COLUMN = 10.5;

export interface SlotLabelsProps {
  robotType: RobotType;
  show4thColumn?: boolean;
  /** Leaves room for the waste chute, which reaches over the front edge. */
  hasWasteChute?: boolean;
}

/** The letters of the rows and the numbers of the columns, around the newer deck. */
export function SlotLabels({
  robotType,
  show4thColumn = false,
  hasWasteChute = false,
}: SlotLabelsProps): ReactElement | null {
  if (robotType !== QM3_ROBOT_TYPE) return null;
  // Read from left to right, since the label is the index plus one. A fourth column makes the
  // third one narrow, because the wide place at the right edge is then gone.
  const columns = show4thColumn
    ? [WIDE_COLUMN, NARROW_COLUMN, NARROW_COLUMN, NARROW_COLUMN]
    : [WIDE_COLUMN, NARROW_COLUMN, WIDE_COLUMN];
  // Without a fourth column this is 2 × 15.25 + 10.5 = 41rem, the sum of the three widths above.
  const width = `${2 * WIDE_COLUMN + (show4thColumn ? 2 : 1) * NARROW_COLUMN}rem`;
  return (
    <>
      <RobotCoordsForeignObject
        x={-147}
        y={-10}
        width="2.5rem"
        height="26.75rem"
        layoutBoxProps={{ height: '100%' }}
      >
        <div className={styles.deck_labels_column}>
          {['A', 'B', 'C', 'D'].map(row => (
            <div key={row} className={styles.deck_label_column_container}>
              <RobotInfoLabel deckLabel={row} height="max-content" width="100%" />
            </div>
          ))}
        </div>
      </RobotCoordsForeignObject>
      <RobotCoordsForeignObject x={-100} y={hasWasteChute ? -93 : -55} width={width} height="2.5rem">
        <div className={styles.deck_labels_row} style={withWidth(width)}>
          {columns.map((columnWidth, index) => (
            <div
              // biome-ignore lint/suspicious/noArrayIndexKey: the columns are numbered
              key={index}
              className={styles.deck_label_row_container}
              style={withWidth(`${columnWidth}rem`)}
            >
              <RobotInfoLabel deckLabel={String(index + 1)} height="100%" width="2.5rem" />
            </div>
          ))}
        </div>
      </RobotCoordsForeignObject>
    </>
  );
}

/**
 * CSSProperties doesn't know custom properties, hence the cast.
 */
function withWidth(width: string): CSSProperties {
  return { '--dynamic-width': width } as CSSProperties;
}
