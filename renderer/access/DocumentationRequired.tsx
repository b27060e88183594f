/*
 * Asks the user for a note in a dialog and lists below it the actions that the note is for. The
 * text, its error and the submission belong to useDocumentationNote, which gets the props other
 * than the actions; ActionList draws those. Cancelling and closing the dialog both call onClose,
 * and confirming goes through the form to submitNote.
 */
import type { ReactElement } from 'react';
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
import { type DocumentationNoteOptions, useDocumentationNote } from './useDocumentationNote.ts';

/**
 * An ordinary blank would collapse in the layout; this one keeps the caption's line at its height.
 * It serves as the caption when a note has a minimum length.
 */
const NO_BREAK_SPACE = '\u00A0';

/**
 * Everything besides the actions is passed to the note hook unchanged, so a new option there
 * becomes a prop here without more code.
 */
export interface DocumentationRequiredProps extends DocumentationNoteOptions {
  actionsToDocument: readonly DocumentedAction[];
}

/** Takes the user's note for the robot's audit log before something is done to the robot. */
export function DocumentationRequired({
  actionsToDocument,
  ...noteOptions
}: DocumentationRequiredProps): ReactElement {
  const { username, onClose } = noteOptions;
  const { t } = useTranslation(['access_control', 'shared']);
  const { note, changeNote, error, submitNote } = useDocumentationNote(noteOptions);

  return (
    <Modal
      title={t('documentation_required')}
      width="47rem"
      zIndexOverlay={Z_INDEX_LAYERS.COMPLIANCE_MODALS}
      onClose={onClose}
    >
      <form
        onSubmit={event => {
          // Stops the browser's own sending of the form, which would load the page anew and lose
          // the note.
          event.preventDefault();
          submitNote();
        }}
      >
        <TextAreaField
          autoFocus
          label={t('access_control_note', { user: username })}
          height="7rem"
          value={note}
          caption={noteOptions.minReportLength > 0 ? NO_BREAK_SPACE : null}
          error={error}
          onChange={event => changeNote(event.target.value)}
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
