/** The commands of modules whose use is reported. */
export const TRACKED_MODULE_COMMAND_TYPES: readonly string[] = [
  'thermocycler/closeLid',
  'thermocycler/openLid',
  'temperatureModule/setTargetTemperature',
  'thermocycler/setTargetLidTemperature',
  'thermocycler/setTargetBlockTemperature',
  'heaterShaker/setTargetTemperature',
  'thermocycler/deactivateLid',
  'thermocycler/deactivateBlock',
  'temperatureModule/deactivate',
  'magneticModule/disengage',
  'heaterShaker/deactivateShaker',
  'heaterShaker/deactivateHeater',
  'heaterShaker/openLabwareLatch',
  'heaterShaker/closeLabwareLatch',
];

export function isTrackedModuleCommandType(commandType: unknown): boolean {
  return typeof commandType === 'string' && TRACKED_MODULE_COMMAND_TYPES.includes(commandType);
}

/** What a report takes from a command's parameters, as texts; empty where it isn't there. */
export function getModuleCommandAnalyticsParams(params: object = {}): { moduleId: string; celsius: string } {
  const { moduleId = '', celsius = '' } = params as Record<string, unknown>;
  return { moduleId: String(moduleId), celsius: String(celsius) };
}
