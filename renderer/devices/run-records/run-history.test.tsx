import { fireEvent, screen } from '@testing-library/react';
import { expect, test } from 'vitest';
import { updateDiscoveryList } from '#contract/actions/discovery.ts';
import type { DiscoveryClientRobot } from '#contract/discovery.ts';
import { createWindowStore } from '#core/store/create-window-store.ts';
import { createFakeRobot, renderWithRobot } from '#renderer/testing/fake-robot.tsx';
import { RecentProtocolRuns } from './RecentProtocolRuns.tsx';

const files = (...mimeTypes: string[]) => ({
  data: mimeTypes.map((mimeType, id) => ({ id: `${id}`, mimeType })),
});

test('the newest run comes first, with its files, its time and what can be done with it', async () => {
  const store = createWindowStore();
  const address = { ip: '10.0.0.7', port: 1, healthStatus: 'ok', serverHealthStatus: 'ok', seen: true };
  const otto = { name: 'otto', health: { robot_model: 'VA-2' }, serverHealth: null, addresses: [address] };
  store.dispatch(updateDiscoveryList([otto as unknown as DiscoveryClientRobot]));
  const old = {
    id: 'old',
    status: 'succeeded',
    protocolId: 'p',
    createdAt: '2026-01-01T10:00:00Z',
    startedAt: '2026-01-01T10:00:00Z',
    completedAt: '2026-01-01T11:00:05Z',
    runTimeParameters: [{ type: 'csv_file' }, { type: 'int' }],
  };
  const current = { id: 'new', status: 'idle', protocolId: 'x', createdAt: '2026-01-01T11:00:00Z' };
  const robot = createFakeRobot({
    'GET /runs': { data: [old, current], links: { current: { href: '/runs/new' } } },
    'GET /runs/new': { data: current },
    'GET /protocols': { data: [{ id: 'p', files: [{ name: 'dilution.py' }], metadata: {} }] },
    'GET /dataFiles/old/all': files('text/csv', 'image/jpeg', 'image/jpeg', 'text/csv'),
    'GET /dataFiles/new/all': files(),
  });
  renderWithRobot(<RecentProtocolRuns robotName="otto" />, { robot, store });

  await screen.findByText('dilution.py');
  await screen.findByText('4');
  const rows = screen.getAllByRole('listitem').map(row => row.textContent);
  expect(rows[0]).toMatch(/Not started0--:--:--$/);
  expect(rows[1]).toMatch(/dilution\.pyCompleted401:00:05$/);

  fireEvent.click(screen.getAllByTestId('HistoricalProtocolRunOverflowMenu_overflowBtn')[1]!);
  expect(screen.getByText<HTMLButtonElement>('Run protocol again').disabled).toBe(true);
  expect(screen.getByText('Delete run images')).toBeTruthy();
});
