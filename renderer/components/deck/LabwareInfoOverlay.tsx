/*
 * Draws a labware's name, with an optional second line and a liquid icon, as an HTML bar. The bar
 * can stand alone, or the overlay can place it over the labware in deck coordinates and pass the
 * remaining props through to it.
 */
import clsx from 'clsx';
import type { ReactElement } from 'react';
import { getSchema2CornerOffsetFromSlot } from '#definitions/geometry/labware-offsets.ts';
import { getLabwareDimensions } from '#definitions/geometry/labware-size.ts';
import type { LabwareDefinition } from '#definitions/labware/types.ts';
import { Icon } from '../icons/Icon.tsx';
import { RobotCoordsForeignDiv } from '../space/RobotCoordsForeignDiv.tsx';
import { COLORS } from '../styles/tokens.ts';
import styles from './deck.module.css';

export interface LabwareInfoProps {
  /**
   * Null leaves the name line empty, but the bar is still drawn.
   */
  displayName: string | null;
  /** What the labware is, below a name that the protocol gives it. */
  definitionName?: string;
  /**
   * Becomes part of the element's id, so it must be unique on the page.
   */
  labwareId: string;
  labwareHasLiquid?: boolean;
  hover?: boolean;
}

/** The name of a labware, as a bar. */
export function LabwareInfo({
  displayName,
  definitionName,
  labwareId,
  labwareHasLiquid = false,
  hover = false,
}: LabwareInfoProps): ReactElement {
  return (
    <div
      id={`LabwareInfoOverlay_slot_${labwareId}_offsetBox`}
      className={clsx(styles.labware_info_container, hover && styles.labware_info_hovered)}
    >
      <div className={styles.labware_info_text_container}>
        <div>
          <div className={styles.labware_name}>{displayName}</div>
          {definitionName && <div className={styles.labware_definition_name}>{definitionName}</div>}
        </div>
        {labwareHasLiquid && <Icon name="water" color={COLORS.white} width="0" minWidth="1rem" />}
      </div>
    </div>
  );
}

export interface LabwareInfoOverlayProps extends LabwareInfoProps {
  definition: LabwareDefinition;
  /**
   * Both offsets are added to the labware's corner: a corner at x 2 with an offset of 5 puts the
   * bar at 7.
   */
  xOffset?: number;
  yOffset?: number;
}

/** Names a labware along its front edge, in the coordinates of its slot. */
export function LabwareInfoOverlay({
  definition,
  xOffset = 0,
  yOffset = 0,
  ...info
}: LabwareInfoOverlayProps): ReactElement {
  const { x, y } = getSchema2CornerOffsetFromSlot(definition);
  const { xDimension, yDimension } = getLabwareDimensions(definition);
  // The box covers the whole labware, and flex-end pushes the bar to its lower end. The transform
  // flips the box vertically, because y points up in deck coordinates; without it the text would
  // be upside down and the bar at the rear edge.
  return (
    <RobotCoordsForeignDiv
      x={x + xOffset}
      y={y + yOffset}
      width={xDimension}
      height={yDimension}
      innerDivProps={{
        display: 'flex',
        flexDirection: 'column',
        justifyContent: 'flex-end',
        height: '100%',
        transform: 'rotate(180deg) scaleX(-1)',
      }}
    >
      <LabwareInfo {...info} />
    </RobotCoordsForeignDiv>
  );
}
