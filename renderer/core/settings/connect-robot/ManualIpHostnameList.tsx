/*
 * Lists the addresses entered by hand, each with its state and a button that removes it. The list
 * maps the stored addresses to items and marks the one being searched for; an item turns its two
 * flags into a text and a style. Removal is dispatched to the store, and the entry goes when the
 * list comes back without it.
 */
import type { ReactElement } from 'react';
import { Icon } from '#components/icons/Icon.tsx';
import { Btn } from '#components/primitives/Btn.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { useAppDispatch } from '../../store/hooks.ts';
import styles from './connect-robot.module.css';
import { type ManualAddress, removeManualAddress } from './manual-addresses.ts';

export interface ManualIpHostnameListProps {
  addresses: readonly ManualAddress[];
  /** The address that the search under way is for. */
  searchedAddress: string | null;
}

export function ManualIpHostnameList({
  addresses,
  searchedAddress,
}: ManualIpHostnameListProps): ReactElement | null {
  const dispatch = useAppDispatch();
  // Without addresses there is no empty list element in the page. Otherwise the address serves as
  // the React key, so it must not occur twice.
  if (addresses.length === 0) return null;
  return (
    <ul className={styles.list}>
      {addresses.map(({ address, isAvailable }) => (
        <ManualIpHostnameItem
          key={address}
          candidate={address}
          discovered={isAvailable}
          isSearched={address === searchedAddress}
          removeIp={() => dispatch(removeManualAddress(address))}
        />
      ))}
    </ul>
  );
}

interface ManualIpHostnameItemProps {
  candidate: string;
  discovered: boolean;
  /**
   * False for every item when searchedAddress is null, since no address equals null.
   */
  isSearched: boolean;
  removeIp: () => void;
}

function ManualIpHostnameItem({
  candidate,
  discovered,
  isSearched,
  removeIp,
}: ManualIpHostnameItemProps): ReactElement {
  const { t } = useTranslation('app_settings');
  // Being discovered takes precedence over this text. An entry not yet found shows nothing while
  // it is searched for, so that it isn't called missing too early, and 'not found' once the search
  // is over.
  const notFound = isSearched ? '' : t('not_found');
  return (
    <li className={styles.item}>
      <StyledText
        as="span"
        desktopStyle="bodyDefaultRegular"
        className={discovered ? styles.address : `${styles.address} ${styles.absent}`}
      >
        {candidate}
      </StyledText>
      <StyledText as="span" desktopStyle="captionRegular" className={styles.status}>
        {discovered ? t('ip_available') : notFound}
      </StyledText>
      <Btn type="button" aria-label={`close ${candidate}`} className={styles.remove} onClick={removeIp}>
        <Icon name="close" size="1.25rem" />
      </Btn>
    </li>
  );
}
