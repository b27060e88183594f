/*
 * Decides what a slot holds and puts the matching views together. It looks up the module, the
 * uppermost labware and any place for waste independently of each other, since a slot can have
 * more than one of them; with none, it says that the slot is empty. Labware goes to one of the two
 * labware views and the module's state to ModuleContainer. The slot's own label is added here only
 * where no labware view brings it.
 */
import { type ReactElement, useMemo } from 'react';
import { RobotInfoLabel } from '#components/deck-labels/RobotInfoLabel.tsx';
import { MODULE_ICON_NAME_BY_TYPE } from '#components/icons/ModuleIcon.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { QM3_ROBOT_TYPE, ZEVO_STACKER_MODULE_TYPE } from '#definitions/constants.ts';
import {
  getDeckDefFromRobotType,
  getModuleAddressableAreas,
  getSlotNameFromCutoutId,
} from '#definitions/deck/lookups.ts';
import type { Liquid, ProtocolAnalysis, RunTimeCommand } from '#definitions/protocol/types.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import {
  getStackInSlot,
  HOPPER_AREA_TO_SLOT,
  toDisplaySlot,
} from '#renderer/step-generation/robot-state/stacks.ts';
import type {
  FixtureEntity,
  InvariantContext,
  RobotState,
} from '#renderer/step-generation/robot-state/types.ts';
import { getLabwareDetails } from '../deck/labware-details.ts';
import { LabwareSlot, TipPickupSlot } from './LabwareSlot.tsx';
import { ModuleContainer } from './ModuleContainer.tsx';
import styles from './viewer.module.css';

export interface SlotDetailsProps {
  slotId: string;
  robotState: RobotState;
  invariantContext: InvariantContext;
  analysis: ProtocolAnalysis;
  liquids: readonly Liquid[];
  /** The step after which the slot is shown. */
  command: RunTimeCommand | undefined;
}

/** Everything that stands in a slot: labware, a place to throw things away, a module. */
export function SlotDetails(props: SlotDetailsProps): ReactElement {
  const { slotId, robotState, invariantContext, analysis, liquids, command } = props;
  const { t } = useTranslation('protocol_visualization');
  const labwareDetails = useMemo(
    () => getLabwareDetails(analysis, invariantContext),
    [analysis, invariantContext],
  );
  const moduleId = findModuleId(props);
  const stack = getStackInSlot(robotState.labware, slotId);
  // The stack includes the slot itself, so a single entry means that nothing stands there. If the
  // first entry is no labware, the lookup in labwareDetails finds nothing and labware stays
  // undefined.
  const labwareId = stack.length > 1 ? stack[0] : undefined;
  const labware = labwareDetails[labwareId ?? ''];
  // A hopper is asked for by its area but labelled by its slot: hopperD4 becomes D4.
  const displaySlot = toDisplaySlot(HOPPER_AREA_TO_SLOT[slotId] ?? slotId);

  // Fixtures are placed by cutout, not by slot, so the location has to be translated before it can
  // be compared.
  const isIn = (entities: Record<string, FixtureEntity>) =>
    Object.values(entities).some(({ location }) => getSlotNameFromCutoutId(location) === slotId);
  const isWasteChute = isIn(invariantContext.wasteChuteEntities);
  // The fixed trash is recognized by its slot id alone, without an entity. A waste chute counts as
  // disposal too but keeps its own label.
  const hasDisposal = isWasteChute || slotId === 'fixedTrash' || isIn(invariantContext.trashBinEntities);

  // All three have to be missing: a module without labware still gets its card.
  if (moduleId === undefined && labware === undefined && !hasDisposal) {
    return (
      <div className={styles.page}>
        <div className={styles.labels}>
          <RobotInfoLabel deckLabel={displaySlot} />
        </div>
        <div className={styles.empty}>
          <StyledText desktopStyle="bodyDefaultRegular">{t('slot_empty')}</StyledText>
        </div>
      </div>
    );
  }
  // Both views take the same props, so the choice comes down to the component. Without labware the
  // choice has no effect, as neither is rendered.
  const LabwareView = labware?.definition.parameters.isTiprack ? TipPickupSlot : LabwareSlot;
  return (
    <div className={styles.page}>
      {labwareId !== undefined && labware && (
        <LabwareView {...{ labwareId, labwareDetails, robotState, invariantContext, liquids, command }} />
      )}
      {hasDisposal && (
        <div className={styles.labels}>
          <RobotInfoLabel deckLabel={isWasteChute ? t('waste_chute') : t('trash')} />
        </div>
      )}
      {moduleId !== undefined && (
        <>
          {labware === undefined && (
            <div className={styles.labels}>
              <RobotInfoLabel deckLabel={displaySlot} />
              <RobotInfoLabel
                iconName={MODULE_ICON_NAME_BY_TYPE[invariantContext.moduleEntities[moduleId]!.type]}
              />
            </div>
          )}
          <ModuleContainer
            model={invariantContext.moduleEntities[moduleId]!.model}
            moduleState={robotState.modules[moduleId]!.moduleState}
            isDock={toDisplaySlot(slotId) !== slotId}
          />
        </>
      )}
    </div>
  );
}

/**
 * The module in the slot, else one that reaches there: the vacuum module's dock lies beside it. A stacker's shuttle
 * only passes through its neighbour.
 */
function findModuleId({
  slotId,
  robotState: { modules },
  invariantContext: { moduleEntities },
  analysis: { robotType = QM3_ROBOT_TYPE },
}: SlotDetailsProps): string | undefined {
  const slot = HOPPER_AREA_TO_SLOT[slotId] ?? slotId;
  // Modules without an entity are left out here. A found id therefore exists in both records, on
  // which the unchecked lookups in SlotDetails rely.
  const known = Object.entries(modules).filter(([id]) => moduleEntities[id]);
  const deck = getDeckDefFromRobotType(robotType);
  // The order matters: a module standing in the slot wins over one that merely reaches into it,
  // whatever their order in the state.
  const found =
    known.find(([, placement]) => placement.slot === slot) ??
    known.find(([id, placement]) => {
      // The reach is compared with slotId as it was asked for, not with the translated slot,
      // because the result consists of addressable areas.
      const { type, model } = moduleEntities[id]!;
      return (
        type !== ZEVO_STACKER_MODULE_TYPE &&
        getModuleAddressableAreas(model, placement.slot, deck).includes(slotId)
      );
    });
  return found?.[0];
}
