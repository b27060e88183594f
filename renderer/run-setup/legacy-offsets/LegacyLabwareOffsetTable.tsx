/*
 * Lists offset candidates as table rows, in the order in which they come. The labware's name, the
 * run's time and the vector are read from the candidate itself. The protocol's commands serve to
 * look up definitions, which the location text needs to name an adapter beneath the labware.
 */
import { type ReactElement, useMemo } from 'react';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { formatTimestamp } from '#core/helpers/times.ts';
import { getLoadedLabwareDefinitionsByUri } from '#definitions/protocol/load-commands.ts';
import type { RunTimeCommand } from '#definitions/protocol/types.ts';
import { formatText } from '#renderer/localization/formats.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import type { OffsetCandidate } from './historic-offsets.ts';
import styles from './legacy-offsets.module.css';
import { describeLegacyOffsetLocation, LegacyOffsetVector } from './offset-views.tsx';

/**
 * The keys are both translation keys and React keys, and their order must match the cells in the
 * row below. The const assertion keeps them as literal types, which lets the translation function
 * check them.
 */
const COLUMNS = ['location', 'run', 'labware', 'legacy_labware_offset_data'] as const;

interface LegacyLabwareOffsetTableProps {
  offsetCandidates: readonly OffsetCandidate[];
  /** The protocol's: they hold the definitions. */
  commands: readonly RunTimeCommand[];
}

export function LegacyLabwareOffsetTable({
  offsetCandidates,
  commands,
}: LegacyLabwareOffsetTableProps): ReactElement {
  const { t } = useTranslation('labware_position_check');
  // Collected once per commands array, not again on each render. An adapter whose definition isn't
  // among them appears by its URI.
  const labwareDefinitions = useMemo(() => getLoadedLabwareDefinitionsByUri(commands), [commands]);
  return (
    <StyledText as="div" desktopStyle="captionRegular">
      <table className={styles.table}>
        <thead>
          <tr>
            {COLUMNS.map(key => (
              <th key={key}>{formatText(t(key), 'capitalize')}</th>
            ))}
          </tr>
        </thead>
        <tbody>
          {offsetCandidates.map(({ id, location, runCreatedAt, labwareDisplayName, vector }, index) => (
            // biome-ignore lint/suspicious/noArrayIndexKey: two labware may share an offset
            <tr key={`${id}_${index}`}>
              <td>{describeLegacyOffsetLocation(location, labwareDefinitions, t)}</td>
              <td>{formatTimestamp(runCreatedAt)}</td>
              <td>{labwareDisplayName}</td>
              <td>
                <LegacyOffsetVector {...vector} />
              </td>
            </tr>
          ))}
        </tbody>
      </table>
    </StyledText>
  );
}
