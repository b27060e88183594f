/*
 * Draws the deck as it stands after one step, inside a card with a heading and the step number.
 * The robot state and the chosen slot come in as props, while the hovered slot is kept here; both
 * are handed to the layers through one context value. The layers are stacked by their order in the
 * markup, since SVG paints later elements over earlier ones: fixtures, modules, empty slots,
 * labware, then the summaries and slot labels. The older robot gets its own base layers and fixed
 * trash in place of the fixtures.
 */
import { type ReactElement, useMemo, useState } from 'react';
import { LegacyDeckLayers } from '#components/deck/LegacyDeckLayers.tsx';
import { LegacyFixedTrash } from '#components/deck/LegacyFixedTrash.tsx';
import { SlotLabels } from '#components/deck/SlotLabels.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { RobotCoordinateSpaceWithRef } from '#components/space/RobotCoordinateSpaceWithRef.tsx';
import { formatViewBox, getDeckViewBox } from '#components/space/view-box.ts';
import { COLORS } from '#components/styles/tokens.ts';
import { QM2_ROBOT_TYPE, type RobotType } from '#definitions/constants.ts';
import { getDeckDefFromRobotType } from '#definitions/deck/lookups.ts';
import type { Liquid, RunTimeCommand } from '#definitions/protocol/types.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import type { InvariantContext, RobotState } from '#renderer/step-generation/robot-state/types.ts';
import { DeckViewFixtures, TrashCommandSummary } from './DeckViewFixtures.tsx';
import { DeckViewLabware } from './DeckViewLabware.tsx';
import { DeckViewModuleCommandSummaries, DeckViewModules } from './DeckViewModules.tsx';
import { DeckViewSlots } from './DeckViewSlots.tsx';
import styles from './deck-view.module.css';
import { DeckViewContext, type DeckViewData } from './deck-view-context.ts';
import type { LabwareDetailsById } from './labware-details.ts';

/** Room for the fourth column and for stackers. */
const DECK_VIEW_EXTRA_WIDTH = 260;

/**
 * These cutouts are drawn as staging areas for every protocol, except for the one that a waste
 * chute takes.
 */
const STAGING_AREA_CUTOUTS = ['cutoutA3', 'cutoutB3', 'cutoutC3', 'cutoutD3'];

/**
 * The fixed trash is among the layers left out because LegacyFixedTrash draws it separately.
 */
const QM2_DECK_LAYER_BLOCKLIST = [
  'calibrationMarkings',
  'fixedBase',
  'doorStops',
  'metalFrame',
  'removalHandle',
  'removableDeckOutline',
  'screwHoles',
  'fixedTrash',
];

export interface DeckViewProps {
  robotType: RobotType;
  invariantContext: InvariantContext;
  robotState: RobotState;
  labwareDetails: LabwareDetailsById;
  liquids: readonly Liquid[];
  /** The step after which the deck is shown. */
  command: RunTimeCommand | undefined;
  /** From 0. */
  stepNumber: number;
  /**
   * Null while no slot is chosen. The setter accepts only an id, so nothing drawn here can clear
   * the choice.
   */
  selectedSlot: string | null;
  setSelectedSlot: (slotId: string) => void;
}

/** The deck after a step. Slots can be chosen. */
export function DeckView({ liquids, stepNumber, ...props }: DeckViewProps): ReactElement {
  const { t } = useTranslation('protocol_visualization');
  const { robotType, invariantContext } = props;
  // One value serves the whole deck, so entering another slot replaces the previous hover. It
  // stays local because nothing outside the drawing is told of it.
  const [hoveredSlot, setHoveredSlot] = useState<string | null>(null);
  const deck = getDeckDefFromRobotType(robotType);
  const hasWasteChute = Object.keys(invariantContext.wasteChuteEntities).length > 0;
  // A liquid with a missing or empty color gets the default blue. The memo keeps the same map
  // until the list of liquids itself is replaced.
  const colorByLiquid = useMemo(
    () => Object.fromEntries(liquids.map(({ id, displayColor }) => [id, displayColor || COLORS.blue50])),
    [liquids],
  );
  // Built anew on each render, so a change of hover or of any prop reaches every component that
  // reads the context. With a waste chute, the staging cutouts shrink from four to three: A3, B3
  // and C3.
  const data: DeckViewData = {
    ...props,
    deck,
    colorByLiquid,
    stagingAreaCutoutIds: STAGING_AREA_CUTOUTS.filter(id => !(hasWasteChute && id === 'cutoutD3')),
    hoveredSlot,
    setHoveredSlot,
  };
  // The view grows to the right only: x stays, and a width of 600 becomes 860.
  const { x, y, width, height } = getDeckViewBox(deck);
  return (
    <section className={styles.card}>
      <header className={styles.header}>
        <StyledText desktopStyle="bodyDefaultSemiBold">{t('deck_view')}</StyledText>
        <StyledText desktopStyle="bodyDefaultRegular" className={styles.number}>
          {t('step', { number: stepNumber })}
        </StyledText>
      </header>
      <div className={styles.drawing}>
        <DeckViewContext value={data}>
          <RobotCoordinateSpaceWithRef
            zoomed
            viewBox={formatViewBox({ x, y, width: width + DECK_VIEW_EXTRA_WIDTH, height })}
          >
            {() => (
              <>
                {robotType === QM2_ROBOT_TYPE ? (
                  <>
                    <LegacyDeckLayers robotType={robotType} layerBlocklist={QM2_DECK_LAYER_BLOCKLIST} />
                    <LegacyFixedTrash />
                  </>
                ) : (
                  <DeckViewFixtures />
                )}
                <DeckViewModules />
                <DeckViewSlots />
                <DeckViewLabware />
                <TrashCommandSummary />
                <DeckViewModuleCommandSummaries />
                <SlotLabels robotType={robotType} show4thColumn hasWasteChute={hasWasteChute} />
              </>
            )}
          </RobotCoordinateSpaceWithRef>
        </DeckViewContext>
      </div>
    </section>
  );
}
