/*
 * Shows a deck on which one labware travels from its initial to its final location. Both locations
 * are resolved to points through the stack the labware would stand on, and an end that is not on
 * the deck gets a substitute point in front of it. The two points become a move, from which the
 * animation derives a style sheet and the styles for deck, labware and splash. The move also
 * serves as the key of the deck, so a changed move mounts the drawing again.
 */
import { type ComponentProps, type ReactElement, useId } from 'react';
import { QM2_ROBOT_TYPE, type RobotType } from '#definitions/constants.ts';
import { getDeckDefFromRobotType } from '#definitions/deck/lookups.ts';
import type { DeckDefinition } from '#definitions/deck/types.ts';
import { getLabwareBoundingBox } from '#definitions/geometry/labware-size.ts';
import { computeLabwarePosition } from '#definitions/geometry/labware-stacks.ts';
import { ORIGIN_POINT, type Point } from '#definitions/geometry/point.ts';
import type { LabwareDefinition } from '#definitions/labware/types.ts';
import type { LabwareLocation, LoadedLabware, LoadedModule } from '#definitions/protocol/types.ts';
import { LabwareRender } from '../labware/LabwareRender.tsx';
import { AlignSplashToLabware } from '../space/AlignSplashToLabware.tsx';
import { COLORS } from '../styles/tokens.ts';
import { BaseDeck, type BaseDeckProps } from './BaseDeck.tsx';
import { getLabwareStackLocation } from './labware-stack.ts';
import { animateMove } from './move-animation.ts';

/**
 * The space between the front of the deck and the back edge of a labware that waits off the deck.
 */
const OFF_DECK_LABWARE_GAP = 10;

/** Three short strokes at one corner of the labware, three at the opposite one. */
const SPLASH_PATH =
  'M158.027 111.537L154.651 108.186M145.875 113L145.875 109.253M161 99.3038L156.864 99.3038M11.9733 10.461L15.3495 13.8128M24.1255 9L24.1254 12.747M9 22.6962L13.1357 22.6962';

export interface MoveLabwareOnDeckProps
  extends Pick<BaseDeckProps, 'deckConfig' | 'modulesOnDeck' | 'labwareOnDeck'>,
    Omit<ComponentProps<'svg'>, 'children'> {
  /**
   * Selects the deck definition used for the positions and is passed on to the drawn deck, so the
   * two agree.
   */
  robotType: RobotType;
  movedLabwareDef: LabwareDefinition;
  initialLabwareLocation: LabwareLocation;
  finalLabwareLocation: LabwareLocation;
  loadedLabware: readonly LoadedLabware[];
  loadedModules: readonly LoadedModule[];
  labwareDefinitions: readonly LabwareDefinition[];
}

/** Shows over and over how the user shall move a labware. */
export function MoveLabwareOnDeck({
  robotType,
  movedLabwareDef,
  initialLabwareLocation,
  finalLabwareLocation,
  loadedLabware,
  loadedModules,
  labwareDefinitions,
  deckConfig,
  modulesOnDeck,
  labwareOnDeck,
  style,
  ...svgProps
}: MoveLabwareOnDeckProps): ReactElement {
  // Differs for each mounted instance, so two of these drawings on one page give the animation
  // different ids.
  const id = useId();
  const deck = getDeckDefFromRobotType(robotType);
  // Finds the point where the moved labware would stand, including what other labware and modules
  // lie beneath it. Null means that the location has no point on the deck.
  const findPosition = (location: LabwareLocation): Point | null => {
    const stack = getLabwareStackLocation({
      deckDef: deck,
      targetLabwareDef: movedLabwareDef,
      targetLabwareLocation: location,
      loadedModules,
      otherLoadedLabware: loadedLabware,
      otherLabwareDefinitions: labwareDefinitions,
    });
    // A string instead of a stack describes a location without a place on the deck, for which
    // there is nothing to compute.
    return typeof stack === 'string' ? null : computeLabwarePosition(stack);
  };
  const start = findPosition(initialLabwareLocation);
  const end = findPosition(finalLabwareLocation);
  // Takes x from whichever end is on the deck, the start first, so the labware moves straight in
  // or out. If neither end is there, the origin stands in and the labware does not travel at all.
  const offDeck = getOffDeckPosition(deck, movedLabwareDef, start ?? end ?? ORIGIN_POINT);
  // The splash is tied to the real points, not to the substitutes: a move from off the deck has
  // one at its end but not at its start.
  const move = {
    from: start ?? offDeck,
    to: end ?? offDeck,
    hasSplashAtStart: start != null,
    hasSplashAtEnd: end != null,
  };
  const animation = animateMove(id, move);

  // The caller's style is spread after that of the animation, so a property set in both takes the
  // caller's value. The labware and its splash share one group and thus move together.
  return (
    <BaseDeck
      // Another move begins anew, with the deck still hidden.
      key={JSON.stringify(move)}
      deckConfig={deckConfig}
      robotType={robotType}
      modulesOnDeck={modulesOnDeck}
      labwareOnDeck={labwareOnDeck}
      deckLayerBlocklist={robotType === QM2_ROBOT_TYPE ? ['fixedTrash'] : undefined}
      svgProps={{ style: { ...animation.deck, ...style }, ...svgProps }}
    >
      <style>{animation.rules}</style>
      <g style={animation.labware}>
        <LabwareRender definition={movedLabwareDef} positioningMode="passThrough" highlight />
        <g style={animation.splash}>
          <AlignSplashToLabware labwareDefinition={movedLabwareDef}>
            <path
              d={SPLASH_PATH}
              stroke={COLORS.blue50}
              strokeWidth="3.57"
              strokeLinecap="round"
              transform="scale(.97, -1) translate(-19, -104)"
            />
          </AlignSplashToLabware>
        </g>
      </g>
    </BaseDeck>
  );
}

/** In front of the deck, out of sight, and straight below the other end of the way. */
function getOffDeckPosition(deck: DeckDefinition, labware: LabwareDefinition, otherEnd: Point): Point {
  const { maxY } = getLabwareBoundingBox(labware);
  // Puts the back edge of the labware, at y + maxY, one labware depth plus the gap in front of the
  // deck. With the deck's corner at y 0 and a maxY of 85, y becomes 0 - 95 - 85 = -180 and the
  // back edge lies at -95. The other coordinates are those of the other end.
  return { ...otherEnd, y: deck.cornerOffsetFromOrigin[1] - (maxY + OFF_DECK_LABWARE_GAP) - maxY };
}
