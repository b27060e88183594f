export const US_ENGLISH = 'en-US';
export const SIMPLIFIED_CHINESE = 'zh-CN';

/** The languages that a user can choose. The first is the default. */
export const LANGUAGES = [
  { name: 'English (US)', value: US_ENGLISH },
  { name: '中文', value: SIMPLIFIED_CHINESE },
] as const;
