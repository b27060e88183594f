/** A folder of the user, a robot's page and a user of a robot are called by names that tell who it is. */
const NAMES_IN_PATHS = /(\/(?:devices|home|users)\/)[^/?#\s'"]+/gi;
const NAMES_IN_WINDOWS_PATHS = /(\\users\\+)[^\\'"\n]+/gi;
/** Messages about lost connections name the robot's address. IPv6: those of a local network. */
const ADDRESSES = /\b\d{1,3}(?:\.\d{1,3}){3}\b|\bf[cde][\da-f]{2}:[\da-f:]+/gi;
/** Where the user has pressed is told by labels, which may be any robot's or protocol's name. */
const LABELS = /\[(?:alt|aria-label|name|title)="[^"]*"\]/g;

/**
 * A report as it may leave the computer of a user who was promised that it is anonymous. The folders, that of the
 * installation for example, are cut off wherever a path begins with them.
 */
export function anonymize<Report>(report: Report, folders: readonly string[]): Report {
  return anonymizeValue(report, folders) as Report;
}

function anonymizeValue(value: unknown, folders: readonly string[]): unknown {
  if (typeof value === 'string') return anonymizeText(value, folders);
  if (Array.isArray(value)) return value.map(item => anonymizeValue(item, folders));
  if (typeof value !== 'object' || value === null) return value;
  // Anything but a plain record isn't part of what is sent.
  if (Object.getPrototypeOf(value) !== Object.prototype) return value;
  return Object.fromEntries(Object.entries(value).map(([key, item]) => [key, anonymizeValue(item, folders)]));
}

function anonymizeText(text: string, folders: readonly string[]): string {
  return folders
    .reduce((rest, folder) => (folder === '' ? rest : rest.replaceAll(folder, '')), text)
    .replace(NAMES_IN_PATHS, '$1*')
    .replace(NAMES_IN_WINDOWS_PATHS, '$1*')
    .replace(ADDRESSES, '*')
    .replace(LABELS, '');
}
