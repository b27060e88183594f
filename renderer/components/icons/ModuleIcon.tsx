/*
 * Looks up the icon name for a module type and passes the other properties on to `Icon`.
 */
import type { ReactElement } from 'react';
import { Icon, type IconName, type IconProps } from './Icon.tsx';

/**
 * `as const` keeps the keys literal, so `moduleType` accepts just these types; `satisfies` rejects
 * a name that no icon has.
 */
export const MODULE_ICON_NAME_BY_TYPE = {
  magneticModuleType: 'qm-magnet-v2',
  magneticBlockType: 'qm-magnet-v2',
  heaterShakerModuleType: 'qm-heater-shaker',
  temperatureModuleType: 'qm-temperature-v2',
  thermocyclerModuleType: 'qm-thermocycler',
  absorbanceReaderType: 'qm-absorbance',
  zevoStackerModuleType: 'qm-zevo-stacker',
  vacuumModuleType: 'qm-vacuum',
} as const satisfies Record<string, IconName>;

export interface ModuleIconProps extends Omit<IconProps, 'name'> {
  moduleType: keyof typeof MODULE_ICON_NAME_BY_TYPE;
}

export function ModuleIcon({ moduleType, ...iconProps }: ModuleIconProps): ReactElement {
  const name = MODULE_ICON_NAME_BY_TYPE[moduleType];
  // The caller's properties come last and can replace the test id.
  return <Icon name={name} data-testid={`ModuleIcon_${name}`} {...iconProps} />;
}
