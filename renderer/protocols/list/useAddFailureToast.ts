import { useEffect, useEffectEvent } from 'react';
import { clearAddProtocolFailure } from '#contract/actions/protocols.ts';
import { useToaster } from '#core/frame/toaster-context.ts';
import { useAppDispatch, useAppSelector } from '#core/store/hooks.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';

/** Tells of a chosen file that couldn't be stored: it leaves no other trace. */
export function useAddFailureToast(): void {
  const { t } = useTranslation('protocol_info');
  const dispatch = useAppDispatch();
  const { makeToast } = useToaster();
  const failure = useAppSelector(state => state.protocolStorage.addFailureMessage);

  const tell = useEffectEvent(() => {
    makeToast(t('protocol_upload_failed'), 'error', { closeButton: true, disableTimeout: true });
    dispatch(clearAddProtocolFailure());
  });
  useEffect(() => {
    if (failure !== null) tell();
  }, [failure]);
}
