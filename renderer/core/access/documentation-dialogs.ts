import { createContext } from 'react';
import type { DocumentationState, DocumentedAction } from '../data/documentation-state.ts';

/** Names the touchscreen's login, which fills the screen, for `useIsModalOpen`. */
export const LOGIN_SCREEN = 'login';

/**
 * What access control asks the user. The desktop and the touchscreen each provide their own dialogs; without any
 * it is as if the user had closed them.
 */
export interface DocumentationDialogs {
  /** Resolves with the trimmed note; with the empty text when the user cancels. */
  showDocumentationRequiredModal: (
    username: string,
    actions: readonly DocumentedAction[],
    minNoteLength: number,
    onCancel?: () => void,
    initialNote?: string | null,
    /** Whose pipettes, modules and labware the actions are about. */
    robotName?: string | null,
  ) => Promise<string>;
  /** Stores the new login. Resolves with null when the user closes the dialog. */
  showLoginModal: (options: {
    robotName: string;
    uncloseable?: boolean;
    key?: string;
  }) => Promise<{ username: string } | null>;
  /** Resolves with whether the current run was signed. */
  showSignRunModal: (documentationState: DocumentationState) => Promise<boolean>;
  /** Resolves with whether the log period was saved and then deleted on the robot. */
  showDownloadLogsModal: (logPeriodId: string) => Promise<boolean>;
}

/** Every question is answered as if the user had closed its dialog. */
export const NO_DIALOGS: DocumentationDialogs = {
  showDocumentationRequiredModal: async () => '',
  showLoginModal: async () => null,
  showSignRunModal: async () => false,
  showDownloadLogsModal: async () => false,
};

export const DocumentationRequiredModalContext = createContext(NO_DIALOGS);
