/*
 * Lets the user choose between running a finished transfer now and saving it for later. Saving
 * first swaps the dialog for the naming screen, while running calls the parent at once. Only the
 * switch between the two views is kept here; the work, its progress and its failure belong to the
 * parent.
 */
import { type ReactElement, useState } from 'react';
import { InlineNotification } from '#components/notices/InlineNotification.tsx';
import { LayoutBox } from '#components/primitives/LayoutBox.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { COLORS } from '#components/styles/tokens.ts';
import { OddModal } from '#components/touchscreen/OddModal.tsx';
import { SmallButton } from '#components/touchscreen/SmallButton.tsx';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { NameQuickTransfer, type NameQuickTransferProps } from './NameQuickTransfer.tsx';
import type { FinishQuickTransfer } from './useFinishQuickTransfer.ts';

export interface SaveOrRunModalProps extends Omit<NameQuickTransferProps, 'failure'> {
  /**
   * Replaces the plain text of the naming screen, because here the failure must also tell which
   * action it came from.
   */
  failure: FinishQuickTransfer['failure'];
  onRun: () => void;
}

export function SaveOrRunModal({ onSave, onRun, isBusy, failure }: SaveOrRunModalProps): ReactElement {
  const { t } = useTranslation('quick_transfer');
  // Nothing here sets this back, so the question returns only when the parent mounts the modal
  // anew.
  const [isNaming, setIsNaming] = useState(false);
  if (isNaming) {
    // A refused run may still be the latest failure when the user turns to saving. It must not
    // show up under the name field as if the name were to blame.
    const text = failure?.of === 'save' ? failure.text : null;
    return <NameQuickTransfer onSave={onSave} isBusy={isBusy} failure={text} />;
  }
  return (
    <OddModal
      header={{ title: t('run_quick_transfer_now'), iconName: 'qm-alert', iconColor: COLORS.black90 }}
    >
      <LayoutBox flexDirection="column" gap="2rem">
        {failure && <InlineNotification type="error" heading={failure.text} />}
        <StyledText oddStyle="bodyTextRegular">{t('save_to_run_later')}</StyledText>
        <LayoutBox gap="0.5rem">
          <SmallButton
            flex="1"
            buttonType="secondary"
            buttonText={t('save_for_later')}
            disabled={isBusy}
            onClick={() => setIsNaming(true)}
          />
          <SmallButton flex="1" buttonText={t('run_now')} disabled={isBusy} onClick={onRun} />
        </LayoutBox>
      </LayoutBox>
    </OddModal>
  );
}
