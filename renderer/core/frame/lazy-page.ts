import { type ComponentType, type FunctionComponent, lazy } from 'react';

/** A page whose code loads when it is first shown: `lazyPage(() => import('./devices/Devices.tsx'), 'Devices')`. */
export function lazyPage<Name extends string>(
  load: () => Promise<Record<Name, ComponentType>>,
  name: Name,
): FunctionComponent {
  return lazy<ComponentType>(async () => ({ default: (await load())[name] }));
}
