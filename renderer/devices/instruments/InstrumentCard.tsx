/*
 * Lays out one mount from left to right in the markup: a picture, the texts, then a menu button.
 * It asks nothing of the robot itself; callers such as GripperCard decide on the words, the banner
 * and the menu entries. The parts are independent, so a card can consist of label and description
 * alone.
 */
import type { ReactElement, ReactNode } from 'react';
import { InstrumentDiagram, type InstrumentDiagramProps } from '#components/pipettes/InstrumentDiagram.tsx';
import { OverflowBtn } from '#components/pointer/OverflowBtn.tsx';
import { PopupMenu, type PopupMenuEntry } from '#components/pointer/PopupMenu.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { EquipmentPicture } from '#components/scenes/pictures/EquipmentPicture.tsx';
import { upperCaseFirst } from '#renderer/localization/formats.ts';
import styles from './InstrumentCard.module.css';

export interface InstrumentCardProps {
  /** Such as the mount. */
  label: string;
  description: string;
  /**
   * Stands above the label, inside the column of texts.
   */
  banner?: ReactNode;
  /**
   * Draws a picture only if pipetteSpecs is set; a mount alone isn't enough.
   */
  instrumentDiagramProps?: Pick<InstrumentDiagramProps, 'pipetteSpecs' | 'mount'>;
  /**
   * Not tied to instrumentDiagramProps: with both given, two pictures are drawn.
   */
  isGripperAttached?: boolean;
  /** Without them there is no menu. */
  menuEntries?: readonly PopupMenuEntry[];
  /**
   * Disables the button that opens the menu, whatever the single entries say. Without menuEntries
   * it has no effect.
   */
  isEstopNotDisengaged: boolean;
}

/** What is on one mount of a robot, and what can be done with it. */
export function InstrumentCard({
  label,
  description,
  banner,
  instrumentDiagramProps,
  isGripperAttached = false,
  menuEntries,
  isEstopNotDisengaged,
}: InstrumentCardProps): ReactElement {
  // An empty menuEntries array is truthy and still draws the button, so a caller who wants no menu
  // has to leave the prop out.
  return (
    <div className={styles.card}>
      {isGripperAttached && (
        <div className={styles.picture} role="img" aria-label="Zevo Gripper">
          <EquipmentPicture name="zevo_gripper" />
        </div>
      )}
      {instrumentDiagramProps?.pipetteSpecs && (
        <InstrumentDiagram
          {...instrumentDiagramProps}
          className={styles.picture}
          imageStyle={{ maxWidth: '100%', maxHeight: '100%' }}
        />
      )}
      <div className={styles.texts}>
        {banner}
        <StyledText as="h3" desktopStyle="captionRegular" className={styles.label}>
          {upperCaseFirst(label)}
        </StyledText>
        <StyledText as="p" desktopStyle="bodyDefaultRegular">
          {description}
        </StyledText>
      </div>
      {menuEntries && (
        <PopupMenu entries={menuEntries}>
          {buttonProps => (
            <OverflowBtn
              {...buttonProps}
              disabled={isEstopNotDisengaged}
              aria-label="InstrumentCard_overflowMenu"
              menuOf={upperCaseFirst(label)}
            />
          )}
        </PopupMenu>
      )}
    </div>
  );
}
