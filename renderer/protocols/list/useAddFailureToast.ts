import { useEffect, useEffectEvent, useRef } from 'react';
import { clearAddProtocolFailure } from '#contract/actions/protocols.ts';
import { useToaster } from '#core/frame/toaster-context.ts';
import { getFileFailureKey } from '#core/helpers/file-failures.ts';
import { useAppDispatch, useAppSelector } from '#core/store/hooks.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';

/** Tells of a change to the stored protocols that failed: it leaves no other trace. */
export function useAddFailureToast(): void {
  const { t } = useTranslation('protocol_info');
  const dispatch = useAppDispatch();
  const { makeToast, eatToast } = useToaster();
  const message = useAppSelector(state => state.protocolStorage.addFailureMessage);
  const failure = useAppSelector(state => state.protocolStorage.storeFailure);
  const protocols = useAppSelector(state => state.protocolStorage.filesByProtocolKey);
  /** Files that could not be imported, with what was stored at that time. */
  const refused = useRef<{ fileName: string; toastId: string; stored: typeof protocols }[]>([]);

  function describeFailure(): string {
    if (failure === null) return t('protocol_upload_failed');
    const { change, fileName: file, code } = failure;
    const reasonKey = getFileFailureKey(code);
    const reason = reasonKey ? t(reasonKey) : (message ?? '');
    return t(`failed_to_${change}`, { file, reason });
  }

  const tell = useEffectEvent(() => {
    const toastId = makeToast(describeFailure(), 'error', { closeButton: true, disableTimeout: true });
    if (failure?.change === 'add') {
      refused.current.push({ fileName: failure.fileName, toastId, stored: protocols });
    }
    dispatch(clearAddProtocolFailure());
  });
  useEffect(() => {
    if (message !== null) tell();
  }, [message]);

  // The same file may have come in at the next try.
  useEffect(() => {
    refused.current = refused.current.filter(({ fileName, toastId, stored }) => {
      const isStored = Object.values(protocols).some(
        protocol => protocol?.srcFileNames.includes(fileName) && !(protocol.protocolKey in stored),
      );
      if (isStored) eatToast(toastId);
      return !isStored;
    });
  }, [protocols, eatToast]);
}
