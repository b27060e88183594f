import type { AttachedModule } from '#contract/robot-api/hardware.ts';
import { createLogger } from '#core/helpers/logger.ts';
import { ZEVO_STACKER_MODULE_TYPE } from '#definitions/constants.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';

const log = createLogger('modules');

type PluggedModule = Pick<AttachedModule, 'moduleType' | 'serialNumber'> & {
  usbPort?: AttachedModule['usbPort'];
};

/** The function that tells where on the robot a module is plugged in. */
export function useModuleUSBPort(): { parseModuleUSBPort: (module: PluggedModule | null) => string } {
  const { t } = useTranslation('device_details');

  function parseModuleUSBPort(module: PluggedModule | null): string {
    if (module?.usbPort == null) return t('usb_port_not_connected');
    const { port, hubPort } = module.usbPort;
    if (module.moduleType !== ZEVO_STACKER_MODULE_TYPE) {
      return t('usb_port', { port: hubPort == null ? port : `${port}.${hubPort}` });
    }
    // Stackers hang on a hub of their own, whose ports bear numbers that users see.
    if (hubPort == null) log.error(`Zevo Stacker ${module.serialNumber} has no USB hubPort`);
    return t('usb_port_stacker', { port: hubPort ?? 'unknown' });
  }
  return { parseModuleUSBPort };
}
