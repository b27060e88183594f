/*
 * Pins protocols and quick transfers by keeping lists of their ids in the app's config. KINDS
 * holds what differs between the two: the selector that reads the list, the config path that it is
 * written to, and the messages. The hook reads the list from the store and dispatches a whole new
 * list for each change.
 */
import { updateConfigValue } from '#contract/actions/config.ts';
import type { ProtocolResource } from '#contract/robot-api/runs.ts';
import { useToaster } from '#core/frame/toaster-context.ts';
import { getPinnedProtocolIds, getPinnedQuickTransferIds } from '#core/selectors/config.ts';
import { useAppDispatch, useAppSelector } from '#core/store/hooks.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';

/**
 * Each kind has its own list, so the limit holds for protocols and quick transfers separately.
 */
export const MAXIMUM_PINNED_PROTOCOLS = 8;

/** Quick transfers have pins of their own. */
const KINDS = {
  protocol: {
    getPinnedIds: getPinnedProtocolIds,
    path: 'protocols.pinnedProtocolIds',
    pinned: 'protocol_info:pinned_protocol',
    unpinned: 'protocol_info:unpinned_protocol',
  },
  quickTransfer: {
    getPinnedIds: getPinnedQuickTransferIds,
    path: 'protocols.pinnedQuickTransferIds',
    pinned: 'quick_transfer:pinned_transfer',
    unpinned: 'quick_transfer:unpinned_transfer',
  },
} as const;

export type PinKind = keyof typeof KINDS;

/**
 * Any other kind, or none, counts as an ordinary protocol.
 */
export function getPinKind({ protocolKind }: Pick<ProtocolResource, 'protocolKind'>): PinKind {
  return protocolKind === 'quick-transfer' ? 'quickTransfer' : 'protocol';
}

/** Keeps a protocol at the top of the list, or lets go of it. */
export function useProtocolPin(
  protocolId: string,
  kind: PinKind = 'protocol',
): {
  isPinned: boolean;
  /** False when there are too many pins already: then nothing has changed. */
  togglePin: () => boolean;
  /** For a protocol that is gone. */
  forgetPin: () => void;
} {
  const { t } = useTranslation();
  const { getPinnedIds, path, pinned, unpinned } = KINDS[kind];
  const { makeSnackbar } = useToaster();
  const dispatch = useAppDispatch();
  const pinnedIds = useAppSelector(getPinnedIds);
  const isPinned = pinnedIds.includes(protocolId);

  function togglePin(): boolean {
    // Only adding is limited. With 8 pins a ninth is refused without a message, which is left to
    // the caller, but a pinned protocol can still be unpinned.
    if (!isPinned && pinnedIds.length >= MAXIMUM_PINNED_PROTOCOLS) return false;
    if (isPinned) forgetPin();
    else dispatch(updateConfigValue(path, [...pinnedIds, protocolId]));
    // isPinned keeps its value from this render even after the dispatch, so it still tells what
    // the state was before: true means the pin has just been removed.
    makeSnackbar(t(isPinned ? unpinned : pinned));
    return true;
  }

  // Shows no message of its own, and writes nothing to the config if there is no pin to remove.
  function forgetPin(): void {
    if (!isPinned) return;
    dispatch(
      updateConfigValue(
        path,
        pinnedIds.filter(id => id !== protocolId),
      ),
    );
  }
  return { isPinned, togglePin, forgetPin };
}
