/*
 * Renders whole cards with made-up analyses and checks the menu, navigation, and how odd content
 * is handled. renderCard builds the protocol, and Address makes the router's current path readable
 * from the page.
 */
import { fireEvent, screen } from '@testing-library/react';
import type { ReactElement } from 'react';
import { useLocation } from 'react-router';
import { expect, test, vi } from 'vitest';
import type { StoredProtocolData } from '#contract/protocols.ts';
import { renderWithRobot } from '#renderer/testing/fake-robot.tsx';
import { ProtocolCard } from './ProtocolCard.tsx';

const nothing = () => {};

/**
 * The given fields are spread last, so a test states only what differs from an empty analysis
 * without errors.
 */
function renderCard(analysis: object): void {
  const protocol = {
    protocolKey: 'a',
    srcFileNames: ['assay.py'],
    modified: 0,
    mostRecentAnalysis: {
      commands: [],
      labware: [],
      liquids: [],
      runTimeParameters: [],
      errors: [],
      ...analysis,
    },
  } as unknown as StoredProtocolData;
  renderWithRobot(
    <>
      <ProtocolCard
        storedProtocolData={protocol}
        handleRunProtocol={nothing}
        handleSendProtocolToZevo={nothing}
      />
      <Address />
    </>,
    { path: '/protocols' },
  );
}

/**
 * Must be rendered within the same router as the card, or it would not see the card's navigation.
 */
function Address(): ReactElement {
  return <p data-testid="address">{useLocation().pathname}</p>;
}

/**
 * The card recognizes a protocol for the older robot by this error, even though robotType names
 * the newer one. That is why the third case below has no entry for starting a setup.
 */
const qm2Error = { detail: 'This protocol is designed for an VA-2 robot.' };
/**
 * The entries that each of the three cases has.
 */
const everyone = ['Reanalyze', 'Show in folder', 'Delete'];

test.each([
  ['the newer robot', { robotType: 'RU-3 Voziredu' }, ['Start setup', 'Send to Quillmark Zevo', ...everyone]],
  ['the older robot', { robotType: 'VA-2 Standard' }, ['Start setup', ...everyone]],
  ['the older robot by mistake', { robotType: 'RU-3 Voziredu', errors: [qm2Error] }, everyone],
])('the menu of a protocol for %s offers what can be done with it', (_case, analysis, entries) => {
  renderCard(analysis);
  const button = screen.getByTestId('ProtocolOverflowMenu_overflowBtn');
  fireEvent.click(button);
  // The first button is the one that opens the menu, so it is left out.
  const shown = [...button.parentElement!.querySelectorAll('button')]
    .slice(1)
    .map(entry => entry.textContent);
  // Both sides are sorted, so the order of the entries is not checked.
  expect(shown.sort()).toEqual(entries.sort());
});

test('a click on a card opens the protocol, one on a link in it does not', () => {
  renderCard({ robotType: 'RU-3 Voziredu', errors: [qm2Error] });
  const address = () => screen.getByTestId('address').textContent;
  // This link belongs to the notice for the wrong robot, and its click must not count as one on
  // the card.
  fireEvent.click(screen.getByText('Get the VA-2 app'));
  expect(address()).toBe('/protocols');
  // A plain label has no click handling of its own, so the click reaches the card.
  fireEvent.click(screen.getByText('Instruments'));
  expect(address()).toBe('/protocols/a');
});

test('a protocol with unknown hardware says so, and its menu still works', () => {
  // The error is expected here, so its output is kept out of the test's log.
  vi.spyOn(console, 'error').mockImplementation(nothing);
  renderCard({ commands: [{ commandType: 'loadModule', params: { model: 'centrifugeV1' } }] });
  fireEvent.click(screen.getByText('view error details'));
  expect(
    screen.getByText(/^assay\.py protocol uses instruments or modules from a future version/),
  ).toBeTruthy();
  // The menu has to survive the failure, or the user could not delete such a protocol.
  expect(screen.getByTestId('ProtocolOverflowMenu_overflowBtn')).toBeTruthy();
  vi.restoreAllMocks();
});

test('a protocol whose author wrote no text for its name goes by that of its file', () => {
  // The name is an object instead of a string, so the first source file's name is shown.
  renderCard({ metadata: { protocolName: { en: 'Assay' } } });
  expect(screen.getByRole('heading', { name: 'assay.py' })).toBeTruthy();
});

test('a name without end leaves the page usable', () => {
  renderCard({ metadata: { protocolName: 'x'.repeat(1_000_000) } });
  // The limit covers all text on the page, far below the million characters of the name.
  expect(document.body.textContent.length).toBeLessThan(2000);
});
