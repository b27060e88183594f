/*
 * Draws the plates, trash bins and waste chute of the newer deck, and separately the label that
 * tells what a step throws away. Both parts read the deck view context and ask the same helper
 * which trash the current command uses. The plates take their color from the labware and trash in
 * use. The label is its own component so that DeckView can paint it after the labware, and it also
 * covers the fixed trash of the older deck.
 */
import type { ReactElement } from 'react';
import { SingleSlotFixture } from '#components/deck/SingleSlotFixture.tsx';
import { StagingAreaFixture } from '#components/deck/StagingAreaFixture.tsx';
import { WasteChute, WasteChuteFixture } from '#components/deck/WasteChute.tsx';
import { ZevoTrash } from '#components/deck/ZevoTrash.tsx';
import { getCommandTypeSummary } from '#components/deck-labels/command-type-summary.ts';
import { DeckLabelSet } from '#components/deck-labels/DeckLabelSet.tsx';
import { COLORS } from '#components/styles/tokens.ts';
import { QM3_ROBOT_TYPE, ZEVO_STACKER_MODULE_TYPE } from '#definitions/constants.ts';
import {
  getAddressableAreaFromSlotId,
  getPositionFromSlotId,
  getSlotNameFromCutoutId,
  isValidSlotName,
} from '#definitions/deck/lookups.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { findTrashInUse, getIsActiveLayerVisible } from './active-layers.ts';
import { QM2_FIXED_TRASH_X_SHIFT } from './DeckSlotHighlight.tsx';
import { useDeckView } from './deck-view-context.ts';

/**
 * Taken from the y of the fixed trash when the label is placed on the older deck.
 */
const QM2_FIXED_TRASH_LABEL_DROP = 28;

/** The plates of the newer deck. Those that the step uses stand out. */
export function DeckViewFixtures(): ReactElement {
  const { deck, robotType, robotState, invariantContext, stagingAreaCutoutIds, command, setSelectedSlot } =
    useDeckView();
  const { labware, modules, pipettes } = robotState;
  const { trashBinEntities, wasteChuteEntities } = invariantContext;
  // Bins and chutes are searched as one record here, since both are lit in the same way by
  // comparing ids.
  const trashInUse = findTrashInUse({ ...trashBinEntities, ...wasteChuteEntities }, pipettes, command);

  // The last entry of a stack is the deck slot, even when a module lies between: ['plate',
  // 'module', 'C1'] gives 'C1'. An empty stack gives undefined, which matches no plate.
  const activeSlots = Object.entries(labware)
    .filter(([labwareId]) => getIsActiveLayerVisible(labwareId, pipettes, command))
    .map(([, { stack }]) => stack.at(-1));
  const placements = Object.values(modules);
  // A thermocycler is placed in one slot but lights a second plate. Placed in B1 with its labware
  // in use, it lights B1 through the slot itself and A1 through this flag.
  const isUnderThermocycler = placements.some(
    ({ slot, moduleState }) => moduleState.type === 'thermocyclerModuleType' && activeSlots.includes(slot),
  );
  // A stacker placed in D4 is turned into D3, the slot whose ordinary plate must then be left out.
  // A name without a 4 stays as it is.
  const stackerSlots = placements
    .filter(({ moduleState }) => moduleState.type === ZEVO_STACKER_MODULE_TYPE)
    .map(({ slot }) => slot.replace('4', '3'));
  // Staging cutouts are skipped because they get a fixture of their own below: C3 becomes
  // 'cutoutC3', which is in that list. Bins and the chute aren't filtered out; they come later in
  // the markup and so paint over what lies at their cutout.
  const plates = deck.locations.addressableAreas
    .map(({ id }) => id)
    .filter(
      id =>
        isValidSlotName(id, deck) &&
        !stagingAreaCutoutIds.includes(`cutout${id}`) &&
        !stackerSlots.includes(id),
    );

  // Only the base color depends on use. The rest is shared, so that plates, staging areas and bins
  // match.
  const getLooks = (isActive: boolean) => ({
    deckDefinition: deck,
    fixtureBaseColor: isActive ? COLORS.purple35 : COLORS.grey35,
    slotClipColor: COLORS.grey60,
  });
  return (
    <>
      {plates.map(slot => (
        <SingleSlotFixture
          key={slot}
          cutoutId={`cutout${slot}`}
          showExpansion
          {...getLooks(activeSlots.includes(slot) || (slot === 'A1' && isUnderThermocycler))}
        />
      ))}
      {stagingAreaCutoutIds.map(cutoutId => (
        <StagingAreaFixture key={cutoutId} cutoutId={cutoutId} {...getLooks(false)} />
      ))}
      {Object.values(trashBinEntities).map(({ id, location }) => (
        <g key={id}>
          <SingleSlotFixture cutoutId={location} {...getLooks(trashInUse?.id === id)} />
          <ZevoTrash
            robotType={robotType}
            trashCutoutId={location}
            trashIconColor={COLORS.grey30}
            backgroundColor={COLORS.grey50}
            onClick={() => setSelectedSlot(getSlotNameFromCutoutId(location))}
          />
        </g>
      ))}
      {Object.values(wasteChuteEntities).map(({ id, location }) => (
        <WasteChuteFixture
          key={id}
          cutoutId={location}
          deckDefinition={deck}
          fixtureBaseColor={trashInUse?.id === id ? COLORS.purple35 : COLORS.grey35}
        />
      ))}
    </>
  );
}

/** Says over a trash bin or the waste chute what the step throws away. */
export function TrashCommandSummary(): ReactElement | null {
  const { t } = useTranslation();
  const { deck, robotType, robotState, invariantContext, command } = useDeckView();
  const { trashBinEntities, wasteChuteEntities } = invariantContext;
  // Bins and chutes are searched apart here, because each result is drawn by a different
  // component.
  const bin = findTrashInUse(trashBinEntities, robotState.pipettes, command);
  const chute = findTrashInUse(wasteChuteEntities, robotState.pipettes, command);
  // Without a command there is no text to show. The check comes after the hooks, which must run in
  // the same order on every render.
  if (command === undefined) return null;
  const text = getCommandTypeSummary(command.commandType, t);
  const tagInfo = [{ text, isSelected: true, isZoomed: false }];
  // The chute wins if both searches find something, so at most one label is drawn.
  if (chute) return <WasteChute showHighlight tagInfo={tagInfo} />;
  if (!bin) return null;
  if (robotType === QM3_ROBOT_TYPE) {
    return <ZevoTrash robotType={robotType} trashCutoutId={bin.location} showHighlight tagInfo={tagInfo} />;
  }
  // The size comes from the slot of the bin's cutout, but the place from the fixedTrash area. If
  // either lookup fails, no label is drawn.
  const area = getAddressableAreaFromSlotId(getSlotNameFromCutoutId(bin.location), deck);
  const position = getPositionFromSlotId('fixedTrash', deck);
  if (!area || !position) return null;
  return (
    <DeckLabelSet
      x={position[0] - QM2_FIXED_TRASH_X_SHIFT}
      y={position[1] - QM2_FIXED_TRASH_LABEL_DROP}
      width={area.boundingBox.xDimension}
      height={area.boundingBox.yDimension}
      deckLabels={tagInfo}
    />
  );
}
