import { EN_NAMESPACES } from './en/all.ts';
import type { TranslationTable } from './tables.ts';

/** What texts are looked up in: tables by language and namespace. A language goes by its base code, such as "zh". */
export type I18nResources = Readonly<Record<string, Readonly<Record<string, TranslationTable>>>>;

export type ChineseTexts = typeof import('./zh/all.ts').ZH_NAMESPACES;

/** Apart from the others, as most windows never show them. */
export async function loadChineseTexts(): Promise<ChineseTexts> {
  return (await import('./zh/all.ts')).ZH_NAMESPACES;
}

/** Always English. Components outside of a provider and code outside of components use it. */
export const SHARED_RESOURCES: I18nResources = { en: EN_NAMESPACES };

/** Callers always ask for "branded". On a robot in OEM mode the wording without brand names stands there. */
export function chooseBrand(isOEMMode: boolean, chineseTexts: ChineseTexts | null = null): I18nResources {
  return {
    en: withBrand(EN_NAMESPACES, isOEMMode),
    ...(chineseTexts && { zh: withBrand(chineseTexts, isOEMMode) }),
  };
}

function withBrand(
  { branded, anonymous, ...others }: I18nResources[string],
  isOEMMode: boolean,
): I18nResources[string] {
  return { ...others, branded: (isOEMMode ? anonymous : branded) ?? {} };
}
