/*
 * Holds a running position check together: it wires the commands, the step changes and the closing
 * into one context, and picks the screen to draw. The launch props pass through the notice about
 * unsaved offsets first, so that closing by any command also goes through it. The screens then
 * read the context instead of props, while the current step comes from the store. When the wizard
 * unmounts, the unsaved measurements are noted and the check is finished in the store.
 */
import { type ReactElement, useEffect, useEffectEvent, useRef } from 'react';
import { useToaster } from '#core/frame/toaster-context.ts';
import { getIsOnDevice } from '#core/selectors/config.ts';
import { useAppDispatch, useAppSelector, useAppStore } from '#core/store/hooks.ts';
import { finishLPC, goBackLastStep, proceedStep } from '#core/store/position-check/reducer.ts';
import type { LPCStep } from '#core/store/position-check/state.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { useLastWords } from '../engine/lpc-notices.ts';
import { useLPCCommands } from '../engine/useLPCCommands.ts';
import { useLPCHeaderCommands } from '../engine/useLPCHeaderCommands.ts';
import type { LPCProps } from '../engine/useLPCLauncher.ts';
import { listUnsavedOffsets } from '../lists.ts';
import { selectCurrentStep } from '../selectors.ts';
import { HandleLabware } from './labware/HandleLabware.tsx';
import { AttachProbe, BeforeBeginning, DetachProbe, LPCComplete } from './steps.tsx';
import { LPCDoorOpen, LPCFatalError, LPCProbeNotAttached, LPCRobotInMotion } from './troubles.tsx';
import { LPCWizardContext, useLPCWizard } from './wizard-context.ts';

/** Measures with the calibration probe how far labware stands from where its definition says. */
export function LPCWizardZevo(launched: LPCProps): ReactElement {
  const { runId } = launched;
  const dispatch = useAppDispatch();
  const onCloseClick = useUnsavedNotice(launched);
  // The replaced onCloseClick must be in the props before useLPCCommands receives them; with the
  // launched ones, closing would bypass the notice.
  const props = { ...launched, onCloseClick };
  const isOnDevice = useAppSelector(getIsOnDevice);
  const proceed = (toStep?: LPCStep) => void dispatch(proceedStep(runId, toStep));
  const utils = useLPCCommands(props);
  const headerCommands = useLPCHeaderCommands({ LPCHandlerUtils: utils, proceedStep: proceed, runId });

  // Being a ref, it can be set by one screen and read by another without redrawing the wizard, and
  // it lasts as long as the wizard does.
  const failedSaveToast = useRef<string | null>(null);
  return (
    <LPCWizardContext
      value={{
        ...props,
        isOnDevice,
        proceedStep: proceed,
        goBackLastStep: () => void dispatch(goBackLastStep(runId)),
        commandUtils: { ...utils, headerCommands },
        failedSaveToast,
      }}
    >
      <LPCWizardContent />
    </LPCWizardContext>
  );
}

/** A check may end in many ways, some of them without a question. Returns what closes it at the user's wish. */
function useUnsavedNotice({ runId, onCloseClick }: LPCProps): () => void {
  // The store itself is used, as the state matters at the moment of finishing and a subscription
  // would redraw the wizard for nothing.
  const store = useAppStore();
  const { t } = useTranslation('labware_position_check');
  const { t: tCommand } = useTranslation('protocol_command_text');
  const { makeToast } = useToaster();
  const unsaved = useRef<string[]>([]);

  // At once: what the robot has is soon read into their place.
  const finish = useEffectEvent(() => {
    // The list has to be taken before finishLPC is dispatched, and it is kept in a ref because the
    // component is already on its way out.
    unsaved.current = listUnsavedOffsets(store.getState(), runId, t, tCommand);
    store.dispatch(finishLPC(runId));
  });
  // The effect does nothing on mounting; its cleanup runs on unmounting, whichever way the wizard
  // was closed. The effect event sees the latest run id and translations despite the empty
  // dependency list.
  useEffect(() => () => finish(), []);

  // An empty list means no toast. Otherwise the labware texts are joined with commas and the
  // reason follows after a full stop; an empty reason is filtered out, so no loose separator
  // remains.
  return useLastWords(onCloseClick, reason => {
    if (unsaved.current.length === 0) return;
    makeToast([unsaved.current.join(', '), reason].filter(Boolean).join('. '), 'warning', {
      heading: t('unsaved_offsets_lost'),
      closeButton: true,
      disableTimeout: true,
    });
  });
}

/**
 * Trouble and movement take precedence over the step, and their order decides when several apply:
 * an open door hides the movement screen, and movement hides an earlier error. The step in the
 * store stays as it is meanwhile, so its screen returns once the condition has passed.
 */
function LPCWizardContent(): ReactElement {
  const { t } = useTranslation('shared');
  const { runId, commandUtils } = useLPCWizard();
  const step = useAppSelector(state => selectCurrentStep(state, runId));

  if (commandUtils.isDoorOpenError) return <LPCDoorOpen />;
  if (commandUtils.isRobotMoving) return <LPCRobotInMotion header={t('stand_back_robot_is_in_motion')} />;
  if (commandUtils.errorMessage !== null) return <LPCFatalError />;
  if (commandUtils.unableToDetect) return <LPCProbeNotAttached />;
  switch (step) {
    case 'BEFORE_BEGINNING':
      return <BeforeBeginning />;
    case 'ATTACH_PROBE':
      return <AttachProbe />;
    case 'HANDLE_LABWARE':
      return <HandleLabware />;
    case 'DETACH_PROBE':
      return <DetachProbe />;
    case 'LPC_COMPLETE':
      return <LPCComplete />;
  }
}
