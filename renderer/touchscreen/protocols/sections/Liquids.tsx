/*
 * Lists the liquids of a protocol's newest analysis, each with its colour, its name and, if it has
 * one, a description. The analysis passes through getLiquidsWithMixedGroups first, which takes the
 * commands as well as the declared liquids.
 */
import { type ReactElement, useMemo } from 'react';
import { Icon } from '#components/icons/Icon.tsx';
import { useNewestProtocolAnalysis } from '#core/runs/run-protocol.ts';
import { getLiquidsWithMixedGroups } from '#definitions/protocol/liquids.ts';
import { formatText } from '#renderer/localization/formats.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { EmptySection } from './EmptySection.tsx';
import { SectionRow, SectionTable } from './SectionTable.tsx';
import styles from './sections.module.css';

export function Liquids({ protocolId }: { protocolId: string }): ReactElement | null {
  const { t } = useTranslation('protocol_details');
  const analysis = useNewestProtocolAnalysis(protocolId);
  // Worked out again only when the analysis changes, not on each render, as a protocol can have a
  // great many commands. A null analysis stays null.
  const liquids = useMemo(
    () => analysis && getLiquidsWithMixedGroups(analysis.liquids, analysis.commands),
    [analysis],
  );
  // Null means there is no analysis yet, an empty list that the analysis has no liquids. Null has
  // to be dealt with first, since only a list has a length.
  if (liquids === null) return null;
  if (liquids.length === 0) return <EmptySection section="liquids" />;
  return (
    <SectionTable headers={[formatText(t('liquid_name'), 'titleCase')]} columns="minmax(0, 1fr)">
      {liquids.map(({ id, displayName, description, displayColor }) => (
        <SectionRow
          key={id}
          cells={[
            <span key="name" className={styles.with_icon}>
              <span className={styles.liquid}>
                <Icon
                  name="circle"
                  size="1.75rem"
                  color={displayColor}
                  aria-label={`Liquids_${displayColor}`}
                />
              </span>
              <span>
                {formatText(displayName ?? '', 'titleCase')}
                {description && (
                  <span className={styles.second_line}>{formatText(description, 'titleCase')}</span>
                )}
              </span>
            </span>,
          ]}
        />
      ))}
    </SectionTable>
  );
}
