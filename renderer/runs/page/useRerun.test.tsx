/*
 * Checks that a finished rerun doesn't pull back users who have left the page meanwhile. The fake
 * robot holds back its answer to the request for a new run, so that the test can leave first and
 * release the answer afterwards.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import { Link, Route, Routes } from 'react-router';
import { expect, test } from 'vitest';
import { ToasterOven } from '#core/frame/ToasterOven.tsx';
import { createFakeRobot, renderWithRobot } from '#renderer/testing/fake-robot.tsx';
import { useRerun } from './useRerun.ts';

function RunPage() {
  useRerun('r', 'otto');
  return <Link to="/labware">leave</Link>;
}

test('who has gone elsewhere while a run is made anew stays there', async () => {
  // Does nothing until POST /runs arrives and puts the resolver here, which is why the test waits
  // for that call before it leaves.
  let answer = () => {};
  const robot = createFakeRobot({
    'GET /runs/r': { data: { id: 'r' } },
    'POST /runs': () => new Promise(resolve => (answer = () => resolve({ data: { id: 'new' } }))),
  });
  renderWithRobot(
    <Routes>
      <Route
        path="/"
        element={
          <Link to="/run" state={{ pendingRerun: true }}>
            run again
          </Link>
        }
      />
      <Route path="/run" element={<RunPage />} />
      <Route path="/labware" element="labware" />
      <Route path="*" element="the new run" />
    </Routes>,
    { robot, path: '/', around: content => <ToasterOven>{content}</ToasterOven> },
  );
  fireEvent.click(screen.getByText('run again'));
  await waitFor(() => expect(robot.calls()).toContain('POST /runs'));
  fireEvent.click(screen.getByText('leave'));
  // Had the hook navigated now, the catch-all route would show its text and the lookup below would
  // throw.
  await act(async () => answer());
  screen.getByText('labware');
});
