/*
 * Drives the whole check through its buttons against a fake robot and looks at the commands sent,
 * the offsets saved and the toasts shown. `openCheck` renders it for one tip rack in slot 1 and
 * one plate in slot 2, and its `answer` keeps a pretended pipette position that well moves set and
 * jogs shift. The returned `sent` and `refusals` are the very objects that `answer` uses, so a
 * test can make the next command of a type fail in the middle of a check. The tests cover a full
 * pass with a retry, an open door, an early exit and a failed pick-up.
 */
import { fireEvent, screen, waitFor } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import type { CreateCommand } from '#contract/robot-api/commands.ts';
import type { LegacyLabwareOffset } from '#contract/robot-api/runs.ts';
import type { RequestDescription } from '#core/api/host.ts';
import { QUIET_DOCUMENTATION_STATE } from '#core/data/documentation-state.ts';
import type { Toaster } from '#core/frame/toaster-context.ts';
import { ToasterContext } from '#core/frame/toaster-context.ts';
import { addPoints, type Point } from '#definitions/geometry/point.ts';
import {
  buildAnalysis,
  builtInLabware,
  finishedCommand,
  loadLabware,
} from '#definitions/protocol/fixtures/build.ts';
import { createFakeRobot, refuse, renderWithRobot } from '#renderer/testing/fake-robot.tsx';
import { LegacyLabwarePositionCheck } from './LegacyLabwarePositionCheck.tsx';
import type { LegacyLabwarePositionCheckProps } from './useLegacyCheck.ts';

const rack = builtInLabware('quillmark_96_filtertiprack_200ul');
const plate = builtInLabware('biorad_96_wellplate_200ul_pcr');
/**
 * With a single pipette and a single rack, that rack is also the one that gives the tip, so the
 * check has no separate tip rack step before the pick-up.
 */
const analysis = buildAnalysis({
  robotType: 'VA-2 Standard',
  commands: [
    finishedCommand(
      'loadPipette',
      { mount: 'left', pipetteName: 'p300_single_gen2' },
      { pipetteId: 'pipette' },
    ),
    loadLabware('rack', rack, { slotName: '1' }, []),
    loadLabware('plate', plate, { slotName: '2' }, []),
    finishedCommand('pickUpTip', { pipetteId: 'pipette', labwareId: 'rack', wellName: 'A1' }),
  ],
});

/**
 * Only the rack has an offset at the launch. Its 0.5 in x is the base of the rack's results below,
 * while the plate starts from zero.
 */
const known: LegacyLabwareOffset = {
  id: 'known',
  createdAt: '2026-03-01T08:00:00Z',
  definitionUri: `quillmark/${rack.parameters.loadName}/1`,
  location: { slotName: '1' },
  vector: { x: 0.5, y: 0, z: 0 },
};

function openCheck() {
  // One line for each command except jogs: its type, its labware and its offset in tenths.
  const sent: string[] = [];
  // By command type. An entry refuses one command of that type and is then used up.
  const refusals: Record<string, unknown> = {};
  let position: Point = { x: 0, y: 0, z: 0 };

  function answer({ data }: RequestDescription) {
    const command = (data as { data: CreateCommand }).data;
    const { commandType } = command;
    const params = command.params as Record<string, unknown>;
    const refusal = refusals[commandType];
    if (refusal) {
      // Deleted before the throw, so that a second try of the same command succeeds.
      delete refusals[commandType];
      throw refusal;
    }
    // A command without a well location, such as `home`, counts as having no offset.
    const { offset = { x: 0, y: 0, z: 0 } } = (params.wellLocation ?? {}) as { offset?: Point };
    // The base is an arbitrary place for the first well. Only differences from it reach the saved
    // offsets, so its numbers turn up in no assertion.
    if (commandType === 'moveToWell') position = addPoints({ x: 132.3, y: 50.1, z: 64.7 }, offset);
    if (commandType === 'moveRelative') {
      const axis = params.axis as keyof Point;
      // A jog of distance 0 leaves the position as it is and so just reads it.
      position = { ...position, [axis]: position[axis] + Number(params.distance) };
    } else {
      // `join` writes a missing labware id as nothing, hence the two spaces in "home
      // 0.0,0.0,0.0", and the inner array with commas.
      sent.push(
        [commandType, params.labwareId, Object.values(offset).map(value => value.toFixed(1))].join(' '),
      );
    }
    // The position goes out with each successful answer, whatever the command was.
    return { data: { ...command, status: 'succeeded', result: { position } } };
  }

  const robot = createFakeRobot({
    'POST /maintenance_runs/m/commands': answer,
    'POST /runs/r/labware_offsets': {},
  });
  const onCloseClick = vi.fn();
  const makeToast = vi.fn();
  const props = {
    mostRecentAnalysis: analysis,
    existingOffsets: [known],
    offsetsAtLaunch: [known],
    isDeletingMaintenanceRun: false,
    runId: 'r',
    maintenanceRunId: 'm',
    protocolName: 'Plates',
    robotType: 'VA-2 Standard',
    deckConfig: [],
    labwareDefs: [],
    analytics: { reportSaveOffsetToRunRecord: () => {} },
    onCloseClick,
    commandDocState: QUIET_DOCUMENTATION_STATE,
    actionsToDocument: [],
    addActionToDocument: () => {},
  } as unknown as LegacyLabwarePositionCheckProps;
  const { unmount } = renderWithRobot(<LegacyLabwarePositionCheck {...props} />, {
    robot,
    around: content => <ToasterContext value={{ makeToast } as unknown as Toaster}>{content}</ToasterContext>,
  });
  // Reads the request log anew at each call, so the result holds what has been posted up to then,
  // in order.
  const getVectors = () =>
    robot.requests
      .filter(({ url }) => url === '/runs/r/labware_offsets')
      .map(({ data }) => {
        const { location, vector } = (data as { data: LegacyLabwareOffset }).data;
        return [location.slotName, vector.x, vector.y, vector.z];
      });
  return { sent, refusals, getVectors, onCloseClick, makeToast, unmount };
}

/**
 * Waits for the button to appear, so that a press can follow a step that is still loading.
 */
async function press(name: string): Promise<void> {
  fireEvent.click(await screen.findByRole('button', { name }));
}

/**
 * Ends on the jog screen of the rack, before anything has been measured.
 */
async function goToTipRack(): Promise<void> {
  await press('Get started');
  await press('Confirm placement');
  await screen.findByText('Pick up tip from tip rack in Slot 1');
}

test('each measurement is what was jogged from where the robot itself went, added to what it knew at the launch', async () => {
  const { sent, getVectors } = openCheck();
  await goToTipRack();
  // Each press jogs by 0.1, so two to the right make 0.2 in x.
  await press('right');
  await press('right');
  await press('Confirm position');
  // Puts the tip back and measures the rack again. The jogs of the first try do not carry over:
  // the second result has no 0.2 in it.
  await press('Try again');
  await press('back');
  // The second press finds the first one at work.
  const confirm = await screen.findByRole('button', { name: 'Confirm position' });
  fireEvent.click(confirm);
  fireEvent.click(confirm);
  await press('Yes');
  expect(await screen.findByText('Prepare labware in Slot 2')).toBeTruthy();
  await press('Confirm placement');
  await press('forward');
  await press('Confirm position');
  expect(await screen.findByText('Return tip rack to Slot 1')).toBeTruthy();
  await press('Confirm placement');
  await screen.findByText('New labware offset data');

  // First 0.5 + 0.2 = 0.7 in x; after the retry 0.5 in x and one jog of 0.1 in y; for the plate,
  // which had no offset, one jog of -0.1 in y. The double click adds no fourth entry.
  expect(getVectors()).toEqual([
    ['1', 0.7, 0, 0],
    ['1', 0.5, 0.1, 0],
    ['2', 0, -0.1, 0],
  ]);
  // The tip commands carry only what was jogged, 0.2 and not 0.7, because the robot already
  // applies the 0.5 it knew at the launch. Each drop uses the offset of its own pick-up.
  expect(sent.filter(command => /Tip/.test(command))).toEqual([
    'pickUpTip rack 0.2,0.0,0.0',
    'dropTip rack 0.2,0.0,0.0',
    'pickUpTip rack 0.0,0.1,0.0',
    'dropTip rack 0.0,0.1,0.0',
  ]);
});

test('an open door holds the check where it is; leaving it drops the tip first', async () => {
  const { sent, refusals, getVectors, onCloseClick, makeToast, unmount } = openCheck();
  await goToTipRack();
  // The refusal holds for one pick-up, so "Try again" stands for the door having been closed.
  refusals.pickUpTip = refuse(409, { errors: [{ id: 'MaintenanceCommandDoorOpen' }] });
  await press('Confirm position');
  await screen.findByText('Robot door is open');
  await press('Try again');
  await screen.findByText('Did pipette pick up tip successfully?');
  // Both tries together save the offset once.
  expect(getVectors()).toHaveLength(1);

  await press('Exit');
  await press('Exit');
  await waitFor(() => expect(onCloseClick).toHaveBeenCalledOnce());
  // Eighteen characters are just "dropTip fixedTrash", which cuts off the offset; the line for
  // `home` is shorter and stays whole.
  expect(sent.slice(-2).map(command => command.slice(0, 18))).toEqual([
    'dropTip fixedTrash',
    'home  0.0,0.0,0.0',
  ]);
  unmount();
  // Gives a toast caused by the unmounting a turn of the event loop to show up, since otherwise
  // its absence would prove nothing.
  await new Promise(resolve => setTimeout(resolve));
  expect(makeToast).not.toHaveBeenCalled();
});

test('leaving before the robot has loaded a pipette only brings it to rest', async () => {
  const { sent, onCloseClick } = openCheck();
  await press('Exit');
  await press('Exit');
  await waitFor(() => expect(onCloseClick).toHaveBeenCalledOnce());
  // No `dropTip` may be among the commands, as there is no loaded pipette to drop from.
  expect(sent.filter(command => !/^(retractAxis|home)/.test(command))).toEqual([]);
  // Without this the filter above would also pass if nothing had been sent.
  expect(sent.length).toBeGreaterThan(0);
});

test('a tip that stays on the pipette is told of', async () => {
  const { refusals, getVectors, makeToast, unmount } = openCheck();
  await goToTipRack();
  // A plain failure, unlike the door's 409, ends in the error screen and not in a retry.
  refusals.pickUpTip = refuse(500);
  await press('Confirm position');
  const message = await screen.findByRole<HTMLTextAreaElement>('textbox');
  expect(message.value).toContain('PickUpTip failed to pick up tip');
  // The offset was saved although the pick-up failed, so saving does not depend on the tip.
  expect(getVectors()).toHaveLength(1);
  unmount();
  await waitFor(() => expect(makeToast).toHaveBeenCalledOnce());
  // The tip was not dropped before the unmounting here, so the user is warned and told which mount
  // to look at.
  expect(makeToast.mock.calls[0]?.[0]).toContain('still be on the left pipette');
});
