import type { Language } from '#contract/config.ts';
import { getConfig } from './store.ts';

/** For the few questions that the main process itself asks: all other texts belong to the windows. */
export function sayInAppLanguage(texts: Readonly<Record<Language, string>>): string {
  const language = getConfig('language.appLanguage') ?? 'en-US';
  // A later version may have stored a language that this one lacks.
  return texts[language] ?? texts['en-US'];
}
