/*
 * Draws a deck as a map of slots that act as buttons, and reports the chosen slot to the caller,
 * who owns the selection. Each render filters the addressable areas, then colors each slot and
 * attaches its handlers according to availability and selection. Hovering is the map's own state
 * and feeds the tooltip that explains why a slot cannot be chosen. The two robots differ in the
 * component that draws a slot and in the extra layers of the older deck. A hook at the end holds
 * the selection for callers that don't want to.
 */
import { Fragment, type KeyboardEvent, type ReactElement, useMemo, useState } from 'react';
import { QM2_ROBOT_TYPE, QM3_ROBOT_TYPE, type RobotType } from '#definitions/constants.ts';
import { ZEVO_CUTOUT_TO_SLOT, ZEVO_SLOT_TO_CUTOUT } from '#definitions/deck/constants.ts';
import {
  getDeckDefFromRobotType,
  getPositionFromSlotId,
  isValidSlotName,
} from '#definitions/deck/lookups.ts';
import type { AddressableArea, Coordinates, CutoutConfig, DeckDefinition } from '#definitions/deck/types.ts';
import { getFixtureNameInSentence } from '#definitions/deck-config/fixture-names.ts';
import type { SlotLocation } from '#definitions/protocol/types.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { Icon } from '../icons/Icon.tsx';
import { RobotCoordinateSpace } from '../space/RobotCoordinateSpace.tsx';
import { RobotCoordsForeignDiv } from '../space/RobotCoordsForeignDiv.tsx';
import { formatViewBox, getDeckViewBox } from '../space/view-box.ts';
import { COLORS } from '../styles/tokens.ts';
import styles from './deck.module.css';
import { LegacyDeckLayers } from './LegacyDeckLayers.tsx';
import { LegacyDeckSlotLocation } from './LegacyDeckSlotLocation.tsx';
import { SingleSlotFixture } from './SingleSlotFixture.tsx';
import { SlotBase } from './SlotBase.tsx';
import { SlotLabels } from './SlotLabels.tsx';
import { THERMOCYCLER_PLATE } from './slot-shapes.ts';

export type DeckLocationSelectTheme = 'default' | 'grey';

/**
 * Applies to available slots; an unavailable one is grey30 in either theme.
 */
const SLOT_COLORS: Record<DeckLocationSelectTheme, { available: string; selected: string }> = {
  default: { available: COLORS.blue35, selected: COLORS.blue50 },
  grey: { available: COLORS.grey35, selected: COLORS.grey50 },
};

/** Ridges and the outline of the trash remain. */
const HIDDEN_LEGACY_LAYERS: readonly string[] = [
  'calibrationMarkings',
  'fixedBase',
  'doorStops',
  'metalFrame',
  'removalHandle',
  'removableDeckOutline',
  'screwHoles',
  'slotNumbers',
];

/**
 * Together the two steps flip vertically: scaleX(-1) takes (x, y) to (-x, y), and the half turn
 * takes that to (x, -y). HTML inside deck coordinates, whose y axis points up, would otherwise
 * appear upside down.
 */
const UPRIGHT = 'rotate(180deg) scaleX(-1)';

export interface DeckLocationSelectProps {
  deckDef: DeckDefinition;
  selectedLocation: SlotLocation;
  /** Without it nothing can be chosen. */
  setSelectedLocation?: (location: SlotLocation) => void;
  /** Without it every slot may be chosen. */
  availableSlotNames?: readonly string[];
  /** Explains why slots are not available. */
  occupiedCutouts?: readonly CutoutConfig[];
  theme?: DeckLocationSelectTheme;
  /** A thermocycler in B1 covers A1. */
  isThermocycler?: boolean;
  /**
   * Matters on the newer deck, since the older deck's slots get no hover handlers here.
   */
  showTooltipOnDisabled?: boolean;
}

/** A map of the deck on which the user chooses one slot. */
export function DeckLocationSelect({
  deckDef,
  selectedLocation,
  setSelectedLocation,
  availableSlotNames,
  occupiedCutouts = [],
  theme = 'default',
  isThermocycler = false,
  showTooltipOnDisabled = false,
}: DeckLocationSelectProps): ReactElement {
  // Holds an unavailable area while the pointer is over it, otherwise null.
  const [hoveredArea, setHoveredArea] = useState<AddressableArea | null>(null);
  const robotType = deckDef.robot.model;
  // The fixed trash is let in by its id, so that it can be shown and chosen even where it does not
  // count as a slot name.
  const areas = deckDef.locations.addressableAreas.filter(
    ({ id }) => isValidSlotName(id, deckDef) || id === 'fixedTrash',
  );

  function drawSlot(area: AddressableArea): ReactElement | null {
    const location = { slotName: area.id };
    // A missing list means that every slot is available, but an empty list makes none available.
    const isAvailable = availableSlotNames?.includes(area.id) ?? true;
    const isSelected = selectedLocation.slotName === area.id;
    const { available, selected } = SLOT_COLORS[theme];
    // Availability outranks selection: a selected slot that is missing from the list turns grey30,
    // though it still gets its mark below.
    const chosenColor = isSelected ? selected : available;
    const color = isAvailable ? chosenColor : COLORS.grey30;

    // The selected thermocycler is one plate over both slots, so A1 is left out to avoid a second
    // shape beneath it. The plate has no handlers; until B1 is selected, it is drawn as an
    // ordinary slot that can be chosen.
    if (isThermocycler && area.id === 'A1') return null;
    if (isThermocycler && area.id === 'B1' && isSelected)
      return <SelectedThermocycler color={color} area={area} />;

    // Undefined if the slot is unavailable or the caller passed no setter. The spread below then
    // adds nothing, so the slot has no button role, focus or handlers. A selected slot stays a
    // button, and choosing it again calls the setter with the same location.
    const choose = isAvailable && setSelectedLocation ? () => setSelectedLocation(location) : undefined;
    const control = {
      cursor: choose && !isSelected ? 'pointer' : 'default',
      ...(choose && {
        role: 'button',
        tabIndex: 0,
        'aria-label': area.displayName,
        'aria-pressed': isSelected,
        onClick: choose,
        onKeyDown: (event: KeyboardEvent) => {
          // An SVG element with the button role gets no key handling from the browser, so Space
          // and Enter are handled here. Preventing the default keeps Space from scrolling the
          // page.
          if (event.key !== ' ' && event.key !== 'Enter') return;
          event.preventDefault();
          choose();
        },
      }),
    };
    return (
      <>
        {robotType === QM3_ROBOT_TYPE ? (
          <SingleSlotFixture
            cutoutId={ZEVO_SLOT_TO_CUTOUT[area.id]!}
            deckDefinition={deckDef}
            fixtureBaseColor={color}
            onMouseEnter={() => setHoveredArea(isAvailable ? null : area)}
            onMouseLeave={() => setHoveredArea(null)}
            {...control}
          />
        ) : (
          <LegacyDeckSlotLocation
            robotType={robotType}
            slotName={area.id}
            slotBaseColor={color}
            {...control}
          />
        )}
        {isSelected && <SelectedMark area={area} deckDef={deckDef} />}
      </>
    );
  }

  // Later children are painted over earlier ones, so the tooltip comes last, and visible overflow
  // lets it reach beyond the map. The older deck's layers lie over the slots and must ignore the
  // pointer, or they would catch the clicks.
  return (
    <RobotCoordinateSpace viewBox={formatViewBox(getDeckViewBox(deckDef))} overflow="visible">
      {areas.map(area => (
        <Fragment key={area.id}>{drawSlot(area)}</Fragment>
      ))}
      {robotType === QM2_ROBOT_TYPE && (
        <g pointerEvents="none">
          <LegacyDeckLayers robotType={robotType} layerBlocklist={HIDDEN_LEGACY_LAYERS} />
        </g>
      )}
      <SlotLabels robotType={robotType} />
      {showTooltipOnDisabled && hoveredArea && (
        <UnavailableTooltip area={hoveredArea} deckDef={deckDef} occupiedCutouts={occupiedCutouts} />
      )}
    </RobotCoordinateSpace>
  );
}

function SelectedMark({ area, deckDef }: { area: AddressableArea; deckDef: DeckDefinition }) {
  const { t } = useTranslation('shared');
  const position = getPositionFromSlotId(area.id, deckDef);
  if (!position) return null;
  // The trash takes a fixed size in place of its bounding box.
  const { xDimension, yDimension } =
    area.id === 'fixedTrash' ? { xDimension: 172.86, yDimension: 165.86 } : area.boundingBox;
  const isZevo = deckDef.robot.model === QM3_ROBOT_TYPE;
  // Subtracting the area's offset moves the mark from the slot's origin to that of its cutout
  // fixture. The mark ignores the pointer so that clicks and hovering still reach the slot
  // beneath.
  return (
    <RobotCoordsForeignDiv
      x={position[0] - area.offsetFromCutoutFixture[0]}
      y={position[1] - area.offsetFromCutoutFixture[1]}
      width={xDimension}
      height={yDimension}
      outerProps={{ pointerEvents: 'none' }}
      innerDivProps={{ height: '100%', transform: UPRIGHT }}
    >
      <div
        className={styles.selected_slot}
        style={
          isZevo
            ? { fontSize: '1.75rem', lineHeight: '2.25rem' }
            : { fontSize: '1.375rem', lineHeight: '1.75rem' }
        }
      >
        {t('selected')}
      </div>
    </RobotCoordsForeignDiv>
  );
}

function SelectedThermocycler({ color, area }: { color: string; area: AddressableArea }) {
  const { t } = useTranslation('shared');
  // The position is fixed for B1, the one slot this is drawn for: the text box spans y from 214 to
  // 496.
  return (
    <>
      <SlotBase d={THERMOCYCLER_PLATE} fill={color} />
      <RobotCoordsForeignDiv
        x={-50}
        y={214}
        width={area.boundingBox.xDimension}
        height={282}
        innerDivProps={{ height: '100%', transform: UPRIGHT }}
      >
        <div className={styles.selected_slot} style={{ fontSize: '1.5rem' }}>
          <Icon name="check-circle" size="1.5rem" color={COLORS.white} flexShrink={0} />
          {t('selected')}
        </div>
      </RobotCoordsForeignDiv>
    </>
  );
}

function UnavailableTooltip({
  area,
  deckDef,
  occupiedCutouts,
}: {
  area: AddressableArea;
  deckDef: DeckDefinition;
  occupiedCutouts: readonly CutoutConfig[];
}) {
  const { t } = useTranslation(['module_wizard_flows', 'deck_configuration']);
  const position: Coordinates | null = getPositionFromSlotId(area.id, deckDef);
  if (!position) return null;
  // Matches by slot: cutoutA3 is looked up as A3, and the first match names the fixture. No match
  // leaves this undefined, which selects the general text.
  const fixtureId = occupiedCutouts.find(
    ({ cutoutId }) => ZEVO_CUTOUT_TO_SLOT[cutoutId] === area.id,
  )?.cutoutFixtureId;
  const isInBackRow = area.id.startsWith('A');
  // The box starts 10 units behind the slot's rear edge: a slot at y 100 with a depth of 86 puts
  // it at 196. It begins 20 units left of the slot, or 50 for A3.
  return (
    <RobotCoordsForeignDiv
      x={position[0] - (area.id === 'A3' ? 50 : 20)}
      y={position[1] + area.boundingBox.yDimension + 10}
      width={isInBackRow ? '25rem' : '20rem'}
      height="10rem"
      outerProps={{ pointerEvents: 'none' }}
      innerDivProps={{ height: '100%', transform: UPRIGHT }}
    >
      <div className={styles.slot_tooltip_place}>
        <div className={styles.slot_tooltip} role="tooltip">
          {fixtureId == null
            ? t('slot_unavailable')
            : t('location_occupied', { fixture: getFixtureNameInSentence(t, fixtureId) })}
        </div>
      </div>
    </RobotCoordsForeignDiv>
  );
}

/** The map for callers that only want to know what the user chose. */
export function useSelectDeckLocation(
  robotType: RobotType,
  theme?: DeckLocationSelectTheme,
): { DeckLocationSelect: ReactElement; selectedLocation: SlotLocation } {
  const deckDef = useMemo(() => getDeckDefFromRobotType(robotType), [robotType]);
  // Starts at the first area of the deck definition, which must therefore list at least one.
  const [selectedLocation, setSelectedLocation] = useState<SlotLocation>({
    slotName: deckDef.locations.addressableAreas[0]!.id,
  });
  // An omitted `theme` is passed on as undefined, so the map's own default applies.
  return {
    DeckLocationSelect: (
      <DeckLocationSelect
        deckDef={deckDef}
        selectedLocation={selectedLocation}
        setSelectedLocation={setSelectedLocation}
        theme={theme}
      />
    ),
    selectedLocation,
  };
}
