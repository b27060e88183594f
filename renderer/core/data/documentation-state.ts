import type { CreateCommand } from '#contract/robot-api/commands.ts';
import type { AttachedModule } from '#contract/robot-api/hardware.ts';
import type { RunCommandSummary } from '#contract/robot-api/runs.ts';
import type { EN_NAMESPACES } from '#renderer/localization/en/all.ts';

type Tables = typeof EN_NAMESPACES;

/** A text of "audit_log" or "deck_configuration". */
export type DocumentedActionKey = keyof Tables['audit_log'] | keyof Tables['deck_configuration'];

export interface PipetteWizardFlowAction {
  type: 'pipette_wizard_flow';
  mount: 'left' | 'right';
  flowType: 'ATTACH' | 'DETACH' | 'CALIBRATE';
  pipette: '96-Channel' | 'Single-Channel_and_8-Channel';
  /** The attached pipette. */
  pipetteInfo: { displayName: string } | null;
  step: 'start' | 'end';
}

export interface ModuleAttachmentAction {
  type: 'attach_module';
  module: Pick<AttachedModule, 'moduleModel'>;
  step: 'start';
}

/** Something a user does to a robot, as the note for the robot's audit log lists it. */
export type DocumentedAction =
  DocumentedActionKey | CreateCommand | RunCommandSummary | PipetteWizardFlowAction | ModuleAttachmentAction;

export type AskForDocumentation = (
  actions: readonly DocumentedAction[],
  onCancel?: () => void,
  /** What the user finds already written. */
  initialNote?: string | null,
  username?: string,
) => Promise<string>;

interface ProtectedRobot {
  isLoading: false;
  accessControlEnabled: true;
  /** The robot has refused the stored login. */
  loginExpired: boolean;
  /** Null when the user closes the dialog. */
  askForLogin: () => Promise<{ username: string } | null>;
}

/** What a robot demands before it lets itself be changed. `useDocumentationState` makes it. */
export type DocumentationState =
  | { isLoading: true }
  | { isLoading: false; accessControlEnabled: false }
  | (ProtectedRobot & { reasonForInteractionRequired: false })
  | (ProtectedRobot & {
      reasonForInteractionRequired: true;
      /** The user's note. Null: not asked yet. Empty: the user wouldn't write one. */
      docreport: string | null;
      /** Resolves with the empty text when the user cancels. */
      askForDocumentation: AskForDocumentation;
    });

/** For what no user has asked for, and for robots without access control: sends at once, with an empty note. */
export const QUIET_DOCUMENTATION_STATE: DocumentationState = {
  isLoading: false,
  accessControlEnabled: false,
};

/** Whether documented actions can go out without a further question. */
export function isDocumentationReady(state: DocumentationState): boolean {
  if (state.isLoading) return false;
  return !state.accessControlEnabled || !state.reasonForInteractionRequired || !!state.docreport;
}
