/*
 * Shows the offsets that a legacy run applies, one table row for each, and adds code snippets when
 * the configuration asks for them. The table is built first as an element, then either placed
 * directly or handed to the tabs as one of their views, so both layouts show the same table.
 * Labware definitions are collected from the protocol's load commands and used to turn locations
 * and URIs into readable names.
 */
import { type ReactElement, useMemo } from 'react';
import { StyledText } from '#components/primitives/StyledText.tsx';
import type { LegacyLabwareOffset } from '#contract/robot-api/runs.ts';
import { getConfig } from '#core/selectors/config.ts';
import { useAppSelector } from '#core/store/hooks.ts';
import { getLabwareDisplayName } from '#definitions/labware/properties.ts';
import { getLoadedLabwareDefinitionsByUri } from '#definitions/protocol/load-commands.ts';
import type { ProtocolAnalysis } from '#definitions/protocol/types.ts';
import { formatText } from '#renderer/localization/formats.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import tableStyles from '../../legacy-offsets/legacy-offsets.module.css';
import { describeLegacyOffsetLocation, LegacyOffsetVector } from '../../legacy-offsets/offset-views.tsx';
import { LegacyLabwareOffsetTabs } from '../../offset-snippets/LegacyLabwareOffsetTabs.tsx';
import styles from './step.module.css';

/**
 * These are translation keys as well as React keys, and their order must match the order of the
 * three cells in each body row.
 */
const COLUMNS = ['location', 'labware', 'legacy_labware_offset_data'] as const;

interface LegacyCurrentOffsetsTableProps extends Pick<ProtocolAnalysis, 'commands' | 'labware' | 'modules'> {
  currentOffsets: readonly LegacyLabwareOffset[];
}

export function LegacyCurrentOffsetsTable({
  currentOffsets,
  commands,
  labware,
  modules,
}: LegacyCurrentOffsetsTableProps): ReactElement {
  const { t } = useTranslation('labware_position_check');
  // Collected again only when the commands array changes identity, not at each render; a caller
  // that passes a new array each time gives up that saving.
  const definitions = useMemo(() => getLoadedLabwareDefinitionsByUri(commands), [commands]);
  // The strict comparison makes a configuration that hasn't loaded count as false, so the plain
  // table shows until then.
  const hasSnippets = useAppSelector(
    state => getConfig(state)?.labware.showLabwareOffsetCodeSnippets === true,
  );
  const table = (
    <StyledText as="div" desktopStyle="captionRegular">
      <table className={tableStyles.table}>
        <thead>
          <tr>
            {COLUMNS.map(key => (
              <th key={key}>{formatText(t(key), 'capitalize')}</th>
            ))}
          </tr>
        </thead>
        <tbody>
          {currentOffsets.map(({ id, location, definitionUri, vector }) => {
            // An offset can name a labware that the protocol's commands don't load. The lookup
            // then gives undefined, and the cell falls back to the raw URI.
            const definition = definitions[definitionUri];
            return (
              <tr key={id}>
                <td>{describeLegacyOffsetLocation(location, definitions, t)}</td>
                <td>{definition ? getLabwareDisplayName(definition) : definitionUri}</td>
                <td>
                  <LegacyOffsetVector {...vector} />
                </td>
              </tr>
            );
          })}
        </tbody>
      </table>
    </StyledText>
  );
  // Each offset is reduced to the three fields that the snippet needs; id and createdAt stay
  // behind.
  const snippet = {
    commands,
    labware,
    modules,
    labwareOffsets: currentOffsets.map(({ definitionUri, location, vector }) => ({
      definitionUri,
      location,
      vector,
    })),
  };
  return (
    <div className={styles.table}>
      <StyledText as="h3" desktopStyle="captionSemiBold" className={styles.muted}>
        {formatText(t('applied_offset_data'), 'upperCase')}
      </StyledText>
      {hasSnippets ? <LegacyLabwareOffsetTabs table={table} snippet={snippet} /> : table}
    </div>
  );
}
