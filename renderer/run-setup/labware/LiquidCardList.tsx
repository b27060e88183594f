/*
 * Shows a card for each liquid found in the selected labware, in the order the parent gives. Each
 * card merges the volumes of its liquid into one record by well, and shows their total. The chosen
 * card also lists its wells, grouped where neighbours hold equal volumes. The selection lives in
 * the parent, which uses it to highlight wells in the picture, so a press only reports the liquid
 * id.
 */
import clsx from 'clsx';
import { type ReactElement, useEffect, useRef } from 'react';
import { Icon } from '#components/icons/Icon.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { ANALYTICS_HIGHLIGHT_LIQUID_IN_DETAIL_MODAL } from '#core/analytics/event-names.ts';
import { useTrackEvent } from '#core/analytics/useTrackEvent.ts';
import type { LabwareDefinition } from '#definitions/labware/types.ts';
import {
  type DisplayLiquid,
  groupWellsByEqualVolume,
  type LiquidVolumesByLiquid,
} from '#definitions/protocol/liquids.ts';
import type { VolumeByWell } from '#definitions/protocol/types.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import styles from './SlotDetailModal.module.css';

export interface LiquidCardListProps {
  selectedLabwareDefinition: LabwareDefinition;
  selectedLiquidId: string;
  setSelectedLiquidId: (liquidId: string) => void;
  /**
   * May name liquids that this labware does not hold; those are skipped when the cards are built.
   */
  liquidsInLoadOrder: readonly DisplayLiquid[];
  /** Of the selected labware only. */
  liquidsByIdForLabware: LiquidVolumesByLiquid;
}

/** The liquids in one labware; the chosen one tells its wells. */
export function LiquidCardList({
  selectedLabwareDefinition,
  selectedLiquidId,
  setSelectedLiquidId,
  liquidsInLoadOrder,
  liquidsByIdForLabware,
}: LiquidCardListProps): ReactElement {
  const listRef = useRef<HTMLDivElement>(null);
  // Brings the chosen card into view once, when the list appears. It finds the card by its
  // aria-pressed attribute, so that attribute serves this search as well as screen readers. Later
  // presses do not scroll, and "nearest" moves nothing if the card is already in view.
  useEffect(() => {
    listRef.current
      ?.querySelector('[aria-pressed="true"]')
      ?.scrollIntoView({ behavior: 'smooth', block: 'nearest' });
  }, []);
  return (
    <div className={styles.liquids} ref={listRef}>
      {liquidsInLoadOrder.flatMap(liquid => {
        const volumes = liquidsByIdForLabware[liquid.id];
        // An empty array makes flatMap drop the liquid without leaving a gap.
        if (volumes === undefined) return [];
        // The volumes come as several entries, each with its own wells. Entries of A1: 50 and B1:
        // 50 become one record with both wells and a total of 100. The spread goes into a new
        // object, so the entries stay unchanged.
        return (
          <LiquidDetailCard
            key={liquid.id}
            liquid={liquid}
            volumeByWell={
              Object.assign({}, ...volumes.map(({ volumeByWell }) => volumeByWell)) as VolumeByWell
            }
            labwareWellOrdering={selectedLabwareDefinition.ordering}
            isSelected={liquid.id === selectedLiquidId}
            onSelect={() => setSelectedLiquidId(liquid.id)}
          />
        );
      })}
    </div>
  );
}

interface LiquidDetailCardProps {
  liquid: DisplayLiquid;
  /**
   * Volumes by well name, in microlitres as they are displayed.
   */
  volumeByWell: VolumeByWell;
  /** Column by column. */
  labwareWellOrdering: readonly (readonly string[])[];
  isSelected: boolean;
  onSelect: () => void;
}

/**
 * Shows the number of liquids in place of the name when the liquid carries such a number, as the
 * entries for mixed groups may do.
 */
export function LiquidDetailCard({
  liquid: { displayName, description, displayColor, totalLiquids },
  volumeByWell,
  labwareWellOrdering,
  isSelected,
  onSelect,
}: LiquidDetailCardProps): ReactElement {
  const { t } = useTranslation('protocol_setup');
  const trackEvent = useTrackEvent();
  // Starts from 0, so a record without wells gives a total of 0 and not an error.
  const total = Object.values(volumeByWell).reduce((sum, volume) => sum + volume, 0);
  return (
    <button
      type="button"
      className={clsx(styles.liquid, isSelected && styles.selected_liquid)}
      aria-pressed={isSelected}
      onClick={() => {
        trackEvent({ name: ANALYTICS_HIGHLIGHT_LIQUID_IN_DETAIL_MODAL, properties: {} });
        onSelect();
      }}
    >
      <Icon name="circle" size="1rem" color={displayColor} />
      <StyledText as="span" desktopStyle="bodyDefaultSemiBold" oddStyle="bodyTextSemiBold">
        {totalLiquids === undefined ? displayName : t('liquids_count', { totalLiquids })}
      </StyledText>
      {description && (
        <StyledText
          as="span"
          desktopStyle="bodyDefaultRegular"
          oddStyle="bodyTextRegular"
          className={styles.description}
        >
          {description}
        </StyledText>
      )}
      <StyledText
        as="span"
        desktopStyle="bodyDefaultRegular"
        oddStyle="bodyTextRegular"
        className={styles.total}
      >
        {formatVolume(total)}
      </StyledText>
      {isSelected && (
        <span className={styles.wells}>
          {groupWellsByEqualVolume(volumeByWell, labwareWellOrdering).map(({ wellName, volume }) => (
            <StyledText
              key={wellName}
              as="span"
              desktopStyle="captionRegular"
              oddStyle="bodyTextRegular"
              className={styles.well}
            >
              <span>{wellName}</span>
              <span>{formatVolume(volume)}</span>
            </StyledText>
          ))}
        </span>
      )}
    </button>
  );
}

/**
 * Keeps one decimal place even for whole numbers: 100 becomes "100.0 µL" and 12.34 becomes "12.3
 * µL".
 */
function formatVolume(volume: number): string {
  return `${volume.toFixed(1)} µL`;
}
