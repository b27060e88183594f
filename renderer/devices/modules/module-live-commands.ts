import type { CreateCommand } from '#contract/robot-api/commands.ts';
import type { AttachedModule } from '#contract/robot-api/hardware.ts';
import { useDocumentationState } from '#core/access/useDocumentationState.ts';
import { useModuleCommandAnalytics } from '#core/analytics/useModuleCommandAnalytics.ts';
import { useApiHost } from '#core/api/host-context.ts';
import { getErrorMessage } from '#core/api/request-error.ts';
import { isDocumentedMutationError } from '#core/data/documented-mutation.ts';
import { useModulesQuery } from '#core/data/hardware-queries.ts';
import { useRobotCache } from '#core/data/robot-cache.ts';
import { useCreateLiveCommandMutation } from '#core/data/run-writes.ts';
import { useFailureToast } from '#core/frame/failures.ts';
import { createLogger } from '#core/helpers/logger.ts';
import { HEATERSHAKER_MODULE_TYPE, VACUUM_MODULE_TYPE } from '#definitions/constants.ts';

const log = createLogger('modules');

const DEFAULT_LOG_PREFIX = 'error setting module status with command type';

/** Long enough to hear of a command that fails, and too short to wait for a lid. */
const FAILURE_MS = 2000;
/** The module begins long before that, and its controls shall say so. */
const LOOK_MS = 500;

/** Rejects when the robot doesn't take the command, and when that fails soon. */
export function useLiveCommand(): (command: CreateCommand) => Promise<void> {
  const { createLiveCommand } = useCreateLiveCommandMutation(useDocumentationState());
  const cache = useRobotCache(useApiHost());
  return async command => {
    const looks = setInterval(() => void cache.refresh(useModulesQuery.key()), LOOK_MS);
    try {
      const { data } = await createLiveCommand({ command, waitUntilComplete: true, timeout: FAILURE_MS });
      if (data.status === 'failed') throw new Error(data.error?.detail ?? 'command failed');
    } finally {
      clearInterval(looks);
    }
  };
}

/** Resolves, without waiting for the module to get there, with whether the robot does what the command says. */
export type SendModuleLiveCommand = (
  module: AttachedModule,
  command: CreateCommand,
  /** Begins the line in the log when it fails. */
  logPrefix?: string,
) => Promise<boolean>;

/** For the controls of modules: commands outside of any run, whose use is reported. Users hear why one has failed. */
export function useModuleLiveCommand(): { sendModuleLiveCommand: SendModuleLiveCommand } {
  const sendLiveCommand = useLiveCommand();
  const { reportModuleCommand } = useModuleCommandAnalytics();
  const showFailure = useFailureToast();

  const sendModuleLiveCommand: SendModuleLiveCommand = async (
    { moduleType, serialNumber, firmwareVersion },
    command,
    logPrefix = DEFAULT_LOG_PREFIX,
  ) => {
    const report = (status: 'succeeded' | 'failed', errorDetails: string) =>
      reportModuleCommand({
        kind: 'liveCommand',
        moduleType,
        analyticCommand: command.commandType,
        result: { status },
        serialNumber,
        temperature: (command.params as { celsius?: number }).celsius,
        errorDetails,
        firmwareVersion,
      });
    try {
      await sendLiveCommand(command);
      report('succeeded', '');
      return true;
    } catch (error) {
      showFailure(error);
      if (isDocumentedMutationError(error)) return false;
      const message = getErrorMessage(error);
      report('failed', message);
      log.error(`${logPrefix} ${command.commandType}: ${message}`);
      return false;
    }
  };
  return { sendModuleLiveCommand };
}

export function useHeaterShakerLatchToggle(module: AttachedModule): {
  toggleLatch: () => void;
  isLatchClosed: boolean;
} {
  const { sendModuleLiveCommand } = useModuleLiveCommand();
  const isLatchClosed =
    module.moduleType === HEATERSHAKER_MODULE_TYPE &&
    ['idle_closed', 'closing'].includes(module.data.labwareLatchStatus);
  return {
    isLatchClosed,
    toggleLatch: () => {
      const commandType = isLatchClosed ? 'heaterShaker/openLabwareLatch' : 'heaterShaker/closeLabwareLatch';
      void sendModuleLiveCommand(module, { commandType, params: { moduleId: module.id } });
    },
  };
}

/** They do nothing for modules of other kinds. */
export function useVacuumModuleCommands(module: AttachedModule) {
  const { sendModuleLiveCommand } = useModuleLiveCommand();

  const moduleId = module.id;

  function send(command: CreateCommand): void {
    if (module.moduleType === VACUUM_MODULE_TYPE) void sendModuleLiveCommand(module, command);
  }
  return {
    setVacuumPressure: (gaugePressure: number) =>
      send({ commandType: 'vacuumModule/startSetVacuumPressure', params: { moduleId, gaugePressure } }),
    setVacuumPower: (percentPower: number) =>
      send({ commandType: 'vacuumModule/startSetVacuumPower', params: { moduleId, percentPower } }),
    deactivateVacuum: () => send({ commandType: 'vacuumModule/stopVacuum', params: { moduleId } }),
    openVent: () => send({ commandType: 'vacuumModule/openVent', params: { moduleId } }),
    closeVent: () => send({ commandType: 'vacuumModule/closeVent', params: { moduleId } }),
  };
}
