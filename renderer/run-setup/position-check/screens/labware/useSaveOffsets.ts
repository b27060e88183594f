/*
 * Gives a screen a `save` function that sends the working offsets to the robot, writes the outcome
 * into the store and then reads the store to see whether anything is left. Leftovers or a failure
 * raise a lasting toast and keep the user on the screen; a full save removes that toast and steps
 * back. The toast's id sits in the wizard context, so it outlives this hook's component.
 */
import { useRef } from 'react';
import { useFailureText } from '#core/frame/failures.ts';
import { useToaster } from '#core/frame/toaster-context.ts';
import { useAppDispatch, useAppSelector, useAppStore } from '#core/store/hooks.ts';
import { applyWorkingOffsets, goBackHandleLwSubstep } from '#core/store/position-check/reducer.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { useLPCSuccessToast } from '../../engine/lpc-notices.ts';
import { listUnsavedOffsets } from '../../lists.ts';
import { selectSelectedLabwareDisplayName } from '../../selectors.ts';
import { useLPCWizard } from '../wizard-context.ts';

/** Saves what was measured, and goes back to the list once the robot has all of it. */
export function useSaveOffsets(): { save: () => Promise<void>; isSaving: boolean } {
  const { t } = useTranslation('labware_position_check');
  const { t: tCommand } = useTranslation('protocol_command_text');
  const store = useAppStore();
  const dispatch = useAppDispatch();
  const { makeToast, eatToast } = useToaster();
  const getFailureText = useFailureText();
  const { makeSuccessToast } = useLPCSuccessToast();
  const { runId, isOnDevice, commandUtils, failedSaveToast } = useLPCWizard();
  const displayName = useAppSelector(state => selectSelectedLabwareDisplayName(state, runId));
  const isUnderWay = useRef(false);

  async function save(): Promise<void> {
    // A ref changes at once, while state would wait for a render, so a second press in the same
    // frame is dropped here.
    if (isUnderWay.current) return;
    isUnderWay.current = true;
    const { saveResult, failure } = await commandUtils.saveWorkingOffsets();
    isUnderWay.current = false;
    // Applied after a failure too: what the robot did take then no longer counts as unsaved, and
    // the next save sends just the rest.
    dispatch(applyWorkingOffsets(runId, saveResult));

    // Read from the store itself, since values selected at render would predate the dispatch
    // above.
    const unsaved = listUnsavedOffsets(store.getState(), runId, t, tCommand);
    if (failure !== null || unsaved.length > 0) {
      const reason = failure === null ? '' : getFailureText(failure);
      if (reason === null) return; // The user has cancelled.
      failedSaveToast.current = makeToast(reason, 'error', {
        heading: t('offsets_not_saved', { offsets: unsaved.join(', ') }),
        closeButton: true,
        disableTimeout: true,
      });
      return;
    }
    if (failedSaveToast.current !== null) eatToast(failedSaveToast.current);
    failedSaveToast.current = null;
    dispatch(goBackHandleLwSubstep(runId));
    // With nothing sent, `saveResult` flattens to an empty list and no success is announced.
    if (isOnDevice && saveResult.flat().length > 0) makeSuccessToast(displayName);
  }
  return { save, isSaving: commandUtils.isSavingWorkingOffsetsLoading };
}
