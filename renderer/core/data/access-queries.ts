import type { QueryClient } from '@tanstack/react-query';
import type { RobotUser } from '#contract/robot-api/access.ts';
import type { DataBody } from '#contract/robot-api/bodies.ts';
import {
  getAccessControlEnabled,
  getAccessControlSettings,
  getAuditSettings,
  getAuthSettings,
  getCaCertPassword,
} from '../api/access.ts';
import { getAuditLogPeriod, getAuditLogPeriods } from '../api/audit-log.ts';
import type { ApiHost } from '../api/host.ts';
import { getSelf, getUsers } from '../api/users.ts';
import { type Id, noneWhenRefused, queryKeyOf, robotQuery } from './robot-query.ts';

/** Null for robots that don't know of access control. One that is still starting has yet to tell. */
export const useAccessControlEnabledQuery = robotQuery({
  key: () => ['auth', 'settings', 'accessControlEnabled'],
  fetch: noneWhenRefused(getAccessControlEnabled, 404),
});
export const getAccessControlEnabledQueryKey = queryKeyOf(useAccessControlEnabledQuery);

export const useAuthSettingsQuery = robotQuery({ key: () => ['auth', 'settings'], fetch: getAuthSettings });

export const useAccessControlSettingsQuery = robotQuery({
  key: () => ['accessControl', 'settings'],
  fetch: getAccessControlSettings,
});

export const useAuditSettingsQuery = robotQuery({
  key: () => ['audit', 'external', 'settings'],
  fetch: getAuditSettings,
});

export const useAuditLogPeriodsQuery = robotQuery({
  key: () => ['audit', 'logPeriods'],
  fetch: getAuditLogPeriods,
});

/** Fails with status 404 once the period has been deleted. */
export const useAuditLogPeriodQuery = robotQuery({
  key: (logPeriodId: Id) => ['audit', 'logPeriods', logPeriodId],
  fetch: (host, logPeriodId) => getAuditLogPeriod(host, logPeriodId),
  read: body => body.data,
  ids: 1,
});

export const useUsersQuery = robotQuery({ key: () => ['auth', 'users'], fetch: getUsers });

/** The user who is logged in to the robot. */
export const useSelfQuery = robotQuery({ key: () => ['auth', 'users', 'self'], fetch: getSelf });
export const getSelfQueryKey = queryKeyOf(useSelfQuery);

export async function fetchSelf(host: ApiHost): Promise<DataBody<RobotUser>> {
  return (await getSelf(host)).data;
}

/** For right after a login: the answer also stands ready for `useSelfQuery`. */
export function fetchSelfQuery(cache: QueryClient, host: ApiHost): Promise<DataBody<RobotUser>> {
  return cache.fetchQuery({ queryKey: getSelfQueryKey(host), queryFn: () => fetchSelf(host) });
}

/** The key to the robot's certificate, as its own display shows it. */
export const useCaCertPasswordQuery = robotQuery({
  key: () => ['ca_cert_password'],
  fetch: getCaCertPassword,
});
