/*
 * Checks with small hand-made data three parts of a robot's readiness for a run: the pairing of a
 * protocol's modules with attached ones, the judgement of its instruments, and whether the robot
 * is busy. The module and calibration functions are called directly with partial objects that are
 * cast to the full types, so a function that starts to read another field needs that field added
 * here. The busy state comes from a hook, which runs against a fake robot whose answers are given
 * per request. Tables of cases share one body each, with the expected result last in the row.
 */
import { act, waitFor } from '@testing-library/react';
import { expect, test } from 'vitest';
import { updateDiscoveryList } from '#contract/actions/discovery.ts';
import type { DiscoveryClientRobot } from '#contract/discovery.ts';
import type { AttachedModule, Instrument } from '#contract/robot-api/hardware.ts';
import { createQueryClient } from '#core/data/query-client.ts';
import type { ProtocolModuleInfo } from '#core/helpers/analysis.ts';
import { createWindowStore } from '#core/store/create-window-store.ts';
import type { ModuleModel, RobotType } from '#definitions/constants.ts';
import type { CutoutConfig } from '#definitions/deck/types.ts';
import { getModuleDefinition } from '#definitions/modules/helpers.ts';
import type { ProtocolAnalysis } from '#definitions/protocol/types.ts';
import { createFakeRobot, type FakeAnswers, renderHookWithRobot } from '#renderer/testing/fake-robot.tsx';
import { getRunCalibrationStatus } from './calibration-status.ts';
import {
  findConflictedFixture,
  getUnmatchedModulesForProtocol,
  matchProtocolModulesToAttached,
} from './module-matching.ts';
import { useIsRobotBusy } from './useIsRobotBusy.ts';

// --- Modules ---

const needed = (model: ModuleModel, slotName: string) =>
  ({
    moduleId: `${model} in ${slotName}`,
    slotName,
    moduleDef: getModuleDefinition(model),
  }) as ProtocolModuleInfo;
const attached = (moduleModel: ModuleModel, serialNumber: string) =>
  ({ moduleModel, serialNumber }) as AttachedModule;
/**
 * Leaves the serial number undefined when none is given, which is how a plain slot without a
 * module looks in these decks.
 */
const placed = (cutoutId: string, cutoutFixtureId: string, serialNumber?: string): CutoutConfig => ({
  cutoutId,
  cutoutFixtureId,
  quillmarkModuleSerialNumber: serialNumber,
});

/**
 * The robot types as the matching functions take them. NEWER also serves as the robot_model of the
 * discovered robot in the last table.
 */
const NEWER = 'RU-3 Voziredu';
const OLDER = 'VA-2 Standard';

// A row holds the robot type, the modules needed, those attached, the deck, and the serial number
// expected for each needed module, null where nothing matches. The rows for OLDER have an empty
// deck, so matching goes by model. On NEWER the serial number in the deck ties a module to its
// cutout: in the third row D1 gets H2, though H1 is attached first, because the deck places H2 in
// cutoutD1.
test.each<[string, RobotType, ProtocolModuleInfo[], AttachedModule[], CutoutConfig[], (string | null)[]]>([
  [
    'one module serves the first of two that need it',
    OLDER,
    [needed('temperatureModuleV2', '1'), needed('temperatureModuleV2', '3')],
    [attached('temperatureModuleV2', 'T1')],
    [],
    ['T1', null],
  ],
  [
    'an earlier generation serves where it is as good',
    OLDER,
    [needed('temperatureModuleV2', '1'), needed('magneticModuleV2', '3')],
    [attached('magneticModuleV1', 'M1'), attached('temperatureModuleV1', 'T1')],
    [],
    ['T1', null],
  ],
  [
    'modules of one kind are told apart by their places',
    NEWER,
    [needed('heaterShakerModuleV1', 'D1'), needed('heaterShakerModuleV1', 'C1')],
    [attached('heaterShakerModuleV1', 'H1'), attached('heaterShakerModuleV1', 'H2')],
    [placed('cutoutC1', 'heaterShakerModuleV1', 'H1'), placed('cutoutD1', 'heaterShakerModuleV1', 'H2')],
    ['H2', 'H1'],
  ],
  [
    'a module without a place serves nobody',
    NEWER,
    [needed('heaterShakerModuleV1', 'D1')],
    [attached('heaterShakerModuleV1', 'H1')],
    [placed('cutoutD1', 'singleLeftSlot')],
    [null],
  ],
  [
    'a thermocycler takes two cutouts, a stacker the one beside a waste chute',
    NEWER,
    [needed('thermocyclerModuleV2', 'B1'), needed('zevoStackerModuleV1', 'D3')],
    [attached('zevoStackerModuleV1', 'S1'), attached('thermocyclerModuleV2', 'C1')],
    [
      placed('cutoutA1', 'thermocyclerModuleV2Rear', 'C1'),
      placed('cutoutB1', 'thermocyclerModuleV2Front', 'C1'),
      placed('cutoutD3', 'zevoStackerModuleV1WithWasteChuteRightAdapterNoCover', 'S1'),
    ],
    ['C1', 'S1'],
  ],
])('%s', (_, robotType, protocolModules, attachedModules, deck, serialNumbers) => {
  // Results are compared by position, so the matcher must keep the order of the needed modules.
  // The last row would catch a mix-up, as its attached modules come in the opposite order.
  const matched = matchProtocolModulesToAttached(attachedModules, protocolModules, deck, robotType);
  expect(matched.map(({ attachedModuleMatch }) => attachedModuleMatch?.serialNumber ?? null)).toEqual(
    serialNumbers,
  );
});

// A thermocycler in B1 also takes cutoutA1, so the plain slot there is the first thing in its way.
// A temperature module needs only B1 and meets the heater-shaker. The heater-shaker that is needed
// there is the one that stands there, so nothing conflicts.
test('what stands in the place of a module that is missing is in its way', () => {
  const deck = [placed('cutoutA1', 'singleLeftSlot'), placed('cutoutB1', 'heaterShakerModuleV1', 'H1')];
  // Matches first, because findConflictedFixture works on a matched module, and takes the only
  // result, as one module goes in.
  const find = (info: ProtocolModuleInfo) =>
    matchProtocolModulesToAttached([attached('heaterShakerModuleV1', 'H1')], [info], deck).map(module =>
      findConflictedFixture(module, deck, NEWER),
    )[0];
  // toBe compares identity, so the function has to return the entry of the deck itself and not a
  // copy.
  expect(find(needed('thermocyclerModuleV2', 'B1'))).toBe(deck[0]);
  expect(find(needed('temperatureModuleV2', 'B1'))).toBe(deck[1]);
  expect(find(needed('heaterShakerModuleV1', 'B1'))).toBeNull();
});

// No deck is passed here, so only models and numbers count. T1 covers the temperature module in
// C3, which leaves the one in D3 missing, and the magnetic block isn't reported though none is
// attached.
test('plugged-in modules count wherever they stand; magnetic blocks have no plug', () => {
  const spare = attached('heaterShakerModuleV1', 'H1');
  const { missingModuleIds, remainingAttachedModules } = getUnmatchedModulesForProtocol(
    [
      needed('magneticBlockV1', 'C1'),
      needed('temperatureModuleV2', 'C3'),
      needed('temperatureModuleV2', 'D3'),
    ],
    [spare, attached('temperatureModuleV2', 'T1')],
  );
  // The id is the one that needed() builds from model and slot, so it shows that the second of the
  // two modules is the one left over.
  expect(missingModuleIds).toEqual(['temperatureModuleV2 in D3']);
  expect(remainingAttachedModules).toEqual([spare]);
});

// --- Instruments ---

const instrument = (instrumentType: string, mount: string, isCalibrated: boolean) => ({
  ok: true,
  instrumentType,
  mount,
  instrumentName: 'p1000_single_zevo',
  data: { calibratedOffset: isCalibrated ? { last_modified: '2026-01-01' } : null },
});
const pipette = instrument('pipette', 'left', true);
/**
 * A null calibratedOffset marks an instrument that is attached but not calibrated; the new gripper
 * below differs from its twin in the same way.
 */
const newPipette = instrument('pipette', 'left', false);
const gripper = instrument('gripper', 'extension', true);
const newGripper = instrument('gripper', 'extension', false);

// The rows fix the order of the reasons: pipettes come before the gripper, and attaching before
// calibrating. With no instruments at all the gripper is missing too, yet the pipette is named. An
// undefined reason means that the calibration is complete.
test.each([
  ['no pipette', 'usingGripper', [], 'attach_pipette_failure_reason'],
  ['it on the other side', 'usingGripper', [{ ...pipette, mount: 'right' }], 'attach_pipette_failure_reason'],
  ['a broken pipette', 'usingGripper', [{ ...pipette, ok: false }], 'attach_pipette_failure_reason'],
  ['a new pipette', 'usingGripper', [newPipette], 'calibrate_pipette_failure_reason'],
  ['no gripper', 'usingGripper', [pipette], 'attach_gripper_failure_reason'],
  ['a new gripper', 'usingGripper', [pipette, newGripper], 'calibrate_gripper_failure_reason'],
  ['everything', 'usingGripper', [pipette, gripper], undefined],
  ['no gripper, where people move labware', 'manualMoveWithPause', [pipette], undefined],
])('a robot with %s', (_, strategy, instruments, reason) => {
  // One left pipette and one labware move make up the whole protocol, so the strategy alone
  // decides whether a gripper is needed.
  const analysis = {
    pipettes: [{ pipetteName: 'p1000_single_zevo', mount: 'left' }],
    commands: [{ commandType: 'moveLabware', params: { strategy } }],
  } as unknown as ProtocolAnalysis;
  expect(getRunCalibrationStatus(analysis, instruments as unknown as Instrument[])).toEqual(
    reason === undefined ? { complete: true } : { complete: false, reason },
  );
});

// --- The robot as a whole ---

const FREE: FakeAnswers = {
  'GET /runs': { data: [], links: {} },
  'GET /robot/control/estopStatus': { data: { status: 'disengaged' } },
};

// A row replaces single answers of FREE and keeps the rest. Where the emergency-stop answer is
// undefined, false can come out only if that query ends in an error, since missing data alone
// counts as busy. On the QM-2 the status is absent as well, and only the robot type keeps it from
// counting.
test.each<[string, string, FakeAnswers, boolean]>([
  ['is free', NEWER, {}, false],
  ['has a run', NEWER, { 'GET /runs': { data: [], links: { current: { href: '/runs/1' } } } }, true],
  ['calibrates', NEWER, { 'GET /maintenance_runs/current_run': { data: { id: 'm' } } }, true],
  ['updates', NEWER, { 'GET /subsystems/updates/current': { data: [{ updateStatus: 'queued' }] } }, true],
  [
    'is stopped',
    NEWER,
    { 'GET /robot/control/estopStatus': { data: { status: 'physicallyEngaged' } } },
    true,
  ],
  ['tells nothing of its emergency stop', NEWER, { 'GET /robot/control/estopStatus': undefined }, false],
  ['has no emergency stop', 'QM-2', { 'GET /robot/control/estopStatus': { data: {} } }, false],
])('a robot that %s', async (_, robot_model, answers, isBusy) => {
  const store = createWindowStore();
  // The model of the row goes in only here, so the robot has to be in the store before the hook
  // asks whether it is the newer type.
  const found = { name: 'otto', health: { robot_model }, addresses: [] };
  act(() => void store.dispatch(updateDiscoveryList([found as unknown as DiscoveryClientRobot])));
  const robot = createFakeRobot({ ...FREE, ...answers });
  // A new client for each row keeps cached answers from passing between rows and lets isFetching
  // count the queries of this hook alone.
  const queryClient = createQueryClient();
  const { result } = renderHookWithRobot(() => useIsRobotBusy(), { robot, store, queryClient });
  // Until the emergency stop is known the robot counts as busy.
  await waitFor(() => {
    // isFetching is also 0 before anything is sent, so the wait first asks for a request that was
    // made. This one suits every row because the hook doesn't switch it by robot type, as it does
    // the emergency-stop query.
    expect(robot.calls()).toContain('GET /subsystems/updates/current');
    expect(queryClient.isFetching()).toBe(0);
  });
  expect(result.current).toBe(isBusy);
});
