/*
 * Turns a protocol's analysis into the modules and labware that stand on the deck at the start,
 * and draws them. The commands are read into stacks by location, and for each stack the labware
 * seen from above is looked up with its lid and well colours. That result is kept between renders,
 * while the frames that follow the pointer are added afterwards on each render. Depending on the
 * props, a stack also gets a name, a button around it, or a transparent area that takes the press.
 */
import { memo, type ReactElement, type ReactNode, useMemo, useState } from 'react';
import { QM3_ROBOT_TYPE, THERMOCYCLER_MODULE_V1, ZEVO_STACKER_MODULE_TYPE } from '#definitions/constants.ts';
import { getDeckDefFromRobotType, getDeckLayerNames } from '#definitions/deck/lookups.ts';
import { getRequiredDeckConfig } from '#definitions/deck-config/deck-configuration.ts';
import { getSchema2CornerOffsetFromSlot } from '#definitions/geometry/labware-offsets.ts';
import { getLabwareDimensions } from '#definitions/geometry/labware-size.ts';
import type { LabwareDefinition } from '#definitions/labware/types.ts';
import { getModuleDefinition, getModuleType } from '#definitions/modules/helpers.ts';
import { getLabwareLiquidVolumesByLiquid, getLabwareWellColors } from '#definitions/protocol/liquids.ts';
import { getAllLabwareDefinitionsByUri } from '#definitions/protocol/load-commands.ts';
import {
  getFirstLabwareInStack,
  getLabwareStacks,
  getModuleStacks,
  type LabwareStackItem,
  type StackItem,
} from '#definitions/protocol/stacks.ts';
import { getLabwareStacksByLocation } from '#definitions/protocol/starting-stacks.ts';
import type { ProtocolAnalysis } from '#definitions/protocol/types.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { LabwareRender } from '../labware/LabwareRender.tsx';
import { useLatestCallback } from '../labware/useLatestCallback.ts';
import type { WellFill } from '../labware/well-types.ts';
import { AlignToModuleChildSlot } from '../space/AlignToModuleChildSlot.tsx';
import { CenterLabwareInSlot } from '../space/CenterLabwareInSlot.tsx';
import { BaseDeck, type BaseDeckProps } from './BaseDeck.tsx';
import type { LabwareOnDeckItem, ModuleOnDeckItem } from './deck-items.ts';
import { LabwareInfoOverlay } from './LabwareInfoOverlay.tsx';
import { STACKER_LABWARE_X_OFFSET } from './ModuleOnDeck.tsx';
import { StackButton } from './StackButton.tsx';

export interface ProtocolDeckProps {
  protocolAnalysis?: ProtocolAnalysis | null;
  /**
   * Spread last onto the deck, so anything given here replaces what was derived from the analysis,
   * and a given svgProps replaces the whole object, role and label included.
   */
  baseDeckProps?: Partial<BaseDeckProps>;
  showLabwareLabels?: boolean;
  /**
   * Lets users press each stack, and marks those of several labware. The location is a key of the stacks. Without
   * labels a frame tells what can be pressed.
   */
  onStackClick?: (location: string, stack: StackItem[]) => void;
}

/** The deck with which a protocol starts. There is none to show while its analysis is missing or has failed. */
export const ProtocolDeck = memo(function ProtocolDeck({
  protocolAnalysis,
  baseDeckProps,
  showLabwareLabels = false,
  onStackClick,
}: ProtocolDeckProps): ReactElement | null {
  const { t } = useTranslation('protocol_setup');
  // The labware whose button the pointer is on, or null. It is kept by labware and not by
  // location, because the frames are matched by labware id.
  const [hoveredId, setHoveredId] = useState<string | null>(null);
  const handleStackClick = useLatestCallback(onStackClick);
  // Reading the commands is the costly part, so it depends on the analysis, the labels and the
  // click handler but not on the hovered labware. An analysis with even one error counts as failed
  // and gives null.
  const deck = useMemo(
    () =>
      protocolAnalysis == null || protocolAnalysis.errors.length > 0
        ? null
        : readStartingDeck(protocolAnalysis, {
            showLabels: showLabwareLabels,
            onStackClick: handleStackClick,
            onHover: setHoveredId,
          }),
    [protocolAnalysis, showLabwareLabels, handleStackClick],
  );
  // With labels, just the hovered stack is framed. Without them, and with a click handler, all are
  // framed from the start.
  const areAllFramed = onStackClick !== undefined && !showLabwareLabels;
  // Modules without labware have no id. The check for undefined keeps them from being framed when
  // all others are.
  const isFramed = (labwareId: string | undefined) =>
    labwareId !== undefined && (areAllFramed || labwareId === hoveredId);
  return (
    deck && (
      <BaseDeck
        {...deck}
        modulesOnDeck={deck.modulesOnDeck.map(item => ({
          ...item,
          highlightLabware: isFramed(item.labwareId),
        }))}
        labwareOnDeck={deck.labwareOnDeck.map(item => ({
          ...item,
          highlight: isFramed(item.labwareId),
        }))}
        deckLayerBlocklist={getDeckLayerNames(deck.robotType)}
        // Whoever adds something to the drawing may let users press it.
        svgProps={{
          role: baseDeckProps || onStackClick ? 'group' : 'img',
          'aria-label': t('protocol_deck_map'),
        }}
        {...baseDeckProps}
      />
    )
  );
});

/** The items also tell which labware the user sees on top. */
type DeckModule = ModuleOnDeckItem & { labwareId?: string };
/**
 * Here the id is required, since a stack without a known labware is left out of the list.
 */
type DeckLabware = LabwareOnDeckItem & { labwareId: string };

interface StartingDeck extends Pick<BaseDeckProps, 'robotType' | 'deckConfig'> {
  modulesOnDeck: DeckModule[];
  labwareOnDeck: DeckLabware[];
}

interface StackOptions {
  showLabels: boolean;
  onStackClick: ProtocolDeckProps['onStackClick'];
  onHover: (labwareId: string | null) => void;
}

/**
 * Collects the deck's content in one pass, outside the component, so that it depends on nothing
 * but its arguments. The lookups for definitions and volumes are built once and shared by all
 * stacks.
 */
function readStartingDeck(
  analysis: ProtocolAnalysis,
  { showLabels, onStackClick, onHover }: StackOptions,
): StartingDeck {
  // The lists may be absent from an analysis and then count as empty. An absent robot type is
  // taken as QM3.
  const { commands, labware = [], modules = [], liquids = [], robotType = QM3_ROBOT_TYPE } = analysis;
  const stacks = getLabwareStacksByLocation(commands, labware, modules);
  const definitions = getAllLabwareDefinitionsByUri(commands);
  const volumes = getLabwareLiquidVolumesByLiquid(commands);
  const deckId = getDeckDefFromRobotType(robotType).qmId;

  // Reduces a stack to what is seen of it. The result is null if the stack holds no labware or if
  // its definition does not occur in the commands, and the callers must handle that.
  const readTop = (items: readonly StackItem[]): TopLabware | null => {
    const item = getFirstLabwareInStack(items);
    const definition = item && definitions[item.definitionUri];
    if (!item || !definition) return null;
    // The lid is found by its display name among all definitions, and the first one that bears it
    // is taken. Without a match the labware is drawn with no lid.
    const lid = Object.values(definitions).find(
      ({ metadata }) => metadata.displayName === item.lidDisplayName,
    );
    return {
      item,
      definition,
      lid,
      wellFill: getLabwareWellColors(item.labwareId, liquids, volumes, commands),
    };
  };

  // Wraps the content in a button if there is a click handler and returns it unchanged otherwise.
  // The button is named by location and labware, such as "A1+B1 Samples". Leaving it resets the
  // hovered id to null, which removes the frame.
  const makePressable = (
    location: string,
    stack: StackItem[],
    { item }: TopLabware,
    children: ReactNode,
  ): ReactNode =>
    onStackClick ? (
      <StackButton
        name={`${location} ${item.displayName}`}
        onClick={() => onStackClick(location, stack)}
        onHover={isHovered => onHover(isHovered ? item.labwareId : null)}
      >
        {children}
      </StackButton>
    ) : (
      children
    );

  // Modules and plain labware are drawn from separate lists, both taken from the same stacks.
  // Their keys serve as the location handed to the click handler.
  return {
    robotType,
    deckConfig: getRequiredDeckConfig(analysis),
    modulesOnDeck: Object.entries(getModuleStacks(stacks)).map(
      ([location, { allItemsInStack, moduleInStack }]) => {
        // The location key can name several slots, such as "A1+B1" for a thermocycler. The drawing
        // needs the one slot in which the module was loaded, so that is taken from the module
        // itself.
        const { moduleModel, moduleSlotName } = moduleInStack;
        // Null for an empty module, which is still drawn, but without labware, name or button.
        const top = readTop(allItemsInStack);
        // The stack includes the module, so it takes more than two items to count as several
        // labware: a module with one plate has 2 and gets no mark, with two plates 3. The nested
        // list holds the top labware and then its lid, not the whole stack, and the order matters
        // because the well colours go to the first entry.
        return {
          moduleModel,
          moduleLocation: { slotName: moduleSlotName },
          labwareId: top?.item.labwareId,
          innerProps:
            onStackClick && moduleModel === THERMOCYCLER_MODULE_V1 ? { lidMotorState: 'open' } : undefined,
          stacked: onStackClick && top !== null && allItemsInStack.length > 2,
          nestedLabwareDefsBottomToTop: top ? [top.definition, ...(top.lid ? [top.lid] : [])] : [],
          nestedLabwareWellFill: top?.wellFill,
          moduleChildren: (showLabels || onStackClick) && top && (
            <AlignToModuleChildSlot
              deckId={deckId}
              slotId={moduleSlotName}
              moduleDefinition={getModuleDefinition(moduleModel)}
            >
              {makePressable(
                location,
                allItemsInStack,
                top,
                <LabwareCover
                  {...top}
                  hasName={showLabels}
                  showLiquid={onStackClick !== undefined}
                  xOffset={
                    getModuleType(moduleModel) === ZEVO_STACKER_MODULE_TYPE ? STACKER_LABWARE_X_OFFSET : 0
                  }
                />,
              )}
            </AlignToModuleChildSlot>
          ),
        } satisfies DeckModule;
      },
    ),
    labwareOnDeck: Object.entries(getLabwareStacks(stacks)).flatMap(([slotName, items]) => {
      // No module is part of these stacks, so two items already make several labware, where a
      // stack on a module needs three.
      const top = readTop(items);
      // An empty list makes flatMap drop the slot, so a stack without a known labware leaves no
      // gap in the result.
      if (!top) return [];
      return {
        labwareLocation: { slotName },
        labwareId: top.item.labwareId,
        stacked: onStackClick && items.length > 1,
        definition: top.definition,
        wellFill: top.wellFill,
        labwareChildren: (
          <>
            {top.lid && (
              <CenterLabwareInSlot definition={top.lid}>
                <LabwareRender definition={top.lid} positioningMode="passThrough" />
              </CenterLabwareInSlot>
            )}
            {(showLabels || onStackClick) &&
              makePressable(
                slotName,
                items,
                top,
                <LabwareCover {...top} hasName={showLabels} showLiquid={onStackClick !== undefined} />,
              )}
          </>
        ),
      } satisfies DeckLabware;
    }),
  };
}

/** What is seen of a stack from above. */
interface TopLabware {
  item: LabwareStackItem;
  definition: LabwareDefinition;
  /**
   * Undefined if the labware has no lid, or if no definition carries the lid's name.
   */
  lid: LabwareDefinition | undefined;
  /**
   * The colours by well. An object without keys means that the labware holds no liquid to show.
   */
  wellFill: WellFill;
}

/** What lies over a labware: its name, or only what a press meets. */
function LabwareCover({
  item,
  definition,
  wellFill,
  hasName,
  showLiquid,
  xOffset = 0,
}: TopLabware & { hasName: boolean; showLiquid: boolean; xOffset?: number }): ReactElement {
  // Without a name there is still a rectangle over the labware's outline. Its fill is transparent
  // and not "none", because by default SVG shapes without a fill do not react to the pointer
  // inside, and the press would go past the button.
  if (!hasName) {
    // The corner is given relative to the slot, so labware larger or smaller than the slot is
    // still covered exactly. The offset then follows labware that a stacker holds further to the
    // right.
    const { x, y } = getSchema2CornerOffsetFromSlot(definition);
    const { xDimension, yDimension } = getLabwareDimensions(definition);
    return <rect x={x + xOffset} y={y} width={xDimension} height={yDimension} fill="transparent" />;
  }
  // The liquid mark needs both a click handler and at least one coloured well. On a deck that
  // cannot be pressed, labware with liquid is named without the mark.
  return (
    <LabwareInfoOverlay
      definition={definition}
      labwareId={item.labwareId}
      displayName={item.displayName}
      definitionName={item.definitionName}
      labwareHasLiquid={showLiquid && Object.keys(wellFill).length > 0}
      xOffset={xOffset}
    />
  );
}
