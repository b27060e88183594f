/*
 * Lists what a check has led to: one table row for each distinct pair of labware and location that
 * the user has confirmed, with the offset the run holds for it. The rows come from the check's
 * placed labware, while the vectors are looked up in the run's existing offsets, so the table
 * shows what is stored and not a measurement kept aside. The same list also feeds the code
 * snippets when the configuration asks for them.
 */
import { hashKey } from '@tanstack/react-query';
import type { ReactElement } from 'react';
import { StyledText } from '#components/primitives/StyledText.tsx';
import type { LegacyLabwareOffsetCreateData } from '#contract/robot-api/runs.ts';
import { getConfig } from '#core/selectors/config.ts';
import { useAppSelector } from '#core/store/hooks.ts';
import { LABWARE_OFFSETS_HELP_URL } from '#core/web-addresses.ts';
import { getLabwareDisplayName } from '#definitions/labware/properties.ts';
import {
  getLoadedLabwareDefinitionsByUri,
  type LabwareDefinitionsByUri,
} from '#definitions/protocol/load-commands.ts';
import { formatText } from '#renderer/localization/formats.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { NeedHelpLink } from '#renderer/wizards/frame/GenericWizardTile.tsx';
import { WizardButton } from '#renderer/wizards/frame/WizardButton.tsx';
import { describeLegacyOffsetLocation, LegacyOffsetVector } from '../../legacy-offsets/offset-views.tsx';
import { LegacyLabwareOffsetTabs } from '../../offset-snippets/LegacyLabwareOffsetTabs.tsx';
import { getOffsetVector } from '../measured-offsets.ts';
import type { LegacyCheck } from '../useLegacyCheck.ts';
import styles from './screens.module.css';

/** What the run has now for every place where the user has put labware. */
export function ResultsSummary({ check }: { check: LegacyCheck }): ReactElement {
  const { t } = useTranslation('labware_position_check');
  // Strictly true is needed: while there is no configuration, the plain table is shown without
  // tabs.
  const hasSnippets = useAppSelector(
    state => getConfig(state)?.labware.showLabwareOffsetCodeSnippets === true,
  );
  const { analysis, placedLabware, existingOffsets } = check;
  // Placed steps are distinct objects, yet two of them can name the same labware in the same
  // location. Hashing both values gives such steps one key, so three steps of which two share rack
  // and slot yield two rows. Which of the two survives makes no difference, as only the hashed
  // values are read below.
  const places = new Map(placedLabware.map(place => [hashKey([place.definitionUri, place.location]), place]));
  // Looked up on each render, so a row follows existingOffsets as that list grows.
  const offsets = [...places.values()].map(({ definitionUri, location }) => ({
    definitionUri,
    location,
    vector: getOffsetVector(existingOffsets, { definitionUri, location }),
  }));
  const table = (
    <OffsetTable offsets={offsets} labwareDefinitions={getLoadedLabwareDefinitionsByUri(analysis.commands)} />
  );
  return (
    <div className={styles.tile}>
      <div className={styles.results}>
        <StyledText as="h1" desktopStyle="headingSmallBold">
          {t('new_labware_offset_data')}
        </StyledText>
        {hasSnippets ? (
          <LegacyLabwareOffsetTabs table={table} snippet={{ ...analysis, labwareOffsets: offsets }} />
        ) : (
          table
        )}
      </div>
      <div className={styles.footer}>
        <NeedHelpLink href={LABWARE_OFFSETS_HELP_URL} />
        <WizardButton text={t('complete')} onClick={check.onCloseClick} />
      </div>
    </div>
  );
}

/**
 * Each entry is both the translation key and the React key of a heading. The order has to match
 * the three cells that each row writes out by hand.
 */
const COLUMNS = ['location', 'labware', 'legacy_labware_offset_data'] as const;

/**
 * Expects offsets without duplicates, since each row's React key is made from the labware URI and
 * the location alone.
 */
function OffsetTable({
  offsets,
  labwareDefinitions,
}: {
  offsets: readonly LegacyLabwareOffsetCreateData[];
  labwareDefinitions: LabwareDefinitionsByUri;
}): ReactElement {
  const { t } = useTranslation('labware_position_check');
  return (
    <StyledText as="div" desktopStyle="captionRegular">
      <table className={styles.table}>
        <thead>
          <tr>
            {COLUMNS.map(key => (
              <th key={key}>{t(key)}</th>
            ))}
          </tr>
        </thead>
        <tbody>
          {offsets.map(({ definitionUri, location, vector }) => {
            // Can be undefined for a URI that no load command brought in; the row then stays, with
            // an empty labware cell.
            const definition = labwareDefinitions[definitionUri];
            // A vector counts as an offset once one of its distances isn't zero: 0, 0, -0.5 is
            // shown as numbers, while 0, 0, 0 gets the text for no offsets.
            return (
              <tr key={hashKey([definitionUri, location])}>
                <td>
                  {formatText(describeLegacyOffsetLocation(location, labwareDefinitions, t), 'capitalize')}
                </td>
                <td>{definition && getLabwareDisplayName(definition)}</td>
                <td>
                  {Object.values(vector).some(distance => distance !== 0) ? (
                    <LegacyOffsetVector {...vector} />
                  ) : (
                    t('no_labware_offsets')
                  )}
                </td>
              </tr>
            );
          })}
        </tbody>
      </table>
    </StyledText>
  );
}
