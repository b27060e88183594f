/*
 * Runs the wizard against a fake robot and a real store to check what happens when the robot
 * refuses, the check ends early or an answer never comes. Each test prepares the store through
 * `startCheck`, renders with `openWizard`, presses buttons and then looks at the toasts, the
 * robot's calls and the store. The robot's answers can be replaced midway, which is how a second
 * attempt is made to succeed.
 */
import { fireEvent, screen, waitFor } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { ANY_LOCATION } from '#contract/robot-api/runs.ts';
import { noAnswerError } from '#core/api/request-error.ts';
import { QUIET_DOCUMENTATION_STATE } from '#core/data/documentation-state.ts';
import { ToasterContext } from '#core/frame/toaster-context.ts';
import {
  proceedHandleLwSubstep,
  proceedStep,
  resetOffsetToDefault,
  setSelectedLabwareUri,
} from '#core/store/position-check/reducer.ts';
import { createFakeRobot, refuse, renderWithRobot } from '#renderer/testing/fake-robot.tsx';
import { analysis, offset, plate, point, RUN, startCheck, uri } from '../check-fixture.ts';
import { LPCWizardZevo } from './LPCWizardZevo.tsx';

function openWizard(
  { store, labwareInfo }: Pick<ReturnType<typeof startCheck>, 'store' | 'labwareInfo'>,
  robot = createFakeRobot(),
) {
  // The returned string plays the toast's id; the first test expects `eatToast` to get exactly
  // this value back.
  const makeToast = vi.fn(() => 'not saved');
  const eatToast = vi.fn();
  const nothing = () => {};
  const { unmount } = renderWithRobot(
    <LPCWizardZevo
      runId={RUN}
      robotType="RU-3 Voziredu"
      maintenanceRunId="m"
      protocolName="Plates"
      analysis={analysis}
      labwareDefs={[plate]}
      labwareInfo={labwareInfo}
      deckConfig={[]}
      qm2Offsets={[]}
      offsetsAtLaunch={[]}
      isClosing={false}
      onCloseClick={nothing}
      commandDocState={QUIET_DOCUMENTATION_STATE}
      actionsToDocument={[]}
      addActionToDocument={nothing}
      analytics={{
        reportLaunchLpcWizard: nothing,
        reportApplyOffsets: nothing,
        reportSaveOffset: nothing,
        reportSaveOffsetToRunRecord: nothing,
        reportOffsetSourceResolution: nothing,
      }}
    />,
    {
      robot,
      store,
      // The toaster is replaced by spies, so toasts are seen as calls and never appear on the
      // screen.
      around: content => (
        <ToasterContext value={{ makeToast, eatToast, makeSnackbar: nothing }}>{content}</ToasterContext>
      ),
    },
  );
  return { makeToast, eatToast, unmount };
}

test('what the robot did not save stays, is named, and can be saved again', async () => {
  const inD2 = offset('d2', 'D2', point(3));
  const { store, labwareInfo, findLocation, measure, save } = startCheck([
    offset('any', ANY_LOCATION, point(1)),
    inD2,
  ]);
  // Two changes of different kinds are now pending: a new default offset, which has to be posted,
  // and below it a reset of D2, which has to delete a stored one.
  measure(ANY_LOCATION, point(10), point(11));
  store.dispatch(resetOffsetToDefault(RUN, uri, findLocation('D2').locationDetails));
  // These three dispatches walk the store to the substep whose screen has the Save button, so that
  // the wizard opens right there.
  store.dispatch(proceedStep(RUN, 'HANDLE_LABWARE'));
  store.dispatch(setSelectedLabwareUri(RUN, uri));
  store.dispatch(proceedHandleLwSubstep(RUN, true));

  const robot = createFakeRobot({
    'POST /labwareOffsets': { data: [offset('new', ANY_LOCATION, point(2))] },
    // An earlier one of the same place would hold again.
    'POST /labwareOffsets/searches': {
      data: [inD2, { ...offset('older', 'D2', point(4)), createdAt: '2025-01-01T00:00:00Z' }],
    },
    'DELETE /labwareOffsets/older': { data: {} },
    'DELETE /labwareOffsets/d2': () => {
      throw refuse(500);
    },
  });
  const { makeToast, eatToast } = openWizard({ store, labwareInfo }, robot);
  // The pattern also lets the search through, as that is a POST under the same path; maintenance
  // run commands are left out.
  const writes = () => robot.calls().filter(call => /^(POST|DELETE) \/labwareOffsets/.test(call));

  fireEvent.click(screen.getByRole('button', { name: 'Save' }));
  // The second press comes while the first save is still waiting. The list of calls below holds
  // each request once, so it must have been ignored.
  fireEvent.click(screen.getByRole('button', { name: 'Save' }));
  await waitFor(() => expect(makeToast).toHaveBeenCalledTimes(1));
  expect(makeToast.mock.calls[0]).toMatchObject([
    expect.anything(),
    'error',
    { heading: expect.stringMatching(/^Not saved: .*\(D2\)$/) },
  ]);
  // The order counts: the older offset of D2 goes before the current one, so a failure in between
  // can't bring the older one back into force.
  expect(writes()).toEqual([
    'POST /labwareOffsets/searches',
    'POST /labwareOffsets',
    'DELETE /labwareOffsets/older',
    'DELETE /labwareOffsets/d2',
  ]);
  // The posted default has left `toUpdate` although the save as a whole failed; just the refused
  // deletion remains to be sent.
  expect(save()).toEqual({ toUpdate: [], toDelete: ['d2'] });

  // Replaces the refusal, so the same button now finishes the job.
  robot.answers['DELETE /labwareOffsets/d2'] = { data: inD2 };
  fireEvent.click(screen.getByRole('button', { name: 'Save' }));
  // This text belongs to the list, so finding it proves that the wizard has stepped back from the
  // labware.
  await screen.findByText('Select a labware to see its offset data.');
  expect(findLocation('D2').existingOffset).toBeNull();
  expect(eatToast).toHaveBeenCalledWith('not saved');
});

test('one notice tells why a check has ended, and what was lost with it', async () => {
  const check = startCheck([offset('any', ANY_LOCATION, point(1))]);
  check.measure(ANY_LOCATION, point(10), point(11));
  const { makeToast, unmount } = openWizard(check);
  // The wizard goes away with a measured offset still unsaved and without the user having closed
  // it. Reason and loss have to come in a single warning.
  unmount();
  await waitFor(() => expect(makeToast).toHaveBeenCalledOnce());
  expect(makeToast.mock.calls[0]).toMatchObject([
    expect.stringMatching(/Plate.*another app has taken it over/),
    'warning',
    { heading: 'These labware offsets were not saved' },
  ]);
});

test('a step that the robot did not answer can be tried again', async () => {
  // The `m` in the path is the `maintenanceRunId` that `openWizard` passes.
  const path = 'POST /maintenance_runs/m/commands';
  const robot = createFakeRobot({ [path]: () => Promise.reject(noAnswerError()) });
  const { makeToast } = openWizard(startCheck([]), robot);
  fireEvent.click(screen.getByRole('button', { name: 'Move gantry to front' }));
  // Waits for the failure to be reported before the answer is swapped; otherwise the first attempt
  // could meet the new one.
  await waitFor(() => expect(makeToast).toHaveBeenCalledOnce());
  robot.answers[path] = { data: { status: 'succeeded' } };
  // Found anew instead of reused, because the button may be away while the robot is taken to be
  // moving.
  fireEvent.click(await screen.findByRole('button', { name: 'Move gantry to front' }));
  await screen.findAllByText(/Attach.*probe/);
});
