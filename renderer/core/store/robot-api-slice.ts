/*
 * Follows requests by their id, from the action that starts one to the action that ends it. The
 * reducer deals with dismissals first; another action counts only when it carries a
 * `meta.requestId`, and `trackedRequest` then reads from `meta.response` how far the request is.
 */
import type { Action, ActionOf } from '#contract/action.ts';

/** The answer to a request, as the action that ends it describes it in `meta.response`. */
export interface TrackedResponse {
  ok?: boolean;
  [key: string]: unknown;
}

export type TrackedRequest =
  | { status: 'pending' }
  | { status: 'success'; response: TrackedResponse }
  | { status: 'failure'; response: TrackedResponse; error: Record<string, unknown> };

/** Request id → how far the request is, for requests made through actions that carry a `meta.requestId`. */
export type RobotApiState = Partial<Record<string, TrackedRequest>>;

export type RobotApiAction =
  ActionOf<'robotApi:DISMISS_REQUEST', { requestId: string }> | ActionOf<'robotApi:DISMISS_ALL_REQUESTS'>;

const NO_REQUESTS: RobotApiState = {};

export function robotApiReducer(
  state: RobotApiState = NO_REQUESTS,
  action: RobotApiAction | Action,
): RobotApiState {
  if (isDismissal(action)) {
    if (action.type === 'robotApi:DISMISS_ALL_REQUESTS') return NO_REQUESTS;
    // An id that isn't there gives back the same object, so nothing that compares by reference
    // sees a change.
    if (!Object.hasOwn(state, action.payload.requestId)) return state;
    const { [action.payload.requestId]: _dismissed, ...others } = state;
    return others;
  }
  const requestId = action.meta?.requestId as string | null | undefined;
  const request = requestId == null ? null : trackedRequest(action);
  return requestId == null || request === null ? state : { ...state, [requestId]: request };
}

function isDismissal(action: RobotApiAction | Action): action is RobotApiAction {
  return action.type === 'robotApi:DISMISS_REQUEST' || action.type === 'robotApi:DISMISS_ALL_REQUESTS';
}

function trackedRequest({ payload, meta }: Action): TrackedRequest | null {
  const response = meta?.response as TrackedResponse | undefined;
  // An id without a response means a start, even for a request that had ended: its entry goes back
  // to pending.
  if (response === undefined) return { status: 'pending' };
  if (response.ok === true) return { status: 'success', response };
  // Without a clear `ok` the outcome is unknown, and null makes the reducer keep the entry it has.
  if (response.ok !== false) return null;
  const error = (payload as { error?: Record<string, unknown> } | undefined)?.error;
  return { status: 'failure', response, error: error ?? {} };
}
