/*
 * Draws a warning banner whose text contains two links: one opens a modal with the error messages,
 * the other dispatches a new analysis of the protocol. The only state kept here is whether the
 * modal is open. The errors themselves come from the parent, so a new analysis shows up through
 * new props.
 */
import { type ReactElement, useState } from 'react';
import { createPortal } from 'react-dom';
import { PrimaryButton } from '#components/buttons/PrimaryButton.tsx';
import { Banner } from '#components/notices/Banner.tsx';
import { Modal } from '#components/overlays/Modal.tsx';
import { Btn } from '#components/primitives/Btn.tsx';
import { CodeBlock } from '#components/primitives/CodeBlock.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { analyzeStoredProtocol } from '#contract/actions/protocols.ts';
import { getTopPortalEl } from '#core/frame/portals.tsx';
import { useAppDispatch } from '#core/store/hooks.ts';
import { formatText } from '#renderer/localization/formats.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import styles from './ProtocolAnalysisFailure.module.css';

export interface ProtocolAnalysisFailureProps {
  protocolKey: string;
  errors: readonly string[];
}

/** Says that a protocol's analysis failed, shows why, and offers another one. */
export function ProtocolAnalysisFailure({ protocolKey, errors }: ProtocolAnalysisFailureProps): ReactElement {
  const { t } = useTranslation(['protocol_list', 'shared']);
  const dispatch = useAppDispatch();
  // Starts closed and is turned off from two places, the modal's own onClose and the button at its
  // foot.
  const [areErrorsShown, setAreErrorsShown] = useState(false);

  // The two link elements are written without text, because t.rich fills them from the translated
  // sentence; their keys have to match the names used in it. The modal is drawn through a portal
  // into the top element, outside the banner's DOM, yet React still bubbles its events through the
  // banner and whatever holds it. With an empty errors list the modal would open with just its
  // title and button.
  return (
    <Banner type="warning" marginRight="1.5rem">
      <div className={styles.message}>
        <StyledText as="span" desktopStyle="bodyDefaultRegular">
          {t('protocol_analysis_failure')}
        </StyledText>
        <StyledText as="span" desktopStyle="bodyDefaultRegular">
          {t.rich('reanalyze_or_view_error', {
            errorLink: <Btn type="button" className={styles.link} onClick={() => setAreErrorsShown(true)} />,
            analysisLink: (
              <Btn
                type="button"
                className={styles.link}
                onClick={() => dispatch(analyzeStoredProtocol(protocolKey))}
              />
            ),
          })}
        </StyledText>
      </div>
      {areErrorsShown &&
        createPortal(
          <Modal type="error" title={t('protocol_analysis_failure')} onClose={() => setAreErrorsShown(false)}>
            <div className={styles.errors}>
              {errors.map((error, index) => (
                // biome-ignore lint/suspicious/noArrayIndexKey: an analysis may say the same twice
                <CodeBlock key={`error-${index}`}>{error}</CodeBlock>
              ))}
            </div>
            <PrimaryButton
              type="button"
              className={styles.close_button}
              onClick={() => setAreErrorsShown(false)}
            >
              {formatText(t('shared:close'), 'capitalize')}
            </PrimaryButton>
          </Modal>,
          getTopPortalEl(),
        )}
    </Banner>
  );
}
