/*
 * Builds translated replacements for react-select's built-in English announcements. Each function
 * receives what just happened and returns the sentence to read out, where an empty string means
 * silence.
 */
import type { AriaLiveMessages, GroupBase } from 'react-select';
import { useTranslation } from '#renderer/localization/useTranslation.ts';

interface SelectMessages<Option> {
  ariaLiveMessages: AriaLiveMessages<Option, false, GroupBase<Option>>;
  screenReaderStatus: (list: { count: number }) => string;
}

/** What a select tells a screen reader while it is used, in the user's language. */
export function useSelectMessages<Option>(): SelectMessages<Option> {
  const { t } = useTranslation('shared');
  return {
    ariaLiveMessages: {
      // An open menu gets the hint about its options. The closed input gets its own only on first
      // focus, so it isn't repeated while the user stays there.
      guidance({ context, isInitialFocus }) {
        if (context === 'menu') return t('options_hint');
        return context === 'input' && isInitialFocus ? t('options_closed_hint') : '';
      },
      // Other actions, such as clearing, are not announced.
      onChange: ({ action, label }) =>
        action === 'select-option' ? t('option_selected', { name: label }) : '',
      // Joins the result count and the search text, as in "3 options: ber". With nothing typed the
      // count stands alone, without the colon.
      onFilter: ({ inputValue, resultsMessage }) => [resultsMessage, inputValue].filter(Boolean).join(': '),
      // Elsewhere the focused option is read out anyway.
      onFocus({ context, isAppleDevice, isSelected, label }) {
        if (context !== 'menu' || !isAppleDevice) return '';
        return isSelected ? t('option_selected', { name: label }) : label;
      },
    },
    screenReaderStatus: ({ count }) => t('options_available', { count }),
  };
}
