/*
 * Places a module on the deck together with the labware on it and the deck fixtures it needs
 * beneath. The origin comes from a slot lookup that the module and its badge share, so both land
 * in the same place, and neither is drawn when the lookup fails. Stackers differ throughout: they
 * are configured in one column, drawn in the next, and shift their labware to the right. The badge
 * is a component of its own, so a caller can paint it apart from the module.
 */
import type { ReactElement } from 'react';
import { type ModuleType, VACUUM_MODULE_TYPE, ZEVO_STACKER_MODULE_TYPE } from '#definitions/constants.ts';
import { getPositionFromSlotId } from '#definitions/deck/lookups.ts';
import type { Coordinates, DeckDefinition } from '#definitions/deck/types.ts';
import {
  getModuleDefinition,
  getModuleType,
  inferModuleOrientationFromX,
} from '#definitions/modules/helpers.ts';
import { LabwareRender } from '../labware/LabwareRender.tsx';
import { Module } from '../modules/Module.tsx';
import { AlignToModuleChildSlot } from '../space/AlignToModuleChildSlot.tsx';
import { CenterLabwareInModuleChildSlot } from '../space/CenterLabwareInModuleChildSlot.tsx';
import type { FixtureColors } from './DeckFixtures.tsx';
import type { ModuleOnDeckItem } from './deck-items.ts';
import { StackedBadge } from './StackedBadge.tsx';
import { StagingAreaFixture } from './StagingAreaFixture.tsx';
import { WasteChuteFixture } from './WasteChute.tsx';

/** A stacker holds its labware this much further to the right than the robot reaches for it. */
export const STACKER_LABWARE_X_OFFSET = 17.5;

/** "A3" gives "A4": a stacker is configured in column 3 and stands in column 4. */
export function getStackerDeckSlot(slotName: string): string {
  // Keeps just the first character, the row, and so expects a slot name of the form row and
  // column. "D3" gives "D4".
  return `${slotName.charAt(0)}4`;
}

/** Stackers and vacuum modules reach over column 4 and beyond the deck. */
export function reachesOverColumn4(moduleType: ModuleType): boolean {
  return moduleType === ZEVO_STACKER_MODULE_TYPE || moduleType === VACUUM_MODULE_TYPE;
}

export interface ModuleOnDeckProps {
  item: ModuleOnDeckItem;
  deck: DeckDefinition;
  colors: FixtureColors;
  /** Where the configuration combines a stacker with the waste chute. */
  wasteChuteCutouts: string[];
}

export function ModuleOnDeck({
  item,
  deck,
  colors,
  wasteChuteCutouts,
}: ModuleOnDeckProps): ReactElement | null {
  const { moduleModel, moduleLocation, innerProps, moduleChildren } = item;
  const { slotName } = moduleLocation;
  const moduleType = getModuleType(moduleModel);
  const position = getModulePosition(item, deck);
  // Without a position the fixtures are left out too, not just the module.
  if (!position) return null;

  // The order is the painting order: staging area, waste chute, then the module on top of both.
  // The fixtures use the slot from the configuration, so a stacker in "C3" asks for "cutoutC3",
  // although its own position is that of "C4". The waste chute is added in D3 alone.
  return (
    <>
      {reachesOverColumn4(moduleType) && (
        <StagingAreaFixture
          cutoutId={`cutout${slotName}`}
          deckDefinition={deck}
          fixtureBaseColor={colors.lightFill}
          slotClipColor={colors.darkFill}
        />
      )}
      {reachesOverColumn4(moduleType) &&
        slotName === 'D3' &&
        wasteChuteCutouts.map(cutoutId => (
          <WasteChuteFixture
            key={cutoutId}
            cutoutId={cutoutId}
            deckDefinition={deck}
            fixtureBaseColor={colors.lightFill}
            wasteChuteColor={colors.mediumFill}
          />
        ))}
      <Module
        def={getModuleDefinition(moduleModel)}
        x={position[0]}
        y={position[1]}
        orientation={inferModuleOrientationFromX(position[0])}
        innerProps={innerProps}
        targetDeckId={deck.qmId}
        targetSlotId={slotName}
        childrenPositioningMode="passThrough"
      >
        <NestedLabware item={item} deck={deck} />
        {moduleChildren}
      </Module>
    </>
  );
}

/**
 * Draws the labware from the bottom to the top within the module's coordinates, centring each on
 * the module's child slot. The group carries the stacker's shift, so it applies to whatever is
 * drawn inside.
 */
function NestedLabware({ item, deck }: { item: ModuleOnDeckItem; deck: DeckDefinition }): ReactElement {
  const { moduleModel, moduleLocation, nestedLabwareDefsBottomToTop: labware = [], onLabwareClick } = item;
  const moduleType = getModuleType(moduleModel);
  // On a stacker or vacuum module just the lowest labware is drawn. If the list holds a labware
  // and its lid, as the protocol deck passes it, the lid is dropped here. The well colours belong
  // to level 0 as well, so a lid above it is drawn without them.
  const shown = reachesOverColumn4(moduleType) ? labware.slice(0, 1) : labware;
  return (
    <g
      cursor={onLabwareClick && 'pointer'}
      transform={
        moduleType === ZEVO_STACKER_MODULE_TYPE ? `translate(${STACKER_LABWARE_X_OFFSET}, 0)` : undefined
      }
    >
      {shown.map((definition, level) => (
        <CenterLabwareInModuleChildSlot
          // biome-ignore lint/suspicious/noArrayIndexKey: the same labware may stand on itself
          key={level}
          deckId={deck.qmId}
          slotId={moduleLocation.slotName}
          moduleDefinition={getModuleDefinition(moduleModel)}
          labwareDefinition={definition}
        >
          <LabwareRender
            definition={definition}
            positioningMode="passThrough"
            onLabwareClick={onLabwareClick}
            wellFill={level === 0 ? item.nestedLabwareWellFill : undefined}
            highlight={item.highlightLabware}
            highlightShadow={item.highlightShadowLabware}
          />
        </CenterLabwareInModuleChildSlot>
      ))}
    </g>
  );
}

/**
 * Stands outside the module's element and therefore has to repeat its placement: first to the
 * module's origin, then to the child slot, and for a stacker 17.5 further to the right, so the
 * badge follows the shifted labware.
 */
export function ModuleStackedBadge({
  item,
  deck,
}: {
  item: ModuleOnDeckItem;
  deck: DeckDefinition;
}): ReactElement | null {
  const position = getModulePosition(item, deck);
  if (!position) return null;
  // A stacker configured in "C3" is aligned as in "C4", the slot from which its position was taken
  // as well. Other modules keep their own slot for both steps.
  const isStacker = getModuleType(item.moduleModel) === ZEVO_STACKER_MODULE_TYPE;
  const { slotName } = item.moduleLocation;
  return (
    <g transform={`translate(${position[0]}, ${position[1]})`}>
      <AlignToModuleChildSlot
        deckId={deck.qmId}
        slotId={isStacker ? getStackerDeckSlot(slotName) : slotName}
        moduleDefinition={getModuleDefinition(item.moduleModel)}
      >
        <g transform={`translate(${isStacker ? STACKER_LABWARE_X_OFFSET : 0}, 0)`}>
          <StackedBadge />
        </g>
      </AlignToModuleChildSlot>
    </g>
  );
}

/**
 * The one place that decides where a module stands, used for the module and its badge alike. A
 * stacker takes the origin of the column 4 slot in its row. A null from the lookup goes on to the
 * callers, which then draw nothing.
 */
function getModulePosition(
  { moduleModel, moduleLocation: { slotName } }: ModuleOnDeckItem,
  deck: DeckDefinition,
): Coordinates | null {
  const isStacker = getModuleType(moduleModel) === ZEVO_STACKER_MODULE_TYPE;
  return getPositionFromSlotId(isStacker ? getStackerDeckSlot(slotName) : slotName, deck);
}
