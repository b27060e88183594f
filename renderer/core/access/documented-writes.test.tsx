/*
 * Runs the write hooks against a fake robot with access control and checks what the user is asked
 * and what is sent. Each hook is rendered inside of page(), which supplies mocked dialogs and the
 * connection to the robot "otto"; a test then presses through the returned functions and reads the
 * recorded requests and dialog calls. The variables below are set anew before each test: by
 * default the login dialog stores the token "new", the only one the robot accepts, and the note
 * dialog answers "because". Tests replace answers or dialogs before the press that should meet
 * them.
 */
import { act, waitFor } from '@testing-library/react';
import { type ReactElement, type ReactNode, useEffect } from 'react';
import { beforeEach, expect, test, vi } from 'vitest';
import { updateDiscoveryList } from '#contract/actions/discovery.ts';
import type { DiscoveryClientRobot } from '#contract/discovery.ts';
import {
  createFakeRobot,
  type FakeRobot,
  refuse,
  renderHookWithRobot,
} from '#renderer/testing/fake-robot.tsx';
import type { HostConfig, RequestDescription } from '../api/host.ts';
import { useUpdateSelfMutation } from '../data/access-writes.ts';
import type { DocumentationState } from '../data/documentation-state.ts';
import { runDocumentedMutation } from '../data/documented-mutation.ts';
import { usePauseRunMutation, usePlayRunMutation, useStopRunMutation } from '../data/run-writes.ts';
import { useDeleteOneByOne } from '../data/useDeleteOneByOne.ts';
import { ApiHostProvider } from '../robots/ApiHostProvider.tsx';
import { createWindowStore } from '../store/create-window-store.ts';
import type { WindowStore } from '../store/state.ts';
import { type DocumentationDialogs, DocumentationRequiredModalContext } from './documentation-dialogs.ts';
import { logIn, logOut } from './robot-auth-slice.ts';
import {
  useDocumentationAutoPrompt,
  useDocumentationState,
  useReusableDocumentationState,
} from './useDocumentationState.ts';
import { useDocumentedCallback } from './useDocumentedCallback.ts';

const PLAY = ['play_run'] as const;
const user = { username: 'ada', fullName: 'Ada L.', accountType: 'user' } as const;

let robot: FakeRobot;
let store: WindowStore;
let showLoginModal: ReturnType<typeof vi.fn<DocumentationDialogs['showLoginModal']>>;
let showDocumentationRequiredModal: ReturnType<
  typeof vi.fn<DocumentationDialogs['showDocumentationRequiredModal']>
>;

/**
 * Logs in ada with the given token. No expiry time is stored, so with 'old' it takes the robot's
 * 401 to show that the login is no longer good.
 */
const storeLogin = (accessToken: string) =>
  store.dispatch(logIn({ robotName: 'otto', user, accessToken, refreshToken: null, expiresAt: null }));

/**
 * What a surrounding flow hands on once it has its note. Both questions answer as if the user had
 * cancelled, so a test can't get a new login or note from here by accident.
 */
const WITH_NOTE_OF_ADA: DocumentationState = {
  isLoading: false,
  accessControlEnabled: true,
  loginExpired: false,
  askForLogin: async () => null,
  reasonForInteractionRequired: true,
  docreport: 'reason of ada',
  askForDocumentation: async () => '',
};

/** A robot with access control, which knows only the login "new". */
beforeEach(() => {
  // Checks the token only. A missing note isn't refused here, so tests must look at sentNotes to
  // notice one.
  const act = ({ headers }: RequestDescription) => {
    if (headers.Authorization !== 'Bearer new') throw refuse(401);
    return {};
  };
  // The minimum of 3 returns as an argument of the note dialog.
  robot = createFakeRobot({
    'GET /auth/settings/accessControlEnabled': { data: { accessControlEnabled: true } },
    'GET /audit/external/settings': {
      data: { requireReasonForInteraction: true, minLengthOfReasonForInteraction: 3 },
    },
    'POST /runs/a/actions': act,
  });
  store = createWindowStore();
  const address = { ip: '10.0.0.7', port: 31950 };
  store.dispatch(updateDiscoveryList([{ name: 'otto', addresses: [address] } as DiscoveryClientRobot]));
  // The login is in the store before the promise resolves, as the contract of the dialog says.
  showLoginModal = vi.fn(async () => {
    storeLogin('new');
    return { username: 'ada' };
  });
  showDocumentationRequiredModal = vi.fn(async () => 'because');
});

/**
 * Holds just the two dialogs that these tests need, hence the cast; a hook that called one of the
 * others would fail with a TypeError.
 */
function page(content: ReactNode): ReactElement {
  const dialogs = { showLoginModal, showDocumentationRequiredModal } as unknown as DocumentationDialogs;
  return (
    <DocumentationRequiredModalContext value={dialogs}>
      <ApiHostProvider robotName="otto" requestor={robot.host.requestor}>
        {content}
      </ApiHostProvider>
    </DocumentationRequiredModalContext>
  );
}

/** On the page of another robot: the nearest provider decides which one the user logs in to. */
const render = <Result,>(hook: () => Result) =>
  renderHookWithRobot(hook, { store, around: page, path: '/devices/marigold' });

/**
 * One entry for each POST in the order of sending, refused ones included, so the length counts
 * attempts. An empty string means that the header was sent without a note.
 */
const sentNotes = () =>
  robot.requests
    .filter(({ method }) => method === 'POST')
    .map(({ headers }) => headers['Quillmark-User-Notes']);

/**
 * Keeps the dialog open for 200 ms, so that other writes run into it while it waits. With an
 * immediate answer the first could be done before the second asks, and sharing one note would go
 * untested.
 */
const writeSlowly = () => new Promise<string>(resolve => setTimeout(resolve, 200, 'because'));

/**
 * Hands back the error as a value instead of rejecting, so that a test can compare either outcome;
 * act applies the state updates that the write causes.
 */
async function press<Result>(start: () => Promise<Result>): Promise<Result | Error> {
  return act(() => start().catch((error: Error) => error));
}

/**
 * Returns only when the demands are known. Tests about an earlier press render the hook
 * themselves.
 */
async function showPlayButton() {
  const { result } = render(() => {
    const state = useDocumentationState();
    return { state, ...usePlayRunMutation(state) };
  });
  await waitFor(() => expect(result.current.state.isLoading).toBe(false));
  return result;
}

test('what is pressed before the demands are known is asked for and sent once, or not at all', async () => {
  storeLogin('new');
  const { result } = render(() => usePlayRunMutation(useDocumentationState()));
  // Pressed without waiting for the state to load; the write has to hold on until the demands are
  // known and must not go out twice.
  expect(await press(() => result.current.mutateAsync('a'))).toEqual({});
  expect(sentNotes()).toEqual(['because']);

  // A state that never finishes loading: the write must reject in the end rather than go out
  // without a note.
  const stillLoading = { current: { isLoading: true } } as const;
  const send = vi.fn();
  const write = runDocumentedMutation(stillLoading, ['play_run'], { current: send }, 'a');
  await expect(write).rejects.toMatchObject({ type: 'access_control_loading' });
  expect(send).not.toHaveBeenCalled();
});

test('what is pressed before the demands are known arrives before what is pressed right after', async () => {
  // Without an answer here the robot counts as one without access control, so no dialog gets
  // between the two writes and only their order matters.
  robot.answers['GET /auth/settings/accessControlEnabled'] = undefined;
  robot.answers['POST /runs/a/actions'] = {};
  robot.answers['POST /runs/b/actions'] = {};
  const { result } = render(() => {
    const state = useDocumentationState();
    const { stopRun, mutateAsync } = useStopRunMutation(state);
    // Sends b in the first effect after loading has ended, the earliest moment for a page. The
    // waiting write for a must still be ahead of it.
    useEffect(() => {
      if (!state.isLoading) stopRun('b');
    }, [state.isLoading, stopRun]);
    return mutateAsync;
  });
  await press(() => result.current('a'));
  const stops = () => robot.calls().filter(call => call.startsWith('POST'));
  // The effect doesn't await its write, so b may arrive after the press has resolved.
  await waitFor(() => expect(stops()).toEqual(['POST /runs/a/actions', 'POST /runs/b/actions']));
});

test('a robot without access control gets an empty note at once', async () => {
  robot.answers['GET /auth/settings/accessControlEnabled'] = undefined;
  robot.answers['POST /runs/a/actions'] = {};
  const result = await showPlayButton();
  await press(() => result.current.mutateAsync('a'));
  // The header is there but empty, which differs from a request without it.
  expect(sentNotes()).toEqual(['']);
  expect(showLoginModal).not.toHaveBeenCalled();
});

test('a robot that is still starting is not taken for one without access control', async () => {
  // A 503 says nothing about access control, in contrast to the absent answer in the test above.
  robot.answers['GET /auth/settings/accessControlEnabled'] = () => Promise.reject(refuse(503));
  const { result } = render(() => useDocumentationState());
  await act(() => new Promise(resolve => setTimeout(resolve, 50)));
  // After 50 ms there has been a single request and the state still loads: the failure was neither
  // read as "off" nor repeated in quick succession.
  expect([robot.requests.length, result.current]).toEqual([1, { isLoading: true }]);
});

test('who is not logged in logs in, writes a note, and it is done', async () => {
  const result = await showPlayButton();
  expect(await press(() => result.current.mutateAsync('a'))).toEqual({});
  expect(showLoginModal).toHaveBeenCalledExactlyOnceWith({ robotName: 'otto' });
  // The name comes from the login just made and the 3 from the audit settings. There is no cancel
  // callback and no earlier note; the robot's name comes last.
  expect(showDocumentationRequiredModal.mock.calls).toEqual([
    ['ada', ['play_run'], 3, undefined, undefined, 'otto'],
  ]);
  expect(sentNotes()).toEqual(['because']);
});

test('after an expired login it is asked for once, with the note that was written, and sent once more', async () => {
  storeLogin('old');
  const result = await showPlayButton();
  expect(await press(() => result.current.mutateAsync('a'))).toEqual({});
  expect(showLoginModal).toHaveBeenCalledTimes(1);
  // The fifth argument is the text that the dialog starts with: empty at first, then the note from
  // before the 401, so that the user needn't write it again.
  expect(showDocumentationRequiredModal.mock.calls.map(call => call[4])).toEqual([undefined, 'because']);
  // The first was refused for its old token, the second went through.
  expect(sentNotes()).toEqual(['because', 'because']);
});

test('two writes at once ask for one login', async () => {
  storeLogin('old');
  const { result } = render(() => {
    const state = useDocumentationState();
    const pause = usePauseRunMutation(state).mutateAsync;
    return { isLoading: state.isLoading, pause, stop: useStopRunMutation(state).mutateAsync };
  });
  await waitFor(() => expect(result.current.isLoading).toBe(false));
  // Both writes leave with the old token and both are refused; the second must join the login that
  // the first has opened.
  const both = () => Promise.all([result.current.pause('a'), result.current.stop('a')]);
  expect(await press(both)).toEqual([{}, {}]);
  expect(showLoginModal).toHaveBeenCalledTimes(1);
});

test('writes of one flow whose login has expired ask for one note together', async () => {
  storeLogin('old');
  const { result } = render(() => {
    // This hook asks for its note as soon as the flow begins, before any write.
    const state = useDocumentationAutoPrompt(PLAY);
    return { state, play: usePlayRunMutation(state).mutateAsync };
  });
  await waitFor(() => expect(result.current.state).toMatchObject({ docreport: 'because' }));
  showDocumentationRequiredModal.mockImplementation(writeSlowly);
  await press(() => Promise.all(['a', 'a', 'a'].map(runId => result.current.play(runId))));
  // Three attempts with the old token and three with the new one.
  expect(sentNotes()).toHaveLength(6);
  // One note from the start of the flow, and one that the three writes share after the login.
  expect(showDocumentationRequiredModal).toHaveBeenCalledTimes(2);
});

test.each([
  ['on a page', () => useDocumentationState()],
  ['in a flow that begins with a note', () => useDocumentationAutoPrompt(PLAY)],
])('access control that is switched on meanwhile asks for one login and one note %s', async (_, useState) => {
  const switchPath = 'GET /auth/settings/accessControlEnabled';
  const isOn = robot.answers[switchPath];
  // The page loads while access control is off. It is switched on again just before the press, so
  // the window still believes that neither a login nor a note is needed.
  robot.answers[switchPath] = { data: { accessControlEnabled: false } };
  const { result } = render(() => {
    const state = useState();
    return { state, play: usePlayRunMutation(state).mutateAsync };
  });
  await waitFor(() => expect(result.current.state.isLoading).toBe(false));
  showDocumentationRequiredModal.mockImplementation(writeSlowly);
  robot.answers[switchPath] = isOn;
  expect(await press(() => result.current.play('a'))).toEqual({});
  // The first attempt goes out with an empty note and is refused, as it carries no valid token;
  // that refusal is what reveals the new demands.
  expect(sentNotes()).toEqual(['', 'because']);
  expect(showLoginModal).toHaveBeenCalledTimes(1);
  expect(showDocumentationRequiredModal).toHaveBeenCalledTimes(1);
});

test('a menu that closes with the click still gets its write done after the login', async () => {
  const { result, unmount } = render(() => {
    const state = useDocumentationState();
    return { isLoading: state.isLoading, play: usePlayRunMutation(state).mutateAsync };
  });
  await waitFor(() => expect(result.current.isLoading).toBe(false));
  showLoginModal.mockImplementationOnce(async () => {
    // The component is gone before the login is stored, so the rest of the write can't depend on
    // another rendering.
    unmount();
    storeLogin('new');
    return { username: 'ada' };
  });
  expect(await press(() => result.current.play('a'))).toEqual({});
  expect(showLoginModal).toHaveBeenCalledTimes(1);
});

test('a deletion whose login expires after the user has left the page goes on after one new login', async () => {
  storeLogin('old');
  const deleted: string[] = [];
  // Accepts a with the old login and refuses b until the token is new, so the login expires in the
  // middle of the list.
  const remove = async (host: HostConfig, { id }: { id: string }) => {
    if (id === 'b' && host.token !== 'new') throw refuse(401);
    deleted.push(id);
  };
  const { result, unmount } = render(() => {
    const state = useDocumentationState();
    const options = { documents: 'delete_runs', send: remove, update: () => {} } as const;
    return { state, ...useDeleteOneByOne(state, { ...options, describeFailures: ([failure]) => failure }) };
  });
  await waitFor(() => expect(result.current.state.isLoading).toBe(false));
  // Only the first call logs in. A further one would answer null, like a closed dialog, and the
  // list of deleted ids would stay short.
  showLoginModal.mockResolvedValue(null).mockImplementationOnce(async () => {
    unmount();
    storeLogin('new');
    return { username: 'ada' };
  });
  expect(
    await press(() => result.current.deleteAll([{ id: 'a' }, { id: 'b' }, { id: 'c' }])),
  ).toBeUndefined();
  // Each id stands here once: the run deleted before the new login isn't sent again, and c needs
  // no login of its own.
  expect(deleted).toEqual(['a', 'b', 'c']);
  expect(showLoginModal).toHaveBeenCalledTimes(1);
});

test('a user who cancels has sent nothing', async () => {
  const result = await showPlayButton();
  // The empty text is how this dialog reports that the user has cancelled.
  showDocumentationRequiredModal.mockResolvedValueOnce('');
  expect(await press(() => result.current.mutateAsync('a'))).toMatchObject({
    name: 'DocumentedMutationError',
    type: 'no_documentation_report',
  });
  expect(sentNotes()).toEqual([]);

  // Replaces the good login from the first press, so that the next write is refused and opens the
  // login dialog, which is then closed.
  storeLogin('old');
  showLoginModal.mockResolvedValueOnce(null);
  expect(await press(() => result.current.mutateAsync('a'))).toMatchObject({ type: 'login_cancelled' });
});

test('nothing is sent for a note that was written when its purpose had ended', async () => {
  storeLogin('new');
  // Changes while the note dialog is open, after the press. A check made only at the start would
  // still allow the write.
  let isLeading = true;
  const { result } = render(() =>
    usePlayRunMutation(useDocumentationState(), [], { mayStillSend: () => isLeading }),
  );
  showDocumentationRequiredModal.mockImplementation(async () => {
    isLeading = false;
    return 'because';
  });
  expect(await press(() => result.current.mutateAsync('a'))).toMatchObject({ type: 'no_longer_wanted' });
  expect(sentNotes()).toEqual([]);
});

test("a change to one's own account never reaches that of whoever logs in for it", async () => {
  storeLogin('old');
  // Lets the route for one's own account check the token in the same way as the run actions.
  robot.answers['PATCH /auth/users/self'] = robot.answers['POST /runs/a/actions'];
  const eve = { username: 'eve', fullName: 'Eve M.', accountType: 'user' } as const;
  // Here someone else logs in at the dialog that was opened for ada's write.
  showLoginModal.mockImplementation(async () => {
    const login = { robotName: 'otto', accessToken: 'new', refreshToken: null, expiresAt: null };
    store.dispatch(logIn({ ...login, user: eve }));
    return { username: 'eve' };
  });
  const { result } = render(() => useUpdateSelfMutation(useDocumentationState()));
  const request = { data: { password: 'of ada' } };
  const update = () => press(() => result.current.updateSelf({ username: 'ada', request }));
  expect(await update()).toMatchObject({ type: 'no_longer_wanted' });
  expect(showLoginModal).toHaveBeenCalledOnce();
  // This is the refused attempt with the old token. The path names no user, so a second one under
  // the new token would have given eve the password meant for ada.
  expect(robot.calls().filter(call => call.startsWith('PATCH'))).toHaveLength(1);
});

test('one note covers a group of writes until it is cleared', async () => {
  storeLogin('new');
  const { result } = render(() => {
    const { documentationState, clearDocreport } = useReusableDocumentationState(
      ['play_run', 'stop_run'],
      'a',
    );
    return {
      isLoading: documentationState.isLoading,
      clearDocreport,
      play: usePlayRunMutation(documentationState).mutateAsync,
      stop: useStopRunMutation(documentationState).mutateAsync,
    };
  });
  await waitFor(() => expect(result.current.isLoading).toBe(false));
  // Within one chain, before the page is drawn again.
  const both = async () => {
    await result.current.play('a');
    await result.current.stop('a');
  };
  await press(both);
  // A single dialog that names both actions, although only the first write was about to be sent.
  expect(showDocumentationRequiredModal.mock.calls.map(call => call[1])).toEqual([['play_run', 'stop_run']]);
  act(() => result.current.clearDocreport());
  await press(both);
  // One for each pair of writes: clearing ends the use of the first note, and the second pair
  // shares a new one.
  expect(showDocumentationRequiredModal).toHaveBeenCalledTimes(2);
});

test('a flow that needs the note first asks for it once, also inside of another that has none yet', async () => {
  storeLogin('new');
  const { result } = render(() =>
    useDocumentationAutoPrompt(['drop_tips'], { outerState: useDocumentationState() }),
  );
  await waitFor(() => expect(result.current).toMatchObject({ docreport: 'because' }));
  expect(showDocumentationRequiredModal).toHaveBeenCalledTimes(1);
});

test("another user's actions never stand under a note that was kept", async () => {
  storeLogin('new');
  // The note names the user for whom the dialog was opened, so each sent note shows whose words it
  // carries.
  showDocumentationRequiredModal.mockImplementation(async username => `reason of ${username}`);
  const { result } = render(() => {
    const { documentationState } = useReusableDocumentationState(['play_run'], 'a');
    // As one flow hands its note on to the next.
    const flow = useDocumentationAutoPrompt(PLAY, { outerState: WITH_NOTE_OF_ADA });
    return {
      isLoading: documentationState.isLoading,
      flow,
      inFlow: usePlayRunMutation(flow).mutateAsync,
      inGroup: usePlayRunMutation(documentationState).mutateAsync,
    };
  });
  const bob = { ...user, username: 'bob' };
  const login = { robotName: 'otto', user: bob, accessToken: 'new', refreshToken: null, expiresAt: null };
  // One write for each place that keeps a note: the flow with the note handed to it, and the group
  // with the one it asked for.
  const playBoth = async () => {
    await press(() => result.current.inFlow('a'));
    await press(() => result.current.inGroup('a'));
  };
  await waitFor(() => expect(result.current.flow).toMatchObject({ docreport: 'reason of ada' }));
  await playBoth();

  act(() => void store.dispatch(logOut({ robotName: 'otto' })));
  act(() => void store.dispatch(logIn(login)));
  // Gives the effects time to run, so that a dialog opened merely by the change of user would show
  // below.
  await act(() => new Promise(resolve => setTimeout(resolve, 20)));
  // Nobody is asked who only looks on.
  expect(result.current.flow).toMatchObject({ docreport: null });
  await playBoth();
  expect(result.current.flow).toMatchObject({ docreport: 'reason of bob' });

  // Who logs in only when the robot asks for it doesn't find another's words either.
  act(() => void store.dispatch(logOut({ robotName: 'otto' })));
  // Nobody is logged in now, and the login dialog brings back ada. The notes of bob are still the
  // latest ones kept and must not be used for her.
  await playBoth();
  // Notes travel URI-encoded in the header, so the blanks have to be decoded before comparing.
  const notes = sentNotes().map(note => decodeURI(note ?? ''));
  expect(notes.slice(0, 4)).toEqual(['reason of ada', 'reason of ada', 'reason of bob', 'reason of bob']);
  // Only the last note is checked, because an attempt without a login may come before it.
  expect(notes.at(-1)).toBe('reason of ada');
  // No dialog may have started with a text already in it, since that could show one user the words
  // of another.
  expect(showDocumentationRequiredModal.mock.calls.filter(call => call[4])).toEqual([]);
});

test('what a user confirms counts once it stands in the audit log', async () => {
  const logPath = 'POST /audit/external/logMessage';
  storeLogin('new');
  const callback = vi.fn();
  const { result } = render(() => ({
    confirm: useDocumentedCallback(callback, 'apply_offsets', (count: number) => ({
      action: 'confirm',
      message: `${count} plates`,
    })),
  }));
  // Also before it is known that there is one.
  await act(async () => result.current.confirm(2));
  await waitFor(() => expect(robot.calls()).toContain(logPath));
  // The robot has no answer for the log route yet, so the message was asked for but not stored,
  // and the action behind it must not run.
  expect(callback).not.toHaveBeenCalled();

  robot.answers[logPath] = {};
  await act(async () => result.current.confirm(3));
  // Only the second confirmation counts; the failed one with 2 isn't made up for later.
  await waitFor(() => expect(callback.mock.calls).toEqual([[3]]));
  expect(robot.requests.at(-1)?.data).toEqual({ data: { action: 'confirm', message: '3 plates' } });
});

test('a robot that has begun to demand notes gets one with the same press', async () => {
  const rules = { requireReasonForInteraction: false };
  // A function, so that each request reads the rules as they are at that time and the change below
  // reaches the next one.
  robot.answers['GET /audit/external/settings'] = () => ({ data: { ...rules } });
  robot.answers['POST /runs/a/actions'] = () => {
    // Stands in for a robot that misses the note: it refuses with 400 until the dialog has been
    // shown.
    if (rules.requireReasonForInteraction && showDocumentationRequiredModal.mock.calls.length === 0)
      throw refuse(400);
    return {};
  };
  storeLogin('new');
  const { result } = render(() => {
    const state = useDocumentationState();
    return { state, write: usePlayRunMutation(state) };
  });
  await waitFor(() => expect(result.current.state.isLoading).toBe(false));
  // The page has loaded the old rules by now, so its first attempt still goes out without asking;
  // the refusal has to lead to the dialog and a second attempt.
  rules.requireReasonForInteraction = true;
  // This variant returns nothing to await, so the outcome is read from isSuccess. It is pressed
  // once only.
  act(() => result.current.write.playRun('a'));
  await waitFor(() => expect(result.current.write.isSuccess).toBe(true));
  expect(showDocumentationRequiredModal).toHaveBeenCalledOnce();
});
