/*
 * Checks the names of run files and the deletion of several runs in one go. The first test makes
 * plain calls on the sample data below; the second renders the hook against a fake robot that
 * refuses the middle one of three runs.
 */
import { act, waitFor } from '@testing-library/react';
import { expect, test } from 'vitest';
import type { ProtocolResource, RobotRun } from '#contract/robot-api/runs.ts';
import { QUIET_DOCUMENTATION_STATE } from '#core/data/documentation-state.ts';
import { createFakeRobot, refuse, renderHookWithRobot } from '#renderer/testing/fake-robot.tsx';
import { getRunLogFileName, getRunRecordFileName } from './run-record-files.ts';
import { useDeleteRuns } from './useDeleteRuns.ts';

/**
 * The colon in the id and the six decimals of the second show how the names differ: the record
 * keeps '.123456+00_00', while the log's time goes through a Date and ends in '.123Z'.
 */
const run = { id: 'run:1', protocolId: 'p-1', createdAt: '2024-05-06T07:08:09.123456+00:00' } as RobotRun;
const named = { id: 'p-1', metadata: { protocolName: 'My run #1' } } as unknown as ProtocolResource;
const nameless = { id: 'p-1', metadata: {} } as unknown as ProtocolResource;

test('files of a run are named after its protocol and its time', () => {
  expect([
    getRunRecordFileName(run, [named]),
    getRunRecordFileName(run, [nameless]),
    getRunLogFileName('lab-3', run, named),
    getRunLogFileName('lab-3', run, nameless),
    getRunLogFileName('lab-3', { ...run, protocolId: null }, null),
  ]).toEqual([
    'My_run__1_2024-05-06T07_08_09.123456+00_00.zip',
    'run_1_2024-05-06T07_08_09.123456+00_00.zip',
    'lab-3_My_run__1_2024-05-06T07_08_09.123Z.json',
    'lab-3_p-1_2024-05-06T07_08_09.123Z.json',
    'lab-3__2024-05-06T07_08_09.123Z.json',
  ]);
});

test('a run that cannot be deleted stops neither the others nor the message', async () => {
  const robot = createFakeRobot({
    'DELETE /runs/a': {},
    'DELETE /runs/b': () => {
      throw refuse(500);
    },
    'DELETE /runs/c': {},
  });
  const { result } = renderHookWithRobot(() => useDeleteRuns(QUIET_DOCUMENTATION_STATE), { robot });
  const runs = ['a', 'b', 'c'].map(id => ({ ...run, id }));

  await act(async () => {
    const deletion = result.current.deleteSelectedRuns(runs);
    // The expectation is attached before anything is awaited, so the rejection already has a
    // handler when it comes.
    const failure = expect(deletion).rejects.toThrow('One or more runs failed to delete');
    // The first deletion is still under way here, so the second call is turned down at once.
    await expect(result.current.deleteSelectedRuns(runs)).rejects.toThrow('already in progress');
    await failure;
  });
  // Three calls in all: the refusal of b doesn't hold back c, and the second attempt has sent
  // nothing.
  expect(robot.calls()).toEqual(['DELETE /runs/a', 'DELETE /runs/b', 'DELETE /runs/c']);
  // The refused run has to leave the set too, or its id would count as being deleted for good.
  await waitFor(() => expect(result.current.deletingIds.size).toBe(0));
});
