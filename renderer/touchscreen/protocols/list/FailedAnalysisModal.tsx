/*
 * Explains that the analysis of a protocol failed and offers to delete the protocol. The deletion
 * goes through useDeleteProtocolWithRuns, and while it is under way the button shows a spinner and
 * is disabled. The exit icon and a tap outside leave the protocol as it is.
 */
import type { ReactElement } from 'react';
import { LayoutBox } from '#components/primitives/LayoutBox.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { OddModal } from '#components/touchscreen/OddModal.tsx';
import { SmallButton } from '#components/touchscreen/SmallButton.tsx';
import type { ProtocolResource } from '#contract/robot-api/runs.ts';
import { getRobotProtocolDisplayName } from '#core/helpers/stored-protocol-name.ts';
import { formatText } from '#renderer/localization/formats.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { useDeleteProtocolWithRuns } from '../useDeleteProtocolWithRuns.ts';
import styles from './list.module.css';

interface FailedAnalysisModalProps {
  protocol: ProtocolResource;
  onClose: () => void;
}

/** Opens in place of a protocol that can't run. */
export function FailedAnalysisModal({ protocol, onClose }: FailedAnalysisModalProps): ReactElement {
  // Keys without a prefix belong to the first namespace, and the text from the other one is asked
  // for with 'branded:'.
  const { t } = useTranslation(['protocol_info', 'branded']);
  // Closing is tied to success, so a deletion that fails doesn't close the modal from here and the
  // message stays on screen.
  const { deleteProtocolWithRuns, isDeleting } = useDeleteProtocolWithRuns({ onSuccess: onClose });
  // Goes into the translated sentence below, where t.rich puts the parts marked block and bold
  // into the given elements. This lets a translation place the name and its emphasis wherever its
  // grammar needs them.
  const protocolName = getRobotProtocolDisplayName(protocol);
  return (
    <OddModal
      header={{ title: formatText(t('protocol_analysis_failed'), 'capitalize'), hasExitIcon: true }}
      onOutsideClick={onClose}
    >
      <LayoutBox flexDirection="column" gap="2rem">
        <LayoutBox flexDirection="column" gap="0.75rem">
          {t.rich(
            'error_analyzing',
            {
              block: <StyledText oddStyle="bodyTextRegular" className={styles.three_lines} />,
              bold: <strong />,
            },
            { protocolName },
          )}
          <StyledText oddStyle="bodyTextRegular">{t('branded:delete_protocol_from_app')}</StyledText>
        </LayoutBox>
        <SmallButton
          buttonType="alert"
          buttonText={t('delete_protocol')}
          iconName={isDeleting ? 'qm-spinner' : undefined}
          iconPlacement={isDeleting ? 'startIcon' : undefined}
          disabled={isDeleting}
          onClick={() => deleteProtocolWithRuns(protocol.id)}
        />
      </LayoutBox>
    </OddModal>
  );
}
