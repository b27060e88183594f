import clsx from 'clsx';
import type { ReactElement } from 'react';
import { ExternalLink } from '#components/buttons/ExternalLink.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import type { LabwareBrand } from '#definitions/labware/types.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import styles from './LabwareDetails.module.css';
import { Fact } from './wells.tsx';

export function ManufacturerDetails({ brand }: { brand: LabwareBrand }): ReactElement {
  const { t } = useTranslation('labware_details');
  const { brand: name, brandId = [], links = [] } = brand;
  return (
    <div className={clsx(styles.box, styles.manufacturer)}>
      <div>
        <Fact label={t('manufacturer')} value={name === 'all' || name === 'generic' ? t(name) : name} />
        {links.map(address =>
          isWebAddress(address) ? (
            <ExternalLink key={address} href={address} className={styles.website}>
              {t('website')}
            </ExternalLink>
          ) : (
            <StyledText key={address} desktopStyle="captionRegular">
              {address}
            </StyledText>
          ),
        )}
      </div>
      {brandId.length > 0 && <Fact label={t('manufacturer_number')} value={brandId.join(', ')} />}
    </div>
  );
}

/** Anyone may have written the definition, and other kinds of addresses could start a program. */
function isWebAddress(address: string): boolean {
  return /^https?:\/\//i.test(address);
}
