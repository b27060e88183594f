/*
 * Turns a deck configuration into clickable tiles on a drawing of the deck. The configuration is
 * first spread into entries of one addressable area each; entries of the known kinds become
 * fixture tiles, free slots become empty ones. The editing rules decide for each tile whether it
 * gets a click handler, and a tile without one can't be used. Clicks go straight to the caller,
 * which has to pass a new configuration for the drawing to change.
 */
import { type ReactElement, type ReactNode, useMemo } from 'react';
import { QM3_ROBOT_TYPE } from '#definitions/constants.ts';
import { addFakeStagingToDeck, getSlotDisplayNameForArea } from '#definitions/deck/lookups.ts';
import { qm3StandardDeck } from '#definitions/deck/qm3-standard.ts';
import type { AreaType, CutoutConfig } from '#definitions/deck/types.ts';
import {
  deckConfigToAddressableAreas,
  filterConfigByAreaType,
} from '#definitions/deck-config/deck-configuration.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { SlotLabels } from '../deck/SlotLabels.tsx';
import { RobotCoordinateSpace } from '../space/RobotCoordinateSpace.tsx';
import { formatViewBox, getDeckViewBox } from '../space/view-box.ts';
import {
  canAdd,
  canRemove,
  type EditingRules,
  getTileText,
  isTileSelected,
  placeTile,
  STATIC_TILE,
  TILE_KINDS,
  type TileKind,
} from './tile-kinds.ts';
import { EmptyTile, FixtureTile } from './tiles.tsx';
import { useFocusedTile } from './useFocusedTile.ts';

/**
 * Made once for the module. It serves to sort entries by area type, including the fakeStagingSlot
 * areas; the view box is measured on the plain deck.
 */
const DECK = addFakeStagingToDeck(qm3StandardDeck);
const EMPTY_AREA_TYPES: readonly AreaType[] = ['slot', 'fakeStagingSlot'];

export interface DeckConfiguratorProps extends Partial<EditingRules> {
  deckConfig: readonly CutoutConfig[];
  /**
   * Gets the free area but no fixture, since what to put there is still to be chosen.
   */
  handleClickAdd: (cutoutId: string, addressableAreaId: string) => void;
  /**
   * The area tells apart tiles of one fixture: a stacker with a waste chute in D3 calls this with
   * the same fixture id from both tiles.
   */
  handleClickRemove: (cutoutId: string, cutoutFixtureId: string, addressableAreaId: string) => void;
  /** Labelled tiles that can't be edited. */
  additionalStaticFixtures?: readonly { location: string; label: string }[];
  selectedCutoutId?: string;
  height?: string;
  children?: ReactNode;
}

/** What stands in the newer robot's deck, to be changed by the user. */
export function DeckConfigurator({
  deckConfig,
  handleClickAdd,
  handleClickRemove,
  additionalStaticFixtures = [],
  selectedCutoutId,
  editableCutoutIds = deckConfig.map(({ cutoutId }) => cutoutId),
  height = '455px',
  moduleModel,
  children,
}: DeckConfiguratorProps): ReactElement {
  const { t } = useTranslation('deck_configuration');
  // The memo matters beyond speed: useFocusedTile runs its effect whenever this array is a new
  // one. Built anew on each render, it would move the focus without any change to the deck.
  const entries = useMemo(() => deckConfigToAddressableAreas(deckConfig), [deckConfig]);
  const rules = { editableCutoutIds, moduleModel };
  const focusedTile = useFocusedTile(entries);

  // The key order of TILE_KINDS is the painting order, because SVG draws later elements over
  // earlier ones. For a stacker with a waste chute, the waste chute's tile therefore comes first
  // and the stacker's lies above it.
  const fixtureTiles = (Object.entries(TILE_KINDS) as [AreaType, TileKind][]).flatMap(([areaType, kind]) =>
    filterConfigByAreaType(entries, DECK, areaType).map(entry => {
      const { cutoutId, cutoutFixtureId, addressableAreaId } = entry;
      return (
        <FixtureTile
          key={addressableAreaId}
          place={placeTile(kind, cutoutId, addressableAreaId)}
          label={t(getTileText(kind, entry))}
          slot={getSlotDisplayNameForArea(addressableAreaId)}
          onRemove={
            canRemove(kind, entry, rules)
              ? () => handleClickRemove(cutoutId, cutoutFixtureId, addressableAreaId)
              : undefined
          }
          isSelected={isTileSelected(areaType, cutoutId, selectedCutoutId)}
          testId={kind.hasAreaAsTestId ? addressableAreaId : undefined}
        />
      );
    }),
  );
  // Free slots of both types go through the same rules. A refused one keeps its tile, but without
  // a handler.
  const emptyTiles = EMPTY_AREA_TYPES.flatMap(areaType =>
    filterConfigByAreaType(entries, DECK, areaType),
  ).map(entry => (
    <EmptyTile
      key={entry.addressableAreaId}
      entry={entry}
      onAdd={canAdd(entry, rules) ? () => handleClickAdd(entry.cutoutId, entry.addressableAreaId) : undefined}
    />
  ));

  // The focus handlers sit on the drawing and not on the tiles: React's focus events bubble, so
  // one pair serves whichever tile is focused and outlives the tiles that get replaced.
  return (
    <RobotCoordinateSpace
      {...focusedTile}
      height={height}
      viewBox={formatViewBox(getDeckViewBox(qm3StandardDeck))}
    >
      {emptyTiles}
      {fixtureTiles}
      {additionalStaticFixtures.map(({ location, label }) => (
        <FixtureTile key={location} place={placeTile(STATIC_TILE, location)} label={label} />
      ))}
      <SlotLabels robotType={QM3_ROBOT_TYPE} show4thColumn />
      {children}
    </RobotCoordinateSpace>
  );
}
