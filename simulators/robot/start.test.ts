import { connectAsync } from 'mqtt';
import { afterEach, expect, test, vi } from 'vitest';
import type { CommandsBody, ProtocolBody, RobotRun } from '#contract/robot-api/runs.ts';
import type { CompletedProtocolAnalysis } from '#definitions/protocol/types.ts';
import { type SimulatedRobot, type SimulatedRobotOptions, startSimulatedRobot } from './start.ts';

let simulated: SimulatedRobot;

async function start(options: SimulatedRobotOptions = {}) {
  simulated = await startSimulatedRobot({ speed: 1000, ...options });
}

async function ask<Body>(method: string, path: string, data?: unknown): Promise<Body> {
  const isForm = data instanceof FormData;
  const response = await fetch(`${simulated.url}${path}`, {
    method,
    ...(data != null && { body: isForm ? data : JSON.stringify({ data }) }),
  });
  const body = await response.json();
  if (!response.ok) throw new Error(`${response.status} ${JSON.stringify(body)}`);
  return body as Body;
}

afterEach(() => simulated.stop());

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

test('a protocol is analysed, runs, waits for its user and ends, and the robot tells of it', async () => {
  await start({ modules: [{ model: 'temperatureModuleV2' }] });
  const client = await connectAsync(`mqtt://127.0.0.1:${simulated.ports.broker}`, { protocolVersion: 5 });
  const messages: string[] = [];
  client.on('message', (topic, payload) => messages.push(`${topic} ${payload}`));
  await client.subscribeAsync('robot-server/runs', { qos: 1 });

  const upload = new FormData();
  upload.append('files', new File([PROTOCOL], 'test.py'));
  upload.append('key', 'a-key');
  const { data: protocol } = await ask<ProtocolBody>('POST', '/protocols', upload);
  expect(protocol).toMatchObject({ key: 'a-key', robotType: 'RU-3 Voziredu', protocolKind: 'standard' });

  const analysis = await vi.waitFor(async () => {
    const [summary] = (await ask<ProtocolBody>('GET', `/protocols/${protocol.id}`)).data.analysisSummaries;
    expect(summary?.status).toBe('completed');
    const path = `/protocols/${protocol.id}/analyses/${summary?.id}/asDocument`;
    return ask<CompletedProtocolAnalysis>('GET', path);
  });
  expect(analysis.errors).toEqual([]);

  const { data: run } = await ask<{ data: RobotRun }>('POST', '/runs', { protocolId: protocol.id });
  const getRun = async () => (await ask<{ data: RobotRun }>('GET', `/runs/${run.id}`)).data;
  await ask('POST', `/runs/${run.id}/actions`, { actionType: 'play' });
  await vi.waitFor(async () => expect((await getRun()).status).toBe('paused'), 10_000);
  const { data: newest } = await ask<CommandsBody>('GET', `/runs/${run.id}/commands?pageLength=1`);
  expect(newest).toMatchObject([{ commandType: 'waitForResume', status: 'running' }]);

  await ask('POST', `/runs/${run.id}/actions`, { actionType: 'play' });
  await vi.waitFor(async () => expect((await getRun()).status).toBe('succeeded'), 10_000);
  const { data: commands } = await ask<CommandsBody>('GET', `/runs/${run.id}/commands?pageLength=9999`);
  expect(commands.map(({ key }) => key)).toEqual(analysis.commands.map(({ key }) => key));
  expect((await getRun()).labware).toHaveLength(analysis.labware.length);
  expect(new Set(messages)).toEqual(new Set(['robot-server/runs {"refetch":true}']));
  await client.endAsync();
}, 30_000);
