import { lazy, type ReactElement, Suspense } from 'react';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { LegacyStyledText } from '../primitives/LegacyStyledText.tsx';
import styles from './release-notes.module.css';

/** Its reader of Markdown is large, and few starts need it. */
const MarkdownNotes = lazy(async () => ({ default: (await import('./MarkdownNotes.tsx')).MarkdownNotes }));

export interface ReleaseNotesProps {
  /** Markdown. */
  source?: string | null;
  /** The notes name the maker, so a brand-neutral window leaves them out. */
  isOEMMode?: boolean;
}

export function ReleaseNotes({ source, isOEMMode = false }: ReleaseNotesProps): ReactElement {
  const { t } = useTranslation('shared');
  return (
    <div className={styles.release_notes}>
      {source && !isOEMMode ? (
        <Suspense>
          <MarkdownNotes source={source} />
        </Suspense>
      ) : (
        <LegacyStyledText as="p">{t('upgrade_recommended')}</LegacyStyledText>
      )}
    </div>
  );
}
