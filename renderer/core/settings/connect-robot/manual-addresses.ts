import { createSelector } from '@reduxjs/toolkit';
import { addUniqueConfigValue, subtractConfigValue } from '#contract/actions/config.ts';
import { getConfig } from '../../selectors/config.ts';
import type { State } from '../../store/state.ts';

/*
 * Addresses that the user has typed in, because robots behind them can't be found otherwise. They may be any text:
 * whether there is a robot shows when they are polled.
 */

const PATH = 'discovery.candidates';

export const addManualAddress = (address: string) => addUniqueConfigValue(PATH, address);
export const removeManualAddress = (address: string) => subtractConfigValue(PATH, address);

export interface ManualAddress {
  address: string;
  /** A robot answers there. */
  isAvailable: boolean;
}

/** Those without a robot come first. */
export const getManualAddresses = createSelector(
  (state: State) => getConfig(state)?.discovery.candidates,
  (state: State) => state.discovery.robotsByName,
  (candidates = [], robotsByName): ManualAddress[] => {
    const polled = Object.values(robotsByName).flatMap(robot => robot.addresses);
    const answering = polled.filter(({ healthStatus, serverHealthStatus }) =>
      [healthStatus, serverHealthStatus].some(status => status !== null && status !== 'unreachable'),
    );
    return [candidates]
      .flat()
      .map(address => ({ address, isAvailable: answering.some(({ ip }) => ip === address) }))
      .sort((a, b) => Number(a.isAvailable) - Number(b.isAvailable));
  },
);
