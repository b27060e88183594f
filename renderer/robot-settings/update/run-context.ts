import type { Dispatch } from '#contract/action.ts';
import type { UpdateSession } from '#contract/robot-api/system.ts';
import type { DocumentationState } from '#core/data/documentation-state.ts';
import type { WindowStore } from '#core/store/state.ts';
import type { Translate } from '#renderer/localization/keys.ts';

/** What the run changes on the robot, with all that access control demands for it. */
export interface RobotUpdateMutations {
  createSession: (sessionPath: string) => Promise<UpdateSession>;
  cancelSession: (pathPrefix: string) => Promise<unknown>;
  commitSession: (session: { pathPrefix: string; token: string }) => Promise<unknown>;
  restartRobot: () => Promise<unknown>;
}

export interface RobotUpdateRunContext {
  store: WindowStore;
  /** Throws once the run is aborted, so that it changes nothing any more. */
  dispatch: Dispatch;
  robotName: string;
  /** The user's own file; null for the release of this application. */
  systemFile: string | null;
  /** Null while the robot asks for no login. */
  getAccessToken: () => string | null;
  getDocumentationState: () => DocumentationState;
  isHostConfigReady: () => boolean;
  getMutations: () => RobotUpdateMutations;
  signal: AbortSignal;
  t: Translate<'device_settings' | 'shared' | 'branded'>;
}
