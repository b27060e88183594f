export const protocol_list = {} as const;
