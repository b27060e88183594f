import { useRef } from 'react';
import type { AttachedModule } from '#contract/robot-api/hardware.ts';
import { useDocumentationState } from '#core/access/useDocumentationState.ts';
import { getErrorMessage } from '#core/api/request-error.ts';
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
  const { createLiveCommand } = useCreateLiveCommandMutation(useDocumentationState());
  const blinking = useRef<{ module: AttachedModule; timer: number } | null>(null);

  function send({ moduleModel: model, id: moduleId }: AttachedModule, start: boolean): void {
    const params = { model, moduleId, start, ...(start && { color: 'blue' as const }) };
    createLiveCommand({ command: { commandType: 'identifyModule', params } }).catch((error: unknown) =>
      log.error(`error in send identify module: ${getErrorMessage(error)}`),
    );
  }

  function stopIdentifying(module: AttachedModule): void {
    if (blinking.current?.module.serialNumber === module.serialNumber) {
      window.clearTimeout(blinking.current.timer);
      blinking.current = null;
    }
    send(module, false);
  }

  function identify(module: AttachedModule): void {
    const previous = blinking.current?.module;
    if (previous?.serialNumber === module.serialNumber) return;
    if (previous) stopIdentifying(previous);
    send(module, true);
    const timer = window.setTimeout(() => stopIdentifying(module), IDENTIFY_MODULE_TIMEOUT_MS);
    blinking.current = { module, timer };
  }

  return { identify, stopIdentifying };
}
