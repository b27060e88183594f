/*
 * Maps each request for documentation, login or a signature to a touchscreen modal and hands back
 * a promise of the answer. The modals opened here settle their promise through `close`, whose
 * argument becomes the result.
 */
import type { DocumentationDialogs } from '#core/access/documentation-dialogs.ts';
import { showModal } from '#core/frame/modals.tsx';
import { OnDeviceDocumentationRequired } from './OnDeviceDocumentationRequired.tsx';
import { DeletionOfSavedLogs } from './OnDeviceSaveLogsScreen.tsx';
import { SignRunCurrentRun } from './SignRun.tsx';
import { showOnDeviceLoginModal } from './show-login.tsx';

/** How a robot's own screen asks for what its access control demands. All of it is about that robot. */
export const TOUCHSCREEN_DIALOGS: DocumentationDialogs = {
  showLoginModal: showOnDeviceLoginModal,

  // Cancelling still settles the promise, with an empty note after `onCancel` has run, so the
  // caller isn't left waiting.
  showDocumentationRequiredModal: (username, actions, minNoteLength, onCancel, initialNote) =>
    showModal(close => (
      <OnDeviceDocumentationRequired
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

  // True means that the run is signed, false that there was no run to sign.
  showSignRunModal: documentationState =>
    showModal(close => (
      <SignRunCurrentRun
        documentationState={documentationState}
        onSigned={() => close(true)}
        onMissing={() => close(false)}
      />
    )),

  async showDownloadLogsModal(logPeriodId) {
    const isDeleted = await showModal<boolean>(close => (
      <DeletionOfSavedLogs logPeriodId={logPeriodId} onSettled={close} />
    ));
    // A deletion that didn't succeed becomes a rejection, so callers get either true or an error,
    // never false.
    if (!isDeleted) throw new Error('Failed to delete logs');
    return true;
  },
};
