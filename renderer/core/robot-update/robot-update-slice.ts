/*
 * Keeps what is known of the release for each kind of robot, and the state of at most one update,
 * and derives the next state from an action by copying instead of mutating. News of a release
 * lands in the entry of its target, whether or not an update is under way. The main switch handles
 * the actions that may open, replace or end a session. What remains goes to sessionChange, which
 * is asked only while a session exists.
 */
import type { RobotUpdateFileInfo, RobotUpdateTarget } from '#contract/updates.ts';
import type { RobotUpdateAction, RobotUpdateStage, RobotUpdateStep } from './actions.ts';

/** The release at hand for one kind of robot. */
export interface RobotUpdateTargetInfo {
  version: string | null;
  releaseNotes: string | null;
  /** In whole percent. */
  downloadProgress: number | null;
  /**
   * Cleared by the next check, progress report or completed download of the same target.
   */
  downloadError: string | null;
  /** Offer the release as an upgrade whatever the versions say. */
  force: boolean;
}

/** The one update that is under way. */
export interface RobotUpdateSession {
  /** May carry a prefix that the robot no longer has once it is updated. */
  robotName: string;
  /**
   * Set by FILE_INFO; a restart keeps it only if reusableFile agrees.
   */
  fileInfo: RobotUpdateFileInfo | null;
  step: RobotUpdateStep | null;
  stage: RobotUpdateStage | null;
  /** In percent of the stage or the upload. */
  progress: number | null;
  /**
   * Stays through later steps and statuses until a new start or CLEAR_SESSION drops it.
   */
  error: string | null;
  token: string | null;
  pathPrefix: string | null;
  /** Only while the release is being downloaded for this update. */
  target?: RobotUpdateTarget;
}

export interface RobotUpdateState {
  zevo: RobotUpdateTargetInfo;
  qm2: RobotUpdateTargetInfo;
  session: RobotUpdateSession | null;
}

const initialTargetInfo: RobotUpdateTargetInfo = {
  version: null,
  releaseNotes: null,
  downloadProgress: null,
  downloadError: null,
  force: false,
};

/**
 * Both targets begin with the same object, so an entry must be copied before it changes, as
 * withTarget does.
 */
const initialState: RobotUpdateState = { zevo: initialTargetInfo, qm2: initialTargetInfo, session: null };

export function robotUpdateReducer(
  state: RobotUpdateState = initialState,
  action: RobotUpdateAction,
): RobotUpdateState {
  switch (action.type) {
    case 'robotUpdate:UPDATE_VERSION': {
      // A report without force resets it to false, so an earlier forced offer doesn't carry over
      // to the next version.
      const { target, version, force = false } = action.payload;
      return withTarget(state, target, { version, force });
    }
    case 'robotUpdate:UPDATE_INFO': {
      const { target, version, releaseNotes } = action.payload;
      return withTarget(state, target, { version, releaseNotes });
    }
    case 'robotUpdate:CHECKING_FOR_UPDATE': {
      const target = action.payload;
      // An update under way keeps its robot and file. The target noted here is what DOWNLOAD_DONE
      // is later compared with.
      const session: RobotUpdateSession = {
        ...(state.session ?? freshSession('')),
        step: 'downloadFile',
        stage: 'writing',
        target,
      };
      // The last failure has to go, or getRobotUpdateError would report it against the new
      // attempt.
      return { ...withTarget(state, target, { downloadError: null }), session };
    }
    case 'robotUpdate:DOWNLOAD_PROGRESS':
      return withTarget(state, action.payload.target, {
        downloadProgress: action.payload.progress,
        downloadError: null,
      });
    case 'robotUpdate:DOWNLOAD_DONE': {
      const target = action.payload;
      const downloaded = withTarget(state, target, { downloadError: null });
      const { session } = state;
      // Only the release that the session waits for moves it on: with target 'zevo', the end of a
      // 'qm2' download just clears the error of 'qm2'.
      if (session?.step !== 'downloadFile' || session.target !== target) return downloaded;
      // Without a target, a repeated DOWNLOAD_DONE fails the check above and leaves the session
      // alone.
      const { target: _downloaded, ...others } = session;
      return { ...downloaded, session: { ...others, stage: 'done' } };
    }
    case 'robotUpdate:DOWNLOAD_ERROR':
      // The session isn't touched here; robotUpdateListeners passes the failure on to an update
      // that is downloading.
      return withTarget(state, action.payload.target, { downloadError: action.payload.error });
    case 'robotUpdate:START_UPDATE': {
      const { robotName, systemFile } = action.payload;
      // Token, progress and error of the last attempt are dropped; at most its file is carried
      // over.
      return {
        ...state,
        session: freshSession(robotName, reusableFile(state.session, robotName, systemFile)),
      };
    }
    case 'robotUpdate:CREATE_SESSION': {
      const { name } = action.payload.host;
      const session = state.session ?? freshSession(name);
      // The name that the host goes by now replaces the one in the session, and the stage of the
      // step before is cleared.
      return { ...state, session: { ...session, robotName: name, step: 'getToken', stage: null } };
    }
    case 'robotUpdate:CREATE_SESSION_SUCCESS': {
      const { host, token, pathPrefix } = action.payload;
      return { ...state, session: { ...(state.session ?? freshSession(host.name)), token, pathPrefix } };
    }
    case 'robotUpdate:CLEAR_SESSION':
      return state.session === null ? state : { ...state, session: null };
    default: {
      // Null when there is no session or the action doesn't concern it; the same state object is
      // then returned, so nothing counts as changed.
      const change = state.session && sessionChange(state.session, action);
      return change ? { ...state, session: { ...state.session!, ...change } } : state;
    }
  }
}

/** What an action changes about an update under way; a late one for an update that has ended changes nothing. */
function sessionChange(
  session: RobotUpdateSession,
  action: RobotUpdateAction,
): Partial<RobotUpdateSession> | null {
  switch (action.type) {
    case 'robotUpdate:STATUS': {
      const { stage, message, progress } = action.payload;
      // A status without a numeric progress clears the old figure, but one without an error keeps
      // the earlier error.
      return {
        stage,
        progress: typeof progress === 'number' ? progress : null,
        error: stage === 'error' ? message : session.error,
      };
    }
    case 'robotUpdate:FILE_INFO':
      return { fileInfo: action.payload };
    case 'robotUpdate:START_PREMIGRATION':
      return { step: 'premigration' };
    case 'robotUpdate:PREMIGRATION_DONE':
      return { step: 'premigrationRestart' };
    case 'robotUpdate:FILE_UPLOAD_PROGRESS':
      // The payload is a fraction: 0.5 becomes 50.
      return { progress: Math.round(action.payload * 100) };
    case 'robotUpdate:FILE_UPLOAD_DONE':
      return { step: 'processFile' };
    case 'robotUpdate:SET_SESSION_STEP':
      return { step: action.payload };
    case 'robotUpdate:PREMIGRATION_ERROR':
    case 'robotUpdate:UNEXPECTED_ERROR':
      return { error: action.payload.message };
    default:
      return null;
  }
}

function withTarget(
  state: RobotUpdateState,
  target: RobotUpdateTarget,
  change: Partial<RobotUpdateTargetInfo>,
): RobotUpdateState {
  return { ...state, [target]: { ...state[target], ...change } };
}

function freshSession(robotName: string, fileInfo: RobotUpdateFileInfo | null = null): RobotUpdateSession {
  return {
    robotName,
    fileInfo,
    step: null,
    token: null,
    pathPrefix: null,
    stage: null,
    progress: null,
    error: null,
  };
}

/** The last attempt's file serves again only for the same robot and the same choice of file. */
function reusableFile(
  session: RobotUpdateSession | null,
  robotName: string,
  systemFile: string | null,
): RobotUpdateFileInfo | null {
  const fileInfo = session?.robotName === robotName ? session.fileInfo : null;
  if (fileInfo === null) return null;
  // With no file chosen, only one not marked as manual serves again, so '/own.zip' marked as
  // manual is dropped. With a file chosen, the paths must be equal.
  const isSameChoice = systemFile === null ? !fileInfo.isManualFile : fileInfo.systemFile === systemFile;
  return isSameChoice ? fileInfo : null;
}
