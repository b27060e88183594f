/** The page of a robot. Its name can hold any character, also those that mean something in an address. */
export function getRobotPath(robotName: string): string {
  return `/devices/${encodeURIComponent(robotName)}`;
}
