/** Longer than anybody means. A name of a million letters would fill page after page and freeze the window. */
const LONGEST_NAME = 300;

/** For names that files bring along, before they are drawn. */
export function shortenName(name: string): string {
  return name.length > LONGEST_NAME ? `${name.slice(0, LONGEST_NAME)}…` : name;
}
