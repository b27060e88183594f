/*
 * Shows the default offset of a labware in two parts: a banner with the most pressing notice about
 * it, and a row with its value and a button to measure it. Both read the store for the current run
 * and share no state of their own. The button selects the default location and moves to the next
 * substep, which opens the measuring screens.
 */
import type { ReactElement } from 'react';
import { InlineNotification } from '#components/notices/InlineNotification.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { useAppDispatch, useAppSelector } from '#core/store/hooks.ts';
import {
  proceedHandleLwSubstep,
  setSelectedLabware,
  toggleDefaultOffsetInfoBanner,
} from '#core/store/position-check/reducer.ts';
import { getOwnVector } from '#core/store/position-check/state.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { OffsetTag } from '../../offset-labels.tsx';
import {
  selectHasHardCodedOffsets,
  selectIsDefaultOffsetMissing,
  selectSelectedDefaultOffsetDetails,
  selectShowDefaultOffsetInfoBanner,
} from '../../selectors.ts';
import { useLPCWizard } from '../wizard-context.ts';
import styles from './labware.module.css';
import { RowButton } from './RowButton.tsx';

/** What there is to know about the default offset right now. */
export function DefaultOffsetBanner({ uri }: { uri: string }): ReactElement | null {
  const { t } = useTranslation('labware_position_check');
  const dispatch = useAppDispatch();
  const { runId } = useLPCWizard();
  const isMissing = useAppSelector(state => selectIsDefaultOffsetMissing(state, runId, uri));
  const isInfoShown = useAppSelector(state => selectShowDefaultOffsetInfoBanner(state, runId));
  const hasHardCoded = useAppSelector(state => selectHasHardCodedOffsets(state, runId, uri));
  // At most one banner shows, and the order of the checks is its priority: a missing default
  // offset hides the general information, which in turn hides the note on hard-coded offsets.
  if (isMissing) {
    return (
      <InlineNotification
        type="alert"
        heading={t('add_a_default_offset')}
        message={t('specific_slots_can_be_adjusted')}
      />
    );
  }
  // Closing flips the flag in the store, so on the next render the note on hard-coded offsets can
  // take this place.
  if (isInfoShown) {
    return (
      <InlineNotification
        type="neutral"
        heading={t('default_offset_description')}
        onCloseClick={() => dispatch(toggleDefaultOffsetInfoBanner(runId))}
      />
    );
  }
  return hasHardCoded ? (
    <InlineNotification
      type="neutral"
      heading={t('changing_default_not_update_hardcoded')}
      message={t('hardcoded_offsets_changed_in_python')}
    />
  ) : null;
}

/**
 * Renders nothing until the store has details of a default offset for the selected labware.
 */
export function DefaultLocationOffset({ uri }: { uri: string }): ReactElement | null {
  const { t } = useTranslation('labware_position_check');
  const dispatch = useAppDispatch();
  const { runId } = useLPCWizard();
  const details = useAppSelector(state => selectSelectedDefaultOffsetDetails(state, runId));
  if (details === null) return null;
  // Null means no offset yet, and this one value steers the tag, the wording of the button and its
  // look, so the three can't disagree.
  const vector = getOwnVector(details);

  function measure(): void {
    // The location has to be selected before the substep advances, since EditOffset renders
    // nothing without one. The assertion is needed because the null check above doesn't narrow
    // inside a function declaration; that check still guarantees a value.
    dispatch(setSelectedLabware(runId, uri, details!.locationDetails));
    dispatch(proceedHandleLwSubstep(runId, false));
  }
  return (
    <div className={styles.default_offset}>
      <StyledText desktopStyle="bodyDefaultSemiBold" oddStyle="bodyTextSemiBold">
        {t('default_labware_offset')}
      </StyledText>
      <OffsetTag {...(vector === null ? { kind: 'noOffset' } : { kind: 'vector', ...vector })} />
      <RowButton
        text={t(vector === null ? 'add' : 'adjust')}
        look={vector === null ? 'filled' : 'outlined'}
        onClick={measure}
      />
    </div>
  );
}
