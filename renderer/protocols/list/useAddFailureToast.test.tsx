import { act } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { addProtocolFailure, updateProtocolList } from '#contract/actions/protocols.ts';
import type { StoredProtocolData } from '#contract/protocols.ts';
import { ToasterContext } from '#core/frame/toaster-context.ts';
import { createWindowStore } from '#core/store/create-window-store.ts';
import { renderWithRobot } from '#renderer/testing/fake-robot.tsx';
import { useAddFailureToast } from './useAddFailureToast.ts';

function Page(): null {
  useAddFailureToast();
  return null;
}

test('the notice of a refused file goes once that file has come in, not for one that was there before', () => {
  const store = createWindowStore();
  const list = (...keys: string[]) =>
    act(() => {
      const protocols = keys.map(protocolKey => ({ protocolKey, srcFileNames: ['a.py'] }));
      store.dispatch(updateProtocolList(protocols as StoredProtocolData[]));
    });
  list('earlier');
  const eatToast = vi.fn();
  renderWithRobot(
    <ToasterContext value={{ makeToast: () => 'refused', eatToast, makeSnackbar: () => {} }}>
      <Page />
    </ToasterContext>,
    { store },
  );
  const failure = { change: 'add', fileName: 'a.py', code: 'ENOSPC' } as const;
  act(() => void store.dispatch(addProtocolFailure(null, 'full', failure)));
  list('earlier');
  expect(eatToast).not.toHaveBeenCalled();
  list('earlier', 'later');
  expect(eatToast).toHaveBeenCalledWith('refused');
});
