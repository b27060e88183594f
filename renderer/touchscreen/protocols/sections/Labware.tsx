/*
 * Lists the labware a protocol needs with the quantity of each. The list comes already counted
 * from useRequiredProtocolLabwareById; here each entry only becomes a row, with a check mark for
 * standard definitions and a second line for a lid. An empty list gives the notice instead of a
 * table.
 */
import type { ReactElement } from 'react';
import { Icon } from '#components/icons/Icon.tsx';
import { COLORS } from '#components/styles/tokens.ts';
import { getLabwareDefIsStandard } from '#definitions/labware/uri.ts';
import { formatText } from '#renderer/localization/formats.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { useRequiredProtocolLabwareById } from '#renderer/run-setup/readiness/useProtocolHardware.ts';
import { EmptySection } from './EmptySection.tsx';
import { SectionRow, SectionTable } from './SectionTable.tsx';
import styles from './sections.module.css';

export function Labware({ protocolId }: { protocolId: string }): ReactElement {
  const { t } = useTranslation('protocol_details');
  const quantities = useRequiredProtocolLabwareById(protocolId);
  if (quantities.length === 0) return <EmptySection section="labware" />;
  return (
    <SectionTable
      headers={[formatText(t('labware_name'), 'titleCase'), formatText(t('quantity'), 'sentenceCase')]}
      columns="minmax(0, 1fr) 8rem"
    >
      {quantities.map(({ labwareDef, lidDisplayName, quantity }) => {
        const { displayName } = labwareDef.metadata;
        // The key joins labware and lid, because rows with the same labware name can differ in the
        // lid alone. The place for the check mark is rendered even when the mark is not, so that
        // rows with and without it have the same structure.
        return (
          <SectionRow
            key={`${displayName} ${lidDisplayName}`}
            cells={[
              <span key="name" className={styles.with_icon}>
                <span className={styles.icon_place}>
                  {getLabwareDefIsStandard(labwareDef) && (
                    <Icon name="check-decagram" size="1.75rem" color={COLORS.blue50} />
                  )}
                </span>
                <span>
                  {displayName}
                  {lidDisplayName && (
                    <span className={styles.second_line}>{t('with_lid_name', { lid: lidDisplayName })}</span>
                  )}
                </span>
              </span>,
              quantity,
            ]}
          />
        );
      })}
    </SectionTable>
  );
}
