/*
 * Follows the failure notice through a real store with a fake toaster: files are refused, then the
 * protocol list is updated, and the test checks which files the latest notice names.
 */
import { act } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { addProtocolFailure, updateProtocolList } from '#contract/actions/protocols.ts';
import type { StoredProtocolData } from '#contract/protocols.ts';
import { ToasterContext } from '#core/frame/toaster-context.ts';
import { createWindowStore } from '#core/store/create-window-store.ts';
import { renderWithRobot } from '#renderer/testing/fake-robot.tsx';
import { useAddFailureToast } from './useAddFailureToast.ts';

/**
 * A hook needs a component to run in; this one draws nothing.
 */
function Page(): null {
  useAddFailureToast();
  return null;
}

test('of several refused files each is told until it has come in, not for one that was there before', () => {
  const store = createWindowStore();
  // Each call gives the whole list. Every protocol has a.py as its source, so only the key tells
  // an old one from a new one.
  const list = (...keys: string[]) =>
    act(() => {
      const protocols = keys.map(protocolKey => ({ protocolKey, srcFileNames: ['a.py'] }));
      store.dispatch(updateProtocolList(protocols as StoredProtocolData[]));
    });
  list('earlier');
  // Returns the message as the toast's id, which the hook needs later to withdraw it.
  const makeToast = vi.fn((message: string) => message);
  const eatToast = vi.fn();
  renderWithRobot(
    <ToasterContext value={{ makeToast, eatToast, makeSnackbar: () => {} }}>
      <Page />
    </ToasterContext>,
    { store },
  );
  const refuse = (fileName: string) =>
    act(() => {
      const failure = { change: 'add', fileName, code: 'ENOSPC' } as const;
      store.dispatch(addProtocolFailure(null, 'full', failure));
    });
  // Picks the file names out of the latest notice, which joins several failures in one text.
  const lastTold = () => makeToast.mock.lastCall?.[0].match(/\w\.py/g);
  refuse('a.py');
  refuse('b.py');
  // The repeated refusal gives the same text, which replaces the earlier entry, so b.py is told
  // once.
  refuse('b.py');
  expect(lastTold()).toEqual(['a.py', 'b.py']);
  // This protocol has a.py too, but was stored before the refusal and so settles nothing.
  list('earlier');
  expect(eatToast).not.toHaveBeenCalled();
  // A new key with a.py settles that file: the notice is withdrawn and shown again with b.py
  // alone.
  list('earlier', 'later');
  expect(eatToast).toHaveBeenCalledTimes(1);
  expect(lastTold()).toEqual(['b.py']);
});
