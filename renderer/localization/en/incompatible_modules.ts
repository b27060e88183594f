export const incompatible_modules = {} as const;
