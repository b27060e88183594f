/*
 * Checks which links the breadcrumbs draw for a path. Each case fills a store with one protocol,
 * renders `Breadcrumbs` under the route patterns, and compares the name and address of the links
 * with the expected trail, order included.
 */
import { screen } from '@testing-library/react';
import { Route, Routes } from 'react-router';
import { expect, test } from 'vitest';
import type { StoredProtocolData } from '#contract/protocols.ts';
import { renderWithRobot } from '#renderer/testing/fake-robot.tsx';
import { createWindowStore } from '../store/create-window-store.ts';
import { Breadcrumbs } from './Breadcrumbs.tsx';

/**
 * `Breadcrumbs` is the element of each route, so it gets that route's parameters. A path that
 * matches no pattern would render nothing, and would pass for an empty trail.
 */
const PATTERNS = [
  '/protocols/:protocolKey?',
  '/protocols/:protocolKey/visualization',
  '/devices/:robotName?/:deviceDetailsTab?',
  '/devices/:robotName/robot-settings/:robotSettingsTab?',
  '/devices/:robotName/protocol-runs/:runId/:protocolRunDetailsTab?',
];

// Names are shown decoded while addresses stay encoded: `a%2Fb` reads as `a/b`, but its link keeps
// `%2F`, since a bare slash would split the name into two segments.
test.each<[path: string, trail: [name: string, path: string][]]>([
  ['/protocols', []],
  ['/devices', []],
  [
    '/protocols/unknown',
    [
      ['Protocols', '/protocols'],
      ['unknown', '/protocols/unknown'],
    ],
  ],
  [
    '/protocols/a/visualization',
    [
      ['Protocols', '/protocols'],
      ['dilution.py', '/protocols/a'],
      ['Visualization', '/protocols/a/visualization'],
    ],
  ],
  [
    // A link that somebody built without encoding the name leads to the same place.
    '/devices/Otto (2) µ/robot-settings/networking',
    [
      ['Devices', '/devices'],
      ['Otto (2) µ', '/devices/Otto%20(2)%20%C2%B5'],
      ['Robot Settings', '/devices/Otto%20(2)%20%C2%B5/robot-settings'],
    ],
  ],
  [
    '/devices/a%2Fb/protocol-runs/1/setup',
    [
      ['Devices', '/devices'],
      ['a/b', '/devices/a%2Fb'],
    ],
  ],
])('the trail to %s', (path, trail) => {
  const store = createWindowStore();
  // There is no analysis to take a name from, so the trail to key `a` shows the source file's
  // name.
  const protocol = { protocolKey: 'a', srcFileNames: ['dilution.py'], mostRecentAnalysis: null };
  store.dispatch({
    type: 'protocolStorage:UPDATE_PROTOCOL_LIST',
    payload: [protocol as unknown as StoredProtocolData],
  });
  renderWithRobot(
    <Routes>
      {PATTERNS.map(pattern => (
        <Route key={pattern} path={pattern} element={<Breadcrumbs />} />
      ))}
    </Routes>,
    { path, store },
  );
  const links = screen.queryAllByRole('link');
  expect(links.map(link => [link.textContent, link.getAttribute('href')])).toEqual(trail);
});
