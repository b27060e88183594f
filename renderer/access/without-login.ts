import type { HostOverride } from '#core/api/host.ts';

/** A login makes requests go over HTTPS, which fails as long as the robot's certificate is unknown. */
export const WITHOUT_LOGIN: HostOverride = { token: null, secure: false };
