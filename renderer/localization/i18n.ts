import { createInstance, type InitOptions, type i18n, type Resource } from 'i18next';
import { EN_NAMESPACES } from './en/all.ts';

export type ChineseTexts = typeof import('./zh/all.ts').ZH_NAMESPACES;

/** Apart from the others, as most windows never show them. */
export async function loadChineseTexts(): Promise<ChineseTexts> {
  return (await import('./zh/all.ts')).ZH_NAMESPACES;
}

export const I18N_CONFIG: InitOptions = {
  lng: 'en',
  fallbackLng: 'en',
  defaultNS: 'shared',
  initAsync: false,
  keySeparator: false,
  nsSeparator: ':',
  interpolation: { escapeValue: false },
  saveMissing: true,
  missingKeyHandler: (languages, namespace, key) =>
    console.warn(`Missing ${languages.join(',')} Translation: key={${key}} ns={${namespace}}`),
};

export function createI18n(resources: Resource): i18n {
  const instance = createInstance();
  void instance.init({ ...I18N_CONFIG, resources }, i18nInitCallback);
  return instance;
}

export function i18nInitCallback(error?: unknown): void {
  if (error) console.error(`Internationalization was not initialized properly. error: ${error}`);
}

/** Always English. Components outside of a provider and code outside of components use it. */
export const sharedI18n = createI18n({ en: EN_NAMESPACES });

/** Callers always ask for "branded". On a robot in OEM mode the wording without brand names stands there. */
export function chooseBrand(isOEMMode: boolean, chineseTexts: ChineseTexts | null = null): Resource {
  return {
    en: withBrand(EN_NAMESPACES, isOEMMode),
    ...(chineseTexts && { zh: withBrand(chineseTexts, isOEMMode) }),
  };
}

function withBrand(
  { branded, anonymous, ...others }: Record<'branded' | 'anonymous', object>,
  isOEMMode: boolean,
): Resource[string] {
  return { ...others, branded: isOEMMode ? anonymous : branded };
}
