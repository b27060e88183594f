/*
 * Lists the locations of one labware, each with a tag for the offset in force and buttons to reset
 * or adjust it. The sorted locations come from the store, and each row looks up its own effective
 * offset there. Resetting is a single dispatch, while adjusting also prepares the modules before
 * the measuring screens open. Rows with a hard-coded offset can't be changed, and their buttons
 * call up a message instead.
 */
import type { ReactElement } from 'react';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { useAppDispatch, useAppSelector } from '#core/store/hooks.ts';
import {
  proceedHandleLwSubstep,
  resetOffsetToDefault,
  setSelectedLabware,
} from '#core/store/position-check/reducer.ts';
import { formatText } from '#renderer/localization/formats.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { useLPCSnackbars } from '../../engine/lpc-notices.ts';
import { type SortedLocation, selectSortedLocationOffsetDetails } from '../../lists.ts';
import { LabwareOffsetsDeckInfoLabels, OffsetTag, type OffsetTagProps } from '../../offset-labels.tsx';
import {
  type EffectiveOffset,
  selectEffectiveOffset,
  selectIsDefaultOffsetMissing,
} from '../../selectors.ts';
import { useLPCWizard } from '../wizard-context.ts';
import styles from './labware.module.css';
import { RowButton } from './RowButton.tsx';

/** Every place where the protocol puts the labware, with the offset that holds there. */
export function LocationSpecificOffsets({ uri }: { uri: string }): ReactElement {
  const { t } = useTranslation('labware_position_check');
  const { t: tCommand } = useTranslation('protocol_command_text');
  const { runId } = useLPCWizard();
  // The translator goes into the selector because the entries it returns already carry display
  // text for their slot.
  const locations = useAppSelector(state => selectSortedLocationOffsetDetails(state, runId, uri, tCommand));
  return (
    <div className={styles.locations}>
      <StyledText as="h3" desktopStyle="bodyDefaultSemiBold" oddStyle="bodyTextSemiBold">
        {t('applied_location_offsets')}
      </StyledText>
      <StyledText
        as="div"
        desktopStyle="bodyDefaultRegular"
        oddStyle="bodyTextRegular"
        className={styles.location_columns}
      >
        <span>{formatText(t('location'), 'capitalize')}</span>
        <span>{t('labware_offsets_summary_offset')}</span>
      </StyledText>
      {locations.map(location => {
        // One slot can occur several times with different modules or adapters, so the key needs
        // all three parts. An absent id leaves an empty place when joined: "C2" with no module and
        // adapter "a" gives "C2,,a", which differs from "C2,a," for a module "a".
        const { addressableAreaName, closestBeneathModuleId, closestBeneathAdapterId } =
          location.locationDetails;
        const key = [addressableAreaName, closestBeneathModuleId, closestBeneathAdapterId].join();
        return <LabwareLocationItem key={key} uri={uri} location={location} />;
      })}
    </div>
  );
}

/**
 * The order of the checks counts: a hard-coded offset wins whatever else is stored for the
 * location. A default in force is shown by name, without its numbers, and just a location-specific
 * one is spread into the tag as a vector.
 */
function describeOffset(location: SortedLocation, effective: EffectiveOffset | null): OffsetTagProps {
  if (location.locationDetails.hardCodedOffsetId !== null) return { kind: 'hardcoded' };
  if (effective === null) return { kind: 'noOffset' };
  return effective.kind === 'default' ? { kind: 'default' } : { kind: 'vector', ...effective.offset };
}

/**
 * Combines three facts from the store: whether the offset is hard-coded, whether the default is
 * missing and which offset is in force. Together they decide on the tag and on what each button
 * does.
 */
function LabwareLocationItem({ uri, location }: { uri: string; location: SortedLocation }): ReactElement {
  const { t } = useTranslation('labware_position_check');
  const dispatch = useAppDispatch();
  const { runId, commandUtils } = useLPCWizard();
  const { makeHardCodedSnackbar } = useLPCSnackbars(runId);
  const isDefaultMissing = useAppSelector(state => selectIsDefaultOffsetMissing(state, runId, uri));
  const effective = useAppSelector(state => selectEffectiveOffset(state, runId, uri, location));
  const { locationDetails, slotCopy } = location;
  const isHardCoded = locationDetails.hardCodedOffsetId !== null;

  // Runs as one movement: the location is selected, the modules are prepared, and then the substep
  // advances. The selection has to come before the advance because EditOffset reads it. If the
  // preparation rejects, the substep stays, though the location remains selected.
  const adjust = () =>
    commandUtils.whileMoving(async () => {
      dispatch(setSelectedLabware(runId, uri, locationDetails));
      await commandUtils.handleCheckItemsPrepModules(locationDetails);
      dispatch(proceedHandleLwSubstep(runId, false));
    });
  // Resetting makes sense just for a location with an offset of its own, so it is disabled while
  // the default or nothing is in force. Adjusting waits for a default offset to exist.
  return (
    <div className={styles.location} data-testid={`LabwareLocationItem_${slotCopy}`}>
      <LabwareOffsetsDeckInfoLabels detail={location} slotCopy={slotCopy} />
      <OffsetTag {...describeOffset(location, effective)} />
      <div className={styles.row_buttons}>
        <RowButton
          text={t('reset_to_default')}
          place={slotCopy}
          look="text"
          disabled={effective?.kind !== 'location-specific'}
          ariaDisabled={isHardCoded}
          onClick={
            isHardCoded
              ? makeHardCodedSnackbar
              : () => dispatch(resetOffsetToDefault(runId, uri, locationDetails))
          }
        />
        <RowButton
          text={t('adjust')}
          place={slotCopy}
          look="outlined"
          disabled={isDefaultMissing}
          ariaDisabled={isHardCoded}
          onClick={isHardCoded ? makeHardCodedSnackbar : () => void adjust()}
        />
      </div>
    </div>
  );
}
