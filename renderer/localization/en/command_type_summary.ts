/**
 * A table without entries, which leaves the type of its keys empty.
 */
export const command_type_summary = {} as const;
