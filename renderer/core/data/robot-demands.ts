import type { RefObject } from 'react';
import { type DocumentationState, QUIET_DOCUMENTATION_STATE } from './documentation-state.ts';

/*
 * A page learns what its robot demands only when it is drawn again. Here a press waits for that: one that came before
 * the page knew anything, or that the robot has refused since somebody else has changed its rules.
 */

/** What the page was last drawn with. */
type LatestState = Readonly<RefObject<DocumentationState>>;

const LOOK_MS = 50;
/** Who has pressed something gives up after some seconds, and it shall not move a robot later. */
const FIRST_DEMANDS_TIMEOUT_MS = 3000;
/** Pages ask every five seconds whether a robot controls access. */
const ACCESS_CONTROL_TIMEOUT_MS = 6000;
/** For what has been read already. */
const REDRAWING_TIMEOUT_MS = 500;

interface EarlyPress {
  latestState: LatestState;
  /** By the clock: a hidden window looks far less often. */
  end: number;
  goOn: () => void;
}

/** In the order of the presses, so that none reaches the robot before an earlier one. */
let earlyPresses: EarlyPress[] = [];

/** Resolves with what the robot demands: still loading after some seconds, or when the page has gone. */
export async function waitForFirstDemands(latestState: LatestState): Promise<DocumentationState> {
  if (latestState.current.isLoading || earlyPresses.length > 0) {
    await new Promise<void>(goOn => {
      if (earlyPresses.length === 0) setTimeout(answerEarlyPresses, LOOK_MS);
      earlyPresses.push({ latestState, end: performance.now() + FIRST_DEMANDS_TIMEOUT_MS, goOn });
    });
  }
  return latestState.current;
}

function answerEarlyPresses(): void {
  earlyPresses = earlyPresses.filter(press => {
    const mustWait = press.latestState.current.isLoading && performance.now() < press.end;
    if (!mustWait) press.goOn();
    return mustWait;
  });
  if (earlyPresses.length > 0) setTimeout(answerEarlyPresses, LOOK_MS);
}

/** For a robot that has asked for a login where it was known to control no access. Null: the page hears of nothing new. */
export async function waitForAccessControl(latestState: LatestState): Promise<DocumentationState | null> {
  let state = latestState.current;
  if (state === QUIET_DOCUMENTATION_STATE) return null;
  const isThere = await comesTrue(ACCESS_CONTROL_TIMEOUT_MS, () => {
    // A flow that begins with a note asks for it as soon as the state is there, and shall come first.
    const isSettled = state === latestState.current;
    state = latestState.current;
    return isSettled && !state.isLoading && state.accessControlEnabled;
  });
  return isThere ? state : null;
}

/** For a robot that has refused what went out without a note: whether it demands one by now. */
export async function waitForNoteDemand(
  latestState: LatestState,
  earlier: DocumentationState,
  rulesAreRead: Promise<void>,
): Promise<boolean> {
  const wentWithoutNote =
    !earlier.isLoading && earlier.accessControlEnabled && !earlier.reasonForInteractionRequired;
  if (!wentWithoutNote) return false;
  await rulesAreRead;
  return comesTrue(REDRAWING_TIMEOUT_MS, () => {
    const state = latestState.current;
    return !state.isLoading && state.accessControlEnabled && state.reasonForInteractionRequired;
  });
}

async function comesTrue(timeout: number, isTrue: () => boolean): Promise<boolean> {
  for (let waited = 0; waited < timeout; waited += LOOK_MS) {
    await new Promise(resolve => setTimeout(resolve, LOOK_MS));
    if (isTrue()) return true;
  }
  return false;
}
