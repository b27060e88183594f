export type TextFormat = 'upperCase' | 'lowerCase' | 'capitalize' | 'sentenceCase' | 'titleCase';

/** Many texts are stored in lower case and take their capitals where they are shown. */
export function formatText(text: string, format: TextFormat): string {
  switch (format) {
    case 'upperCase':
      return text.toUpperCase();
    case 'lowerCase':
      return text.toLowerCase();
    case 'capitalize':
      return upperCaseFirst(text);
    case 'sentenceCase':
      return toStartCase(text);
    case 'titleCase':
      return toTitleCase(text);
  }
}

const TITLE_WORD = /[^\s:–—-]+/g;
const SMALL_WORD =
  /\b(?:a|ad|an|and|as|at|because|but|by|en|for|if|in|neither|nor|of|on|or|only|over|per|so|some|than|that|the|to|up|upon|vs?|versus|via|when|with|without|yet)\b/i;
/** "VA-2", "µL" and "e.g." keep their form. */
const HAS_OWN_CAPITALS_OR_DOTS = /.(?:[A-Z]|\..)/s;

/** Capitalises every word but the small ones ("in", "of" …) inside the text. */
export function toTitleCase(text: string): string {
  return text.replace(TITLE_WORD, (word, start: number) => {
    const end = start + word.length;
    const isInside = start > 0 && end < text.length;
    const isBeforeTightColon = text[end] === ':' && !/\s/.test(text[end + 1] ?? '');
    if (HAS_OWN_CAPITALS_OR_DOTS.test(word) || (isInside && SMALL_WORD.test(word)) || isBeforeTightColon) {
      return word;
    }
    return word.replace(/[A-Za-z0-9\u00C0-\u00FF]/, first => first.toUpperCase());
  });
}

const WORD = /\d*(?:1st|2nd|3rd|\dth)(?!\p{Ll})|\p{Lu}+(?!\p{Ll})|\p{Lu}?[^\P{L}\p{Lu}]+|\d+/gu;

/** Capitalises every word and drops all that stands between words. */
function toStartCase(text: string): string {
  const plainLetters = text
    .replace(/['’]/g, '')
    .normalize('NFD')
    .replace(/(\p{Script=Latin})\p{M}+/gu, '$1')
    .normalize('NFC');
  return (plainLetters.match(WORD) ?? []).map(upperCaseFirst).join(' ');
}

export function upperCaseFirst(text: string): string {
  return text.charAt(0).toUpperCase() + text.slice(1);
}

/** What the text lacks to be a sentence. Chinese has a period of its own. */
export function getPeriod(text: string): string {
  if (/[.。!?！？…]\s*$/.test(text)) return '';
  return /\p{Script=Han}/u.test(text) ? '。' : '.';
}
