/*
 * Gives components a translate function for the language of their window. The instance and
 * language come from the nearest LocalizationContext provider, and createTranslate binds them to
 * the requested namespaces. A new context value renders the calling components again with a new
 * function.
 */
import type { i18n } from 'i18next';
import { createContext, useContext, useMemo } from 'react';
import { sharedI18n } from './i18n.ts';
import type { Namespace, Translate } from './keys.ts';
import { createTranslate } from './translate.ts';

/** What a window's root provides. Without a provider the texts are English. */
export const LocalizationContext = createContext<{ i18n: i18n; language: string }>({
  i18n: sharedI18n,
  language: 'en',
});

/**
 * Takes one namespace, a list, or nothing, which means 'shared'. The const type parameter keeps
 * the literal names of an inline list, so t is typed for just those namespaces.
 */
export function useTranslation<const N extends Namespace = 'shared'>(
  namespaces?: N | readonly N[],
): { t: Translate<N>; language: string } {
  const { i18n, language } = useContext(LocalizationContext);
  // A list written inline is a new array on each render and would defeat the memo; the joined
  // string compares by content. ['branded', 'shared'] becomes "branded,shared" and is split again
  // below, so a namespace name can't contain a comma.
  const names = [namespaces ?? 'shared'].flat().join();
  // t stays the same function until the instance, language or names change, so it can stand in
  // dependency lists.
  const t = useMemo(() => createTranslate(i18n, language, names.split(',') as N[]), [i18n, language, names]);
  return { t, language };
}
