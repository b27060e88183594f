import { updateConfigValue } from '#contract/actions/config.ts';
import { useToaster } from '#core/frame/toaster-context.ts';
import { getPinnedProtocolIds } from '#core/selectors/config.ts';
import { useAppDispatch, useAppSelector } from '#core/store/hooks.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';

export const MAXIMUM_PINNED_PROTOCOLS = 8;

/** Keeps a protocol at the top of the list, or lets go of it. */
export function useProtocolPin(protocolId: string): {
  isPinned: boolean;
  /** False when there are too many pins already: then nothing has changed. */
  togglePin: () => boolean;
} {
  const { t } = useTranslation('protocol_info');
  const { makeSnackbar } = useToaster();
  const dispatch = useAppDispatch();
  const pinnedIds = useAppSelector(getPinnedProtocolIds);
  const isPinned = pinnedIds.includes(protocolId);

  function togglePin(): boolean {
    if (!isPinned && pinnedIds.length >= MAXIMUM_PINNED_PROTOCOLS) return false;
    const ids = isPinned ? pinnedIds.filter(id => id !== protocolId) : [...pinnedIds, protocolId];
    dispatch(updateConfigValue('protocols.pinnedProtocolIds', ids));
    makeSnackbar(t(isPinned ? 'unpinned_protocol' : 'pinned_protocol'));
    return true;
  }
  return { isPinned, togglePin };
}
