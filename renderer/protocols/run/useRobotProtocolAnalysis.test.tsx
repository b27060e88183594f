/*
 * Runs the hook against a fake robot whose protocol record first lists no analysis and later a
 * completed one. The hook has to notice that through its own polling, and the log of calls shows
 * what it asked for.
 */
import { waitFor } from '@testing-library/react';
import { expect, test } from 'vitest';
import { createFakeRobot, refuse, renderHookWithRobot } from '#renderer/testing/fake-robot.tsx';
import { useRobotProtocolAnalysis } from './useRobotProtocolAnalysis.ts';

test('a robot without an analysis of its protocol is asked for one, once, and followed until it is done', async () => {
  // The handler reads this variable at every request, so assigning a new list further down changes
  // what the next poll gets.
  let analysisSummaries: object[] = [];
  const robot = createFakeRobot({
    'GET /protocols/a': () => ({ data: { id: 'a', analysisSummaries } }),
    'GET /protocols/a/analyses/1/asDocument': { id: '1', status: 'completed' },
    'POST /protocols/a/analyses': () => {
      throw refuse(503, { errors: [{ id: 'LastAnalysisPending' }] });
    },
  });
  const { result } = renderHookWithRobot(useRobotProtocolAnalysis, { robot, initialProps: 'a' });
  const reads = () => robot.calls().filter(call => call === 'GET /protocols/a').length;
  await waitFor(() => expect(reads()).toBe(2), { timeout: 3000 });
  expect(result.current.isAnalyzing).toBe(true);

  analysisSummaries = [{ id: '1', status: 'completed' }];
  await waitFor(() => expect(result.current.isAnalyzing).toBe(false), { timeout: 3000 });
  expect(robot.calls().filter(call => call.startsWith('POST'))).toEqual(['POST /protocols/a/analyses']);
});
