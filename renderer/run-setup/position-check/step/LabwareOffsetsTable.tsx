/*
 * Lists the run's labware as accordions, each opening to one row per location with the offset that
 * applies there. The table selects the sorted labware from the store by run, then hands each
 * entry's URI and info down; header and rows use that URI to select their own count and locations.
 * What a row shows is decided in describeSavedOffset, which ranks a hard-coded offset above one
 * saved for the location, and that above the labware's default.
 */
import clsx from 'clsx';
import type { ReactElement } from 'react';
import { ListAccordion } from '#components/lists/ListAccordion.tsx';
import { truncateString } from '#components/pointer/truncate-string.ts';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { getIsOnDevice } from '#core/selectors/config.ts';
import { useAppSelector } from '#core/store/hooks.ts';
import type { LPCLabwareInfo } from '#core/store/position-check/state.ts';
import { formatText } from '#renderer/localization/formats.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import {
  type SortedLocation,
  selectOffsetCountText,
  selectSortedLabwareInfo,
  selectSortedLocationOffsetDetails,
} from '../lists.ts';
import { LabwareOffsetsDeckInfoLabels, OffsetTag, type OffsetTagProps } from '../offset-labels.tsx';
import styles from './step.module.css';

/**
 * Limit on the characters of a labware name, applied on the robot's own screen only; the desktop
 * shows the full name.
 */
const MAX_NAME_LENGTH = 43;

/** The saved offset of every place where the run needs one, by labware. */
export function LabwareOffsetsTable({ runId }: { runId: string }): ReactElement {
  const { t } = useTranslation('protocol_setup');
  const labware = useAppSelector(state => selectSortedLabwareInfo(state, runId));
  return (
    <div className={styles.table}>
      <StyledText
        as="div"
        desktopStyle="bodyDefaultRegular"
        oddStyle="bodyTextSemiBold"
        className={styles.table_header}
      >
        <span>{t('labware_type')}</span>
        <span>{t('total_offsets')}</span>
      </StyledText>
      {labware.map(({ uri, info, isMissingNecessaryDefaultOffset }) => (
        <ListAccordion
          key={uri}
          alertKind={isMissingNecessaryDefaultOffset ? 'warning' : 'default'}
          tableHeaders={[
            <span key="location" className={styles.location_header}>
              {formatText(t('location'), 'capitalize')}
            </span>,
            t('offset_type'),
            t('offset'),
          ]}
          headerChild={<AccordionHeader runId={runId} uri={uri} info={info} />}
        >
          <LocationRows runId={runId} uri={uri} info={info} />
        </ListAccordion>
      ))}
    </div>
  );
}

/**
 * Shared by the header and the rows: the run and URI address the store, while info carries what
 * the table has selected already.
 */
interface LabwareProps {
  runId: string;
  uri: string;
  info: LPCLabwareInfo;
}

function AccordionHeader({ runId, uri, info }: LabwareProps): ReactElement {
  const { t } = useTranslation('labware_position_check');
  const isOnDevice = useAppSelector(getIsOnDevice);
  // The selector receives the translate function because it returns finished text, not a number.
  const count = useAppSelector(state => selectOffsetCountText(state, runId, uri, t));
  const { displayName, version } = info;
  return (
    <div className={styles.accordion_header}>
      <div>
        <StyledText desktopStyle="bodyDefaultSemiBold" oddStyle="bodyTextSemiBold">
          {isOnDevice ? truncateString(displayName, MAX_NAME_LENGTH) : displayName}
        </StyledText>
        <StyledText desktopStyle="bodyDefaultRegular" oddStyle="bodyTextRegular" className={styles.muted}>
          {t('version_number', { version })}
        </StyledText>
      </div>
      <StyledText desktopStyle="bodyDefaultRegular" oddStyle="bodyTextRegular">
        {count}
      </StyledText>
    </div>
  );
}

/**
 * Returns a bare array of rows without a wrapper, so that they become direct children of the
 * accordion that contains them.
 */
function LocationRows({ runId, uri, info }: LabwareProps): ReactElement[] {
  const { t } = useTranslation('protocol_command_text');
  const locations = useAppSelector(state => selectSortedLocationOffsetDetails(state, runId, uri, t));
  return locations.map(detail => {
    const { addressableAreaName, closestBeneathModuleId, closestBeneathAdapterId } = detail.locationDetails;
    // The three parts together tell rows apart: the same area can occur with different modules or
    // adapters beneath. Missing parts join as empty text but keep their commas, so area D1 with
    // neither gives "D1,,", and a module id can't be mistaken for an adapter id.
    const key = [addressableAreaName, closestBeneathModuleId, closestBeneathAdapterId].join();
    return <AccordionDetail key={key} detail={detail} lpcLabwareInfo={info} />;
  });
}

function AccordionDetail({
  detail,
  lpcLabwareInfo,
}: {
  detail: SortedLocation;
  lpcLabwareInfo: LPCLabwareInfo;
}): ReactElement {
  const { t } = useTranslation('labware_position_check');
  // Type and tag come from one call, so the wording in the second column can't disagree with the
  // value in the third. The row is marked as missing only for the tag noOffset.
  const { type, tag } = describeSavedOffset(detail, lpcLabwareInfo);
  return (
    <tr className={clsx(styles.detail, tag.kind === 'noOffset' && styles.missing)}>
      <td>
        <LabwareOffsetsDeckInfoLabels detail={detail} slotCopy={detail.slotCopy} />
      </td>
      <td>
        <StyledText
          desktopStyle="bodyDefaultRegular"
          oddStyle="bodyTextRegular"
          className={styles.offset_type}
        >
          {t(type)}
        </StyledText>
      </td>
      <td className={styles.detail_tag}>
        <OffsetTag {...tag} />
      </td>
    </tr>
  );
}

/**
 * Picks the offset in force by falling through the sources in order of precedence. With a location
 * offset of z 0.5 and a default of z 0.2, the result is type manual with z 0.5; without the former
 * it is type default with z 0.2; with neither it is not_applicable.
 */
function describeSavedOffset(
  { locationDetails, existingOffset }: SortedLocation,
  { defaultOffsetDetails }: LPCLabwareInfo,
): { type: 'manual' | 'default' | 'not_applicable'; tag: OffsetTagProps } {
  // Tested before existingOffset, so a hard-coded location shows no vector even if a saved one
  // exists. It counts as manual, and the tag carries no numbers.
  if (locationDetails.hardCodedOffsetId !== null) return { type: 'manual', tag: { kind: 'hardcoded' } };
  if (existingOffset) return { type: 'manual', tag: { kind: 'vector', ...existingOffset.vector } };
  // The default belongs to the labware as a whole, hence it is read from the labware info and not
  // from the location.
  const defaultVector = defaultOffsetDetails.existingOffset?.vector;
  return defaultVector
    ? { type: 'default', tag: { kind: 'vector', ...defaultVector } }
    : { type: 'not_applicable', tag: { kind: 'noOffset' } };
}
