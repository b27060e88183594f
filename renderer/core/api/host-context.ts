import { createContext, useContext, useMemo } from 'react';
import { type HostConfig, type HostOverride, mergeHosts } from './host.ts';

/** The robot that everything beneath works with. */
export const ApiHostContext = createContext<HostConfig | null>(null);

/** The robot of this page or dialog; null outside of any. */
export function useApiHost(): HostConfig | null {
  return useContext(ApiHostContext);
}

export function useApiHostWith(override: HostOverride): HostConfig | null {
  const host = useApiHost();
  return useMemo(() => mergeHosts(host, override), [host, override]);
}
