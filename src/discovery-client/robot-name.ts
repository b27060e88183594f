/** A robot advertises itself under its name, and no longer one fits there. */
const MAX_LENGTH = 63;

/**
 * Names come from any device on the network, and the windows keep robots in plain records by their names. In such a
 * record `__proto__` isn't an entry but the record's own origin.
 */
export function isRobotName(name: unknown): name is string {
  return typeof name === 'string' && name !== '' && name.length <= MAX_LENGTH && name !== '__proto__';
}
