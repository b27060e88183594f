/*
 * Draws a button per column and marks the one that the list is sorted by. The sort key lives in
 * the config, not in this component: a press dispatches a new key, and the buttons are redrawn
 * when the selector returns it.
 */
import type { ReactElement } from 'react';
import { SmallButton } from '#components/touchscreen/SmallButton.tsx';
import { updateConfigValue } from '#contract/actions/config.ts';
import { getProtocolsOnDeviceSortKey } from '#core/selectors/config.ts';
import { useAppDispatch, useAppSelector } from '#core/store/hooks.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import styles from './list.module.css';

/** Each column's two orders. The first one comes first, and has the arrow down. */
const COLUMNS = [
  { title: 'protocol_name_title', order: 'alphabetical', opposite: 'reverse' },
  { title: 'last_run', order: 'recentRun', opposite: 'oldRun' },
  { title: 'date_added', order: 'recentCreated', opposite: 'oldCreated' },
] as const;

/** The titles of the list's columns, by which it can be sorted. */
export function SortHeader(): ReactElement {
  const { t } = useTranslation('protocol_info');
  const dispatch = useAppDispatch();
  // Without a saved key the name column counts as active, which matches the default branch of
  // `sortProtocolsOnDevice`.
  const sortKey = useAppSelector(getProtocolsOnDeviceSortKey) ?? 'alphabetical';
  return (
    <div className={styles.sort_header}>
      {COLUMNS.map(({ title, order, opposite }) => {
        // Either of a column's keys makes it active. Pressing 'last_run' under 'recentRun' saves
        // 'oldRun', and pressing it again saves 'recentRun'. A press on an inactive column begins
        // with its `order`.
        const isActive = sortKey === order || sortKey === opposite;
        return (
          <SmallButton
            key={title}
            width="max-content"
            aria-pressed={isActive}
            buttonText={t(title)}
            buttonType={isActive ? 'secondary' : 'tertiaryLowLight'}
            iconName={isActive ? (sortKey === order ? 'arrow-down' : 'arrow-up') : undefined}
            iconPlacement={isActive ? 'endIcon' : undefined}
            onClick={() =>
              dispatch(
                updateConfigValue('protocols.protocolsOnDeviceSortKey', sortKey === order ? opposite : order),
              )
            }
          />
        );
      })}
    </div>
  );
}
