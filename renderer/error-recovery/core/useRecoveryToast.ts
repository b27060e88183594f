/*
 * Builds the function that announces how a run goes on, from the chosen recovery option and the
 * step that failed. The step and its command text are worked out during rendering, because hooks
 * supply them. The returned function closes over the results of that render and picks wording and
 * layout for the touchscreen or the desktop.
 */
import { useToaster } from '#core/frame/toaster-context.ts';
import { getCommandTextData } from '#renderer/commands/text/command-text-data.ts';
import { useCommandTextString } from '#renderer/commands/text/useCommandTextString.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import type { RecoveryRouteProps } from './recovery-props.ts';
import { RECOVERY_MAP, type RecoveryOption } from './route-map.ts';

export type RecoveryToastOptions = Pick<
  RecoveryRouteProps,
  'stepCounts' | 'isOnDevice' | 'protocolAnalysis' | 'robotType' | 'allRunDefs'
> & { selectedRecoveryOption: RecoveryOption | null };

/** Tells with which step the run goes on. */
export function useRecoveryToast({
  stepCounts: { currentStepNumber, hasRunDiverged },
  isOnDevice,
  protocolAnalysis,
  robotType,
  allRunDefs,
  selectedRecoveryOption,
}: RecoveryToastOptions): () => void {
  const { t } = useTranslation('error_recovery');
  const { makeToast } = useToaster();
  const outcome = selectedRecoveryOption && RECOVERY_MAP[selectedRecoveryOption].option.outcome;
  // After a failure at step 5, a skip gives 6 and a retry stays at 5; a null number stays null.
  // Steps count from 1, so step 6 is looked up as commands[5].
  const step = currentStepNumber && currentStepNumber + (outcome === 'skip' ? 1 : 0);
  const { commandText } = useCommandTextString({
    command: (step !== null && protocolAnalysis?.commands[step - 1]) || null,
    commandTextData: protocolAnalysis && getCommandTextData(protocolAnalysis),
    robotType,
    allRunDefs,
  });

  return () => {
    if (outcome === null || outcome === 'cancel') return;
    const key = outcome === 'skip' ? 'skipping_to_step_succeeded' : 'retrying_step_succeeded';
    const text = step === null ? t(`${key}_na`) : t(key, { step });
    // The next step may already be one for a person, with its button where the notice would be.
    const options = { closeButton: true, staysBehindDialogs: true };
    if (isOnDevice) {
      makeToast(text, 'success', { ...options, displayType: 'odd' });
      return;
    }
    // The command text is the body and the sentence its heading. Once the run has diverged the
    // heading is dropped, and without a command text the sentence becomes the body.
    makeToast(commandText || text, 'success', {
      ...options,
      displayType: 'desktop',
      heading: hasRunDiverged || !commandText ? undefined : text,
    });
  };
}
