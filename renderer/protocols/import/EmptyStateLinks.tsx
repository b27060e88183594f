/*
 * Shows a title above a row of external links, one for each entry of a fixed table, with the title
 * supplied by the caller and the link texts translated.
 */
import type { ReactElement } from 'react';
import { ExternalLink } from '#components/buttons/ExternalLink.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { PROTOCOL_DESIGNER_URL, PROTOCOL_LIBRARY_URL, PYTHON_API_DOCS_URL } from '#core/web-addresses.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import styles from './EmptyStateLinks.module.css';

/**
 * Each first item serves as both translation key and React key, so it must exist in protocol_info
 * and be unique. The const assertion keeps the keys as literals, which lets the translation
 * function check them.
 */
const LINKS = [
  ['browse_stepshelf', PROTOCOL_LIBRARY_URL],
  ['launch_stepwright', PROTOCOL_DESIGNER_URL],
  ['open_api_docs', PYTHON_API_DOCS_URL],
] as const;

/** Where protocols can be found or written. */
export function EmptyStateLinks({ title }: { title: string }): ReactElement {
  const { t } = useTranslation('protocol_info');
  return (
    <div className={styles.links}>
      <StyledText as="p" role="complementary" desktopStyle="bodyDefaultSemiBold">
        {title}
      </StyledText>
      <div className={styles.row}>
        {LINKS.map(([key, address]) => (
          <ExternalLink key={key} href={address}>
            {t(key)}
          </ExternalLink>
        ))}
      </div>
    </div>
  );
}
