import { useEffect, useEffectEvent } from 'react';
import { clearAddProtocolFailure } from '#contract/actions/protocols.ts';
import { useToaster } from '#core/frame/toaster-context.ts';
import { getFileFailureKey } from '#core/helpers/file-failures.ts';
import { useAppDispatch, useAppSelector } from '#core/store/hooks.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';

/** Tells of a change to the stored protocols that failed: it leaves no other trace. */
export function useAddFailureToast(): void {
  const { t } = useTranslation('protocol_info');
  const dispatch = useAppDispatch();
  const { makeToast } = useToaster();
  const message = useAppSelector(state => state.protocolStorage.addFailureMessage);
  const failure = useAppSelector(state => state.protocolStorage.storeFailure);

  function describeFailure(): string {
    if (failure === null) return t('protocol_upload_failed');
    const { change, fileName: file, code } = failure;
    const reasonKey = getFileFailureKey(code);
    const reason = reasonKey ? t(reasonKey) : (message ?? '');
    return t(`failed_to_${change}`, { file, reason });
  }

  const tell = useEffectEvent(() => {
    makeToast(describeFailure(), 'error', { closeButton: true, disableTimeout: true });
    dispatch(clearAddProtocolFailure());
  });
  useEffect(() => {
    if (message !== null) tell();
  }, [message]);
}
