import { useContext, useEffect, useEffectEvent, useMemo, useRef, useState } from 'react';
import type { HostOverride } from '../api/host.ts';
import { useAccessControlEnabledQuery, useAuditSettingsQuery } from '../data/access-queries.ts';
import type {
  AskForDocumentation,
  DocumentationState,
  DocumentedAction,
} from '../data/documentation-state.ts';
import { useLatest } from '../data/useLatest.ts';
import { useAppSelector, useAppStore } from '../store/hooks.ts';
import { DocumentationRequiredModalContext } from './documentation-dialogs.ts';
import { useAccessControlRobotName } from './logins.ts';
import { getLoggedInUsername } from './robot-auth-slice.ts';

type Login = { username: string } | null;

/** By robot name. Writes that need a login at the same time wait for the same dialog. */
const openLogins = new Map<string, Promise<Login>>();

/** Needed only where the nearest `ApiHostProvider` isn't for the robot that is to be changed. */
export interface DocumentedRobot {
  /** Where the user logs in. */
  robotName?: string | null;
  hostOverride?: HostOverride;
}

export interface DocumentationOptions extends DocumentedRobot {
  /** The user's reason for the change, where it has been written already: it goes into the robot's audit log. */
  docreport?: string | null;
  /** Gets each note that the user writes. */
  onDocumented?: (note: string) => void;
  /** Stand in the dialog in place of the single write's actions. */
  actionsOverride?: readonly DocumentedAction[];
}

/** What a robot demands before it lets itself be changed. Every write takes it. */
export function useDocumentationState({
  docreport = null,
  robotName,
  hostOverride,
  onDocumented,
  actionsOverride,
}: DocumentationOptions = {}): DocumentationState {
  const store = useAppStore();
  const nearestRobotName = useAccessControlRobotName(hostOverride);
  const accessControlQuery = useAccessControlEnabledQuery(undefined, hostOverride);
  const accessControlEnabled = accessControlQuery.data?.data.accessControlEnabled === true;
  const auditQuery = useAuditSettingsQuery({ enabled: accessControlEnabled }, hostOverride);
  const isLoading = accessControlQuery.isLoading || (accessControlEnabled && auditQuery.isLoading);
  const { requireReasonForInteraction = false, minLengthOfReasonForInteraction = 0 } =
    auditQuery.data?.data ?? {};

  const latest = useLatest({
    robotName: robotName ?? nearestRobotName,
    dialogs: useContext(DocumentationRequiredModalContext),
    minNoteLength: minLengthOfReasonForInteraction,
    onDocumented,
    actionsOverride,
  });
  const lastNote = useRef({ note: '', username: '' });

  return useMemo(() => {
    if (isLoading) return { isLoading };
    if (!accessControlEnabled) return { isLoading, accessControlEnabled };

    function askForLogin(): Promise<Login> {
      const { dialogs, robotName } = latest.current;
      const name = robotName ?? '';
      const login =
        openLogins.get(name) ??
        dialogs.showLoginModal({ robotName: name }).finally(() => openLogins.delete(name));
      openLogins.set(name, login);
      return login;
    }

    const askForDocumentation: AskForDocumentation = async (
      actions,
      onCancel,
      initialNote,
      givenUsername,
    ) => {
      const storedUsername = getLoggedInUsername(store.getState(), latest.current.robotName);
      const username = givenUsername || storedUsername || (await askForLogin())?.username;
      if (!username) {
        onCancel?.();
        return '';
      }
      const { dialogs, minNoteLength, onDocumented, actionsOverride, robotName } = latest.current;
      const isOwnNote = lastNote.current.note === initialNote && lastNote.current.username === username;
      const note = await dialogs.showDocumentationRequiredModal(
        username,
        actionsOverride ?? actions,
        minNoteLength,
        onCancel,
        isOwnNote ? initialNote : undefined,
        robotName,
      );
      lastNote.current = { note, username };
      onDocumented?.(note);
      return note;
    };

    const protectedRobot = { isLoading, accessControlEnabled, loginExpired: false, askForLogin };
    return requireReasonForInteraction
      ? { ...protectedRobot, reasonForInteractionRequired: true, docreport, askForDocumentation }
      : { ...protectedRobot, reasonForInteractionRequired: false };
  }, [isLoading, accessControlEnabled, requireReasonForInteraction, docreport, latest, store]);
}

/**
 * A note that is kept for later writes. It belongs to the user who is logged in when it is written: nobody else's
 * actions may stand under that reason in the audit log.
 */
function useKeptNote({ robotName, hostOverride }: DocumentedRobot = {}, firstNote: string | null = null) {
  const store = useAppStore();
  const nearestRobotName = useAccessControlRobotName(hostOverride);
  const name = robotName ?? nearestRobotName;
  const username = useAppSelector(state => getLoggedInUsername(state, name));
  const [kept, setKept] = useState<{ note: string | null; username: string | null }>(
    firstNote === null ? NO_NOTE : { note: firstNote, username },
  );

  // Who was logged out for being idle may come back.
  const isOthers = kept.username !== null && username !== null && kept.username !== username;
  return {
    keptNote: isOthers ? null : kept.note,
    keepNote: (note: string | null) =>
      // The same record, since nothing changes then, however often it is said.
      setKept(note === null ? NO_NOTE : { note, username: getLoggedInUsername(store.getState(), name) }),
  };
}

const NO_NOTE = { note: null, username: null };

/**
 * For a group of writes that one note covers. The first write asks for it; the others of the same user go out with the
 * same note until `clearDocreport`, or until the reset key changes. Without actions the note tells of the first write alone.
 */
export function useReusableDocumentationState(
  actions: readonly DocumentedAction[] | undefined,
  resetKey: unknown,
  robot?: DocumentedRobot,
): { documentationState: DocumentationState; clearDocreport: () => void } {
  const { keptNote, keepNote } = useKeptNote(robot);
  const [keyOfNote, setKeyOfNote] = useState(resetKey);
  const documentationState = useDocumentationState({
    ...robot,
    docreport: Object.is(keyOfNote, resetKey) ? keptNote : null,
    onDocumented: newNote => newNote !== '' && changeNote(newNote),
    actionsOverride: actions,
  });
  const latestState = useLatest(documentationState);

  function changeNote(newNote: string | null): void {
    keepNote(newNote);
    setKeyOfNote(() => resetKey);
    // The next write may start before the page is drawn again, with the state that it already has.
    const state = latestState.current;
    if (!state.isLoading && state.accessControlEnabled && state.reasonForInteractionRequired) {
      state.docreport = newNote;
    }
  }
  return { documentationState, clearDocreport: () => changeNote(null) };
}

export interface AutoPromptOptions {
  /** Runs when the user won't write a note. */
  onCancel?: () => void;
  /** Of the flow that has led to this one, as it was then. Its note stands in for one of this flow's own. */
  outerState?: DocumentationState;
  /** False: not yet, or no more. The note is forgotten then. */
  enabled?: boolean;
}

/**
 * For flows that need the note before their first step: asks for it at once, one time. Another user who goes on with the
 * flow is asked with their first write.
 */
export function useDocumentationAutoPrompt(
  actions: readonly DocumentedAction[],
  { onCancel, outerState, enabled = true }: AutoPromptOptions = {},
): DocumentationState {
  const { keptNote, keepNote } = useKeptNote({}, getNote(outerState));
  const state = useDocumentationState({
    docreport: keptNote,
    onDocumented: note => prompt.current !== null && note !== '' && keepNote(note),
  });
  /** Null until the flow begins. */
  const prompt = useRef<symbol | null>(null);
  const openQuestion = useRef<Promise<string> | null>(null);
  const flowState = useMemo(() => {
    if (state.isLoading || !state.accessControlEnabled || !state.reasonForInteractionRequired) return state;
    // Writes at the same time wait for the same note: they may be many, such as those about single moves.
    const askForDocumentation: AskForDocumentation = (...question) => {
      openQuestion.current ??= state.askForDocumentation(...question).finally(() => {
        openQuestion.current = null;
      });
      return openQuestion.current;
    };
    return { ...state, askForDocumentation };
  }, [state]);

  const keep = useEffectEvent(keepNote);
  useEffect(() => {
    if (!enabled) {
      prompt.current = null;
      keep(null);
      return;
    }
    if (flowState.isLoading || !flowState.accessControlEnabled) return;
    if (!flowState.reasonForInteractionRequired || prompt.current !== null) return;

    const thisPrompt = Symbol('prompt');
    prompt.current = thisPrompt;
    if (flowState.docreport !== null) return;
    void flowState.askForDocumentation(actions, onCancel).then(note => {
      if (prompt.current === thisPrompt) keep(note);
    });
  }, [enabled, flowState, actions, onCancel]);

  return flowState;
}

function getNote(state: DocumentationState | undefined): string | null {
  const hasNote =
    state && !state.isLoading && state.accessControlEnabled && state.reasonForInteractionRequired;
  return hasNote ? state.docreport : null;
}
