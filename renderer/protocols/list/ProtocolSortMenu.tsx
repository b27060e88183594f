/*
 * Connects the general sort menu to the protocols' sort order: it supplies the translated labels
 * and writes the choice to the config. It holds no state, so the current entry is whatever the
 * parent passes as sortKey.
 */
import type { ReactElement } from 'react';
import { SortMenu } from '#components/pointer/SortMenu.tsx';
import { updateConfigValue } from '#contract/actions/config.ts';
import type { ProtocolSort } from '#contract/config.ts';
import { useAppDispatch } from '#core/store/hooks.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';

export function ProtocolSortMenu({ sortKey }: { sortKey: ProtocolSort }): ReactElement {
  const { t } = useTranslation('protocol_info');
  const dispatch = useAppDispatch();
  // The Record type demands a label for each order, so a new ProtocolSort doesn't compile until it
  // has one here.
  const labels: Record<ProtocolSort, string> = {
    alphabetical: t('shared:alphabetical'),
    reverse: t('shared:reverse'),
    recent: t('most_recent_updates'),
    oldest: t('oldest_updates'),
  };
  return (
    <SortMenu
      labels={labels}
      current={sortKey}
      onChoose={key => dispatch(updateConfigValue('protocols.protocolsStoredSortKey', key))}
      testId="ProtocolList_SortByMenu"
    />
  );
}
