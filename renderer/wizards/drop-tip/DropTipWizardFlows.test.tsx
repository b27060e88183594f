/*
 * Drives the drop-tip wizard by its visible texts and buttons, and checks which commands reach a
 * fake robot and how the wizard ends. The robot made by `openWizard` keeps a single maintenance
 * run: creating sets it, deleting clears it, and queries report it, so a test can see whether the
 * wizard has cleaned up. Posted commands are recorded in order, and one type of them can be made
 * to fail. Two tests do without `openWizard`: one calls the area lookup directly, the other needs
 * a robot that demands documentation.
 */
import { fireEvent, screen, waitFor } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import {
  type DocumentationDialogs,
  DocumentationRequiredModalContext,
} from '#core/access/documentation-dialogs.ts';
import type { RequestDescription } from '#core/api/host.ts';
import { QM3_ROBOT_TYPE } from '#definitions/constants.ts';
import { getPipetteNameSpecs } from '#definitions/pipettes/names.ts';
import { createFakeRobot, renderWithRobot } from '#renderer/testing/fake-robot.tsx';
import { DropTipWizardFlows } from './DropTipWizardFlows.tsx';
import { getDropTipAddressableArea } from './drop-tip-locations.ts';

/**
 * One cutout for each way the lookup can succeed: a bin, a plain slot and a waste chute. Cutouts
 * left out, such as the one of B1, have no known fixture, and the lookup gives null for them.
 */
const DECK = [
  { cutoutId: 'cutoutA3', cutoutFixtureId: 'trashBinAdapter' },
  { cutoutId: 'cutoutC2', cutoutFixtureId: 'singleCenterSlot' },
  { cutoutId: 'cutoutD3', cutoutFixtureId: 'wasteChuteRightAdapterCovered' },
];

/**
 * `failing` is a command type, and every command of that type then fails.
 */
function openWizard(failing?: string) {
  let current: string | null = null;
  const commands: string[] = [];
  const robot = createFakeRobot({
    'GET /deck_configuration': { data: { cutoutFixtures: DECK } },
    'GET /maintenance_runs/current_run': () => ({ data: { id: current, status: 'idle' } }),
    'POST /maintenance_runs': () => {
      current = 'own';
      return { data: { id: 'own', status: 'idle' } };
    },
    'POST /maintenance_runs/own/commands': ({ data }: RequestDescription) => {
      const command = (data as { data: { commandType: string; params: { addressableAreaName?: string } } })
        .data;
      const { commandType, params } = command;
      // `filter(Boolean)` drops a missing area name, so that 'home' is recorded without a trailing
      // space, while a move becomes 'moveToAddressableArea movableTrashA3'.
      commands.push([commandType, params.addressableAreaName].filter(Boolean).join(' '));
      // A failed command is still a successful request: the failure stands in the `status` and
      // `error` of the answer, and the wizard has to read it there.
      return commandType === failing
        ? { data: { ...command, status: 'failed', error: { errorCode: '2000', detail: 'stalled' } } }
        : { data: { ...command, status: 'succeeded' } };
    },
    'DELETE /maintenance_runs/own': () => {
      current = null;
      return {};
    },
  });
  const closeFlow = vi.fn();
  const onComplete = vi.fn();
  renderWithRobot(
    <DropTipWizardFlows
      robotType={QM3_ROBOT_TYPE}
      mount="left"
      pipetteSpecs={getPipetteNameSpecs('p1000_single_zevo')!}
      closeFlow={closeFlow}
      onComplete={onComplete}
    />,
    { robot },
  );
  // `current` changes after this return, so it's handed out through a function; the plain value
  // would stay null.
  return { commands, closeFlow, onComplete, getCurrent: () => current };
}

async function press(name: string): Promise<void> {
  // Takes the last button of that name, and waits until it's enabled, because a click on a
  // disabled one would do nothing and the test would fail only later.
  const button = (await screen.findAllByRole('button', { name })).at(-1)!;
  await waitFor(() => expect(button).toHaveProperty('disabled', false));
  fireEvent.click(button);
}

test('blows out the liquid, then drops the tips, and ends its run', async () => {
  const { commands, closeFlow, onComplete, getCurrent } = openWizard();
  fireEvent.click(await screen.findByLabelText('Yes, blow out the liquid first'));
  await press('Continue');
  await screen.findByLabelText('Trash bin in A3');
  await press('Continue');
  await screen.findByText('Blowout complete');
  // Both the blowout and the drop begin with these four commands, so the list is used twice.
  const move = [
    'unsafe/engageAxes',
    'unsafe/updatePositionEstimators',
    'home',
    'moveToAddressableArea movableTrashA3',
  ];
  // `splice(0)` returns the commands and empties the record, so the next expectation sees only
  // what came after. That one has no 'loadPipette': the pipette is loaded once for the whole run.
  expect(commands.splice(0)).toEqual([
    'loadPipette',
    ...move,
    'unsafe/engageAxes',
    'unsafe/updatePositionEstimators',
    'unsafe/blowOutInPlace',
    'home',
  ]);
  await press('Continue');
  await screen.findByText('Where do you want to drop the tips?');
  await press('Continue');
  await screen.findByText('Tips dropped');
  expect(commands.splice(0)).toEqual([...move, 'unsafe/dropTipInPlace', 'home']);
  await press('Exit');
  await waitFor(() => expect(closeFlow).toHaveBeenCalledOnce());
  expect(onComplete).toHaveBeenCalledOnce();
  expect(getCurrent()).toBeNull();
});

test('drops nothing where a failed move has left the pipette, and leaves without homing', async () => {
  const { commands, closeFlow, onComplete, getCurrent } = openWizard('moveToAddressableArea');
  fireEvent.click(await screen.findByLabelText('No, go on to dropping the tips'));
  await press('Continue');
  await screen.findByLabelText('Trash bin in A3');
  await press('Continue');
  await screen.findByText('Tips cannot be dropped safely');
  // The failed move is the last command, so no drop was sent after it.
  expect(commands.splice(0).at(-1)).toBe('moveToAddressableArea movableTrashA3');
  await press('Exit');
  await waitFor(() => expect(closeFlow).toHaveBeenCalledOnce());
  // The record was emptied just before, so an empty list here proves that leaving sent no 'home'.
  expect(commands).toEqual([]);
  expect(onComplete).not.toHaveBeenCalled();
  expect(getCurrent()).toBeNull();
});

test.each([
  ['A3', 1, 'movableTrashA3'],
  ['C2', 8, 'C2'],
  ['D3', 8, '8ChannelWasteChute'],
  ['D3', 96, null],
  ['B1', 1, null],
])('reaches %s with %i channels by %s', (slotName, channels, area) => {
  // At D3 the channels decide: 8 finds '8ChannelWasteChute' among the areas of the covered chute,
  // while 96 finds no area of its own and gets null.
  expect(getDropTipAddressableArea(slotName, DECK, channels, QM3_ROBOT_TYPE)).toBe(area);
});

test('tells whoever has opened it that the user would not document it', async () => {
  const robot = createFakeRobot({
    'GET /auth/settings/accessControlEnabled': { data: { accessControlEnabled: true } },
    'GET /audit/external/settings': { data: { requireReasonForInteraction: true } },
  });
  const dialogs: DocumentationDialogs = {
    showDocumentationRequiredModal: async () => '',
    showLoginModal: async () => null,
    showSignRunModal: async () => false,
    showDownloadLogsModal: async () => false,
  };
  const [closeFlow, onRefused] = [vi.fn(), vi.fn()];
  renderWithRobot(
    <DropTipWizardFlows
      robotType={QM3_ROBOT_TYPE}
      mount="left"
      pipetteSpecs={getPipetteNameSpecs('p1000_single_zevo')!}
      closeFlow={closeFlow}
      onRefused={onRefused}
    />,
    {
      robot,
      around: content => (
        <DocumentationRequiredModalContext value={dialogs}>{content}</DocumentationRequiredModalContext>
      ),
    },
  );
  // The refusal comes only after several asynchronous steps, hence the wait. `closeFlow` must stay
  // uncalled, as `onRefused` replaces it and doesn't merely precede it.
  await waitFor(() => expect(onRefused).toHaveBeenCalledOnce());
  expect(closeFlow).not.toHaveBeenCalled();
});
