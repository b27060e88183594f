/*
 * Fills the place of the protocols with a translated heading and description when there are none
 * to show.
 */
import type { ReactElement } from 'react';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { EmptyPanel } from '../../shared/EmptyPanel.tsx';

export function NoProtocols(): ReactElement {
  const { t } = useTranslation(['protocol_info', 'branded']);
  return <EmptyPanel header={t('nothing_here_yet')} description={t('branded:send_a_protocol_to_store')} />;
}
