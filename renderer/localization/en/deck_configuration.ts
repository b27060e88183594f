/**
 * No texts stand here, so no key can be taken from its type.
 */
export const deck_configuration = {} as const;
