/*
 * Draws a deck in one of two roles, chosen by the `kind` of the props. The intervention role
 * passes labware and modules to `BaseDeck` and adds a frame as a child to those in the named slots
 * or areas. The other role shows a deck to select from and reports the selected location to the
 * caller through an effect. Items are copied before a frame is added, so the caller's objects stay
 * unchanged.
 */
import { type ReactElement, useEffect, useEffectEvent } from 'react';
import { BaseDeck, type BaseDeckProps } from '#components/deck/BaseDeck.tsx';
import { useSelectDeckLocation } from '#components/deck/DeckLocationSelect.tsx';
import type { LabwareOnDeckItem, ModuleOnDeckItem } from '#components/deck/deck-items.ts';
import { CenterLabwareInModuleChildSlot } from '#components/space/CenterLabwareInModuleChildSlot.tsx';
import { CenterLabwareInSlot } from '#components/space/CenterLabwareInSlot.tsx';
import { type RobotType, ZEVO_STACKER_MODULE_TYPE } from '#definitions/constants.ts';
import { getDeckDefFromRobotType } from '#definitions/deck/lookups.ts';
import {
  getModuleDefinition,
  getModuleType,
  isAddressableAreaLocation,
  isSlotLocation,
} from '#definitions/modules/helpers.ts';
import type { LabwareLocation, SlotLocation } from '#definitions/protocol/types.ts';
import { LabwareHighlight } from './LabwareHighlight.tsx';

export interface InterventionStyleDeckMapContentProps
  extends Pick<BaseDeckProps, 'robotType' | 'deckConfig'> {
  labwareOnDeck: readonly LabwareOnDeckItem[];
  modulesOnDeck: readonly ModuleOnDeckItem[];
  /** Slots and addressable areas whose labware is marked. */
  highlightLabwareEventuallyIn: readonly string[];
}

export interface DeckLocationContentProps {
  robotType: RobotType;
  setSelectedLocation: (location: SlotLocation) => void;
}

/**
 * Checking `kind` narrows the props to those of the component that gets them.
 */
export type DeckMapContentProps =
  | ({ kind: 'intervention' } & InterventionStyleDeckMapContentProps)
  | ({ kind: 'deck-config' } & DeckLocationContentProps);

/** Shows on the deck where something has to be done, or lets the user choose a place there. */
export function DeckMapContent(props: DeckMapContentProps): ReactElement {
  return props.kind === 'intervention' ? (
    <InterventionStyleDeckMapContent {...props} />
  ) : (
    <DeckLocationContent {...props} />
  );
}

export function InterventionStyleDeckMapContent({
  robotType,
  deckConfig,
  labwareOnDeck,
  modulesOnDeck,
  highlightLabwareEventuallyIn,
}: InterventionStyleDeckMapContentProps): ReactElement {
  // One matching name is enough, and an empty list marks nothing.
  const isHighlighted = (location: LabwareLocation) =>
    highlightLabwareEventuallyIn.some(slot => isLocationInSlot(location, slot));
  // Stacker modules are passed on unmarked even when their slot is listed. For other modules the
  // frame goes around the nested labware, not around the module.
  return (
    <BaseDeck
      robotType={robotType}
      deckConfig={deckConfig}
      labwareOnDeck={labwareOnDeck.map(item =>
        isHighlighted(item.labwareLocation) ? highlightLabware(item) : item,
      )}
      modulesOnDeck={modulesOnDeck.map(item =>
        getModuleType(item.moduleModel) !== ZEVO_STACKER_MODULE_TYPE && isHighlighted(item.moduleLocation)
          ? highlightLabwareOnModule(item, robotType)
          : item,
      )}
    />
  );
}

/**
 * Compares by name. A location that is neither a slot nor an addressable area counts as no match.
 */
function isLocationInSlot(location: LabwareLocation, slot: string): boolean {
  if (isSlotLocation(location)) return location.slotName === slot;
  return isAddressableAreaLocation(location) && location.addressableAreaName === slot;
}

function highlightLabware(item: LabwareOnDeckItem): LabwareOnDeckItem {
  const { definition } = item;
  return {
    ...item,
    labwareChildren: (
      <CenterLabwareInSlot definition={definition}>
        <LabwareHighlight definition={definition} highlight />
      </CenterLabwareInSlot>
    ),
  };
}

function highlightLabwareOnModule(item: ModuleOnDeckItem, robotType: RobotType): ModuleOnDeckItem {
  // The list runs from bottom to top, so the last entry is the topmost labware: with an adapter
  // and a plate on it, the plate gets the frame. A missing or empty list gives undefined, and then
  // there is no frame.
  const definition = item.nestedLabwareDefsBottomToTop?.at(-1);
  return {
    ...item,
    moduleChildren: definition && (
      <CenterLabwareInModuleChildSlot
        deckId={getDeckDefFromRobotType(robotType).qmId}
        slotId={item.moduleLocation.slotName}
        moduleDefinition={getModuleDefinition(item.moduleModel)}
        labwareDefinition={definition}
      >
        <LabwareHighlight definition={definition} highlight />
      </CenterLabwareInModuleChildSlot>
    ),
  };
}

function DeckLocationContent({ robotType, setSelectedLocation }: DeckLocationContentProps): ReactElement {
  const { DeckLocationSelect, selectedLocation } = useSelectDeckLocation(robotType, 'default');
  // The effect event calls the latest callback without being a dependency, so a caller that passes
  // a new function on each render doesn't set off the effect again.
  const tellCaller = useEffectEvent(setSelectedLocation);
  // Runs after the first render too, so the caller learns the initial selection before the user
  // has picked anything.
  useEffect(() => tellCaller(selectedLocation), [selectedLocation]);
  return DeckLocationSelect;
}
