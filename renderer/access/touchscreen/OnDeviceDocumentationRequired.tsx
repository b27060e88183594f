/*
 * Asks for a note in a full-screen page with a keyboard, and can show the actions that call for it
 * in a modal above. The text, its error and the submission belong to useDocumentationNote, which
 * gets the caller's options unchanged. What is typed goes to changeNote and comes back as note,
 * and the confirm button calls submitNote. Only whether the list of actions is open is kept here.
 */
import { type ReactElement, useRef, useState } from 'react';
import { COLORS, Z_INDEX_LAYERS } from '#components/styles/tokens.ts';
import { OddModal } from '#components/touchscreen/OddModal.tsx';
import { TouchTextAreaField } from '#components/touchscreen/TouchTextAreaField.tsx';
import type { DocumentedAction } from '#core/data/documentation-state.ts';
import { formatText } from '#renderer/localization/formats.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { ChildNavigation } from '#renderer/touchscreen/chrome/ChildNavigation.tsx';
import { ActionList } from '../ActionList.tsx';
import { type DocumentationNoteOptions, useDocumentationNote } from '../useDocumentationNote.ts';
import styles from './FullScreenDialog.module.css';
import { FullScreenDialog } from './FullScreenDialog.tsx';

export interface OnDeviceDocumentationRequiredProps extends DocumentationNoteOptions {
  actionsToDocument: readonly DocumentedAction[];
}

/** Takes the user's note for the robot's audit log before something is done to the robot. */
export function OnDeviceDocumentationRequired({
  actionsToDocument,
  ...noteOptions
}: OnDeviceDocumentationRequiredProps): ReactElement {
  const { t } = useTranslation(['access_control', 'shared']);
  // The hook gets the whole set of options, while the page itself uses just the username, for the
  // label, and onClose, for the way back.
  const { note, changeNote, error, submitNote } = useDocumentationNote(noteOptions);
  // Shared by the text area and the dialog, whose keyboard types into whatever this points to. The
  // dialog gets no onSubmit, since the return key in a field of several lines is needed for line
  // breaks; confirming is left to the button.
  const fieldRef = useRef<HTMLTextAreaElement>(null);
  // The list is rendered next to the page and not in its place, so the page stays mounted and a
  // half-written note is still there when the list closes.
  const [areActionsShown, setAreActionsShown] = useState(false);

  return (
    <>
      <FullScreenDialog
        title={t('documentation_required')}
        zIndex={Z_INDEX_LAYERS.COMPLIANCE_MODALS}
        fieldRef={fieldRef}
      >
        <ChildNavigation
          header={t('documentation_required')}
          onClickBack={noteOptions.onClose}
          buttonText={formatText(t('shared:confirm'), 'capitalize')}
          onClickButton={submitNote}
          secondaryButtonProps={{
            buttonType: 'tertiaryHighLight',
            buttonText: t('view_actions'),
            iconName: 'information',
            iconPlacement: 'startIcon',
            onClick: () => setAreActionsShown(true),
          }}
        />
        <TouchTextAreaField
          ref={fieldRef}
          autoFocus
          multiline
          className={styles.note}
          padding="0.75rem 1.5rem"
          label={t('access_control_note', { user: noteOptions.username })}
          value={note}
          error={error}
          onChange={event => changeNote(event.target.value)}
        />
      </FullScreenDialog>
      {areActionsShown && (
        <ActionsViewImpl actionsToDocument={actionsToDocument} onClose={() => setAreActionsShown(false)} />
      )}
    </>
  );
}

/**
 * Lists the actions on a layer of its own above the note's page.
 */
function ActionsViewImpl({
  actionsToDocument,
  onClose,
}: {
  actionsToDocument: readonly DocumentedAction[];
  /**
   * Closes only the list; the page below and its note stay as they are.
   */
  onClose: () => void;
}): ReactElement {
  const { t } = useTranslation('access_control');
  return (
    <OddModal
      header={{
        title: t('actions_requiring_documentation'),
        iconName: 'information',
        iconColor: COLORS.black90,
        hasExitIcon: true,
      }}
      modalZIndex={Z_INDEX_LAYERS.COMPLIANCE_MODAL_DETAILS}
      onOutsideClick={onClose}
    >
      <ActionList actionsToDocument={actionsToDocument} />
    </OddModal>
  );
}
