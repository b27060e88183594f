/*
 * Composes the drawing of a robot's deck from layers: the deck itself, then modules, labware,
 * badges and the caller's children. The configuration is sorted into groups of fixtures, and these
 * together with the module types decide whether column 4 is labelled and how far the view extends.
 * The older robot takes a separate branch with its own layers and fixed trash, without slot labels
 * or configurable fixtures. Modules and labware are drawn the same way for both.
 */
import { type ComponentProps, type CSSProperties, type ReactElement, type ReactNode, useMemo } from 'react';
import { ABSORBANCE_READER_TYPE, QM2_ROBOT_TYPE, type RobotType } from '#definitions/constants.ts';
import { WASTE_CHUTE_FIXTURES } from '#definitions/deck/constants.ts';
import { getDeckDefFromRobotType } from '#definitions/deck/lookups.ts';
import { getModuleType } from '#definitions/modules/helpers.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { RobotCoordinateSpace } from '../space/RobotCoordinateSpace.tsx';
import { formatViewBox, getDeckViewBox } from '../space/view-box.ts';
import { COLORS } from '../styles/tokens.ts';
import { DeckFixtures } from './DeckFixtures.tsx';
import type { LabwareOnDeckItem, ModuleOnDeckItem } from './deck-items.ts';
import { type DrawnCutout, groupFixtures } from './fixture-groups.ts';
import { LabwareOnDeck, LabwareStackedBadge } from './LabwareOnDeck.tsx';
import { LegacyDeckLayers } from './LegacyDeckLayers.tsx';
import { LegacyFixedTrash } from './LegacyFixedTrash.tsx';
import { ModuleOnDeck, ModuleStackedBadge, reachesOverColumn4 } from './ModuleOnDeck.tsx';
import { SlotLabels } from './SlotLabels.tsx';

/** Room for the part of a stacker that stands beside the deck. */
const STACKER_VIEWBOX_EXTRA_WIDTH = 220;

const ROOM_FOR_LABEL_BELOW_WASTE_CHUTE = 14;

/**
 * One shared array, so that the default prop is the same object on each render.
 */
const NO_LAYERS: readonly string[] = [];

export interface BaseDeckProps {
  robotType: RobotType;
  /**
   * The grouping is memoized on this array's identity, so pass a new array for a change instead of
   * altering the old one.
   */
  deckConfig: readonly DrawnCutout[];
  modulesOnDeck?: readonly ModuleOnDeckItem[];
  labwareOnDeck?: readonly LabwareOnDeckItem[];
  /**
   * The three fills colour the fixtures and modules. The older robot's layers don't receive them.
   */
  lightFill?: string;
  mediumFill?: string;
  darkFill?: string;
  /** Layers of the older robot's deck to leave out. */
  deckLayerBlocklist?: readonly string[];
  /** Shows the area behind slot A1. */
  showExpansion?: boolean;
  /**
   * Concerns the newer robot's labels. Switching them off also gives up the extra room below a
   * waste chute.
   */
  showSlotLabels?: boolean;
  /**
   * Spread last, so it can replace the view box, role or label worked out here. A style in it
   * replaces the whole style object, including --deck-width.
   */
  svgProps?: ComponentProps<'svg'>;
  /** Drawn over everything else. */
  children?: ReactNode;
}

/** A robot's whole deck with what stands on it. */
export function BaseDeck({
  robotType,
  deckConfig,
  modulesOnDeck = [],
  labwareOnDeck = [],
  lightFill = COLORS.grey30,
  mediumFill = COLORS.grey50,
  darkFill = COLORS.grey60,
  deckLayerBlocklist = NO_LAYERS,
  showExpansion = true,
  showSlotLabels = true,
  svgProps,
  children,
}: BaseDeckProps): ReactElement {
  const { t } = useTranslation('protocol_setup');
  const deck = getDeckDefFromRobotType(robotType);
  const groups = useMemo(() => groupFixtures(deckConfig), [deckConfig]);
  const colors = { lightFill, mediumFill, darkFill };

  const moduleTypes = modulesOnDeck.map(({ moduleModel }) => getModuleType(moduleModel));
  const hasWideModule = moduleTypes.some(reachesOverColumn4);
  // Any of three things brings in column 4: a module that reaches over it, an absorbance reader,
  // or a fixture group that extends there. An empty configuration with a stacker among the modules
  // is therefore enough.
  const hasColumn4 =
    hasWideModule ||
    moduleTypes.includes(ABSORBANCE_READER_TYPE) ||
    [groups.stagingArea, groups.stacker, groups.wasteChuteWithStagingArea].some(group => group.length > 0);
  const hasWasteChute = deckConfig.some(({ cutoutFixtureId }) =>
    WASTE_CHUTE_FIXTURES.includes(cutoutFixtureId ?? ''),
  );
  const { x, y, width, height } = getDeckViewBox(deck);
  // Widens the view to the right, as x stays the same.
  const extraWidth = hasWideModule ? STACKER_VIEWBOX_EXTRA_WIDTH : 0;
  const drawnWidth = width + extraWidth;
  // Taken from y and added to the height, so the far edge doesn't move: y -76.59 and height 581.74
  // become -90.59 and 595.74, and both pairs end at 505.15.
  const extraFront = hasWasteChute && showSlotLabels ? ROOM_FOR_LABEL_BELOW_WASTE_CHUTE : 0;

  // The order of the children is the order of painting. Badges get passes of their own after all
  // modules and labware, since a badge drawn along with its item could be covered by the next one.
  return (
    <RobotCoordinateSpace
      viewBox={formatViewBox({
        x,
        y: y - extraFront,
        width: drawnWidth,
        height: height + extraFront,
      })}
      role="group"
      aria-label={t('deck_map')}
      style={{ '--deck-width': drawnWidth } as CSSProperties}
      {...svgProps}
    >
      {robotType === QM2_ROBOT_TYPE ? (
        <>
          <LegacyDeckLayers robotType={robotType} layerBlocklist={deckLayerBlocklist} />
          <LegacyFixedTrash />
        </>
      ) : (
        <>
          {showSlotLabels && (
            <SlotLabels robotType={robotType} show4thColumn={hasColumn4} hasWasteChute={hasWasteChute} />
          )}
          <DeckFixtures groups={groups} showExpansion={showExpansion} {...colors} />
        </>
      )}
      {sortByReach(modulesOnDeck).map(item => (
        <ModuleOnDeck
          key={`${item.moduleModel} ${item.moduleLocation.slotName}`}
          item={item}
          deck={deck}
          colors={colors}
          wasteChuteCutouts={groups.stackerWithWasteChute}
        />
      ))}
      {labwareOnDeck.map((item, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: several may share a slot and a definition
        <LabwareOnDeck key={index} item={item} deck={deck} />
      ))}
      {modulesOnDeck
        .filter(({ stacked }) => stacked)
        .map(item => (
          <ModuleStackedBadge
            key={`${item.moduleModel} ${item.moduleLocation.slotName}`}
            item={item}
            deck={deck}
          />
        ))}
      {labwareOnDeck
        .filter(({ stacked }) => stacked)
        .map((item, index) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: as above
          <LabwareStackedBadge key={index} item={item} deck={deck} />
        ))}
      {children}
    </RobotCoordinateSpace>
  );
}

/** The widest first, so that no neighbour disappears under them. */
function sortByReach(modules: readonly ModuleOnDeckItem[]): ModuleOnDeckItem[] {
  // Two filters keep the given order within each half and leave the caller's array untouched. A
  // heater-shaker, a stacker and a magnetic block come out as stacker, heater-shaker, magnetic
  // block.
  const isWide = ({ moduleModel }: ModuleOnDeckItem) => reachesOverColumn4(getModuleType(moduleModel));
  return [...modules.filter(isWide), ...modules.filter(item => !isWide(item))];
}
