import {
  createContext,
  type Dispatch,
  type ReactElement,
  type ReactNode,
  type SetStateAction,
  useContext,
  useEffect,
  useMemo,
  useState,
} from 'react';
import type { Language } from '#contract/config.ts';
import {
  type ChineseTexts,
  chooseBrand,
  createI18n,
  loadChineseTexts,
  sharedI18n,
} from '#renderer/localization/i18n.ts';
import { SIMPLIFIED_CHINESE, US_ENGLISH } from '#renderer/localization/languages.ts';
import { LocalizationContext } from '#renderer/localization/useTranslation.ts';
import { getAppLanguage } from '../selectors/config.ts';
import { getSystemLanguage } from '../selectors/shell.ts';
import { useAppSelector } from '../store/hooks.ts';
import { findLanguage } from './find-language.ts';

const LanguagePreviewContext = createContext<Dispatch<SetStateAction<Language | null>>>(() => {});

/** The function that shows the window in a language before the user has settled on one. */
export function useLanguagePreview(): Dispatch<SetStateAction<Language | null>> {
  return useContext(LanguagePreviewContext);
}

/** Gives everything beneath it texts in the user's language. */
export function LocalizationProvider({
  isOEMMode = false,
  children,
}: {
  isOEMMode?: boolean;
  children: ReactNode;
}): ReactElement | null {
  const chosenLanguage = useAppSelector(getAppLanguage);
  const systemLanguage = useAppSelector(getSystemLanguage);
  // The first start suggests the computer's language, and doesn't begin with another one.
  const [previewedLanguage, previewLanguage] = useState<Language | null>(
    () => findLanguage(systemLanguage)?.value ?? null,
  );
  const wantedLanguage = chosenLanguage ?? previewedLanguage ?? US_ENGLISH;

  const [chineseTexts, setChineseTexts] = useState<ChineseTexts | null>(null);
  const isLoading = wantedLanguage === SIMPLIFIED_CHINESE && chineseTexts === null;
  useEffect(() => {
    if (isLoading) void loadChineseTexts().then(setChineseTexts);
  }, [isLoading]);

  // The window keeps its language until the texts of the next one are there.
  const [shownLanguage, setShownLanguage] = useState(isLoading ? null : wantedLanguage);
  if (!isLoading && shownLanguage !== wantedLanguage) setShownLanguage(wantedLanguage);

  const i18n = useMemo(
    () => (isOEMMode || chineseTexts ? createI18n(chooseBrand(isOEMMode, chineseTexts)) : sharedI18n),
    [isOEMMode, chineseTexts],
  );
  const localization = useMemo(
    () => (shownLanguage === null ? null : { i18n, language: shownLanguage }),
    [i18n, shownLanguage],
  );

  useEffect(() => {
    if (shownLanguage !== null) document.documentElement.lang = shownLanguage;
  }, [shownLanguage]);

  if (localization === null) return null;
  return (
    <LanguagePreviewContext value={previewLanguage}>
      <LocalizationContext value={localization}>{children}</LocalizationContext>
    </LanguagePreviewContext>
  );
}
