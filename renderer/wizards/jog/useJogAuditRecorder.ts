import { useRef } from 'react';
import { useAccessControlRobotName, useLoggedInUsername } from '#core/access/logins.ts';
import { usePostLogMessageMutation } from '#core/data/access-writes.ts';
import type { DocumentationState, DocumentedAction } from '#core/data/documentation-state.ts';
import { useLatest } from '#core/data/useLatest.ts';
import type { JogAxis, JogDirection } from './jog-table.ts';

const JOG_AUDIT_ACTION = 'jog_pipette';

interface RecordedJog {
  username: string | null;
  axis: JogAxis;
  /** Below zero towards the left, the front or the deck. */
  distanceMm: number;
}

export interface JogAuditRecorder {
  /** For a move that the robot has done. */
  recordJog: (axis: JogAxis, direction: JogDirection, step: number) => void;
  /** Forgets what was recorded. */
  reset: () => void;
  /** Writes what was recorded into the robot's audit log, where it keeps one, and forgets it. */
  flush: () => void;
}

/**
 * Keeps the moves that a user makes by hand until it is time to write them down, one line each. The robot puts a line
 * under the name of whoever is logged in then, so those of a user who has left meanwhile stay unwritten.
 */
export function useJogAuditRecorder(
  documentationState: DocumentationState,
  addActionToDocument: (action: DocumentedAction) => void,
): JogAuditRecorder {
  const jogs = useRef<RecordedJog[]>([]);
  const username = useLoggedInUsername(useAccessControlRobotName());
  const latestUsername = useLatest(username);
  const { mutate: postLogMessage } = usePostLogMessageMutation(
    forUser(documentationState, username),
    JOG_AUDIT_ACTION,
  );

  function flush(): void {
    const recorded = jogs.current.filter(jog => jog.username === username);
    jogs.current = [];
    const isLogged = !documentationState.isLoading && documentationState.accessControlEnabled;
    if (!isLogged || recorded.length === 0) return;
    for (const jog of recorded) {
      postLogMessage({ action: JOG_AUDIT_ACTION, message: formatJogAuditMessage(jog) });
    }
    addActionToDocument(JOG_AUDIT_ACTION);
  }

  return {
    recordJog: (axis, direction, step) => {
      if (step === 0) return;
      jogs.current.push({ username: latestUsername.current, axis, distanceMm: direction * step });
    },
    reset: () => {
      jogs.current = [];
    },
    flush,
  };
}

/** Gives up when somebody else logs in. */
function forUser(state: DocumentationState, username: string | null): DocumentationState {
  if (state.isLoading || !state.accessControlEnabled) return state;
  const askForLogin = async () => {
    const login = await state.askForLogin();
    return login?.username === username ? login : null;
  };
  return { ...state, askForLogin };
}

function formatJogAuditMessage({ axis, distanceMm }: RecordedJog): string {
  return `Jogged ${axis.toUpperCase()}: ${distanceMm.toFixed(1)}mm`;
}
