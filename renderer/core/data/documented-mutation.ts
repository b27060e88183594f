import { type UseMutationResult, useMutation, useQueryClient } from '@tanstack/react-query';
import type { RefObject } from 'react';
import { getErrorStatus } from '../api/request-error.ts';
import { createLogger } from '../helpers/logger.ts';
import { useAuditSettingsQuery } from './access-queries.ts';
import type { DocumentationState, DocumentedAction } from './documentation-state.ts';
import { waitForAccessControl, waitForFirstDemands, waitForNoteDemand } from './robot-demands.ts';
import { useLatest } from './useLatest.ts';

const log = createLogger('documented mutation');

export const DOCUMENTED_MUTATION_ERROR_MESSAGES = {
  no_documentation_report: 'No documentation report provided',
  access_control_loading: 'Access control queries are still loading',
  login_cancelled: 'Login cancelled by user',
  no_longer_wanted: 'What it was for has ended',
  left_to_others: 'The robot was left to whoever works with it',
} as const;

/** The user thought better of it, or the robot has not told its demands in time. Nothing was sent. */
export class DocumentedMutationError extends Error {
  override readonly name = 'DocumentedMutationError';
  readonly type: keyof typeof DOCUMENTED_MUTATION_ERROR_MESSAGES;

  constructor(type: keyof typeof DOCUMENTED_MUTATION_ERROR_MESSAGES) {
    super(DOCUMENTED_MUTATION_ERROR_MESSAGES[type]);
    this.type = type;
  }
}

export function isDocumentedMutationError(value: unknown): value is DocumentedMutationError {
  return value instanceof DocumentedMutationError;
}

export function isUnauthorizedError(value: unknown): boolean {
  return getErrorStatus(value) === 401;
}

export type DocumentedMutationFunction<Variables, Result> = (call: {
  variables: Variables;
  userNotes: string;
}) => Promise<Result>;

/**
 * Asks the user for a login and a note where the robot demands them, then sends. The function that sends is
 * looked up only then: by that time it may carry a new login.
 */
export async function runDocumentedMutation<Variables, Result>(
  stateHolder: Readonly<RefObject<DocumentationState>>,
  actions: readonly DocumentedAction[],
  send: Readonly<RefObject<DocumentedMutationFunction<Variables, Result>>>,
  variables: Variables,
): Promise<Result> {
  let state = stateHolder.current;
  while (true) {
    log.debug(`running mutation ${actions.map(nameOf).join(', ')}`);
    if (state.isLoading) throw new DocumentedMutationError('access_control_loading');
    if (!state.accessControlEnabled) {
      try {
        return await send.current({ variables, userNotes: '' });
      } catch (error) {
        const newState = isUnauthorizedError(error) ? await waitForAccessControl(stateHolder) : null;
        if (newState === null) throw error;
        state = newState;
        continue;
      }
    }

    if (state.reasonForInteractionRequired && !state.docreport) {
      if (state.docreport === '') throw new DocumentedMutationError('no_documentation_report');
      state = { ...state, docreport: await state.askForDocumentation(actions) };
      continue;
    }
    if (state.loginExpired) {
      const username = (await state.askForLogin())?.username;
      if (!username) throw new DocumentedMutationError('login_cancelled');
      await newLoginIsInPlace();
      state = { ...state, loginExpired: false };
      if (state.reasonForInteractionRequired) {
        const { askForDocumentation, docreport } = state;
        state = { ...state, docreport: await askForDocumentation(actions, undefined, docreport, username) };
        continue;
      }
    }
    try {
      const userNotes = (state.reasonForInteractionRequired && state.docreport) || '';
      return await send.current({ variables, userNotes });
    } catch (error) {
      if (!isUnauthorizedError(error)) throw error;
      log.debug('login expired, retrying mutation');
      state = { ...state, loginExpired: true };
    }
  }
}

function nameOf(action: DocumentedAction): string {
  if (typeof action === 'string') return action;
  return 'commandType' in action ? action.commandType : action.type;
}

/** A login that has just been stored reaches the robot's host when the page has been drawn again. */
function newLoginIsInPlace(): Promise<void> {
  return new Promise(resolve => setTimeout(resolve));
}

// --- As a hook ---

/** What a user does, or a function that tells it from what is sent. */
export type DocumentedActions<Variables> =
  readonly DocumentedAction[] | ((variables: Variables) => readonly DocumentedAction[]);

export interface WriteOptions<Variables, Result> {
  onSuccess?: (result: Result, variables: Variables) => unknown;
  onError?: (error: Error, variables: Variables) => unknown;
  onSettled?: (result: Result | undefined, error: Error | null, variables: Variables) => unknown;
  /** Of those with the same scope, each waits for the one before it. */
  scope?: { id: string };
  /** Asked right before it is sent: meanwhile the user may have taken long over a login and a note. */
  mayStillSend?: (variables: Variables) => boolean;
}

/** The query library's mutation. `isLoading`: it is under way, also while the user is asked for something. */
export type WriteResult<Variables, Result> = UseMutationResult<Result, Error, Variables> & {
  isLoading: boolean;
};

type MutationKey = readonly unknown[];

/** A change to a robot, of the caller's own making, with all that access control demands. */
export function useDocumentedMutation<Result, Variables = void>(
  state: DocumentationState,
  actions: DocumentedActions<Variables>,
  mutationFunction: DocumentedMutationFunction<Variables, Result>,
  options?: WriteOptions<Variables, Result>,
): WriteResult<Variables, Result>;
export function useDocumentedMutation<Result, Variables = void>(
  state: DocumentationState,
  actions: DocumentedActions<Variables>,
  mutationKey: MutationKey | undefined,
  mutationFunction: DocumentedMutationFunction<Variables, Result>,
  options?: WriteOptions<Variables, Result>,
): WriteResult<Variables, Result>;
export function useDocumentedMutation<Result, Variables>(
  state: DocumentationState,
  actions: DocumentedActions<Variables>,
  ...rest: unknown[]
): WriteResult<Variables, Result> {
  const [mutationKey, mutationFunction, options] = (
    typeof rest[0] === 'function' ? [undefined, ...rest] : rest
  ) as [
    MutationKey | undefined,
    DocumentedMutationFunction<Variables, Result>,
    WriteOptions<Variables, Result>?,
  ];
  const { mayStillSend, ...callbacks } = options ?? {};
  const latestState = useLatest(state);
  const latestFunction = useLatest<typeof mutationFunction>(async call => {
    if (mayStillSend?.(call.variables) === false) throw new DocumentedMutationError('no_longer_wanted');
    return mutationFunction(call);
  });
  const queryClient = useQueryClient();

  function readRulesAgain(): Promise<void> {
    const rules = useAuditSettingsQuery.key().join();
    return queryClient.invalidateQueries({ predicate: ({ queryKey }) => queryKey.slice(1).join() === rules });
  }

  const mutation = useMutation<Result, Error, Variables>({
    ...callbacks,
    mutationKey,
    mutationFn: async variables => {
      const actionsNow = typeof actions === 'function' ? actions(variables) : actions;
      const run = () => runDocumentedMutation(latestState, actionsNow, latestFunction, variables);
      const state = await waitForFirstDemands(latestState);
      try {
        return await run();
      } catch (error) {
        if (getErrorStatus(error) !== 400) throw error;
        // Somebody at another screen may have begun to demand notes.
        if (!(await waitForNoteDemand(latestState, state, readRulesAgain()))) throw error;
        return run();
      }
    },
  });
  return { ...mutation, isLoading: mutation.isPending };
}
