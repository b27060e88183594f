import { type FormEvent, type ReactElement, useState } from 'react';
import { PrimaryButton } from '#components/buttons/PrimaryButton.tsx';
import { SecondaryButton } from '#components/buttons/SecondaryButton.tsx';
import { TextAreaField } from '#components/forms/TextAreaField.tsx';
import { Modal } from '#components/overlays/Modal.tsx';
import { LayoutBox } from '#components/primitives/LayoutBox.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { Z_INDEX_LAYERS } from '#components/styles/tokens.ts';
import type { DocumentedAction } from '#core/data/documentation-state.ts';
import { formatText } from '#renderer/localization/formats.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { ActionList } from './ActionList.tsx';

const NO_BREAK_SPACE = '\u00A0';

export interface DocumentationRequiredProps {
  username: string;
  actionsToDocument: readonly DocumentedAction[];
  minReportLength: number;
  initialDocreport?: string | null;
  onConfirm: (note: string) => void;
  onClose: () => void;
}

/** Takes the user's note for the robot's audit log before something is done to the robot. */
export function DocumentationRequired({
  username,
  actionsToDocument,
  minReportLength,
  initialDocreport,
  onConfirm,
  onClose,
}: DocumentationRequiredProps): ReactElement {
  const { t } = useTranslation(['access_control', 'shared']);
  const [note, setNote] = useState(initialDocreport ?? '');
  const [error, setError] = useState<string | null>(null);

  function submit(event: FormEvent): void {
    event.preventDefault();
    const text = note.trim();
    if (text === '') setError(t('documentation_is_required'));
    else if (text.length < minReportLength) {
      setError(t('must_be_at_least_characters', { minLength: minReportLength }));
    } else onConfirm(text);
  }

  return (
    <Modal
      title={t('documentation_required')}
      width="47rem"
      zIndexOverlay={Z_INDEX_LAYERS.COMPLIANCE_MODALS}
      onClose={onClose}
    >
      <form onSubmit={submit}>
        <TextAreaField
          autoFocus
          label={t('access_control_note', { user: username })}
          height="7rem"
          value={note}
          caption={minReportLength > 0 ? NO_BREAK_SPACE : null}
          error={error}
          onChange={event => {
            setNote(event.target.value);
            setError(null);
          }}
        />
        <StyledText as="h2" desktopStyle="bodyDefaultSemiBold" marginTop="1rem">
          {t('action_list')}
        </StyledText>
        <ActionList actionsToDocument={actionsToDocument} />
        <LayoutBox justifyContent="flex-end" gap="0.5rem" marginTop="1.5rem">
          <SecondaryButton type="button" onClick={onClose}>
            {t('cancel_action')}
          </SecondaryButton>
          <PrimaryButton type="submit">{formatText(t('shared:confirm'), 'capitalize')}</PrimaryButton>
        </LayoutBox>
      </form>
    </Modal>
  );
}
