export const firmware_update = {} as const;
