import { useEffect } from 'react';
import { useToaster } from '#core/frame/toaster-context.ts';
import { useIsRobotConnectable, useIsRobotPresent } from '#core/robots/hooks.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { useIsRestarting } from '../restart-watcher.ts';

/** Tells that the robot gives no answer, while its page, and whatever dialog is open, still show what it told last. */
export function useTellSilence(robotName: string): void {
  const { t } = useTranslation('branded');
  const { makeToast, eatToast } = useToaster();
  const isPresent = useIsRobotPresent(robotName);
  const isConnectable = useIsRobotConnectable(robotName);
  const isRestarting = useIsRestarting(robotName);
  const text = isPresent && !isConnectable && !isRestarting ? t('connection_lost_description') : null;
  useEffect(() => {
    if (text === null) return;
    const toastId = makeToast(text, 'warning', { disableTimeout: true });
    return () => eatToast(toastId);
  }, [text, makeToast, eatToast]);
}
