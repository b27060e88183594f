import type { ReactElement } from 'react';
import { ListItem } from '#components/lists/ListItem.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { DIAGNOSTIC_FILE_TYPES } from '#renderer/access/files/diagnostic-file-types.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { RecordTable } from './RecordTable.tsx';

/** What the robot gives out for those who look for its faults. They are always saved together. */
export function DiagnosticFiles(): ReactElement {
  const { t } = useTranslation('device_details');
  return (
    <RecordTable columns={[t('file_type')]}>
      {DIAGNOSTIC_FILE_TYPES.map(({ id, i18nKey }) => (
        <ListItem key={id} type="default">
          <StyledText as="p" oddStyle="bodyTextSemiBold">
            {t(i18nKey)}
          </StyledText>
        </ListItem>
      ))}
    </RecordTable>
  );
}
