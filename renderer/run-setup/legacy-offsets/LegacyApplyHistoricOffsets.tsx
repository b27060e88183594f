/*
 * Shows a checkbox for applying stored offsets and a link that opens a modal about them. The
 * choice itself belongs to the parent, while this component keeps just the open state of the
 * modal. Whether there are candidates decides nearly all wording: with none, the checkbox is
 * disabled and the modal explains what offset data is; otherwise the modal shows the table, with
 * code snippets around it if the configuration asks for them.
 */
import { type ReactElement, useState } from 'react';
import { createPortal } from 'react-dom';
import { ExternalLink } from '#components/buttons/ExternalLink.tsx';
import { CheckboxField } from '#components/choices/CheckboxField.tsx';
import { Icon } from '#components/icons/Icon.tsx';
import { Modal } from '#components/overlays/Modal.tsx';
import { Btn } from '#components/primitives/Btn.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { getTopPortalEl } from '#core/frame/portals.tsx';
import { getConfig } from '#core/selectors/config.ts';
import { useAppSelector } from '#core/store/hooks.ts';
import { LABWARE_OFFSETS_HELP_URL } from '#core/web-addresses.ts';
import type { ProtocolAnalysis } from '#definitions/protocol/types.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { LegacyLabwareOffsetTabs } from '../offset-snippets/LegacyLabwareOffsetTabs.tsx';
import type { OffsetCandidate } from './historic-offsets.ts';
import { LegacyLabwareOffsetTable } from './LegacyLabwareOffsetTable.tsx';
import styles from './legacy-offsets.module.css';

export interface LegacyApplyHistoricOffsetsProps {
  offsetCandidates: readonly OffsetCandidate[];
  shouldApplyOffsets: boolean;
  setShouldApplyOffsets: (shouldApply: boolean) => void;
  /**
   * May be null or lack some of its lists; the component then works with empty ones.
   */
  analysis: Partial<Pick<ProtocolAnalysis, 'commands' | 'labware' | 'modules'>> | null;
}

/** Offers to begin a run with the offsets of earlier ones, and shows them. */
export function LegacyApplyHistoricOffsets({
  offsetCandidates,
  shouldApplyOffsets,
  setShouldApplyOffsets,
  analysis,
}: LegacyApplyHistoricOffsetsProps): ReactElement {
  const { t } = useTranslation('labware_position_check');
  const [isExplanationOpen, setIsExplanationOpen] = useState(false);
  // The strict comparison gives false while the configuration is missing, so the plain table is
  // what appears then.
  const hasSnippets = useAppSelector(
    state => getConfig(state)?.labware.showLabwareOffsetCodeSnippets === true,
  );
  // An empty list also makes the checkbox indeterminate, so that it shows neither yes nor no,
  // whatever shouldApplyOffsets says.
  const isEmpty = offsetCandidates.length === 0;
  // The defaults apply to undefined, and the fallback object turns a null analysis into three
  // empty lists. The candidates are still listed then, but without definitions from which to name
  // their adapters.
  const { commands = [], labware = [], modules = [] } = analysis ?? {};
  const snippet = { commands, labware, modules, labwareOffsets: offsetCandidates };
  // Creating the element here renders nothing yet. It is mounted once the modal is open and there
  // are candidates, either directly or inside the tabs, which receive it as a prop.
  const table = <LegacyLabwareOffsetTable offsetCandidates={offsetCandidates} commands={commands} />;

  // The modal is rendered through a portal into the top element, so the layout of this block
  // doesn't confine it. React events from it still bubble to this component's ancestors.
  return (
    <div className={styles.choice}>
      <CheckboxField
        value={shouldApplyOffsets}
        disabled={isEmpty}
        isIndeterminate={isEmpty}
        onChange={event => setShouldApplyOffsets(event.currentTarget.checked)}
        label={
          <span className={styles.label}>
            <Icon name="reticle" size="0.75rem" />{' '}
            {t(isEmpty ? 'legacy_no_offset_data' : 'apply_offset_data')}
          </span>
        }
      />
      <Btn type="button" className={styles.link} onClick={() => setIsExplanationOpen(true)}>
        {t(isEmpty ? 'learn_more' : 'view_data')}
      </Btn>
      {isExplanationOpen &&
        createPortal(
          <Modal
            title={t(isEmpty ? 'what_is_labware_offset_data' : 'stored_offset_data')}
            width="auto"
            maxWidth="40rem"
            onClose={() => setIsExplanationOpen(false)}
          >
            <StyledText as="div" desktopStyle="bodyDefaultRegular" className={styles.explanation}>
              {isEmpty ? (
                t.rich('robot_has_no_offsets_from_previous_runs', { block: <p /> })
              ) : (
                <p>{t('robot_has_offsets_from_previous_runs')}</p>
              )}
              <ExternalLink href={LABWARE_OFFSETS_HELP_URL}>{t('see_how_offsets_work')}</ExternalLink>
              {!isEmpty && (hasSnippets ? <LegacyLabwareOffsetTabs {...{ table, snippet }} /> : table)}
            </StyledText>
          </Modal>,
          getTopPortalEl(),
        )}
    </div>
  );
}
