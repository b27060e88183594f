/** Longer than anybody means. A name of a million letters fills page after page, and the window stands still over it. */
const LONGEST_NAME = 300;

/** For names that files bring along, before they are drawn. */
export function shortenName(name: string): string {
  return name.length > LONGEST_NAME ? `${name.slice(0, LONGEST_NAME)}…` : name;
}
