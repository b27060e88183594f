import { useEffect, useEffectEvent, useRef } from 'react';
import { clearAddProtocolFailure } from '#contract/actions/protocols.ts';
import { useToaster } from '#core/frame/toaster-context.ts';
import { getFileFailureKey } from '#core/helpers/file-failures.ts';
import { useAppDispatch, useAppSelector } from '#core/store/hooks.ts';
import type { ProtocolStorageState } from '#core/store/protocol-storage-slice.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';

interface ToldFailure {
  text: string;
  /** The file that could not be imported, with what was stored at that time. */
  refused: { fileName: string; stored: ProtocolStorageState['filesByProtocolKey'] } | null;
}

interface Notice {
  toastId: string;
  failures: readonly ToldFailure[];
}

/**
 * Tells of changes to the stored protocols that failed: they leave no other trace. As a newer notice takes the place of
 * the one before, it repeats what that one told.
 */
export function useAddFailureToast(): void {
  const { t } = useTranslation('protocol_info');
  const dispatch = useAppDispatch();
  const { makeToast, eatToast } = useToaster();
  const message = useAppSelector(state => state.protocolStorage.addFailureMessage);
  const failure = useAppSelector(state => state.protocolStorage.storeFailure);
  const protocols = useAppSelector(state => state.protocolStorage.filesByProtocolKey);
  const shown = useRef<Notice | null>(null);

  function describeFailure(): string {
    if (failure === null) return t('protocol_upload_failed');
    const { change, fileName: file, code } = failure;
    const reasonKey = getFileFailureKey(code);
    const reason = reasonKey ? t(reasonKey) : (message ?? '');
    return t(`failed_to_${change}`, { file, reason });
  }

  function show(failures: readonly ToldFailure[]): void {
    const notice: Notice = { toastId: '', failures };
    shown.current = notice;
    notice.toastId = makeToast(failures.map(({ text }) => text).join('\n'), 'error', {
      closeButton: true,
      disableTimeout: true,
      onClose() {
        if (shown.current === notice) shown.current = null;
      },
    });
  }

  const tell = useEffectEvent(() => {
    const text = describeFailure();
    const refused = failure?.change === 'add' ? { fileName: failure.fileName, stored: protocols } : null;
    const earlier = shown.current?.failures.filter(told => told.text !== text) ?? [];
    show([...earlier, { text, refused }]);
    dispatch(clearAddProtocolFailure());
  });
  useEffect(() => {
    if (message !== null) tell();
  }, [message]);

  // The same file may have come in at the next try.
  const withdraw = useEffectEvent(() => {
    if (shown.current === null) return;
    const { toastId, failures } = shown.current;
    const remaining = failures.filter(({ refused }) => !(refused && isStoredSince(refused)));
    if (remaining.length === failures.length) return;
    eatToast(toastId);
    shown.current = null;
    if (remaining.length > 0) show(remaining);
  });
  function isStoredSince({ fileName, stored }: NonNullable<ToldFailure['refused']>): boolean {
    return Object.values(protocols).some(
      protocol => protocol?.srcFileNames.includes(fileName) && !(protocol.protocolKey in stored),
    );
  }
  // biome-ignore lint/correctness/useExhaustiveDependencies: only new protocols can settle a failure
  useEffect(() => withdraw(), [protocols]);
}
