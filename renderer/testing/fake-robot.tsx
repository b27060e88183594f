import { type QueryClient, QueryClientProvider } from '@tanstack/react-query';
import { type RenderHookResult, type RenderResult, render, renderHook } from '@testing-library/react';
import type { ReactElement, ReactNode } from 'react';
import { Provider } from 'react-redux';
import { MemoryRouter } from 'react-router';
import type { HostConfig, HttpMethod, RequestDescription } from '#core/api/host.ts';
import { ApiHostContext } from '#core/api/host-context.ts';
import { refusedError } from '#core/api/request-error.ts';
import { createQueryClient } from '#core/data/query-client.ts';
import { createWindowStore } from '#core/store/create-window-store.ts';
import type { WindowStore } from '#core/store/state.ts';

/** `'GET /runs': { data: [] }`: the body of the answer, or a function that makes it. */
export type FakeAnswers = Partial<Record<`${HttpMethod} /${string}`, unknown>>;

export interface FakeRobot {
  host: HostConfig;
  /** All that it was asked, oldest first. */
  requests: RequestDescription[];
  /** "GET /runs" and so on, oldest first. */
  calls: () => string[];
  /** May be changed while it works. */
  answers: FakeAnswers;
}

/** A robot that answers from a table. It refuses what isn't there with status 404. */
export function createFakeRobot(answers: FakeAnswers = {}): FakeRobot {
  const requests: RequestDescription[] = [];
  const robot: FakeRobot = {
    host: { hostname: '10.0.0.7', port: 31950, robotName: 'otto', requestor },
    requests,
    calls: () => requests.map(({ method, url }) => `${method} ${url}`),
    answers,
  };

  async function requestor(request: RequestDescription) {
    requests.push(request);
    const answer = robot.answers[`${request.method} ${request.url}` as keyof FakeAnswers];
    if (answer === undefined) throw refuse(404);
    return {
      status: 200,
      statusText: 'OK',
      data: typeof answer === 'function' ? await answer(request) : answer,
    };
  }
  return robot;
}

/** To be thrown by an answer's function. */
export function refuse(status: number, data?: unknown): Error {
  return refusedError({ status, statusText: '', data });
}

export interface RobotSurroundings {
  robot?: FakeRobot;
  store?: WindowStore;
  queryClient?: QueryClient;
  /** The page's address. */
  path?: string;
  /** Puts further providers around the content. */
  around?: (content: ReactNode) => ReactNode;
}

/** Draws something that works with a robot, as a page of the window does. */
export function renderWithRobot(content: ReactElement, surroundings: RobotSurroundings = {}): RenderResult {
  return render(content, { wrapper: surround(surroundings) });
}

export function renderHookWithRobot<Result, Props>(
  hook: (props: Props) => Result,
  { initialProps, ...surroundings }: RobotSurroundings & { initialProps?: Props } = {},
): RenderHookResult<Result, Props> {
  return renderHook(hook, { wrapper: surround(surroundings), initialProps });
}

function surround({
  robot,
  store = createWindowStore(),
  queryClient = createQueryClient(),
  path = '/',
  around = content => content,
}: RobotSurroundings) {
  return ({ children }: { children: ReactNode }): ReactElement => (
    <Provider store={store}>
      <QueryClientProvider client={queryClient}>
        <MemoryRouter initialEntries={[path]}>
          <ApiHostContext value={robot?.host ?? null}>{around(children)}</ApiHostContext>
        </MemoryRouter>
      </QueryClientProvider>
    </Provider>
  );
}
