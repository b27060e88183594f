/*
 * Puts a link on the page that opens a modal with the run's offsets written as code, in one of two
 * forms chosen by tab. The chosen mode and the open flag live in this component, outside the
 * modal, so closing and reopening the modal returns to the tab last used. Both the displayed
 * snippet and the copied text are built from the same mode and contents, which keeps the clipboard
 * in step with what is on screen.
 */
import { type ReactElement, useState } from 'react';
import { createPortal } from 'react-dom';
import { SecondaryButton } from '#components/buttons/SecondaryButton.tsx';
import { Icon } from '#components/icons/Icon.tsx';
import { Tabs } from '#components/lists/Tabs.tsx';
import { Modal } from '#components/overlays/Modal.tsx';
import { Btn } from '#components/primitives/Btn.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import type { StoredLabwareOffsetCreateData } from '#contract/robot-api/runs.ts';
import { getModalPortalEl } from '#core/frame/portals.tsx';
import type { ProtocolAnalysis } from '#definitions/protocol/types.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { LabwareOffsetSnippet } from '../../offset-snippets/LabwareOffsetSnippet.tsx';
import {
  createLabwareOffsetSnippet,
  type SnippetMode,
} from '../../offset-snippets/labware-offset-snippet.ts';
import { LearnAboutOffsetsLink } from './LearnAboutOffsetsLink.tsx';
import styles from './step.module.css';

/**
 * Maps each snippet mode to the translation key of its tab. The key order here is also the order
 * of the tabs, so jupyter stands first.
 */
const TABS = { jupyter: 'jupyter_notebook', cli: 'cli_ssh' } as const;

interface LPCOffsetsSnippetsProps {
  protocolData: Pick<ProtocolAnalysis, 'commands' | 'labware' | 'modules'>;
  lwOffsetsForRun: readonly StoredLabwareOffsetCreateData[];
}

/** The run's offsets as code, for those who apply them outside of the application. */
export function LPCOffsetsSnippets({ protocolData, lwOffsetsForRun }: LPCOffsetsSnippetsProps): ReactElement {
  const { t } = useTranslation('protocol_setup');
  const [isOpen, setIsOpen] = useState(false);
  // Starts on the first tab; the value has to be a key of TABS, because the tab list is derived
  // from those keys.
  const [mode, setMode] = useState<SnippetMode>('jupyter');
  const { commands, labware, modules } = protocolData;
  // One object serves both consumers: it is spread into the snippet view and passed whole to the
  // text generator on copying. A field added for one therefore reaches the other too.
  const contents = { commands, labware, modules, labwareOffsets: lwOffsetsForRun };
  return (
    <>
      <Btn type="button" className={styles.link} onClick={() => setIsOpen(true)}>
        <StyledText as="span" desktopStyle="bodyDefaultRegular">
          {t('view_snippets')}
        </StyledText>
      </Btn>
      {isOpen &&
        createPortal(
          <Modal
            title={t('labware_offset_data_code_snippets')}
            width="33.375rem"
            onClose={() => setIsOpen(false)}
          >
            <div className={styles.snippets}>
              <StyledText as="div" desktopStyle="bodyDefaultRegular">
                {t('you_can_still_adjust_offsets')} <LearnAboutOffsetsLink />
              </StyledText>
              <Tabs
                tabs={(Object.keys(TABS) as SnippetMode[]).map(tab => ({
                  text: t(TABS[tab]),
                  isActive: tab === mode,
                  onClick: () => setMode(tab),
                }))}
              />
              <LabwareOffsetSnippet mode={mode} {...contents} />
              <SecondaryButton
                type="button"
                display="flex"
                alignItems="center"
                gap="0.5rem"
                alignSelf="flex-end"
                onClick={() => void navigator.clipboard.writeText(createLabwareOffsetSnippet(mode, contents))}
              >
                <Icon name="copy-text" size="1rem" />
                {t('copy_to_clipboard')}
              </SecondaryButton>
            </div>
          </Modal>,
          getModalPortalEl(),
        )}
    </>
  );
}
