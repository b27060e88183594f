import { memo, type ReactElement, useMemo } from 'react';
import { QM3_ROBOT_TYPE, ZEVO_STACKER_MODULE_TYPE } from '#definitions/constants.ts';
import { getDeckDefFromRobotType, getDeckLayerNames } from '#definitions/deck/lookups.ts';
import { getRequiredDeckConfig } from '#definitions/deck-config/deck-configuration.ts';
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
import { LabwareRender } from '../labware/LabwareRender.tsx';
import type { WellFill } from '../labware/well-types.ts';
import { AlignToModuleChildSlot } from '../space/AlignToModuleChildSlot.tsx';
import { CenterLabwareInSlot } from '../space/CenterLabwareInSlot.tsx';
import { BaseDeck, type BaseDeckProps } from './BaseDeck.tsx';
import type { LabwareOnDeckItem, ModuleOnDeckItem } from './deck-items.ts';
import { LabwareInfoOverlay } from './LabwareInfoOverlay.tsx';
import { STACKER_LABWARE_X_OFFSET } from './ModuleOnDeck.tsx';

export interface ProtocolDeckProps {
  protocolAnalysis?: ProtocolAnalysis | null;
  baseDeckProps?: Partial<BaseDeckProps>;
  showLabwareLabels?: boolean;
}

/** The deck with which a protocol starts. There is none to show while its analysis is missing or has failed. */
export const ProtocolDeck = memo(function ProtocolDeck({
  protocolAnalysis,
  baseDeckProps,
  showLabwareLabels = false,
}: ProtocolDeckProps): ReactElement | null {
  const deck = useMemo(
    () =>
      protocolAnalysis == null || protocolAnalysis.errors.length > 0
        ? null
        : readStartingDeck(protocolAnalysis, showLabwareLabels),
    [protocolAnalysis, showLabwareLabels],
  );
  return (
    deck && (
      <BaseDeck
        {...deck}
        deckLayerBlocklist={getDeckLayerNames(deck.robotType)}
        // Whoever adds something to the drawing may let users press it.
        svgProps={{ role: baseDeckProps ? 'group' : 'img', 'aria-label': 'protocol deck map' }}
        {...baseDeckProps}
      />
    )
  );
});

type StartingDeck = Pick<BaseDeckProps, 'robotType' | 'deckConfig' | 'modulesOnDeck' | 'labwareOnDeck'>;

function readStartingDeck(analysis: ProtocolAnalysis, showLabels: boolean): StartingDeck {
  const { commands, labware = [], modules = [], liquids = [], robotType = QM3_ROBOT_TYPE } = analysis;
  const stacks = getLabwareStacksByLocation(commands, labware, modules);
  const definitions = getAllLabwareDefinitionsByUri(commands);
  const volumes = getLabwareLiquidVolumesByLiquid(commands);
  const deckId = getDeckDefFromRobotType(robotType).qmId;

  const readTop = (items: readonly StackItem[]): TopLabware | null => {
    const item = getFirstLabwareInStack(items);
    const definition = item && definitions[item.definitionUri];
    if (!item || !definition) return null;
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

  return {
    robotType,
    deckConfig: getRequiredDeckConfig(analysis),
    modulesOnDeck: Object.values(getModuleStacks(stacks)).map(({ allItemsInStack, moduleInStack }) => {
      const { moduleModel, moduleSlotName } = moduleInStack;
      const top = readTop(allItemsInStack);
      return {
        moduleModel,
        moduleLocation: { slotName: moduleSlotName },
        nestedLabwareDefsBottomToTop: top ? [top.definition, ...(top.lid ? [top.lid] : [])] : [],
        nestedLabwareWellFill: top?.wellFill,
        moduleChildren: showLabels && top && (
          <AlignToModuleChildSlot
            deckId={deckId}
            slotId={moduleSlotName}
            moduleDefinition={getModuleDefinition(moduleModel)}
          >
            <LabwareName
              {...top}
              xOffset={getModuleType(moduleModel) === ZEVO_STACKER_MODULE_TYPE ? STACKER_LABWARE_X_OFFSET : 0}
            />
          </AlignToModuleChildSlot>
        ),
      } satisfies ModuleOnDeckItem;
    }),
    labwareOnDeck: Object.entries(getLabwareStacks(stacks)).flatMap(([slotName, items]) => {
      const top = readTop(items);
      if (!top) return [];
      return {
        labwareLocation: { slotName },
        definition: top.definition,
        wellFill: top.wellFill,
        labwareChildren: (
          <>
            {top.lid && (
              <CenterLabwareInSlot definition={top.lid}>
                <LabwareRender definition={top.lid} positioningMode="passThrough" />
              </CenterLabwareInSlot>
            )}
            {showLabels && <LabwareName {...top} />}
          </>
        ),
      } satisfies LabwareOnDeckItem;
    }),
  };
}

/** What is seen of a stack from above. */
interface TopLabware {
  item: LabwareStackItem;
  definition: LabwareDefinition;
  lid: LabwareDefinition | undefined;
  wellFill: WellFill;
}

function LabwareName({
  item,
  definition,
  xOffset,
}: Pick<TopLabware, 'item' | 'definition'> & { xOffset?: number }): ReactElement {
  return (
    <LabwareInfoOverlay
      definition={definition}
      labwareId={item.labwareId}
      displayName={item.displayName}
      xOffset={xOffset}
    />
  );
}
