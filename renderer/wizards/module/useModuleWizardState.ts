/*
 * Keeps the state of the module wizard and offers the actions its screens share through a context.
 * `begin` sets the module, its type decides the steps, and `proceed` and `goBack` move an index
 * through them. Commands for the robot go through the wizard's run, whose callbacks report an open
 * door, leaving and cancelled logins back into this state. Failures from the various actions meet
 * in `showError`, which decides what the user gets to see.
 */
import { createContext, useContext, useRef, useState } from 'react';
import type { CreateCommand } from '#contract/robot-api/commands.ts';
import type { AttachedModule } from '#contract/robot-api/hardware.ts';
import { isDoorOpenConflictError } from '#core/api/refusals.ts';
import { getErrorMessage } from '#core/api/request-error.ts';
import { useModulesQuery } from '#core/data/hardware-queries.ts';
import { useNotifyDeckConfigurationQuery } from '#core/data/notified-queries.ts';
import { useCreateLiveCommandMutation } from '#core/data/run-writes.ts';
import { useFailureText } from '#core/frame/failures.ts';
import { getFirstCalibratedPipette } from '#core/helpers/analysis.ts';
import { createLogger } from '#core/helpers/logger.ts';
import { useAttachedPipettes } from '#core/robots/useAttachedPipettes.ts';
import { useWizardRun } from '../run/useWizardRun.ts';
import { getModuleCutout } from './module-placement.ts';
import { getModuleWizardSteps } from './module-steps.ts';

const log = createLogger('module wizard');

export type ModuleWizardError = 'doorOpen' | { message: string };

export interface ModuleWizardOptions {
  attachedModule: AttachedModule | null;
  closeFlow: () => void;
  onComplete?: () => void;
}

export function useModuleWizardState({ attachedModule, closeFlow, onComplete }: ModuleWizardOptions) {
  const [chosenModule, setModule] = useState(attachedModule);
  const [stepIndex, setStepIndex] = useState(0);
  const [error, setError] = useState<ModuleWizardError | null>(null);
  const [isUpdating, setIsUpdating] = useState(false);
  const [cancelledLogins, setCancelledLogins] = useState(0);
  /** However the wizard is left. */
  const [stopCommands, setStopCommands] = useState<readonly CreateCommand[]>([]);
  const getFailureText = useFailureText();

  const liveModules = useModulesQuery({ refetchInterval: 5000 }).data?.data;
  // Matched by serial number, so the choice survives a new list with new objects.
  const liveModule = liveModules?.find(({ serialNumber }) => serialNumber === chosenModule?.serialNumber);
  // The live entry has the current data. While the module is missing from the list, the copy from
  // when it was chosen stands in, so the screens don't lose their module.
  const module = liveModule ?? chosenModule;
  const deckConfig = useNotifyDeckConfigurationQuery().data ?? [];
  const pipette = getFirstCalibratedPipette(useAttachedPipettes());
  // Without a module there are no steps, so `section` is null and `lastIndex` is -1.
  const steps = module ? getModuleWizardSteps(module.moduleType) : [];

  const run = useWizardRun({
    startAction: 'add_module',
    endAction: 'end_module_setup',
    closeFlow: () => closeFlow(),
    onComplete,
    stopCommands,
    onDoorOpen: () => setError('doorOpen'),
    // Stops the blinking when the wizard is left, if a module was chosen at all.
    onLeaving: () => module && identify(module, false),
    onCancelled: () => setCancelledLogins(count => count + 1),
  });
  const { createLiveCommand } = useCreateLiveCommandMutation(
    run.documentationState,
    run.actionsToDocument,
    run.addActionToDocument,
  );

  /** Lets the module's light blink, so that the user finds it. */
  function identify(shown: AttachedModule, start: boolean, color?: 'blue' | 'red'): void {
    const params = { model: shown.moduleModel, moduleId: shown.id, start, ...(color && { color }) };
    createLiveCommand({ command: { commandType: 'identifyModule', params } }).catch((cause: unknown) =>
      log.warn(`The module doesn't show itself: ${getErrorMessage(cause)}`),
    );
  }

  const cutoutOfRun = useRef<string>(undefined);
  /** A run that knows the module in one place would measure it there, also after it got another. */
  async function createRun(): Promise<void> {
    const cutoutId = module ? getModuleCutout(module, deckConfig) : undefined;
    // Restarts only a run that exists and was made for another cutout. If the module was in one
    // cutout at creation and is now in another, the ids differ and the run is replaced; if it
    // stayed, the run is kept.
    if (run.runId !== null && cutoutId !== cutoutOfRun.current) await run.restart({ asksForNote: false });
    await run.create();
    // Noted only after `create` has succeeded, so a failed attempt doesn't pass for a run with
    // this cutout.
    cutoutOfRun.current = cutoutId;
  }

  function begin(next: AttachedModule): void {
    // Uses `next` because `module` still holds the former choice until the next render.
    run.addActionToDocument({ type: 'attach_module', module: next, step: 'start' });
    setModule(next);
    setStepIndex(0);
  }

  /** `context` says what was being done. */
  function showError(cause: unknown, context = ''): void {
    if (run.silence.isCauseOf(cause)) return;
    const text = getFailureText(cause);
    // An open door is told apart before the text is looked at, so it is reported even if there is
    // no text. Any other cause without text shows nothing.
    if (isDoorOpenConflictError(cause)) setError('doorOpen');
    else if (text !== null) setError({ message: `${context}${text}` });
  }

  async function setUpAnother(): Promise<void> {
    // The light must be stopped while the module is still known. If the restart then fails, the
    // lines after it don't run, and the module, the step and the stop commands stay as they were.
    if (module) identify(module, false);
    await run.restart();
    setModule(null);
    setStepIndex(0);
    setStopCommands([]);
  }

  // Stops at the last step: with 5 steps, index 4 gives min(5, 4) = 4.
  const proceed = () => setStepIndex(index => Math.min(index + 1, steps.length - 1));
  // `isUnplugged` also needs a loaded list, or the module would seem missing before the first
  // answer.
  return {
    module,
    /** While its firmware is written it may well be away. */
    isUnplugged: chosenModule !== null && liveModules !== undefined && !liveModule && !isUpdating,
    section: steps[stepIndex] ?? null,
    stepIndex,
    lastIndex: steps.length - 1,
    begin,
    proceed,
    goBack: () => setStepIndex(index => Math.max(index - 1, 0)),
    run,
    createRun,
    // Goes on only when all the commands were sent successfully; otherwise the step stays and
    // `context` begins the message.
    moveAndProceed: (commands: CreateCommand[], context?: string) =>
      void run.send(commands).then(proceed, cause => showError(cause, context)),
    identify,
    setUpAnother: () => void setUpAnother().catch(showError),
    error,
    setError,
    showError,
    isUpdating,
    setIsUpdating,
    /** A step that waits for the robot begins anew with each: its commands were never sent. */
    cancelledLogins,
    setStopCommands,
    deckConfig,
    /** Measures the module. */
    pipette,
  };
}

export type ModuleWizardState = ReturnType<typeof useModuleWizardState>;
/** The screens of steps stand only where there is a module. */
export type ModuleWizard = ModuleWizardState & { module: AttachedModule };

export const ModuleWizardContext = createContext<ModuleWizard | null>(null);

/**
 * The `!` hides the null default from the type, so a caller outside the provider would get null at
 * run time.
 */
export function useModuleWizard(): ModuleWizard {
  return useContext(ModuleWizardContext)!;
}
