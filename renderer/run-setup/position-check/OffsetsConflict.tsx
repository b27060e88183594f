/*
 * Lets the user settle which offsets a run has, in a modal for the touchscreen or for the desktop.
 * Both forms get the same time and callbacks from one `choice` object. An answer goes to the store
 * as an action for this run and is then reported to analytics. Neither modal gets a handler for
 * closing and nothing here hides them, so whoever renders this has to stop doing so once there is
 * an answer.
 */
import type { ReactElement } from 'react';
import { createPortal } from 'react-dom';
import { PrimaryButton } from '#components/buttons/PrimaryButton.tsx';
import { SecondaryButton } from '#components/buttons/SecondaryButton.tsx';
import { ModalHeader } from '#components/overlays/ModalHeader.tsx';
import { ModalShell } from '#components/overlays/ModalShell.tsx';
import { LayoutBox } from '#components/primitives/LayoutBox.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { OddModal } from '#components/touchscreen/OddModal.tsx';
import { SmallButton } from '#components/touchscreen/SmallButton.tsx';
import { getModalPortalEl, getTopPortalEl } from '#core/frame/portals.tsx';
import { formatTimestamp } from '#core/helpers/times.ts';
import { useAppDispatch, useAppSelector } from '#core/store/hooks.ts';
import { sourceOffsetsFromDatabase, sourceOffsetsFromRun } from '#core/store/position-check/reducer.ts';
import { OFFSET_SOURCE_DATABASE, OFFSET_SOURCE_RUN_RECORD } from '#core/store/position-check/state.ts';
import { QM3_ROBOT_TYPE } from '#definitions/constants.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { useLPCAnalytics } from './engine/useLPCAnalytics.ts';
import { selectConflictTimestampInfo } from './selectors.ts';

export interface OffsetsConflictProps {
  runId: string;
  /** In the touchscreen's form. */
  isOnDevice: boolean;
}

/** Asks which offsets the run shall have, where the robot has newer ones. Only an answer closes it. */
export function OffsetsConflict({ runId, isOnDevice }: OffsetsConflictProps): ReactElement {
  const dispatch = useAppDispatch();
  const { timestamp } = useAppSelector(state => selectConflictTimestampInfo(state, runId));
  const { reportOffsetSourceResolution } = useLPCAnalytics({ runId, robotType: QM3_ROBOT_TYPE });
  // A missing timestamp becomes an empty text, so the description is still shown, with nothing in
  // the place of the time.
  const choice: ChoiceProps = {
    lastFreshRunTs: timestamp === null ? '' : formatTimestamp(timestamp),
    // Keeps the offsets that the run already has. The store is changed first, and the report names
    // the same source as the action.
    onRunRecordOffsets: () => {
      dispatch(sourceOffsetsFromRun(runId));
      reportOffsetSourceResolution(OFFSET_SOURCE_RUN_RECORD);
    },
    onDatabaseOffsets: () => {
      dispatch(sourceOffsetsFromDatabase(runId));
      reportOffsetSourceResolution(OFFSET_SOURCE_DATABASE);
    },
  };
  // Through a portal the modal is no DOM child of the page that asks. The touchscreen's form goes
  // to the top portal, the desktop's to the one for modals.
  return isOnDevice
    ? createPortal(<OffsetsConflictODD {...choice} />, getTopPortalEl())
    : createPortal(<OffsetsConflictDesktop {...choice} />, getModalPortalEl());
}

/**
 * What both forms need, without the run's id or the store, so that an answer has the same effect
 * in either.
 */
interface ChoiceProps {
  /** When the run was made whose offsets this one has. */
  lastFreshRunTs: string;
  onRunRecordOffsets: () => void;
  onDatabaseOffsets: () => void;
}

/**
 * `t.rich` puts the formatted time into the sentence within a `strong` element, wherever the
 * translation has its `timestamp`. The two buttons share the row equally.
 */
function OffsetsConflictODD({
  lastFreshRunTs,
  onRunRecordOffsets,
  onDatabaseOffsets,
}: ChoiceProps): ReactElement {
  const { t } = useTranslation(['protocol_setup', 'branded']);
  return (
    <OddModal header={{ title: t('labware_offsets_conflict'), iconName: 'qm-alert' }}>
      <LayoutBox display="flex" flexDirection="column" gap="2rem">
        <StyledText as="p" oddStyle="bodyTextRegular">
          {t.rich(
            'branded:labware_offsets_conflict_description',
            { timestamp: <strong /> },
            { timestamp: lastFreshRunTs },
          )}
        </StyledText>
        <LayoutBox display="flex" gap="0.5rem">
          <SmallButton
            flex="1"
            buttonType="secondary"
            buttonText={t('use_previous_run_offsets')}
            onClick={onRunRecordOffsets}
          />
          <SmallButton flex="1" buttonText={t('use_updated_offsets')} onClick={onDatabaseOffsets} />
        </LayoutBox>
      </LayoutBox>
    </OddModal>
  );
}

/**
 * The answers come in the same order as on the touchscreen: the run's own offsets on the secondary
 * button, the robot's newer ones on the primary.
 */
function OffsetsConflictDesktop({
  lastFreshRunTs,
  onRunRecordOffsets,
  onDatabaseOffsets,
}: ChoiceProps): ReactElement {
  const { t } = useTranslation(['protocol_setup', 'branded']);
  return (
    <ModalShell
      width="500px"
      header={
        <ModalHeader title={t('labware_offsets_conflict')} icon={{ name: 'information', size: '1.25rem' }} />
      }
    >
      <LayoutBox flexDirection="column" padding="1.5rem">
        <StyledText as="p" desktopStyle="bodyDefaultRegular">
          {t.rich(
            'branded:labware_offsets_conflict_description',
            { timestamp: <strong /> },
            { timestamp: lastFreshRunTs },
          )}
        </StyledText>
        <LayoutBox display="flex" justifyContent="flex-end" gap="0.5rem" marginTop="1.5rem">
          <SecondaryButton type="button" onClick={onRunRecordOffsets}>
            {t('use_previous_run_offsets')}
          </SecondaryButton>
          <PrimaryButton type="button" onClick={onDatabaseOffsets}>
            {t('use_updated_offsets')}
          </PrimaryButton>
        </LayoutBox>
      </LayoutBox>
    </ModalShell>
  );
}
