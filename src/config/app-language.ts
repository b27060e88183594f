import type { Language } from '#contract/config.ts';
import { getConfig } from './store.ts';

/** For the few questions that the main process itself asks: all other texts belong to the windows. */
export function sayInAppLanguage(texts: Readonly<Record<Language, string>>): string {
  return texts[getConfig('language.appLanguage') ?? 'en-US'];
}
