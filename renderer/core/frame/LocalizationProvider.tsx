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
import { chooseBrand, createI18n } from '#renderer/localization/i18n.ts';
import { LocalizationContext } from '#renderer/localization/useTranslation.ts';
import { useIsOEMMode } from '../robots/useIsOEMMode.ts';
import { getAppLanguage } from '../selectors/config.ts';
import { useAppSelector } from '../store/hooks.ts';

const LanguagePreviewContext = createContext<Dispatch<SetStateAction<Language | null>>>(() => {});

/** The function that shows the window in a language before the user has settled on one. */
export function useLanguagePreview(): Dispatch<SetStateAction<Language | null>> {
  return useContext(LanguagePreviewContext);
}

/** Gives everything beneath it texts in the user's language. */
export function LocalizationProvider({ children }: { children: ReactNode }): ReactElement {
  const isOEMMode = useIsOEMMode();
  const chosenLanguage = useAppSelector(getAppLanguage);
  const [previewedLanguage, previewLanguage] = useState<Language | null>(null);
  const language = chosenLanguage ?? previewedLanguage ?? 'en';

  const i18n = useMemo(() => createI18n(chooseBrand(isOEMMode)), [isOEMMode]);
  const localization = useMemo(() => ({ i18n, language }), [i18n, language]);

  useEffect(() => {
    document.documentElement.lang = language;
  }, [language]);

  return (
    <LanguagePreviewContext value={previewLanguage}>
      <LocalizationContext value={localization}>{children}</LocalizationContext>
    </LanguagePreviewContext>
  );
}
