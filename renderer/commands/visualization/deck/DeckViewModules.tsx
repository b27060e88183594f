/*
 * Draws each module with the uppermost labware on it and a highlight over it, and separately the
 * summary of a command that names a module. Both exported components build their items from the
 * same context, joining each placement in the robot state with its entity and its position on the
 * deck. The state of a module is translated into the props its drawing understands. Stackers and
 * thermocyclers depart from the common path: the first are chosen through their hopper, the second
 * hide their labware under a closed lid.
 */
import type { ReactElement } from 'react';
import { Module, type ModuleInnerProps } from '#components/modules/Module.tsx';
import { CenterLabwareInModuleChildSlot } from '#components/space/CenterLabwareInModuleChildSlot.tsx';
import { THERMOCYCLER_MODULE_TYPE, ZEVO_STACKER_MODULE_TYPE } from '#definitions/constants.ts';
import { getPositionFromSlotId } from '#definitions/deck/lookups.ts';
import type { Coordinates } from '#definitions/deck/types.ts';
import { warn } from '#definitions/log.ts';
import { getModuleDefinition, inferModuleOrientationFromX } from '#definitions/modules/helpers.ts';
import type { ModuleState } from '#renderer/step-generation/robot-state/module-state.ts';
import { VACUUM_DOCK_MARKER } from '#renderer/step-generation/robot-state/stacks.ts';
import type {
  ModuleEntity,
  ModulePlacement,
  RobotState,
} from '#renderer/step-generation/robot-state/types.ts';
import { getIsActiveLayerVisible } from './active-layers.ts';
import { LabwareCommandSummary, ModuleCommandSummary } from './command-summaries.tsx';
import { DeckSlotHighlight } from './DeckSlotHighlight.tsx';
import { type DeckViewData, useDeckView } from './deck-view-context.ts';
import { LabwareOnDeck } from './LabwareOnDeck.tsx';
import { getLabwareName } from './labware-details.ts';

/**
 * Applied inside the group that already centers the labware, so it adds to that centering.
 */
const STACKER_LABWARE_X_OFFSET = 17;
/** From a stacker's slot to its hopper, which stands beside the deck. */
const STACKER_HOPPER_X_OFFSET = 178;

/**
 * Exists only for modules whose entity and position were both found, so drawing code needs no
 * further checks.
 */
interface ModuleItem {
  entity: ModuleEntity;
  placement: ModulePlacement;
  position: Coordinates;
}

/** The modules in the state in which the step leaves them, with the labware that they carry. */
export function DeckViewModules(): ReactElement {
  const data = useDeckView();
  return (
    <>
      {getModuleItems(data).map(item => (
        <ModuleWithLabware key={item.entity.id} {...item} />
      ))}
    </>
  );
}

/** Above all else, so that no labware hides them. */
export function DeckViewModuleCommandSummaries(): ReactElement {
  const data = useDeckView();
  const { command } = data;
  // The cast is there because not every command has a module id. Without one the comparison below
  // matches no entity, so nothing is drawn; a match in turn proves that the command exists.
  const named = command?.params as { moduleId?: string } | undefined;
  return (
    <>
      {getModuleItems(data)
        .filter(({ entity }) => entity.id === named?.moduleId)
        .map(({ entity: { id, model }, placement: { slot }, position }) => (
          <ModuleCommandSummary
            key={id}
            model={model}
            slot={slot}
            position={position}
            commandType={command!.commandType}
          />
        ))}
    </>
  );
}

function ModuleWithLabware({ entity, placement, position }: ModuleItem): ReactElement {
  const { deck, robotState, labwareDetails, command } = useDeckView();
  const { id, type, model } = entity;
  const { slot, moduleState } = placement;
  const definition = getModuleDefinition(model);
  const isStacker = type === ZEVO_STACKER_MODULE_TYPE;
  const isThermocycler = type === THERMOCYCLER_MODULE_TYPE;
  // Only this one is drawn, even if the stack holds an adapter and more beneath it.
  const labwareId = getTopLabwareOnModule(id, robotState.labware);
  const labware = labwareDetails[labwareId ?? ''];
  const innerProps = getModuleVizInnerProps(moduleState);
  const isLabwareInUse = getIsActiveLayerVisible(labwareId, robotState.pipettes, command);
  // The module counts as active if the step uses its labware or the module itself; the second call
  // passes the module id and no labware. For modules other than stackers, being active hides the
  // labware's name.
  const isActive = isLabwareInUse || getIsActiveLayerVisible(undefined, robotState.pipettes, command, id);
  // Labware on a thermocycler is drawn only with the lid open. Its command summary is nested with
  // it, so that disappears as well.
  const isHidden = isThermocycler && innerProps.lidMotorState !== 'open';
  // A stacker names what it holds only while it hands it out.
  const isNameShown = isStacker ? command?.commandType === 'zevoStacker/retrieve' : !isActive;
  // Children are placed relative to the module, so the highlight starts from 0 rather than from
  // the deck position. For a stacker in D4 it moves 178 to the side and carries the id 'hopperD4',
  // which keeps the hopper apart from the slot when chosen.
  return (
    <Module
      def={definition}
      x={position[0]}
      y={position[1]}
      orientation={inferModuleOrientationFromX(position[0])}
      innerProps={innerProps}
      targetDeckId={deck.qmId}
      targetSlotId={slot}
      childrenPositioningMode="passThrough"
    >
      {labwareId !== undefined && labware && !isHidden && (
        <CenterLabwareInModuleChildSlot
          deckId={deck.qmId}
          slotId={slot}
          moduleDefinition={definition}
          labwareDefinition={labware.definition}
        >
          <g transform={isStacker ? `translate(${STACKER_LABWARE_X_OFFSET}, 0)` : undefined}>
            <LabwareOnDeck labwareId={labwareId} />
          </g>
          {isThermocycler && isLabwareInUse && command && (
            <LabwareCommandSummary
              definition={labware.definition}
              position={[0, 0, 0]}
              commandType={command.commandType}
            />
          )}
        </CenterLabwareInModuleChildSlot>
      )}
      <DeckSlotHighlight
        slotId={isStacker ? `hopper${slot}` : slot}
        position={[isStacker ? STACKER_HOPPER_X_OFFSET : 0, 0, 0]}
        contents={[definition.displayName, ...(labware ? [getLabwareName(labware)] : [])].join(', ')}
      >
        {labware && isNameShown && getLabwareName(labware)}
      </DeckSlotHighlight>
    </Module>
  );
}

/**
 * Runs once for the modules and once for their summaries, so a placement that can't be resolved is
 * logged by both and drawn by neither.
 */
function getModuleItems({ robotState: { modules }, invariantContext, deck }: DeckViewData): ModuleItem[] {
  return Object.entries(modules).flatMap(([id, placement]): ModuleItem[] => {
    const entity = invariantContext.moduleEntities[id];
    const position = getPositionFromSlotId(placement.slot, deck);
    if (entity === undefined || position === null) {
      warn(`Could not find slot ${placement.slot} of module ${id}`);
      return [];
    }
    return [{ entity, placement, position }];
  });
}

/** The uppermost labware of the tallest stack. What lies in a vacuum module's dock isn't on the module. */
function getTopLabwareOnModule(moduleId: string, labware: RobotState['labware']): string | undefined {
  // A stack lists the uppermost piece first. With ['adapter', 'module', 'D1'] and ['plate',
  // 'adapter', 'module', 'D1'], the second is longer, so the result is 'plate'. Equal lengths keep
  // the stack met first, and a bare module gives undefined, because the empty starting list has no
  // first entry.
  return Object.values(labware)
    .map(({ stack }) => stack)
    .filter(stack => stack.includes(moduleId) && !stack.includes(VACUUM_DOCK_MARKER))
    .reduce<string[]>((tallest, stack) => (stack.length > tallest.length ? stack : tallest), [])[0];
}

function getModuleVizInnerProps(state: ModuleState): ModuleInnerProps {
  switch (state.type) {
    // A lid counts as open only if the state says so outright; any other value is drawn as closed
    // and hides the labware. The block temperature is passed on only while the current activity is
    // of that kind, and is null otherwise.
    case 'thermocyclerModuleType': {
      const { lidOpen, currentBlockActivity: activity } = state;
      return {
        lidMotorState: lidOpen === true ? 'open' : 'closed',
        blockTargetTemp: activity.type === 'blockTargetTemp' ? activity.blockTargetTemp : null,
      };
    }
    case 'temperatureModuleType':
      return { targetTemperature: state.targetTemperature };
    case 'heaterShakerModuleType':
      return { targetTemp: state.targetTemp };
    // Other modules have no state that changes their drawing here.
    default:
      return {};
  }
}
