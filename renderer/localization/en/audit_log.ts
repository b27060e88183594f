/**
 * An empty table: its type has no keys to look up.
 */
export const audit_log = {} as const;
