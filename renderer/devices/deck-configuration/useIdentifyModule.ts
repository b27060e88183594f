import { useRef } from 'react';
import type { AttachedModule } from '#contract/robot-api/hardware.ts';
import { useReusableDocumentationState } from '#core/access/useDocumentationState.ts';
import { getErrorMessage } from '#core/api/request-error.ts';
import { isDocumentationReady } from '#core/data/documentation-state.ts';
import { isDocumentedMutationError } from '#core/data/documented-mutation.ts';
import { useCreateLiveCommandMutation } from '#core/data/run-writes.ts';
import { createLogger } from '#core/helpers/logger.ts';

const log = createLogger('modules');

const IDENTIFY_MODULE_TIMEOUT_MS = 10_000;

interface ModuleIdentification {
  /** Lets the module's light blink for a while, and no other one. */
  identify: (module: AttachedModule) => void;
  /** Once the user has found it. */
  stopIdentifying: (module: AttachedModule) => void;
}

export function useIdentifyModule(): ModuleIdentification {
  // The light goes off by itself: nobody is asked for a reason again.
  const { documentationState, clearDocreport } = useReusableDocumentationState(undefined, 'identify');
  const { createLiveCommand } = useCreateLiveCommandMutation(documentationState);
  const blinking = useRef<{ module: AttachedModule; timer?: number } | null>(null);

  /** Resolves with false where the user wouldn't log in or write a note. */
  async function send(
    { moduleModel: model, id: moduleId }: AttachedModule,
    start: boolean,
  ): Promise<boolean> {
    const params = { model, moduleId, start, ...(start && { color: 'blue' as const }) };
    try {
      await createLiveCommand({ command: { commandType: 'identifyModule', params } });
      return true;
    } catch (error) {
      log.error(`error in send identify module: ${getErrorMessage(error)}`);
      return !isDocumentedMutationError(error);
    }
  }

  function stopIdentifying(module: AttachedModule): void {
    const isBlinking = blinking.current?.module.serialNumber === module.serialNumber;
    if (isBlinking) {
      window.clearTimeout(blinking.current?.timer);
      blinking.current = null;
    }
    // Nor is anybody asked why a light goes off that isn't on.
    if (!isBlinking && !isDocumentationReady(documentationState)) return;
    void send(module, false).then(() => {
      if (blinking.current === null) clearDocreport();
    });
  }

  function identify(module: AttachedModule): void {
    const previous = blinking.current?.module;
    if (previous?.serialNumber === module.serialNumber) return;
    if (previous) stopIdentifying(previous);
    const blink: typeof blinking.current = { module };
    blinking.current = blink;
    // It may take a login and a note until the light goes on.
    void send(module, true).then(isSent => {
      if (blinking.current !== blink) return;
      if (isSent) blink.timer = window.setTimeout(() => stopIdentifying(module), IDENTIFY_MODULE_TIMEOUT_MS);
      else blinking.current = null;
    });
  }

  return { identify, stopIdentifying };
}
