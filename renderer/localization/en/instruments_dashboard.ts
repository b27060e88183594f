export const instruments_dashboard = {} as const;
