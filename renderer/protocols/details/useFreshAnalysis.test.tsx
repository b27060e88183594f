/*
 * Follows one protocol through a real store, from an outdated analysis through its renewal to a
 * second outdated one.
 */
import { act } from '@testing-library/react';
import { expect, test } from 'vitest';
import { analyzeProtocolSuccess, updateProtocolList } from '#contract/actions/protocols.ts';
import type { StoredProtocolData } from '#contract/protocols.ts';
import { getStoredProtocol } from '#core/selectors/stored-protocols.ts';
import { createWindowStore } from '#core/store/create-window-store.ts';
import { useAppSelector } from '#core/store/hooks.ts';
import { renderHookWithRobot } from '#renderer/testing/fake-robot.tsx';
import { useFreshAnalysis } from './useFreshAnalysis.ts';

test('an outdated analysis is redone once, even if the new one is outdated as well', () => {
  const store = createWindowStore();
  // The analysis holds nothing but an empty error list, which is enough for it to count as stale.
  const sendList = () =>
    store.dispatch(
      updateProtocolList([
        { protocolKey: 'a', mostRecentAnalysis: { errors: [] } } as unknown as StoredProtocolData,
      ]),
    );
  const getRequests = () => store.getState().protocolStorage.inProgressAnalysisProtocolKeys;
  sendList();
  const { result } = renderHookWithRobot(
    () => useFreshAnalysis(useAppSelector(state => getStoredProtocol(state, 'a'))!),
    { store },
  );
  // The effect has already asked for a new analysis by the time the first render returns.
  expect([result.current, getRequests()]).toEqual(['loading', ['a']]);

  // The new analysis comes with the list that follows.
  act(() => void store.dispatch(analyzeProtocolSuccess('a')));
  // The request is gone, but the status stays at loading until the list arrives.
  expect([result.current, getRequests()]).toEqual(['loading', []]);
  act(() => void sendList());
  // The key is remembered as redone, so the second stale result starts no further request.
  expect([result.current, getRequests()]).toEqual(['stale', []]);
});
