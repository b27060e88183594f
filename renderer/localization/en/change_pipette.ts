/**
 * Holds no texts, so its type offers no key to lookups.
 */
export const change_pipette = {} as const;
