import type { DocumentationDialogs } from '#core/access/documentation-dialogs.ts';

/** Their code names every command, pipette and module. No first page needs it. */
export const loadDesktopDialogs = async () => (await import('./desktop-dialogs.tsx')).DESKTOP_DIALOGS;

/** The desktop's dialogs for whoever must not wait for their code before anything is shown. */
export const DESKTOP_DIALOGS_ON_DEMAND: DocumentationDialogs = {
  showLoginModal: async (...question) => (await loadDesktopDialogs()).showLoginModal(...question),
  showDocumentationRequiredModal: async (...question) =>
    (await loadDesktopDialogs()).showDocumentationRequiredModal(...question),
  showSignRunModal: async (...question) => (await loadDesktopDialogs()).showSignRunModal(...question),
  showDownloadLogsModal: async (...question) =>
    (await loadDesktopDialogs()).showDownloadLogsModal(...question),
};
