import { type ComponentType, type FunctionComponent, lazy } from 'react';

/** A page whose code loads when it is first shown: `lazyPage(() => import('./devices/Devices.tsx'), 'Devices')`. */
export function lazyPage<Name extends string, Props extends object = object>(
  load: () => Promise<Record<Name, ComponentType<NoInfer<Props>>>>,
  name: Name,
): FunctionComponent<Props> {
  return lazy<ComponentType<Props>>(async () => ({ default: (await load())[name] }));
}
