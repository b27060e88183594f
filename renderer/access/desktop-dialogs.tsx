/*
 * Opens the login, note, signing and log download dialogs and hands their answers back as
 * promises. Each dialog is drawn by a function given to showModal, and what it passes to close
 * becomes the result. The login and note dialogs are bound to a robot named by the caller, while
 * the other two stand in PageRobotDialog and end with false when its onLeft fires.
 */
import type { DocumentationDialogs } from '#core/access/documentation-dialogs.ts';
import { showModal } from '#core/frame/modals.tsx';
import { ApiHostProvider } from '#core/robots/ApiHostProvider.tsx';
import { DownloadAuditLogsModalContent } from './audit-log/DownloadAuditLogsModal.tsx';
import { DesktopLoginModal } from './DesktopLoginModal.tsx';
import { DocumentationRequired } from './DocumentationRequired.tsx';
import { PageRobotDialog } from './PageRobotDialog.tsx';
import { SignRunModalCurrentRun } from './signing/SignRunModal.tsx';

/** How the desktop's windows ask for what a robot with access control demands. */
export const DESKTOP_DIALOGS: DocumentationDialogs = {
  showLoginModal: ({ robotName, uncloseable }) =>
    showModal(close => (
      <ApiHostProvider robotName={robotName}>
        <DesktopLoginModal robotName={robotName} uncloseable={uncloseable} onDone={close} />
      </ApiHostProvider>
    )),

  // Resolves with the confirmed note, or with an empty string when the dialog is closed. Without a
  // robotName the provider gets null.
  showDocumentationRequiredModal: (
    username,
    actions,
    minNoteLength,
    onCancel,
    initialNote,
    robotName = null,
  ) =>
    showModal(close => (
      <ApiHostProvider robotName={robotName}>
        <DocumentationRequired
          username={username}
          actionsToDocument={actions}
          minReportLength={minNoteLength}
          initialDocreport={initialNote}
          onConfirm={close}
          onClose={() => {
            // Called ahead of close, so the caller's handler has run before the empty note
            // arrives.
            onCancel?.();
            close('');
          }}
        />
      </ApiHostProvider>
    )),

  showSignRunModal: documentationState =>
    showModal(close => (
      <PageRobotDialog onLeft={() => close(false)}>
        {robotName => (
          <SignRunModalCurrentRun
            robotName={robotName}
            documentationState={documentationState}
            onSigned={() => close(true)}
            onClose={() => close(false)}
          />
        )}
      </PageRobotDialog>
    )),

  showDownloadLogsModal: showAuditLogDownloadModal,
};

/**
 * Resolves with whether the log period was saved and is no longer on the robot; false when the user has left the
 * robot's pages. Rejects with what went wrong.
 */
export async function showAuditLogDownloadModal(logPeriodId: string): Promise<boolean> {
  // A failure travels as part of the outcome, because close is how the dialog gives its result; it
  // is turned into a rejection afterwards.
  const outcome = await showModal<{ isDeleted: boolean; failure?: unknown }>(close => (
    <PageRobotDialog onLeft={() => close({ isDeleted: false })}>
      {() => (
        <DownloadAuditLogsModalContent
          logPeriodId={logPeriodId}
          onDeleted={() => close({ isDeleted: true })}
          onFailed={failure => close({ isDeleted: false, failure })}
        />
      )}
    </PageRobotDialog>
  ));
  // Tests for the key, not the value, so a failure that is itself undefined still rejects.
  if ('failure' in outcome) throw outcome.failure;
  return outcome.isDeleted;
}
