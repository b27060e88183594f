/**
 * Has no entries, and so no key that a lookup could name.
 */
export const protocol_visualization = {} as const;
