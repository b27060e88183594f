/** Cuts a text to exactly `maxLength`: at its end, or in the middle when `keptStart` characters are to stay. */
export function truncateString(text: string, maxLength: number, keptStart?: number): string {
  if (text.length <= maxLength) return text;
  if (keptStart === undefined) return `${text.slice(0, maxLength - 3)}...`;
  return `${text.slice(0, keptStart)}...${text.slice(text.length - (maxLength - keptStart - 3))}`;
}
