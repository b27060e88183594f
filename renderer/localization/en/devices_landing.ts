/**
 * An empty table, whose type gives lookups no key to accept.
 */
export const devices_landing = {} as const;
