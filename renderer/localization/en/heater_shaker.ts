/**
 * An empty table, so typed lookups find no key in it.
 */
export const heater_shaker = {} as const;
