export const robot_controls = {} as const;
