export const labware_landing = {} as const;
