import { useRef } from 'react';
import { useToaster } from '#core/frame/toaster-context.ts';
import { useAppDispatch } from '#core/store/hooks.ts';
import { clearSnackbarStatus } from '#core/store/position-check/reducer.ts';
import type { OffsetSnackbarStatus } from '#core/store/position-check/state.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { useRemoval } from '#renderer/wizards/run/useRemoval.ts';

const LPC_SAVED_TOAST_MS = 3000;

const SNACKBAR_TEXTS = {
  defaultAdded: 'default_location_offset_added',
  defaultAdjusted: 'default_location_offset_adjusted',
  locationSpecificAdjusted: 'applied_location_offset_adjusted',
} as const satisfies Record<OffsetSnackbarStatus, string>;

export function useLPCSnackbars(runId: string): {
  makeSuccessSnackbar: (status: OffsetSnackbarStatus | null) => void;
  /** For offsets that the protocol itself sets. */
  makeHardCodedSnackbar: () => void;
} {
  const { t } = useTranslation('labware_position_check');
  const { makeSnackbar } = useToaster();
  const dispatch = useAppDispatch();
  return {
    makeSuccessSnackbar: status => {
      if (status === null) return;
      makeSnackbar(t(SNACKBAR_TEXTS[status]));
      dispatch(clearSnackbarStatus(runId));
    },
    makeHardCodedSnackbar: () => makeSnackbar(t('modify_hardcoded_offsets_in_protocol')),
  };
}

export function useLPCSuccessToast(): { makeSuccessToast: (labwareDisplayName: string) => void } {
  const { t } = useTranslation('labware_position_check');
  const { makeToast } = useToaster();
  return {
    makeSuccessToast: labware =>
      void makeToast(t('labware_offsets_saved', { labware }), 'success', {
        duration: LPC_SAVED_TOAST_MS,
        closeButton: true,
      }),
  };
}

/**
 * For what a check must still tell once it is gone. That takes the place of the notice that the check has ended by
 * itself, and so gets that as the reason, or an empty one. Returns what closes the check at the user's wish.
 */
export function useLastWords(close: () => void, tell: (reason: string) => void): () => void {
  const { t } = useTranslation('labware_position_check');
  const isClosedByUser = useRef(false);
  useRemoval(() => tell(isClosedByUser.current ? '' : t('check_was_ended')));
  return () => {
    isClosedByUser.current = true;
    close();
  };
}
