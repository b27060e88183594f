/*
 * Runs whole simulated robots and talks to them as clients do, over HTTP, MQTT and a simulated
 * cable. Each test starts its own robot through start, which also sets the client that the helpers
 * use, and afterEach stops it. Tests reach into the robot's hardware only to cause what a client
 * can't, such as an open door or a failing command. Progress is followed by polling the status of
 * a run.
 */
import { type IncomingMessage, request } from 'node:http';
import { Duplex, PassThrough } from 'node:stream';
import { json } from 'node:stream/consumers';
import { connectAsync } from 'mqtt';
import { afterEach, expect, test, vi } from 'vitest';
import type {
  CommandsBody,
  ProtocolBody,
  RobotRun,
  RunActionType,
  RunStatus,
} from '#contract/robot-api/runs.ts';
import { TRASH_BIN_ADAPTER_FIXTURE } from '#definitions/deck/constants.ts';
import type { CompletedProtocolAnalysis } from '#definitions/protocol/types.ts';
import { type SimulatedRobot, type SimulatedRobotOptions, startSimulatedRobot } from './start.ts';
import { type Ask, createClient } from './testing/client.ts';

/**
 * The order matters to the tests: the tip is picked up before the pause, so a failed pickup comes
 * first, and a run that gets past it comes to rest at the pause.
 */
const PROTOCOL = `
requirements = {"robotType": "Zevo", "apiLevel": "2.23"}

def run(protocol):
    module = protocol.load_module("temperatureModuleV2", "D1")
    tips = protocol.load_labware("quillmark_zevo_96_tiprack_200ul", "C2")
    trash = protocol.load_trash_bin("A3")
    pipette = protocol.load_instrument("zevo_1channel_1000", "left", tip_racks=[tips])
    pipette.pick_up_tip()
    protocol.pause("Look at it")
    module.set_temperature(37)
    pipette.drop_tip()
`;

let simulated: SimulatedRobot;
let ask: Ask;

async function start(options: SimulatedRobotOptions = {}) {
  // The defaults supply what PROTOCOL loads: a left pipette, a temperature module and a trash bin
  // at A3. Options replace a default as a whole, so a test that adds a module has to list the
  // temperature module again.
  simulated = await startSimulatedRobot({
    speed: 1000,
    instruments: [{ mount: 'left', model: 'p1000_single_v3.6' }],
    modules: [{ model: 'temperatureModuleV2' }],
    fixtures: { cutoutA3: TRASH_BIN_ADAPTER_FIXTURE },
    ...options,
  });
  ask = createClient(simulated);
}

afterEach(() => simulated.stop());

async function uploadProtocol(text = PROTOCOL) {
  const upload = new FormData();
  upload.append('files', new File([text], 'test.py'));
  upload.append('key', 'a-key');
  return (await ask<ProtocolBody>('POST /protocols', upload)).data;
}

/**
 * Creates a run and plays it, but returns without waiting for it to get anywhere; callers wait
 * with reach.
 */
async function startRun(protocolId: string) {
  const { data: run } = await ask<{ data: RobotRun }>('POST /runs', { data: { protocolId } });
  const read = async () => (await ask<{ data: RobotRun }>(`GET /runs/${run.id}`)).data;
  const act = (actionType: RunActionType) => ask(`POST /runs/${run.id}/actions`, { data: { actionType } });
  // Polls for up to five seconds, so it suits statuses that last, such as a pause or an end. A
  // status that passes quickly could be missed between two looks.
  const reach = (status: RunStatus) =>
    vi.waitFor(async () => expect((await read()).status).toBe(status), 5000);
  await act('play');
  return { id: run.id, read, act, reach };
}

test('a protocol is analysed, runs, waits for its user and ends, and the robot tells of it', async () => {
  await start();
  const client = await connectAsync(`mqtt://127.0.0.1:${simulated.ports.broker}`, { protocolVersion: 5 });
  // A set, because the same notice comes many times during a run and how often doesn't matter.
  const messages = new Set<string>();
  client.on('message', (topic, payload) => messages.add(`${topic} ${payload}`));
  // Subscribes before there is a run, so that no notice is missed. The topic has no wildcard, so
  // notices about a single run, which have its id in their topic, don't arrive here.
  await client.subscribeAsync('robot-server/runs', { qos: 1 });

  const protocol = await uploadProtocol();
  expect(protocol).toMatchObject({ key: 'a-key', robotType: 'RU-3 Voziredu', protocolKind: 'standard' });
  const run = await startRun(protocol.id);
  await run.reach('paused');
  // A page of one holds the newest command, here the one that the pause is waiting in.
  const { data: newest } = await ask<CommandsBody>(`GET /runs/${run.id}/commands?pageLength=1`);
  expect(newest).toMatchObject([{ commandType: 'waitForResume', status: 'running' }]);
  await run.act('play');
  await run.reach('succeeded');

  const { data: resource } = await ask<ProtocolBody>(`GET /protocols/${protocol.id}`);
  const path = `/protocols/${protocol.id}/analyses/${resource.analysisSummaries[0]?.id}/asDocument`;
  const analysis = await ask<CompletedProtocolAnalysis>(`GET ${path}`);
  expect(analysis.errors).toEqual([]);
  const { data: commands } = await ask<CommandsBody>(`GET /runs/${run.id}/commands?pageLength=99`);
  // Equal keys in equal order show that the run carried out just what the analysis foresaw. The
  // page of 99 has to be large enough for all the commands.
  expect(commands.map(({ key }) => key)).toEqual(analysis.commands.map(({ key }) => key));
  expect((await run.read()).labware).toEqual(analysis.labware);
  expect(messages).toEqual(new Set(['robot-server/runs {"refetch":true}']));
  await client.endAsync();
});

test('a run waits for recovery behind a closed door, takes commands that mend things, and goes on', async () => {
  const stacker = { model: 'zevoStackerModuleV1', serialNumber: 'stacker' } as const;
  await start({ modules: [{ model: 'temperatureModuleV2' }, stacker] });
  const { door, faults } = simulated.robot.hardware;
  // Has to be in place before the run starts. Nothing takes it away later, yet the same command
  // succeeds on its retry: the fault strikes once.
  faults.add({ commandType: 'pickUpTip', errorType: 'tipPhysicallyMissing' });
  const run = await startRun((await uploadProtocol()).id);
  await run.reach('awaiting-recovery');
  // A page of no commands still brings the links, which name the command being recovered from.
  const { links } = await ask<CommandsBody>(`GET /runs/${run.id}/commands?pageLength=0`);
  const { commandId } = links!.currentlyRecoveringFrom!.meta;
  const { data: failed } = await ask<{ data: CommandsBody['data'][number] }>(
    `GET /runs/${run.id}/commands/${commandId}`,
  );
  expect(failed).toMatchObject({ commandType: 'pickUpTip', error: { isDefined: true, errorCode: '3005' } });
  // Takes any object with a type and parameters, so passing the failed command itself retries it.
  // Waiting for completion makes the answer carry the final status.
  const mend = ({ commandType, params }: { commandType: string; params: object }) =>
    ask(`POST /runs/${run.id}/commands?waitUntilComplete=true&failedCommandId=${commandId}`, {
      data: { commandType, params },
    });
  const done = { data: { status: 'succeeded', intent: 'fixit' } };

  door.set('open');
  await run.reach('awaiting-recovery-blocked-by-open-door');
  // An open door blocks an ordinary retry, but not the latch command below, which may be needed to
  // mend things.
  await expect(mend(failed)).rejects.toThrow(/^409 .*FixitCommandNotAllowed/);
  // The protocol never loads the stacker; its serial number serves as the module id.
  const openLatch = { commandType: 'unsafe/zevoStacker/openLatch', params: { moduleId: 'stacker' } };
  expect(await mend(openLatch)).toMatchObject(done);
  door.set('closed');
  await run.reach('awaiting-recovery-paused');
  // Closing the door isn't enough: the run stays paused in recovery until it is played, and only
  // then is the retry sent.
  await run.act('play');
  expect(await mend(failed)).toMatchObject(done);

  await run.act('resume-from-recovery');
  // This is the pause in the protocol itself, which shows that the run went on after the pickup.
  await run.reach('paused');
  await run.act('stop');
  await run.reach('stopped');
  await expect(run.act('play')).rejects.toThrow(/^409 .*RunActionNotAllowed/);
});

test('an error without remedy ends the run', async () => {
  await start();
  // Names no command type, unlike the fault in the recovery test. The run's own error repeats the
  // detail and wraps the original one.
  simulated.robot.hardware.faults.add({ errorType: 'MotorBurnt', detail: 'Smoke' });
  const run = await startRun((await uploadProtocol()).id);
  await run.reach('failed');
  expect((await run.read()).errors).toMatchObject([
    { detail: 'Smoke', wrappedErrors: [{ errorType: 'MotorBurnt', detail: 'Smoke' }] },
  ]);
});

test('a run has valid values for its parameters, and fails where it lacks a file', async () => {
  await start();
  const { id: protocolId } = await uploadProtocol(`
requirements = {"robotType": "Zevo", "apiLevel": "2.23"}

def add_parameters(parameters):
    parameters.add_int(display_name="Cycles", variable_name="cycles", default=3, minimum=1, maximum=5)
    parameters.add_csv_file(display_name="Samples", variable_name="samples")

def run(protocol):
    protocol.comment(str(protocol.params.samples.parse_as_csv()))
`);
  const create = (runTimeParameterValues: object) =>
    ask('POST /runs', { data: { protocolId, runTimeParameterValues } });
  // Values are checked when the run is created: 6 is above the maximum of 5, and an unknown name
  // is refused as well. A missing file is different, as the run is created and fails only once
  // played.
  await expect(create({ cycles: 6 })).rejects.toThrow(/^422 .*Cycles must be between 1 and 5/);
  await expect(create({ circles: 2 })).rejects.toThrow(/^422 .*no parameter circles/);
  const before = new Date().toISOString();
  const run = await startRun(protocolId);
  await run.reach('failed');
  const { errors } = await run.read();
  expect(errors).toMatchObject([{ detail: 'The protocol needs a file for "Samples".' }]);
  // Both times are ISO strings in UTC of the same form, so comparing them as text compares them as
  // times.
  expect(errors[0]!.createdAt >= before).toBe(true);
});

test('a wizard moves the robot, step by step, while the door is closed', async () => {
  // Replaces the default pipette, as the wizard loads a p50 on the left mount.
  await start({ instruments: [{ mount: 'left', model: 'p50_single_v3.6' }] });
  const { data: run } = await ask<{ data: { id: string } }>('POST /maintenance_runs', { data: {} });
  const send = (commandType: string, params: object) =>
    ask<{ data: { status: string; result: object } }>(
      `POST /maintenance_runs/${run.id}/commands?waitUntilComplete=true&requiresClosedDoor=true`,
      { data: { commandType, params } },
    );
  // The pipette isn't loaded yet. The command is well formed, so it is accepted and then fails,
  // whereas the misspelt parameter below is refused with 422.
  const tooEarly = await send('savePosition', { pipetteId: 'p' });
  expect(tooEarly.data.status).toBe('failed');
  await send('loadPipette', { pipetteId: 'p', pipetteName: 'p50_single_zevo', mount: 'left' });
  const before = await send('savePosition', { pipetteId: 'p' });
  await send('moveRelative', { pipetteId: 'p', axis: 'x', distance: -0.5 });
  await send('moveRelative', { pipetteId: 'p', axis: 'x', distance: -0.25 });
  await expect(send('moveRelative', { pipetteId: 'p', axis: 'x', distanse: 1 })).rejects.toThrow(
    /^422 .*distance/,
  );
  const { position } = before.data.result as { position: { x: number } };
  const after = await send('savePosition', { pipetteId: 'p' });
  // The moves of -0.5 and -0.25 add up to -0.75 on x; the refused one adds nothing, and y and z
  // stay as they were.
  expect(after.data.result).toMatchObject({ position: { ...position, x: position.x - 0.75 } });
  simulated.robot.hardware.door.set('open');
  await expect(send('home', {})).rejects.toThrow(/^409 .*MaintenanceCommandDoorOpen/);
  expect(await ask('GET /maintenance_runs/current_run')).toMatchObject({ data: { pipettes: [{ id: 'p' }] } });
});

test('what no robot answers is refused and reported', async () => {
  const warn = vi.fn();
  await start({ warn, name: 'otto' });
  await expect(ask('GET /teapot')).rejects.toThrow(/^404/);
  expect(warn).toHaveBeenCalledWith('otto: nothing answers GET /teapot');
});

test.each([
  ['PUT /deck_configuration', { data: {} }],
  ['POST /server/name', {}],
  ['POST /labwareOffsets/searches', { data: {} }],
])('%s refuses a body that lacks a part', async (route, body) => {
  await start({ name: 'otto' });
  await expect(ask(route, body)).rejects.toThrow(/^422/);
  // The name must survive a refused body, above all the one sent to the route that changes it.
  expect(simulated.robot.identity.name).toBe('otto');
});

test('requests also come through the cable', async () => {
  await start({ name: 'otto' });
  // Two one-way streams make the cable: the robot reads from down and writes to up, and the
  // client's end below has them crossed.
  const [down, up] = [new PassThrough(), new PassThrough()];
  simulated.connectCable(Duplex.from({ readable: down, writable: up }));
  const response = await new Promise<IncomingMessage>((resolve, reject) => {
    // Makes the request use the cable's end instead of opening a network socket.
    const createConnection = () => Duplex.from({ readable: up, writable: down });
    request({ path: '/health', createConnection }, resolve).on('error', reject).end();
  });
  expect(await json(response)).toMatchObject({ name: 'otto' });
});
