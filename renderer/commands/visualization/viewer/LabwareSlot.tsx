/*
 * Describes the labware of one slot: LabwareSlot draws labware with its liquids and whatever
 * carries it, TipPickupSlot a rack with its remaining tips. Both take names and definitions from
 * labwareDetails and the place from the labware's stack in robotState, which runs down to the slot
 * as its last entry. LabwareSlot first derives from that stack what to draw, how many to count and
 * which modules lie beneath, then renders from those values. Neither component keeps state.
 */
import type { ReactElement } from 'react';
import { Tag } from '#components/choices/Tag.tsx';
import { RobotInfoLabel } from '#components/deck-labels/RobotInfoLabel.tsx';
import { MODULE_ICON_NAME_BY_TYPE } from '#components/icons/ModuleIcon.tsx';
import { Divider } from '#components/primitives/Divider.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { VACUUM_MODULE_TYPE } from '#definitions/constants.ts';
import { VACUUM_DOCK_AREA } from '#definitions/deck/constants.ts';
import type { LabwareDefinition } from '#definitions/labware/types.ts';
import { getLabwareDefURI } from '#definitions/labware/uri.ts';
import { getModuleDisplayName } from '#definitions/modules/helpers.ts';
import type { Liquid, RunTimeCommand } from '#definitions/protocol/types.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { HOPPER, toDisplaySlot } from '#renderer/step-generation/robot-state/stacks.ts';
import type {
  InvariantContext,
  ModuleEntity,
  RobotState,
} from '#renderer/step-generation/robot-state/types.ts';
import type { LabwareDetailsById } from '../deck/labware-details.ts';
import { getPipettesByUse } from '../pipettes-by-use.ts';
import { LabwareDrawing, TiprackDrawing } from '../step-detail/labware-drawings.tsx';
import styles from './viewer.module.css';

/**
 * The labware has to be present in both labwareDetails and robotState.labware: the components read
 * the two without a check.
 */
export interface LabwareSlotProps {
  /** The uppermost labware of the slot. */
  labwareId: string;
  labwareDetails: LabwareDetailsById;
  robotState: RobotState;
  invariantContext: InvariantContext;
  liquids: readonly Liquid[];
  /** The step after which it is shown. */
  command: RunTimeCommand | undefined;
}

/** A labware with its liquids, and what it stands on. Through a lid the labware below is seen. */
export function LabwareSlot(props: LabwareSlotProps): ReactElement {
  const { labwareId, labwareDetails, robotState, liquids, command } = props;
  const { t } = useTranslation(['protocol_visualization', 'protocol_setup']);
  const { definition: topDefinition } = labwareDetails[labwareId]!;
  const stack = robotState.labware[labwareId]!.stack;
  // What is left can be labware, modules, deck areas, the hopper marker and the slot itself, so
  // each use below filters it for the kind it needs.
  const below = stack.filter(id => id !== labwareId);
  // An id counts as labware only if it has both a state and details. The Set keeps a repeated id
  // from being counted or listed twice.
  const labwareBelow = [...new Set(below)].filter(id => robotState.labware[id] && labwareDetails[id]);

  const isCovered = isLid(topDefinition);
  // The first labware beneath that is no lid itself, so several lids on one plate still lead to
  // the plate.
  const carrier = labwareBelow.find(id => !isLid(labwareDetails[id]!.definition));
  // A carrier without wells has nothing to show through the lid; then the lid itself is drawn.
  const hasWells = carrier !== undefined && Object.keys(labwareDetails[carrier]!.definition.wells).length > 0;
  const shownId = isCovered && hasWells ? carrier : labwareId;
  const { definition } = labwareDetails[shownId]!;
  // The name given to the uppermost labware wins; a lid without one borrows that of the plate
  // drawn in its place.
  const nickName = labwareDetails[labwareId]!.nickName ?? labwareDetails[shownId]!.nickName;

  const baseSlot = stack.at(-1) ?? '';
  const isInHopper = stack.includes(HOPPER);
  // Null means "not in a hopper", which differs from a hopper that holds 0: only null falls
  // through to counting the stack.
  const hopperCount = isInHopper ? getHopperCount(robotState, baseSlot) : null;
  const topUri = getLabwareDefURI(topDefinition);
  const isAlike = (id: string) => getLabwareDefURI(labwareDetails[id]!.definition) === topUri;
  // Outside a hopper, labware of the same definition is counted, the uppermost included: three
  // equal plates give 1 + 2 = 3. One lid on a plate gives 1 + 0 = 1, since the plate has another
  // URI.
  const quantity = hopperCount ?? 1 + labwareBelow.filter(isAlike).length;
  // In a hopper the count alone can make a stack, even if the labware's own stack lists nothing
  // beneath it.
  const isStacked = labwareBelow.length > 0 || (hopperCount ?? 0) > 1;
  // The labware that is neither drawn nor part of the quantity gets a line of its own, so nothing
  // in the stack goes unmentioned.
  const others = labwareBelow.filter(id => id !== shownId && !isAlike(id));
  const modules = getModulesBelow(props, below);
  // The pipette that uses the uppermost labware at this step supplies the well to highlight.
  // Without a match the empty array leaves pipette undefined, and no well is selected.
  const [, pipette] =
    getPipettesByUse(robotState, command).find(([, { entityId }]) => entityId === labwareId) ?? [];
  return (
    <>
      <div className={styles.labels}>
        <RobotInfoLabel
          deckLabel={isInHopper ? t('stacker_slot', { slot: baseSlot }) : toDisplaySlot(baseSlot)}
        />
        {modules.map(({ id, type }) => (
          <RobotInfoLabel key={id} iconName={MODULE_ICON_NAME_BY_TYPE[type]} />
        ))}
        {isStacked && <RobotInfoLabel iconName="stacked" />}
      </div>
      <div className={styles.heading}>
        <div>
          {modules.map(({ id, model }) => (
            <StyledText key={id} desktopStyle="bodyDefaultSemiBold">
              {getModuleDisplayName(model)}
            </StyledText>
          ))}
          {nickName && <StyledText desktopStyle="bodyDefaultSemiBold">{nickName}</StyledText>}
          <StyledText desktopStyle="bodyDefaultRegular" className={styles.secondary}>
            {definition.metadata.displayName}
          </StyledText>
          {isCovered && shownId !== labwareId && (
            <StyledText desktopStyle="bodyDefaultRegular" className={styles.secondary}>
              {t('protocol_setup:with_lid', { lidDisplayName: topDefinition.metadata.displayName })}
            </StyledText>
          )}
        </div>
        {isStacked && <Tag type="default" text={t('quantity', { quantity })} shrinkToContent />}
      </div>
      {others.map(id => (
        <div key={id}>
          <Divider width="100%" />
          <StyledText desktopStyle="bodyDefaultRegular">
            {labwareDetails[id]!.definition.metadata.displayName}
          </StyledText>
        </div>
      ))}
      <div className={styles.drawing}>
        <LabwareDrawing
          labwareId={shownId}
          definition={definition}
          robotState={robotState}
          liquids={liquids}
          selectedWell={pipette?.wellName}
        />
        {isStacked && (
          <div className={styles.stacked}>
            <RobotInfoLabel highlight iconName="stacked" height="1rem" svgSize="0.875rem" />
          </div>
        )}
      </div>
      {isStacked && (
        <StyledText desktopStyle="captionRegular" className={styles.caption}>
          {t('top_labware_in_stack')}
        </StyledText>
      )}
    </>
  );
}

/** A rack with the tips that are left. */
export function TipPickupSlot({ labwareId, labwareDetails, robotState }: LabwareSlotProps): ReactElement {
  // The nickname is optional and its line is left out without one; the definition's display name
  // is shown in either case.
  const { definition, nickName } = labwareDetails[labwareId]!;
  return (
    <>
      <div className={styles.labels}>
        <RobotInfoLabel deckLabel={toDisplaySlot(robotState.labware[labwareId]!.stack.at(-1) ?? '')} />
      </div>
      <div>
        {nickName && <StyledText desktopStyle="bodyDefaultSemiBold">{nickName}</StyledText>}
        <StyledText desktopStyle="bodyDefaultRegular" className={styles.secondary}>
          {definition.metadata.displayName}
        </StyledText>
      </div>
      <TiprackDrawing labwareId={labwareId} definition={definition} robotState={robotState} />
    </>
  );
}

/**
 * A definition that lists no roles is treated as ordinary labware.
 */
function isLid({ allowedRoles = [] }: LabwareDefinition): boolean {
  return allowedRoles.includes('lid');
}

/**
 * Gives 0 where the slot has no module, the module is no stacker, or the hopper's content isn't
 * known, so the caller gets a number in every case.
 */
function getHopperCount({ modules }: RobotState, slot: string): number {
  const state = Object.values(modules).find(placement => placement.slot === slot)?.moduleState;
  return state?.type === 'zevoStackerModuleType' ? (state.labwareInHopper?.length ?? 0) : 0;
}

/**
 * Ids without a module entity vanish in flatMap, which leaves the modules in stack order. Labware
 * on the vacuum dock has no module in its stack although it belongs to one, so there the vacuum
 * modules of the whole protocol are taken instead.
 */
function getModulesBelow(
  { invariantContext: { moduleEntities } }: LabwareSlotProps,
  below: readonly string[],
): ModuleEntity[] {
  const modules = below.flatMap(id => moduleEntities[id] ?? []);
  return modules.length === 0 && below.includes(VACUUM_DOCK_AREA)
    ? Object.values(moduleEntities).filter(({ type }) => type === VACUUM_MODULE_TYPE)
    : modules;
}
