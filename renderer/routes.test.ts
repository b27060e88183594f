/*
 * Checks which page wins for a path, by running React Router's own matching over the desktop
 * routes with page names as ids.
 */
import { matchRoutes } from 'react-router';
import { expect, test } from 'vitest';
import { DESKTOP_ROUTES } from './routes.tsx';

const routes = DESKTOP_ROUTES.map(({ name, path }) => ({ id: name, path }));

test.each([
  ['/devices/otto', 'Device'],
  ['/devices/otto/modules', 'Device'],
  ['/devices/otto/robot-settings', 'Robot Settings'],
  ['/devices/otto/robot-settings/networking', 'Robot Settings'],
  ['/devices/otto/protocol-runs/1', 'Run Details'],
  ['/devices/otto/protocol-runs/1/setup', 'Run Details'],
  ['/devices/otto/protocol-runs/1/12%2F31%2F2026/a/visualization', 'Visualization'],
  ['/protocols/a/visualization', 'Visualization'],
  ['/more/network-and-system', undefined],
])('%s shows the page "%s"', (path, name) => {
  // The last match is the innermost route. No match gives null, hence `undefined` for the unknown
  // path.
  expect(matchRoutes(routes, path)?.at(-1)?.route.id).toBe(name);
});
