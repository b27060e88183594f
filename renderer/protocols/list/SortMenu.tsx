/*
 * Lets the user pick the order of the protocols from a popup whose button shows the current one. A
 * choice goes to the config by dispatch and isn't kept here, so the button's text changes only
 * when the parent passes the new sortKey.
 */
import type { ReactElement } from 'react';
import { Icon } from '#components/icons/Icon.tsx';
import { PopupMenu } from '#components/pointer/PopupMenu.tsx';
import { Btn } from '#components/primitives/Btn.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { updateConfigValue } from '#contract/actions/config.ts';
import type { ProtocolSort } from '#contract/config.ts';
import { useAppDispatch } from '#core/store/hooks.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import styles from './SortMenu.module.css';

/**
 * The order of the keys is the order of the menu entries. The satisfies check demands a label for
 * each sort and refuses unknown ones, while as const keeps the literal translation keys for t.
 */
const SORT_LABELS = {
  alphabetical: 'shared:alphabetical',
  reverse: 'shared:reverse',
  recent: 'protocol_info:most_recent_updates',
  oldest: 'protocol_info:oldest_updates',
} as const satisfies Record<ProtocolSort, string>;

export function SortMenu({ sortKey }: { sortKey: ProtocolSort }): ReactElement {
  const { t } = useTranslation('shared');
  const dispatch = useAppDispatch();
  // Object.keys is typed as plain strings; the cast holds because the table's keys are checked
  // against ProtocolSort.
  const entries = (Object.keys(SORT_LABELS) as ProtocolSort[]).map(key => ({
    text: t(SORT_LABELS[key]),
    onClick: () => dispatch(updateConfigValue('protocols.protocolsStoredSortKey', key)),
  }));

  // The chevron follows the aria-expanded that the popup hands to its button, so the icon and what
  // assistive technology hears can't drift apart.
  return (
    <div className={styles.sort}>
      <StyledText as="span" desktopStyle="bodyDefaultSemiBold" className={styles.caption}>
        {t('sort_by')}
      </StyledText>
      <PopupMenu entries={entries}>
        {buttonProps => (
          <Btn {...buttonProps} type="button" className={styles.button} data-testid="ProtocolList_SortByMenu">
            <StyledText as="span" desktopStyle="bodyDefaultSemiBold" data-testid="sortBy-label">
              {t(SORT_LABELS[sortKey])}
            </StyledText>
            <Icon name={buttonProps['aria-expanded'] ? 'chevron-up' : 'chevron-down'} size="1rem" />
          </Btn>
        )}
      </PopupMenu>
    </div>
  );
}
