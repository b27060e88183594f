import type { useAccessSettings } from '#core/access/useAccessSettings.ts';

/** What each page of the settings gets. */
export interface AccessSettingsPageProps {
  settings: ReturnType<typeof useAccessSettings>;
  onClickBack: () => void;
}
