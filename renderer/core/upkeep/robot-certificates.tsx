import { useQuery } from '@tanstack/react-query';
import type { ReactElement, ReactNode } from 'react';
import type { PlaintextCerts } from '#contract/robot-api/access.ts';
import { getPlaintextCerts } from '../api/access.ts';
import type { ApiHost } from '../api/host.ts';
import { useApiHost } from '../api/host-context.ts';
import { installPlaintextRobotCert } from '../bridge/requests.ts';
import { hostQueryKey } from '../data/query-keys.ts';

const ONE_DAY_MS = 86_400_000;

/** The certificate that the robot will change to; null when it has none in store, or doesn't tell. */
export async function getNextRobotCert(host: ApiHost): Promise<PlaintextCerts['next']> {
  if (host === null) return null;
  try {
    return (await getPlaintextCerts(host)).data.data.next ?? null;
  } catch {
    return null;
  }
}

/**
 * Trusts the next certificate of the page's robot ahead of time, while the present one still vouches for it. So
 * nobody has to connect anew when the robot changes certificates.
 */
export function useRotateRobotCerts(): void {
  const host = useApiHost();
  useQuery({
    queryKey: hostQueryKey(host, 'rotate-robot-certs'),
    queryFn: async () => {
      const next = await getNextRobotCert(host);
      return next !== null && installPlaintextRobotCert({ certificateData: next.cert_data });
    },
    enabled: host !== null,
    refetchInterval: ONE_DAY_MS,
    staleTime: ONE_DAY_MS,
  });
}

export function RobotCertRotator({ children }: { children?: ReactNode }): ReactElement {
  useRotateRobotCerts();
  return <>{children}</>;
}
