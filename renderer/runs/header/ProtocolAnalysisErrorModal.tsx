/*
 * Shows the details of failed protocol analysis in a dialog that is drawn into the modal portal
 * element. It keeps no state: the caller decides when it is mounted, and the dialog's own close
 * control and the footer button both call the same onClose.
 */
import type { ReactElement } from 'react';
import { createPortal } from 'react-dom';
import { PrimaryButton } from '#components/buttons/PrimaryButton.tsx';
import { Modal } from '#components/overlays/Modal.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { getModalPortalEl } from '#core/frame/portals.tsx';
import type { AnalysisError } from '#definitions/protocol/types.ts';
import { formatText } from '#renderer/localization/formats.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import errorStyles from './RunErrors.module.css';
import styles from './RunHeader.module.css';

export interface ProtocolAnalysisErrorModalProps {
  /**
   * Each id is used as a React key, so ids have to differ within one list.
   */
  errors: readonly AnalysisError[];
  robotName: string;
  /**
   * With null the sentence is built with an empty protocol name.
   */
  displayName: string | null;
  onClose: () => void;
}

/** Why the robot can't make sense of the run's protocol. */
export function ProtocolAnalysisErrorModal({
  errors,
  robotName,
  displayName,
  onClose,
}: ProtocolAnalysisErrorModalProps): ReactElement {
  const { t } = useTranslation(['run_details', 'shared']);
  // The portal moves only the DOM nodes. In React's tree the dialog stays a child of whatever
  // renders it, so it goes away when that parent unmounts.
  return createPortal(
    <Modal
      type="error"
      title={t('protocol_analysis_failure')}
      onClose={onClose}
      footer={
        <div className={styles.footer}>
          <PrimaryButton onClick={onClose}>{formatText(t('shared:close'), 'capitalize')}</PrimaryButton>
        </div>
      }
    >
      <div className={styles.dialog_text}>
        <StyledText as="p" desktopStyle="bodyDefaultRegular">
          {t('analysis_failure_on_robot', { robotName, protocolName: displayName ?? '' })}
        </StyledText>
        <div className={errorStyles.error_list}>
          {errors.map(({ id, detail }) => (
            <StyledText key={id} as="p" desktopStyle="bodyDefaultRegular">
              {detail}
            </StyledText>
          ))}
        </div>
      </div>
    </Modal>,
    getModalPortalEl(),
  );
}
