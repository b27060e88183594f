import { LANGUAGES } from '#renderer/localization/languages.ts';
import { createLogger } from '../helpers/logger.ts';

export type LanguageOption = (typeof LANGUAGES)[number];

const log = createLogger('language');

/** The same language, else another form of it: a computer set to Taiwan's Chinese gets the one that there is. */
export function findLanguage(systemLanguage: string | null): LanguageOption | null {
  if (systemLanguage === null) return null;
  try {
    const base = new Intl.Locale(systemLanguage).language;
    return (
      LANGUAGES.find(({ value }) => value === systemLanguage) ??
      LANGUAGES.find(({ value }) => new Intl.Locale(value).language === base) ??
      null
    );
  } catch (error) {
    log.error(`Failed to search languages: ${error}`);
    return null;
  }
}
