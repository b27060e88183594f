/*
 * Renders the status texts and slideouts of modules against a fake robot, and checks what is shown
 * and which command is posted. Text is typed key by key, so half-typed entries pass through the
 * fields as well. openSlideout renders a slideout and returns the robot, the close spy and the
 * confirm button; expectCommand then waits for the POST and compares its body. The speed test
 * builds its own robot, because it has to hold back the answer.
 */
import { act, render, screen } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import type { ComponentProps } from 'react';
import { expect, test, vi } from 'vitest';
import type { AttachedModule } from '#contract/robot-api/hardware.ts';
import { createFakeRobot, renderWithRobot } from '#renderer/testing/fake-robot.tsx';
import { ModuleControlSlideout } from './controls/ModuleControlSlideout.tsx';
import { TestShakeSlideout } from './controls/TestShakeSlideout.tsx';
import { ModuleStatusData } from './status/ModuleStatusData.tsx';

/**
 * The cast lets a case give only the data it needs, so the type checker won't notice a missing
 * field. The id 'm' comes back as moduleId in the expected commands.
 */
const module = (moduleType: string, moduleModel: string, data: object = {}) =>
  ({ id: 'm', serialNumber: 's', moduleType, moduleModel, data }) as unknown as AttachedModule;

const vacuumModule = (data: object) => module('vacuumModuleType', 'vacuumModuleV1', data);
/**
 * The latch status is the same for every speed, so a different latch text can only come from the
 * speed status.
 */
const shaker = (speedStatus: string) =>
  module('heaterShakerModuleType', 'heaterShakerModuleV1', {
    temperatureStatus: 'idle',
    speedStatus,
    labwareLatchStatus: 'idle_closed',
  });
const stacker = (platformState: string) =>
  module('zevoStackerModuleType', 'zevoStackerModuleV1', { hopperDoorState: 'closed', platformState });

// A string only has to be contained in the joined text, while the patterns end in $ to tell
// 'Closed' from 'Closed and locked'. The pressure -8 shows as N/A while the pump is idle, and
// -8.04 shows as -8 mbar once it is engaged.
test.each([
  [
    vacuumModule({ status: 'idle', modeType: 'pressure', currentPressure: -8, targetPressure: -500 }),
    'Vacuum pump|Idle|Current: N/A|Target: -500 mbar|Vent|Closed',
  ],
  [
    vacuumModule({ status: 'engaged', modeType: 'pressure', currentPressure: -8.04, ventStatus: 'opened' }),
    'Vacuum pump|Engaged|Current: -8 mbar|Target: N/A|Vent|Open',
  ],
  [
    module('temperatureModuleType', 'temperatureModuleV2', { status: 'idle', currentTemperature: 21 }),
    'Idle|Target: N/A|Current: 21 °C',
  ],
  [shaker('idle'), /Current: 0 rpm\|Labware latch\|Closed$/],
  [shaker('speeding up'), /Current: 0 rpm\|Labware latch\|Closed and locked$/],
  [stacker('unknown'), 'Door status|Closed|Shuttle status|Missing'],
])('a module tells what it does: %#', (attached, text) => {
  const { container } = render(<ModuleStatusData module={attached} />);
  // Document order, with a bar between the elements. A span inside a paragraph would appear twice,
  // once within the paragraph's text and once alone.
  const lines = [...container.querySelectorAll('p, span')].map(({ textContent }) => textContent);
  expect(lines.join('|')).toMatch(text);
});

test.each([
  ['temperatureModule', 'V2', '3', '4.25', 'temperatureModule/setTargetTemperature', 'celsius', 4.25],
  ['thermocyclerModule', 'V2', '36', '110', 'thermocycler/setTargetLidTemperature', 'celsius', 110],
  ['thermocyclerModule', 'V2', '100', '9,25', 'thermocycler/setTargetBlockTemperature', 'celsius', 9.25],
  ['heaterShakerModule', 'V1', '19', '20', 'heaterShaker/setTargetTemperature', 'celsius', 20],
  ['magneticModule', 'V1', '-3', '-2.5', 'magneticModule/engage', 'height', -2],
  ['magneticModule', 'V2', '21', '20.5', 'magneticModule/engage', 'height', 20],
])(
  'a %s%s refuses %s and takes %s, typed key by key',
  async (kind, version, refused, taken, commandType, name, value) => {
    // Both thermocycler rows have the same kind and version, so only the command type tells which
    // of the two slideouts to open.
    const isLid = commandType.includes('Lid');
    const { robot, onClose, confirm } = openSlideout(module(`${kind}Type`, `${kind}${version}`), isLid);
    const field = screen.getByRole<HTMLInputElement>('textbox');
    expect(document.activeElement).toBe(field);
    expect(confirm.disabled).toBe(true);

    await userEvent.type(field, refused);
    screen.getByText('Value is out of range');
    expect(confirm.disabled).toBe(true);

    await userEvent.clear(field);
    expect(confirm.disabled).toBe(true);
    // Could mean five thousand or five with three decimals. The slideout names both readings and
    // blocks confirming instead of picking one.
    await userEvent.type(field, '5.000');
    screen.getByText(/Enter 5000 or 5\.$/);
    expect(confirm.disabled).toBe(true);

    await userEvent.clear(field);
    await userEvent.type(field, taken);
    // The field keeps the entry as typed, comma included; only the value that is sent is
    // converted.
    expect(field.value).toBe(taken);
    // What is rounded for the module shows before it is sent.
    if (name === 'height') screen.getByText(new RegExp(`to ${value} mm\\.$`));
    await userEvent.click(confirm);
    expect(onClose).toHaveBeenCalledOnce();
    await expectCommand(robot, { commandType, params: { moduleId: 'm', [name]: value } });
  },
);

test('a vacuum module takes no pressure that it can not reach', async () => {
  const { robot, onClose, confirm } = openSlideout(vacuumModule({}));
  await userEvent.click(confirm);
  await userEvent.click(screen.getByText('Pressure'));
  const field = screen.getByRole<HTMLInputElement>('textbox');
  // A number outside the range, something that is no number, and a lone minus sign. Here the
  // button can be pressed with a bad entry, and the message appears in answer to that.
  for (const refused of ['-20,5', '-5a0.0.1', '-']) {
    await userEvent.clear(field);
    await userEvent.type(field, refused);
    expect(field.value).toBe(refused);
    await userEvent.click(confirm);
    screen.getByText(/^Enter a value between/);
    expect(onClose).not.toHaveBeenCalled();
  }

  await userEvent.clear(field);
  // Unlike the heights above, the pressure keeps its fraction and is sent as -300.5.
  await userEvent.type(field, '-300,5');
  await userEvent.click(confirm);
  await expectCommand(robot, {
    commandType: 'vacuumModule/startSetVacuumPressure',
    params: { moduleId: 'm', gaugePressure: -300.5 },
  });
});

test('a speed that is typed while the robot still answers the last one stays', async () => {
  // The promise's executor runs at once and replaces this empty function, so `answer` is the real
  // resolver before anything calls it.
  let answer = () => {};
  const answered = new Promise<void>(resolve => {
    answer = resolve;
  });
  const robot = createFakeRobot({
    'GET /auth/settings/accessControlEnabled': { data: { accessControlEnabled: false } },
    'POST /commands': () => answered.then(() => ({ data: { id: 'c' } })),
  });
  const heaterShaker = shaker('idle') as ComponentProps<typeof TestShakeSlideout>['module'];
  renderWithRobot(<TestShakeSlideout module={heaterShaker} isExpanded onCloseClick={() => {}} />, { robot });
  const field = screen.getByRole<HTMLInputElement>('textbox');
  // Leaves 500 in the field after passing through 5000.
  await userEvent.type(field, '5000{Backspace}');
  await userEvent.click(screen.getByRole('button', { name: 'Start' }));
  await userEvent.click(await screen.findByRole('button', { name: /Confirm attachment/i }));
  await vi.waitFor(() => expect(robot.calls()).toContain('POST /commands'));
  // The first POST is still unanswered here, which is the moment the test is about.
  await userEvent.clear(field);
  await userEvent.type(field, '600');
  answer();
  // A start posts two commands, the second only after the first is answered, so a count of two
  // shows that the held answer has got through.
  await vi.waitFor(() => expect(robot.calls().filter(call => call.startsWith('POST'))).toHaveLength(2));
  // Gives updates that follow the last answer time to reach the field. Without the pause the check
  // could pass before a late reset.
  await act(() => new Promise(resolve => setTimeout(resolve, 20)));
  expect(field.value).toBe('600');
});

function openSlideout(attached: AttachedModule, isSecondary = false) {
  const onClose = vi.fn();
  const robot = createFakeRobot({
    'GET /auth/settings/accessControlEnabled': { data: { accessControlEnabled: false } },
    'POST /commands': { data: { id: 'c' } },
  });
  renderWithRobot(
    <ModuleControlSlideout module={attached} isSecondary={isSecondary} showSlideout onCloseClick={onClose} />,
    { robot },
  );
  return { robot, onClose, confirm: screen.getByRole<HTMLInputElement>('button', { name: 'Confirm' }) };
}

async function expectCommand(robot: ReturnType<typeof createFakeRobot>, command: object): Promise<void> {
  await vi.waitFor(() => expect(robot.calls()).toContain('POST /commands'));
  // Takes the first POST, so a test with several commands can check only its first one this way.
  // toMatchObject lets the body hold further fields.
  const sent = robot.requests.find(({ method }) => method === 'POST');
  expect(sent?.data).toMatchObject({ data: command });
}
