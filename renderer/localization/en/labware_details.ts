/**
 * Without entries, this table adds no key to its type.
 */
export const labware_details = {} as const;
