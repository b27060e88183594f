/*
 * Runs the step preview against a fake robot and checks its total, its closing line and its
 * notices. The table covers a run that hasn't begun, one that succeeded and one that was stopped
 * before its first step; a separate test covers a run without a protocol. The texts are awaited,
 * since they depend on answers from the robot.
 */
import { screen } from '@testing-library/react';
import { expect, test } from 'vitest';
import { newerRobotAnalysis } from '#definitions/protocol/fixtures/newer-robot.ts';
import type { RunTimeCommand } from '#definitions/protocol/types.ts';
import { createFakeRobot, renderWithRobot } from '#renderer/testing/fake-robot.tsx';
import { RunPreviewComponent } from './RunPreviewComponent.tsx';

const { commands, pipettes, modules, labware } = newerRobotAnalysis;
/**
 * These nine are the steps that the robot reports as carried out. The total of an ended run is
 * counted from them, not from the analysis.
 */
const executed = commands.slice(0, 9);

test.each<[status: string, executed: RunTimeCommand[], ...texts: string[]]>([
  // Rows need a layout, which tests lack.
  ['idle', [], `Total steps: ${commands.length}`],
  ['succeeded', executed, 'Total steps: 9', 'End of protocol'],
  ['stopped', [], 'The run was never started'],
])('a run that is %s', async (status, executedCommands, ...texts) => {
  const run = {
    id: 'run',
    status,
    protocolId: 'protocol',
    pipettes,
    modules,
    labware,
    actions: [],
    errors: [],
  };
  // Empty where nothing was carried out. Otherwise its key matches the last row of the list, which
  // brings up the end of the protocol.
  const lastCommand = executedCommands.slice(-1);
  const robot = createFakeRobot({
    'GET /runs/run': { data: run },
    'GET /protocols/protocol': { data: { id: 'protocol', analysisSummaries: [{ id: 'analysis' }] } },
    'GET /protocols/protocol/analyses/analysis/asDocument': newerRobotAnalysis,
    'GET /runs/run/commands': { data: lastCommand, meta: { cursor: 0, totalLength: 1 } },
    'GET /runs/run/commandsAsPreSerializedList': {
      data: executedCommands.map(command => JSON.stringify(command)),
      meta: { cursor: 0, totalLength: executedCommands.length },
    },
  });
  renderWithRobot(<RunPreviewComponent runId="run" robotType="RU-3 Voziredu" />, { robot });
  for (const text of texts) expect(await screen.findByText(text)).toBeDefined();
});

test('a run that another program controls has no protocol to wait for', async () => {
  // No analysis or command list is provided, as the notice depends on the run alone.
  const robot = createFakeRobot({ 'GET /runs/run': { data: { id: 'run', status: 'idle', actions: [] } } });
  renderWithRobot(<RunPreviewComponent runId="run" robotType="RU-3 Voziredu" />, { robot });
  expect(await screen.findByText('Run without a protocol')).toBeDefined();
});
