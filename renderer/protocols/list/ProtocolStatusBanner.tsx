import type { ReactElement } from 'react';
import { Banner } from '#components/notices/Banner.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { useTranslation } from '#renderer/localization/useTranslation.ts';

/** For a protocol that can be analysed only with a file, which a run brings. */
export function ProtocolStatusBanner(): ReactElement {
  const { t } = useTranslation('protocol_list');
  return (
    <Banner type="warning" icon={{ name: 'qm-alert' }} marginRight="1.5rem">
      <StyledText desktopStyle="bodyDefaultRegular">{t('csv_file_required')}</StyledText>
    </Banner>
  );
}
