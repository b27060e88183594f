import type { AttachedModule } from '#contract/robot-api/hardware.ts';
import { useAttachedModules, useDoorStatusQuery } from '#core/data/hardware-queries.ts';
import { useNotifyDeckConfigurationQuery } from '#core/data/notified-queries.ts';
import { useRobotSettingsQuery } from '#core/data/system-queries.ts';
import { useIsZevo } from '#core/robots/hooks.ts';
import { ZEVO_STACKER_MODULE_TYPE } from '#definitions/constants.ts';
import type { CutoutConfig } from '#definitions/deck/types.ts';

const POLLING = { refetchInterval: 5000 };
/** Whoever stands at an open door closes it and then presses the button that it held up. */
const OPEN_DOOR_POLL_MS = 1000;

export const MODULE_LOCATION_NOT_CONFIGURED = 'moduleLocationNotConfigured';

export interface WizardDoorStatus {
  /** The robot won't move. On the older robot the door counts only while its safety switch is on. */
  isDoorOpen: boolean;
  /** Where a stacker's open door is, such as "A4"; null when there is none. */
  moduleDoorLocation: string | null;
}

/** Whether a door keeps the robot from moving: of the nearest `ApiHostProvider`. */
export function useWizardDoorStatus(robotName: string | null): WizardDoorStatus {
  const isZevo = useIsZevo(robotName);
  const door = useDoorStatusQuery({
    refetchInterval: ({ state }) =>
      state.data?.data.status === 'open' ? OPEN_DOOR_POLL_MS : POLLING.refetchInterval,
  });
  const isOpen = door.data?.data.status === 'open';
  const settings = useRobotSettingsQuery().data?.settings;
  const hasSafetySwitch = settings?.find(({ id }) => id === 'enableDoorSafetySwitch')?.value === true;
  const modules = useAttachedModules({ ...POLLING, enabled: isOpen });
  const deckConfig = useNotifyDeckConfigurationQuery().data;
  return {
    isDoorOpen: isOpen && (isZevo || hasSafetySwitch),
    moduleDoorLocation: deckConfig === undefined ? null : findOpenHopper(modules, deckConfig),
  };
}

function findOpenHopper(
  modules: readonly AttachedModule[],
  deckConfig: readonly CutoutConfig[],
): string | null {
  const stacker = modules.find(
    module => module.moduleType === ZEVO_STACKER_MODULE_TYPE && module.data.hopperDoorState === 'opened',
  );
  if (stacker === undefined) return null;
  const cutout = deckConfig.find(
    ({ quillmarkModuleSerialNumber }) => quillmarkModuleSerialNumber === stacker.serialNumber,
  );
  // It is configured in column 3 and stands beside it.
  return cutout?.cutoutId.replace(/^cutout/, '').replace('3', '4') ?? MODULE_LOCATION_NOT_CONFIGURED;
}
