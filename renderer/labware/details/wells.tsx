/*
 * Draws the facts about a labware's wells: how many there are, how much one holds and how its
 * bottom is shaped. `WellCount` and `WellProperties` get the word for a well as `wellLabel` and
 * translate it, so the same code can speak of tubes or tips. `Fact` sets a caption above a value
 * and also serves the manufacturer's box.
 */
import type { ReactElement } from 'react';
import { Icon, type IconName } from '#components/icons/Icon.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { toDisplayVolume } from '#definitions/labware/properties.ts';
import type { LabwareVolumeUnits, WellBottomShape } from '#definitions/labware/types.ts';
import type { WellGroupSummary } from '#definitions/labware/well-groups.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import type { WellLabel } from '../well-label.ts';
import styles from './LabwareDetails.module.css';

/**
 * The record type demands an icon for each `WellBottomShape`, so a newly added shape fails the
 * type check until it has one here.
 */
const WELL_BOTTOM_SHAPE_ICONS: Record<WellBottomShape, IconName> = {
  v: 'qm-v-bottom',
  u: 'qm-u-bottom',
  flat: 'qm-flat-bottom',
};

export function WellCount({ wellLabel, count }: { wellLabel: WellLabel; count: number }): ReactElement {
  const { t } = useTranslation('labware_details');
  return (
    <div className={styles.value_row}>
      <StyledText as="span" desktopStyle="bodyDefaultSemiBold">
        {`${t(wellLabel)} ${t('count')}`}
      </StyledText>
      <StyledText as="span" desktopStyle="bodyDefaultRegular">
        {count}
      </StyledText>
    </div>
  );
}

interface WellPropertiesProps {
  wellProperties: WellGroupSummary;
  wellLabel: WellLabel;
  displayVolumeUnits: LabwareVolumeUnits;
}

/** How much goes into a well, and what its bottom looks like. */
export function WellProperties({
  wellProperties: { totalLiquidVolume, metadata },
  wellLabel,
  displayVolumeUnits,
}: WellPropertiesProps): ReactElement {
  const { t } = useTranslation('labware_details');
  // Without a bottom shape, both its text and its icon are left out. A null volume, in contrast,
  // keeps its row and reads as "various".
  const { wellBottomShape } = metadata;
  return (
    <div className={styles.box}>
      <Fact
        label={t('max_volume')}
        value={
          totalLiquidVolume === null
            ? t('various')
            : `${toDisplayVolume(totalLiquidVolume, displayVolumeUnits, 2)} ${displayVolumeUnits}`
        }
      />
      {wellBottomShape && (
        <div className={styles.shape}>
          <Fact label={`${t(wellLabel)} ${t('shape')}`} value={t(wellBottomShape)} />
          <Icon name={WELL_BOTTOM_SHAPE_ICONS[wellBottomShape]} size="1.5rem" />
        </div>
      )}
    </div>
  );
}

/**
 * Shows both strings as they come, so callers translate, format or shorten them beforehand.
 */
export function Fact({ label, value }: { label: string; value: string }): ReactElement {
  return (
    <div>
      <StyledText desktopStyle="captionRegular" className={styles.caption}>
        {label}
      </StyledText>
      <StyledText desktopStyle="bodyDefaultRegular">{value}</StyledText>
    </div>
  );
}
