/*
 * Lays a button over one slot of the deck drawing and ties it to the chosen and hovered slot ids
 * held in the deck view context. The id passed in goes into that shared state unchanged, while a
 * physical slot name derived from it serves the geometry and the spoken label. The box comes from
 * the overlay helpers and is then corrected for the fixed trash or for a thermocycler. It has to
 * be rendered inside the deck view context, since it reads its robot and module state from there.
 */
import clsx from 'clsx';
import type { ReactElement, ReactNode } from 'react';
import { WasteChute } from '#components/deck/WasteChute.tsx';
import { RobotCoordsForeignObject } from '#components/space/RobotCoordsForeignObject.tsx';
import { QM3_ROBOT_TYPE, THERMOCYCLER_MODULE_TYPE } from '#definitions/constants.ts';
import { VACUUM_DOCK_AREA } from '#definitions/deck/constants.ts';
import {
  getModuleOverlayGeometry,
  getSlotOverlayGeometry,
  type OverlayRectangle,
} from '#definitions/deck/highlights.ts';
import {
  getAddressableAreaFromSlotId,
  getCutoutIdForAddressableArea,
  getSlotDisplayNameForArea,
} from '#definitions/deck/lookups.ts';
import { HOPPER_AREA_TO_SLOT } from '#renderer/step-generation/robot-state/stacks.ts';
import styles from './deck-view.module.css';
import { type DeckViewData, useDeckView } from './deck-view-context.ts';

/** The fixed trash stands this much left of its area. */
export const QM2_FIXED_TRASH_X_SHIFT = 30;

export interface DeckSlotHighlightProps {
  slotId: string;
  position: readonly [x: number, y: number, ...others: number[]];
  /** What stands there, for a screen reader. */
  contents?: string;
  /** Shown with the highlight. */
  children?: ReactNode;
}

/** Covers a slot, so that it can be chosen. It is seen while the slot is chosen or the pointer is over it. */
export function DeckSlotHighlight({
  slotId,
  position,
  contents,
  children,
}: DeckSlotHighlightProps): ReactElement {
  const data = useDeckView();
  const { robotType, invariantContext, selectedSlot, setSelectedSlot, hoveredSlot, setHoveredSlot } = data;
  // Selection and hover compare the raw id, not this one, so a hopper and the slot it maps to
  // light up separately.
  const physicalSlot = getPhysicalSlot(slotId);
  // On this robot the chute is drawn along with the highlight of D3, and only if the protocol has
  // one.
  const reachesOverWasteChute =
    robotType === QM3_ROBOT_TYPE &&
    physicalSlot === 'D3' &&
    Object.keys(invariantContext.wasteChuteEntities).length > 0;
  const isVisible = hoveredSlot === slotId || selectedSlot === slotId;
  return (
    // biome-ignore lint/a11y: the button inside is what the keyboard uses
    <g
      className={clsx(styles.slot, isVisible && styles.visible)}
      onClick={() => setSelectedSlot(slotId)}
      onMouseEnter={() => setHoveredSlot(slotId)}
      onMouseLeave={() => setHoveredSlot(null)}
    >
      {reachesOverWasteChute && <WasteChute showHighlight />}
      <RobotCoordsForeignObject
        {...getHighlightBox(data, slotId, physicalSlot, position)}
        layoutBoxProps={{ width: '100%', height: '100%' }}
      >
        <button
          type="button"
          className={styles.highlight}
          aria-label={contents ? `${physicalSlot}: ${contents}` : physicalSlot}
          onFocus={() => setHoveredSlot(slotId)}
          onBlur={() => setHoveredSlot(null)}
        >
          {children && <span className={styles.label}>{children}</span>}
        </button>
      </RobotCoordsForeignObject>
    </g>
  );
}

function getHighlightBox(
  { robotType, deck, stagingAreaCutoutIds, robotState, invariantContext }: DeckViewData,
  slotId: string,
  physicalSlot: string,
  position: DeckSlotHighlightProps['position'],
): OverlayRectangle {
  // Both tests are needed: the placement tells where the module stands, the entity what type it
  // is. A placement without an entity simply doesn't match.
  const thermocycler = Object.keys(robotState.modules).find(
    id =>
      robotState.modules[id]!.slot === physicalSlot &&
      invariantContext.moduleEntities[id]?.type === THERMOCYCLER_MODULE_TYPE,
  );
  const hasThermocycler = thermocycler !== undefined;
  if (robotType !== QM3_ROBOT_TYPE) {
    const box = getModuleOverlayGeometry(hasThermocycler, position);
    // A box at x 10 ends up at x -20 for the fixed trash; other slots keep theirs.
    return slotId === 'fixedTrash' ? { ...box, x: box.x - QM2_FIXED_TRASH_X_SHIFT } : box;
  }
  // The fallback keeps the geometry call supplied with a cutout when the lookup finds none for the
  // area.
  const cutoutId = getCutoutIdForAddressableArea(physicalSlot, deck.cutoutFixtures) ?? 'cutoutD1';
  const box = getSlotOverlayGeometry(stagingAreaCutoutIds, cutoutId, physicalSlot, hasThermocycler, position);
  if (!hasThermocycler) return box;
  // An unknown area counts as having no offset, so it leaves the box where it is.
  const getOffset = (areaId: string) =>
    getAddressableAreaFromSlotId(areaId, deck)?.offsetFromCutoutFixture ?? [0, 0, 0];
  // The assertion holds because the search above accepted this id only after reading its entity's
  // type.
  const [moduleX, moduleY] = getOffset(invariantContext.moduleEntities[thermocycler]!.model);
  const [slotX, slotY] = getOffset(physicalSlot);
  // Moves the box by the difference of the two offsets: with a module offset of -20 and a slot
  // offset of 5 in x, it goes 25 to the left.
  return { ...box, x: box.x + moduleX - slotX, y: box.y + moduleY - slotY };
}

function getPhysicalSlot(slotId: string): string {
  // Ids that the table doesn't list are taken to be physical slots already.
  return slotId === VACUUM_DOCK_AREA
    ? getSlotDisplayNameForArea(slotId)
    : (HOPPER_AREA_TO_SLOT[slotId] ?? slotId);
}
