/*
 * Shows the errors of an analysis in two places: as pressable entries among the rows of a
 * timeline, and in full in a modal. The entries read their press handler from the timeline's
 * context, while the modal gets its errors and its way to close as props and needs no timeline
 * around it. A short message for the steps after an error stands on its own.
 */
import type { ReactElement } from 'react';
import { createPortal } from 'react-dom';
import { PrimaryButton } from '#components/buttons/PrimaryButton.tsx';
import { Icon } from '#components/icons/Icon.tsx';
import { Modal } from '#components/overlays/Modal.tsx';
import { Btn } from '#components/primitives/Btn.tsx';
import { CodeBlock } from '#components/primitives/CodeBlock.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { getTopPortalEl } from '#core/frame/portals.tsx';
import type { AnalysisError } from '#definitions/protocol/types.ts';
import { formatText } from '#renderer/localization/formats.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import styles from './timeline.module.css';
import { useTimeline } from './timeline-context.ts';

/**
 * The ids serve as React keys in both lists, so they have to differ within one array.
 */
interface ErrorsProps {
  errors: readonly AnalysisError[];
}

/** Why the analysis has stopped. A press shows the details. */
export function ProtocolAnalysisErrorsContent({ errors }: ErrorsProps): ReactElement {
  const { t } = useTranslation('protocol_visualization');
  // The handler gets no error id, so a press on one entry can't be told from a press on another.
  const { onShowErrorDetails } = useTimeline();
  return (
    <div className={styles.errors}>
      {errors.map(({ id, detail }) => (
        <Btn key={id} type="button" className={styles.error} onClick={() => onShowErrorDetails()}>
          <span className={styles.error_heading}>
            <Icon name="qm-alert" size="1rem" />
            <StyledText as="span" desktopStyle="captionSemiBold">
              {t('step_error')}
            </StyledText>
          </span>
          <StyledText as="span" desktopStyle="bodyDefaultRegular">
            {detail}
          </StyledText>
        </Btn>
      ))}
    </div>
  );
}

export function ProtocolAnalysisPastStepsMessage(): ReactElement {
  const { t } = useTranslation('protocol_visualization');
  return (
    <StyledText desktopStyle="bodyDefaultRegular" className={styles.past_steps}>
      {t('unable_to_show_steps_past_errors')}
    </StyledText>
  );
}

/**
 * Holds no open state: it shows as long as the parent renders it, and onClose has to make the
 * parent stop.
 */
export function ProtocolAnalysisErrorModal({
  errors,
  onClose,
}: ErrorsProps & { onClose: () => void }): ReactElement {
  const { t } = useTranslation(['run_details', 'shared']);
  // The portal puts the modal's elements under the top portal element, outside the scrolling list.
  // React still passes its events up through the component tree, so a click in here reaches the
  // click handlers of the components around it.
  return createPortal(
    <Modal type="error" title={t('protocol_analysis_failure')} onClose={onClose}>
      <div className={styles.error_details}>
        {errors.map(({ id, detail }) => (
          <CodeBlock key={id}>{detail}</CodeBlock>
        ))}
      </div>
      <PrimaryButton type="button" className={styles.close_button} onClick={() => onClose()}>
        {formatText(t('shared:close'), 'capitalize')}
      </PrimaryButton>
    </Modal>,
    getTopPortalEl(),
  );
}
