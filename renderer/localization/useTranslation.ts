import { createContext, useContext, useMemo } from 'react';
import { type I18nResources, SHARED_RESOURCES } from './i18n.ts';
import type { Namespace, Translate } from './keys.ts';
import { createTranslate } from './translate.ts';

/** What a window's root provides. Without a provider the texts are English. */
export const LocalizationContext = createContext<{ resources: I18nResources; language: string }>({
  resources: SHARED_RESOURCES,
  language: 'en',
});

export function useTranslation<const N extends Namespace = 'shared'>(
  namespaces?: N | readonly N[],
): { t: Translate<N>; language: string } {
  const { resources, language } = useContext(LocalizationContext);
  const names = [namespaces ?? 'shared'].flat().join();
  const t = useMemo(
    () => createTranslate(resources, language, names.split(',') as N[]),
    [resources, language, names],
  );
  return { t, language };
}
