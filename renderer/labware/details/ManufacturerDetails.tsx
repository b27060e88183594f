/*
 * Draws the box about a labware's maker: the name, the web addresses and the part numbers.
 * Addresses and numbers are each cut to their first entries, up to `MOST_ENTRIES`. An address
 * becomes a link only if `isWebAddress` accepts it, and is otherwise shown as plain text.
 */
import clsx from 'clsx';
import type { ReactElement } from 'react';
import { ExternalLink } from '#components/buttons/ExternalLink.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import type { LabwareBrand } from '#definitions/labware/types.ts';
import { shortenName } from '#definitions/shorten-name.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import styles from './LabwareDetails.module.css';
import { Fact } from './wells.tsx';

/** Files may list any number of addresses and part numbers. */
const MOST_ENTRIES = 50;

export function ManufacturerDetails({ brand }: { brand: LabwareBrand }): ReactElement {
  const { t } = useTranslation('labware_details');
  // Either list may be absent and then counts as empty: no addresses are drawn, and the row of
  // part numbers is left out altogether.
  const { brand: name, brandId = [], links = [] } = brand;
  const numbers = brandId.slice(0, MOST_ENTRIES).map(shortenName);
  return (
    <div className={clsx(styles.box, styles.manufacturer)}>
      <div>
        <Fact
          label={t('manufacturer')}
          value={name === 'all' || name === 'generic' ? t(name) : shortenName(name)}
        />
        {links.slice(0, MOST_ENTRIES).map(address =>
          isWebAddress(address) ? (
            <ExternalLink key={address} href={address} className={styles.website}>
              {t('website')}
            </ExternalLink>
          ) : (
            <StyledText key={address} desktopStyle="captionRegular">
              {shortenName(address)}
            </StyledText>
          ),
        )}
      </div>
      {numbers.length > 0 && <Fact label={t('manufacturer_number')} value={numbers.join(', ')} />}
    </div>
  );
}

/** Anyone may have written the definition, and other kinds of addresses could start a program. */
function isWebAddress(address: string): boolean {
  return /^https?:\/\//i.test(address);
}
