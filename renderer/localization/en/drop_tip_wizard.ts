export const drop_tip_wizard = {} as const;
