import { act, fireEvent, screen } from '@testing-library/react';
import { expect, test } from 'vitest';
import type { RequestDescription } from '#core/api/host.ts';
import { schema2DefinitionsByURI } from '#definitions/labware/registry.ts';
import type { RunTimeCommand } from '#definitions/protocol/types.ts';
import { createFakeRobot, renderWithRobot } from '#renderer/testing/fake-robot.tsx';
import { type ErrorKind, getErrorKind, getRecoveryOptions } from '../core/error-kinds.ts';
import { RECOVERY_MAP, type RecoveryOption } from '../core/route-map.ts';
import { getsNewTips } from '../core/useRecoveryTipStatus.ts';
import { ErrorRecoveryFlows } from './ErrorRecoveryFlows.tsx';

const RACK_URI = 'quillmark/quillmark_zevo_96_tiprack_200ul/1';
const PLATE_URI = 'quillmark/corning_96_wellplate_360ul_flat/2';
const RUN = {
  id: 'r',
  pipettes: [
    { id: 'other', pipetteName: 'p1000_single_zevo', mount: 'right' },
    { id: 'p', pipetteName: 'p1000_single_zevo', mount: 'left' },
  ],
  labware: [
    { id: 'rack', definitionUri: RACK_URI, location: { slotName: 'B2' } },
    { id: 'plate', definitionUri: PLATE_URI, location: { slotName: 'C1' } },
  ],
  modules: [{ id: 'm', model: 'zevoStackerModuleV1', location: { slotName: 'D4' } }],
};
const PIPETTE = {
  ok: true,
  instrumentType: 'pipette',
  mount: 'left',
  instrumentModel: 'p1000_single_v3.6',
  data: { channels: 1 },
};
const PICK_UP = {
  id: 'tips',
  commandType: 'pickUpTip',
  params: { pipetteId: 'p', labwareId: 'rack', wellName: 'A1' },
};

/** Every kind of error, with a step in which it can happen. */
const ERRORS = [
  ['somethingNew', 'aspirate'],
  ['liquidNotFound', 'liquidProbe'],
  ['overpressure', 'prepareToAspirate'],
  ['overpressure', 'aspirate'],
  ['overpressure', 'dispense'],
  ['tipPhysicallyMissing', 'pickUpTip'],
  ['tipPhysicallyAttached', 'dropTip'],
  ['gripperMovement', 'moveLabware'],
  ['stallOrCollision', 'aspirate'],
  ['zevoStackerStallOrCollision', 'zevoStacker/retrieve'],
  ['zevoStackerStallOrCollision', 'zevoStacker/store'],
  ['zevoStackerHopperLabwareFailed', 'zevoStacker/retrieve'],
  ['zevoStackerShuttleMissing', 'zevoStacker/retrieve'],
  ['zevoStackerLabwareRetrieveFailed', 'zevoStacker/retrieve'],
  ['zevoStackerLabwareStoreFailed', 'zevoStacker/store'],
  ['zevoStackerShuttleOccupied', 'zevoStacker/retrieve'],
  ['vacuumCarboyFull', 'vacuumModule/startSetVacuumPressure'],
  ['vacuumPressureNotReached', 'vacuumModule/startSetVacuumPressure'],
  ['vacuumModuleUnderVacuum', 'moveLabware'],
] as const;

let ids = 0;

function fail(errorType: string, commandType: string): RunTimeCommand {
  const params = {
    pipetteId: 'p',
    labwareId: 'plate',
    moduleId: 'm',
    wellName: 'B5',
    newLocation: { slotName: 'D1' },
  };
  const errorInfo = { labwareId: 'plate', moduleId: 'm' };
  const error = { errorType, errorInfo, isDefined: true, detail: 'failed' };
  return { id: `f${ids++}`, commandType, params, error, status: 'failed' } as unknown as RunTimeCommand;
}

/** All ways out of all errors; cancelling, which is always the same, once. */
const WALKS = ERRORS.flatMap(([errorType, commandType]) => {
  const failed = fail(errorType, commandType);
  const kind = getErrorKind({ byRunRecord: failed, byAnalysis: null });
  // There the user says which of two errors it is.
  const kinds: ErrorKind[] =
    kind === 'STACKER_HOPPER_OR_SHUTTLE_EMPTY' ? ['STACKER_HOPPER_EMPTY', 'STACKER_SHUTTLE_EMPTY'] : [kind];
  return kinds.flatMap((cause, causeIndex) =>
    getRecoveryOptions(cause, failed.commandType).map((option, index) => ({
      errorType,
      commandType,
      option,
      choices: kinds.length > 1 ? [causeIndex, index] : [index],
    })),
  );
}).filter(({ option, errorType }) => option !== 'cancel-run' || errorType === 'stallOrCollision');

/** Goes through all screens, with the button that leads on in each. Returns what the robot was told. */
async function walk(failed: RunTimeCommand, choices: number[]): Promise<string[]> {
  const log: string[] = [];
  const robot = createFakeRobot({
    'GET /runs/r': { data: RUN },
    'GET /runs/r/commands': { data: [PICK_UP, failed] },
    'GET /runs/r/currentState': {
      data: { activeNozzleLayouts: {}, tipStates: { other: { hasTip: true }, p: { hasTip: true } } },
    },
    'GET /runs/r/errorRecoveryPolicy': { data: { policyRules: [] } },
    'GET /instruments': { data: [{ ...PIPETTE, mount: 'right' }, PIPETTE] },
    'GET /deck_configuration': {
      data: { cutoutFixtures: [{ cutoutId: 'cutoutA3', cutoutFixtureId: 'trashBinAdapter' }] },
    },
    'POST /runs/r/commands': ({ data }: RequestDescription) => {
      const command = (data as { data: { commandType: string; params: { pipetteId?: string } } }).data;
      const isTipDrop = command.commandType === 'unsafe/dropTipInPlace';
      log.push(isTipDrop ? `drop tips of ${command.params.pipetteId}` : command.commandType);
      return { data: { ...command, status: 'succeeded' } };
    },
    'POST /runs/r/actions': ({ data }: RequestDescription) => {
      log.push((data as { data: { actionType: string } }).data.actionType);
      return {};
    },
  });
  const definitions = {
    [RACK_URI]: schema2DefinitionsByURI[RACK_URI]!,
    [PLATE_URI]: schema2DefinitionsByURI[PLATE_URI]!,
  };
  const view = renderWithRobot(
    <ErrorRecoveryFlows
      runId="r"
      runStatus="awaiting-recovery"
      protocolAnalysis={null}
      failedCommand={failed}
      runLwDefsByUri={definitions}
    />,
    { robot },
  );
  const hasEnded = () => /^(resume|stop)/.test(log.at(-1) ?? '');
  for (let step = 0; step < 100 && !hasEnded(); step++) {
    await act(() => new Promise(resolve => setTimeout(resolve, 20)));
    const answer = screen.queryByLabelText('No') ?? screen.queryByLabelText('No, go on to dropping the tips');
    if (answer) fireEvent.click(answer);
    else if (screen.queryByText(/^Choose a recovery|What is wrong/)) {
      fireEvent.click(screen.getAllByRole('radio')[choices.shift()!]!);
    }
    const [onward] = screen
      .getAllByRole('button')
      .filter(
        button => !(button as HTMLButtonElement).disabled && button.textContent !== 'View error details',
      )
      .slice(-1);
    if (onward) fireEvent.click(onward);
  }
  view.unmount();
  return log;
}

/** What the user does by hand is told to the robot by a command of its own. */
const BY_HAND: Partial<Record<RecoveryOption, string>> = {
  'manual-move-labware-and-skip': 'moveLabware',
  'shuttle-full-skip': 'unsafe/zevoStacker/manualRetrieve',
  'stacker-hopper-empty-skip': 'unsafe/zevoStacker/manualRetrieve',
  'stacker-shuttle-empty-skip': 'unsafe/zevoStacker/manualRetrieve',
  'stacker-stalled-skip': 'unsafe/zevoStacker/manualRetrieve',
  'stacker-stalled-store-skip': 'zevoStacker/store',
  'stacker-shuttle-empty-store-skip': 'zevoStacker/store',
};

test.each(WALKS)(
  '$errorType in $commandType: $option leads to its end',
  async ({ errorType, commandType, option, choices }) => {
    const log = await walk(fail(errorType, commandType), choices);
    const { outcome } = RECOVERY_MAP[option].option;
    expect(log.at(-1)).toMatch(outcome === 'cancel' ? /^stop$/ : /^resume-from-recovery/);
    if (outcome === 'retry') expect(log.at(-2)).toBe(commandType);
    if (outcome === 'skip' && BY_HAND[option]) expect(log.at(-2)).toBe(BY_HAND[option]);
    const drops = log.filter(entry => entry.startsWith('drop tips'));
    if (outcome === 'cancel') expect(drops).toEqual(['drop tips of other', 'drop tips of p']);
    else expect(drops).toEqual(getsNewTips(option) ? ['drop tips of p'] : []);
  },
);
