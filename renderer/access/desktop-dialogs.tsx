import { type DocumentationDialogs, NO_DIALOGS } from '#core/access/documentation-dialogs.ts';
import { showModal } from '#core/frame/modals.tsx';
import { ApiHostProvider } from '#core/robots/ApiHostProvider.tsx';
import { DesktopLoginModal } from './DesktopLoginModal.tsx';
import { DocumentationRequired } from './DocumentationRequired.tsx';

/** How the desktop's windows ask for what a robot with access control demands. */
export const DESKTOP_DIALOGS: DocumentationDialogs = {
  ...NO_DIALOGS,

  showLoginModal: ({ robotName, uncloseable }) =>
    showModal(close => (
      <ApiHostProvider robotName={robotName}>
        <DesktopLoginModal robotName={robotName} uncloseable={uncloseable} onDone={close} />
      </ApiHostProvider>
    )),

  showDocumentationRequiredModal: (username, actions, minNoteLength, onCancel, initialNote) =>
    showModal(close => (
      <DocumentationRequired
        username={username}
        actionsToDocument={actions}
        minReportLength={minNoteLength}
        initialDocreport={initialNote}
        onConfirm={close}
        onClose={() => {
          onCancel?.();
          close('');
        }}
      />
    )),
};
