/*
 * Shows the import field and the links for getting a protocol, with an error banner on top if the
 * list failed to load. The upload input gets no callback here, as there is no slideout to close:
 * the landing page swaps this view for the list once the store holds a protocol.
 */
import type { ReactElement } from 'react';
import { Banner } from '#components/notices/Banner.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { EmptyStateLinks } from '../import/EmptyStateLinks.tsx';
import { ProtocolUploadInput } from '../import/ProtocolUploadInput.tsx';
import styles from './ProtocolsEmptyState.module.css';

/** Where every user begins: there is no protocol yet, or the stored ones couldn't be read. */
export function ProtocolsEmptyState({ listFailure }: { listFailure: string | null }): ReactElement {
  const { t } = useTranslation('protocol_info');
  return (
    <div className={styles.page}>
      {listFailure !== null && <Banner type="error">{t('list_failure', { message: listFailure })}</Banner>}
      <StyledText as="h1" desktopStyle="headingLargeBold">
        {t('import_new_protocol')}
      </StyledText>
      <ProtocolUploadInput />
      <EmptyStateLinks title={t('create_or_download')} />
    </div>
  );
}
