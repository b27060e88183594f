/*
 * Shows the default and the location-specific offsets of the selected labware, and lets the user
 * save them or go back to the list. Measured values wait in the store as working offsets until
 * they are saved or discarded. Leaving with such values leads to a question first, which takes the
 * place of the whole screen on the desktop and lies over it as a modal on the touchscreen.
 */
import { type ReactElement, useEffect, useEffectEvent, useState } from 'react';
import { createPortal } from 'react-dom';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { COLORS } from '#components/styles/tokens.ts';
import { OddModal } from '#components/touchscreen/OddModal.tsx';
import { SmallButton } from '#components/touchscreen/SmallButton.tsx';
import { getTopPortalEl } from '#core/frame/portals.tsx';
import { useAppDispatch, useAppSelector } from '#core/store/hooks.ts';
import { clearWorkingOffsets, goBackHandleLwSubstep } from '#core/store/position-check/reducer.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { useLPCSnackbars } from '../../engine/lpc-notices.ts';
import {
  selectSelectedLabware,
  selectSelectedLabwareDisplayName,
  selectSnackbarStatus,
  selectWorkingOffsetsByUri,
} from '../../selectors.ts';
import { LPCContentContainer } from '../LPCContentContainer.tsx';
import { Warning } from '../troubles.tsx';
import { useLPCWizard } from '../wizard-context.ts';
import { DefaultLocationOffset, DefaultOffsetBanner } from './DefaultOffset.tsx';
import { LocationSpecificOffsets } from './LocationSpecificOffsets.tsx';
import styles from './labware.module.css';
import { useSaveOffsets } from './useSaveOffsets.ts';

/** The offsets of one labware: its default one, and those of single places. */
export function LPCLabwareDetails(): ReactElement {
  const { t } = useTranslation('labware_position_check');
  const dispatch = useAppDispatch();
  const { runId, isOnDevice } = useLPCWizard();
  const uri = useAppSelector(state => selectSelectedLabware(state, runId)?.uri ?? '');
  const displayName = useAppSelector(state => selectSelectedLabwareDisplayName(state, runId));
  // Any entry counts as unsaved work. An empty object gives 0 keys, which disables saving and lets
  // the user leave without a question.
  const hasUnsaved = Object.keys(useAppSelector(state => selectWorkingOffsetsByUri(state, runId))).length > 0;
  const { save, isSaving } = useSaveOffsets();
  const [isAskingToLeave, setIsAskingToLeave] = useState(false);
  useSnackbarOnce(runId);

  // Does nothing during a save, so the screen can't be left halfway through one. Otherwise it
  // either asks or goes back directly, and both ways out of the screen use it.
  function leave(): void {
    if (isSaving) return;
    if (hasUnsaved) setIsAskingToLeave(true);
    else dispatch(goBackHandleLwSubstep(runId));
  }

  // The working offsets live in the store and not in this component, so going back wouldn't drop
  // them. They are cleared first, and for this labware's uri.
  function discard(): void {
    dispatch(clearWorkingOffsets(runId, uri));
    dispatch(goBackHandleLwSubstep(runId));
  }

  // Cancelling resets the flag, and the details come back with the working offsets untouched. The
  // touchscreen skips this branch and gets its modal further down.
  if (isAskingToLeave && !isOnDevice) {
    return (
      <LPCContentContainer
        button={{ text: t('confirm'), isWarning: true, onClick: discard }}
        desktopSecondaryButton={{ text: t('cancel'), onClick: () => setIsAskingToLeave(false) }}
      >
        <Warning header={t('unsaved_changes_will_be_lost')}>{t('go_back_confirmation')}</Warning>
      </LPCContentContainer>
    );
  }
  // While a save runs, the save button is disabled and the content is inert, so no row can start a
  // measurement or a reset in the meantime.
  return (
    <LPCContentContainer
      header={displayName}
      button={{ text: t('save'), disabled: !hasUnsaved || isSaving, onClick: () => void save() }}
      desktopSecondaryButton={{ text: t('view_labware_list'), onClick: leave }}
      onClickBack={leave}
      height="35.375rem"
    >
      <div className={styles.details} inert={isSaving}>
        {!isOnDevice && (
          <StyledText as="h2" desktopStyle="headingSmallBold">
            {displayName}
          </StyledText>
        )}
        <DefaultOffsetBanner uri={uri} />
        <DefaultLocationOffset uri={uri} />
        <LocationSpecificOffsets uri={uri} />
      </div>
      {isAskingToLeave &&
        createPortal(
          <UnsavedOffsetsModal cancel={() => setIsAskingToLeave(false)} discard={discard} />,
          getTopPortalEl(),
        )}
    </LPCContentContainer>
  );
}

/**
 * Holds no state: both answers are callbacks of the details screen. It is rendered through a
 * portal, which places it outside the container in the page while it stays that screen's child in
 * React.
 */
function UnsavedOffsetsModal({ cancel, discard }: { cancel: () => void; discard: () => void }): ReactElement {
  const { t } = useTranslation('labware_position_check');
  return (
    <OddModal
      header={{ title: t('unsaved_changes_will_be_lost'), iconName: 'qm-alert', iconColor: COLORS.yellow50 }}
    >
      <div className={styles.question}>
        <StyledText as="p" oddStyle="bodyTextRegular">
          {t('confirm_go_back_without_saving')}
        </StyledText>
        <div className={styles.answers}>
          <SmallButton flex="1" buttonType="secondary" buttonText={t('cancel')} onClick={cancel} />
          <SmallButton flex="1" buttonType="alert" buttonText={t('confirm')} onClick={discard} />
        </div>
      </div>
    </OddModal>
  );
}

/** Tells what has been measured on the touchscreen, which leads here at once. */
function useSnackbarOnce(runId: string): void {
  // The effect depends on the status alone, so it runs on mount and when the status changes, not
  // on every render.
  const status = useAppSelector(state => selectSnackbarStatus(state, runId));
  const { makeSuccessSnackbar } = useLPCSnackbars(runId);
  // An effect event calls the latest makeSuccessSnackbar without being a dependency. As a
  // dependency, a new function identity could show the same message again.
  const tell = useEffectEvent(makeSuccessSnackbar);
  useEffect(() => tell(status), [status]);
}
