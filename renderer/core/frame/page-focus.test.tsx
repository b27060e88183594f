/*
 * Checks where the keyboard focus goes when a page opens or a focused button disappears, and what
 * the window is called. Two small components stand for the difficult cases: a heading that comes
 * late, and a list whose buttons delete themselves.
 */
import { screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { type ReactElement, useEffect, useState } from 'react';
import { Link, Route, Routes } from 'react-router';
import { expect, test } from 'vitest';
import { renderWithRobot } from '#renderer/testing/fake-robot.tsx';
import { PageFrame } from './PageFrame.tsx';
import { useListFocus } from './useListFocus.ts';

function SlowPage(): ReactElement {
  const [isLoaded, setIsLoaded] = useState(false);
  // The heading is missing from the first drawing, so a single look for it on opening would find
  // nothing.
  useEffect(() => {
    const timer = setTimeout(() => setIsLoaded(true), 50);
    return () => clearTimeout(timer);
  }, []);
  return isLoaded ? <h1>Otto</h1> : <p>Loading</p>;
}

function List(): ReactElement {
  const [entries, setEntries] = useState(['Otto', 'Ada']);
  useListFocus(entries.length);
  return (
    <main>
      <h1>Robots</h1>
      {entries.map(entry => (
        <button key={entry} type="button" onClick={() => setEntries(all => all.filter(one => one !== entry))}>
          {entry}
        </button>
      ))}
    </main>
  );
}

test('a page that opens takes the focus by its heading, also once that has loaded, and names the window', async () => {
  const pages = { '/devices': <Link to="/devices/otto">Open</Link>, '/devices/:robotName': <SlowPage /> };
  renderWithRobot(
    <Routes>
      {Object.entries(pages).map(([path, page]) => (
        <Route key={path} path={path} element={<PageFrame path={path}>{page}</PageFrame>} />
      ))}
    </Routes>,
    { path: '/devices' },
  );
  // This page has no heading, so the focus is still where the document began.
  expect([document.activeElement, document.title]).toEqual([document.body, 'Devices – Quillmark']);
  await userEvent.click(screen.getByText('Open'));
  await waitFor(() => expect(document.activeElement).toBe(screen.getByRole('heading', { name: 'Otto' })));
  // The name comes from the path's parameter, hence the small letter, and not from the heading.
  expect(document.title).toBe('otto – Devices – Quillmark');
});

test('where a button goes with the entry that it deleted, the keyboard goes on from the heading', async () => {
  renderWithRobot(<List />);
  // The focused button goes with its entry. The count falls from 2 to 1, upon which `useListFocus`
  // acts.
  await userEvent.click(screen.getByText('Otto'));
  expect(document.activeElement).toBe(screen.getByText('Robots'));
});
