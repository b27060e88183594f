import { useAttachedModules } from '../data/hardware-queries.ts';
import { ANALYTICS_MODULE_COMMAND_ERROR, ANALYTICS_MODULE_EVENT_COMPLETED } from './event-names.ts';
import { getModuleCommandAnalyticsParams, isTrackedModuleCommandType } from './module-commands.ts';
import { useTrackEvent } from './useTrackEvent.ts';

export interface ModuleCommandReport {
  /** Sent from a module's controls or by a running protocol. */
  kind: 'liveCommand' | 'protocolCommand';
  /** The command's type. */
  analyticCommand: string;
  /** Empty unless the command failed. */
  errorDetails: string;
  result?: { status: string };
  params?: object;
  runId?: string;
  /** What the caller knows of the module; the rest is looked up among the robot's modules. */
  moduleType?: string;
  serialNumber?: string;
  temperature?: number | string | null;
  firmwareVersion?: string;
}

/** Reports how the commands of modules went; those that aren't tracked are left out. */
export function useModuleCommandAnalytics(): { reportModuleCommand: (report: ModuleCommandReport) => void } {
  const trackEvent = useTrackEvent();
  const modules = useAttachedModules();

  function reportModuleCommand({
    analyticCommand,
    errorDetails,
    params,
    runId,
    ...known
  }: ModuleCommandReport) {
    if (!isTrackedModuleCommandType(analyticCommand)) return;
    const { moduleId, celsius } = getModuleCommandAnalyticsParams(params);
    const found = modules.find(module => module.id === moduleId);
    const hasFailed = errorDetails !== '';
    trackEvent({
      name: hasFailed ? ANALYTICS_MODULE_COMMAND_ERROR : ANALYTICS_MODULE_EVENT_COMPLETED,
      properties: {
        reportedModuleType: known.moduleType ?? found?.moduleType ?? null,
        analyticCommand,
        reportedSerialNumber: known.serialNumber ?? found?.serialNumber ?? null,
        reportedTemperature: known.temperature ?? (celsius || null),
        reportedFirmwareVersion: known.firmwareVersion ?? found?.firmwareVersion ?? null,
        ...(hasFailed && { reportedErrorDetails: errorDetails }),
        ...(runId !== undefined && { transactionId: runId }),
      },
    });
  }
  return { reportModuleCommand };
}
