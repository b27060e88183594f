/*
 * Fills a file column that has nothing to list with a neutral notice, worded alike for robot and
 * drive.
 */
import type { ReactElement } from 'react';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { OddInfoScreen } from '../../chrome/OddInfoScreen.tsx';

export function EmptyFile(): ReactElement {
  const { t } = useTranslation('protocol_setup');
  return <OddInfoScreen type="neutral" header={t('no_files_found')} />;
}
