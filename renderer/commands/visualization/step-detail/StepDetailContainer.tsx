/*
 * Shows the cards beside the deck for one step: the pipettes, the rack their tips come from, the
 * labware being worked on and, for commands that act inside a well, a side view of that well. The
 * container first decides which rack and labware matter, from the command's parameters or else
 * from where the pipettes stand, and renders a card only when it has details for it. The cards
 * rely on that check and look their details up without testing again. Command and robot state must
 * therefore belong to the same step.
 */
import type { ReactElement, ReactNode } from 'react';
import { Chip } from '#components/choices/Chip.tsx';
import { Tag } from '#components/choices/Tag.tsx';
import { RobotInfoLabel } from '#components/deck-labels/RobotInfoLabel.tsx';
import { MODULE_ICON_NAME_BY_TYPE } from '#components/icons/ModuleIcon.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { usePipetteNameSpecs } from '#core/robots/instrument-names.ts';
import { VACUUM_MODULE_TYPE } from '#definitions/constants.ts';
import { getModuleDisplayName, getPipetteNamesByMount } from '#definitions/modules/helpers.ts';
import { OFF_DECK } from '#definitions/protocol/stacks.ts';
import type { Liquid, PipetteMount, RunTimeCommand } from '#definitions/protocol/types.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { getStackInSlot, toDisplaySlot } from '#renderer/step-generation/robot-state/stacks.ts';
import type { InvariantContext, RobotState } from '#renderer/step-generation/robot-state/types.ts';
import { getLabwareName, type LabwareDetailsById } from '../deck/labware-details.ts';
import { getPipettesByUse } from '../pipettes-by-use.ts';
import { getWellContentsByLabware, getWellFillColors } from '../wells/well-contents.ts';
import { getColorByLiquid, LabwareDrawing, TiprackDrawing } from './labware-drawings.tsx';
import styles from './step-detail.module.css';
import { WellContainer, type WellLocation } from './WellContainer.tsx';

/** These work on a well as a whole, or on none. */
const STEP_DETAIL_WELL_VIEW_EXCLUDED_COMMANDS: readonly string[] = [
  'comment',
  'waitForDuration',
  'waitForResume',
  'waitForTasks',
  'dropTip',
  'pickUpTip',
];

/**
 * Names of pipettes that take up both mounts although they are listed under the left one.
 */
const TWO_MOUNT_PIPETTES: readonly (string | null)[] = ['p1000_96', 'p200_96'];

export interface StepDetailContainerProps {
  commands: readonly RunTimeCommand[];
  robotState: RobotState;
  invariantContext: InvariantContext;
  labwareDetails: LabwareDetailsById;
  /**
   * The step that is shown, while commands holds the whole protocol, from which the mounted
   * pipettes are read.
   */
  command: RunTimeCommand;
  liquids: readonly Liquid[];
}

/** The pipettes, the tip rack and the labware with which a step works. */
export function StepDetailContainer(props: StepDetailContainerProps): ReactElement {
  const { commands, robotState, labwareDetails, command } = props;
  const { left, right } = getPipetteNamesByMount(commands);
  // Requires an empty right mount as well, so the label for both mounts can't appear beside a
  // second pipette card.
  const takesBothMounts = right === null && TWO_MOUNT_PIPETTES.includes(left);
  const { pipetteId } = command.params as { pipetteId?: string };
  // A step without a pipetteId selects neither mount; without the first check, the lookup would
  // run with undefined as key.
  const isSelected = (mount: PipetteMount) =>
    pipetteId !== undefined && robotState.pipettes[pipetteId]?.mount === mount;

  // The pipette in use comes first, but if it has no rack, the search goes on to the other one.
  // The card can thus show the rack of a pipette that this step leaves alone.
  const rackId = getPipettesByUse(robotState, command).find(([, { tiprackId }]) => tiprackId)?.[1].tiprackId;
  // Undefined when the step touches no labware that can be drawn, and then the last card is left
  // out.
  const labwareId = getStepDetailLabwareId(props);
  return (
    <div className={styles.cards}>
      {left !== null && (
        <PipetteContainer
          mount={takesBothMounts ? 'left_right_mount' : 'left_mount'}
          pipetteName={left}
          isSelected={isSelected('left')}
        />
      )}
      {right !== null && (
        <PipetteContainer mount="right_mount" pipetteName={right} isSelected={isSelected('right')} />
      )}
      {rackId !== undefined && labwareDetails[rackId] && <TipPickupContainer {...props} labwareId={rackId} />}
      {labwareId !== undefined && <LabwareContainer {...props} labwareId={labwareId} />}
    </div>
  );
}

/**
 * Gets the display name from the specs of the pipette; while there are none, the card stays and
 * its name is blank.
 */
function PipetteContainer({
  mount,
  pipetteName,
  isSelected,
}: {
  mount: 'left_mount' | 'right_mount' | 'left_right_mount';
  pipetteName: string;
  isSelected: boolean;
}): ReactElement {
  const { t } = useTranslation('protocol_visualization');
  const specs = usePipetteNameSpecs(pipetteName);
  return (
    <Card tag={t('pipette')} labels={<RobotInfoLabel deckLabel={t(mount)} />}>
      <div className={styles.row}>
        <StyledText desktopStyle="captionSemiBold">{specs?.displayName ?? ''}</StyledText>
        {isSelected && <Chip type="success" text={t('active')} chipSize="small" iconName="circle" />}
      </div>
    </Card>
  );
}

function TipPickupContainer({
  labwareId,
  labwareDetails,
  robotState,
}: StepDetailContainerProps & { labwareId: string }): ReactElement {
  const { t } = useTranslation('protocol_visualization');
  // The container renders this card only if the rack has details, which is what makes the
  // assertion hold.
  const { definition } = labwareDetails[labwareId]!;
  // The slot is the last entry of the stack, even when the rack stands on an adapter or module.
  const slot = robotState.labware[labwareId]?.stack.at(-1) ?? '';
  return (
    <Card tag={t('tip_pickup')} labels={<RobotInfoLabel deckLabel={toDisplaySlot(slot)} />}>
      <StyledText desktopStyle="captionSemiBold">{definition.metadata.displayName}</StyledText>
      <TiprackDrawing labwareId={labwareId} definition={definition} robotState={robotState} />
    </Card>
  );
}

/**
 * Renders up to two cards: the side view of the well in use and the labware itself. One
 * selectedWell feeds both, so they can't point at different wells.
 */
function LabwareContainer({
  labwareId,
  labwareDetails,
  robotState,
  invariantContext,
  command,
  liquids,
}: StepDetailContainerProps & { labwareId: string }): ReactElement {
  const { t } = useTranslation('protocol_visualization');
  // Holds because getStepDetailLabwareId returns only ids that have details.
  const details = labwareDetails[labwareId]!;
  const { definition } = details;
  const { labware, liquidState } = robotState;
  const { moduleEntities, pipetteEntities } = invariantContext;
  // A stack runs from the labware down to the slot, and the labware itself is dropped here. From
  // ['plate', 'module', 'D1'], below is ['module', 'D1'] and slot is 'D1'. Labware without a stack
  // yields an empty list.
  const [, ...below] = labware[labwareId]?.stack ?? [];
  const slot = below.at(-1) ?? '';
  // Ids of slots and of other labware have no module entity; the empty array makes flatMap drop
  // them.
  const modulesBelow = below.flatMap(id => moduleEntities[id] ?? []);
  const vacuumModule = modulesBelow.find(({ type }) => type === VACUUM_MODULE_TYPE);

  const params = command.params as { labwareId?: string; wellName?: string; wellLocation?: WellLocation };
  // Only a pipette over this labware counts, since its tip is the one drawn in the well. The order
  // by use decides if both are here.
  const [pipetteId, pipette] =
    getPipettesByUse(robotState, command).find(([, { entityId }]) => entityId === labwareId) ?? [];
  // The command's well belongs to the labware that it names. The card may show another one from
  // the same stack, for which that well name would mean nothing.
  const named = params.labwareId === labwareId ? params.wellName : undefined;
  // In-place commands name no well, so the one under the pipette stands in.
  const wellName = named ?? pipette?.wellName;
  // Checked against the definition because the side view reads the well's dimensions without a
  // further test.
  const selectedWell =
    wellName !== undefined && Object.hasOwn(definition.wells, wellName) ? wellName : undefined;
  // Undefined if nothing is recorded for this labware, in which case the side view falls back to
  // its default color.
  const contents = getWellContentsByLabware(liquidState.labware, definition)[labwareId];
  return (
    <>
      {selectedWell !== undefined &&
        !STEP_DETAIL_WELL_VIEW_EXCLUDED_COMMANDS.includes(command.commandType) && (
          <WellContainer
            wellLocation={params.wellLocation}
            wellName={selectedWell}
            wells={definition.wells}
            wellColor={contents && getWellFillColors(contents, getColorByLiquid(liquids))[selectedWell]}
            wellLiquids={liquidState.labware[labwareId]?.[selectedWell]}
            tipLiquids={liquidState.pipettes[pipetteId ?? '']?.[0]}
            tipMaxVolume={pipetteEntities[pipetteId ?? '']?.spec.liquids.default?.maxVolume ?? 0}
            liquids={liquids}
          />
        )}
      <Card
        tag={t('labware')}
        labels={
          <>
            <RobotInfoLabel
              deckLabel={slot === OFF_DECK ? t('off_deck').toUpperCase() : toDisplaySlot(slot)}
            />
            {modulesBelow.map(({ id, type }) => (
              <RobotInfoLabel key={id} iconName={MODULE_ICON_NAME_BY_TYPE[type]} />
            ))}
            {below.some(id => labware[id]) && <RobotInfoLabel iconName="stacked" />}
          </>
        }
      >
        {vacuumModule && (
          <StyledText desktopStyle="captionRegular">{getModuleDisplayName(vacuumModule.model)}</StyledText>
        )}
        <StyledText desktopStyle="captionSemiBold">{getLabwareName(details)}</StyledText>
        <LabwareDrawing {...{ labwareId, definition, robotState, liquids, selectedWell }} />
      </Card>
    </>
  );
}

/**
 * The common frame of the cards: a tag and labels in the header, and the content below.
 */
function Card({
  tag,
  labels,
  children,
}: {
  tag: string;
  labels: ReactNode;
  children: ReactNode;
}): ReactElement {
  return (
    <section className={styles.card}>
      <header className={styles.card_header}>
        <Tag type="default" text={tag} shrinkToContent />
        <div className={styles.labels}>{labels}</div>
      </header>
      {children}
    </section>
  );
}

/** The top of the stack on which the step works: that which it names, else the one under a pipette. */
function getStepDetailLabwareId({
  command,
  robotState,
  labwareDetails,
}: StepDetailContainerProps): string | undefined {
  const { labware } = robotState;
  const { labwareId: named } = command.params as { labwareId?: string };
  // The fixed trash is skipped although it comes as a labwareId, and the pipettes' positions are
  // used instead.
  const id =
    named !== undefined && named !== 'fixedTrash'
      ? named
      : getPipettesByUse(robotState, command).find(([, { entityId }]) => entityId !== undefined)?.[1]
          .entityId;
  // A pipette may stand over a trash bin or waste chute, which is an entity but no labware and
  // ends the search here.
  if (id === undefined || labware[id] === undefined) return undefined;
  // A rack that the step names gets no labware card. One reached through a pipette's position
  // passes, because then id differs from named.
  if (id === named && labwareDetails[id]?.definition.parameters.isTiprack) return undefined;
  // The step may name an adapter at the bottom of a stack, while the liquids are in the plate on
  // it.
  const [top] = getStackInSlot(labware, id);
  // Prefers the top; if that has no details, the labware found above is used, and if neither has
  // any, the result is undefined.
  return [top, id].find(candidate => candidate !== undefined && labwareDetails[candidate] !== undefined);
}
