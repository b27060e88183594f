import { replaceEqualDeep } from '@tanstack/react-query';
import type { DiscoveryAreaAction } from '#contract/actions/discovery.ts';
import type { ShellAreaAction } from '#contract/actions/shell.ts';
import type { DiscoveryClientRobot } from '#contract/discovery.ts';

export interface DiscoverySliceState {
  /** True while the main process looks for robots at the fast pace. */
  scanning: boolean;
  robotsByName: Record<string, DiscoveryClientRobot>;
}

const initialState: DiscoverySliceState = { scanning: false, robotsByName: {} };

export function discoveryReducer(
  state: DiscoverySliceState = initialState,
  action: DiscoveryAreaAction | ShellAreaAction,
): DiscoverySliceState {
  switch (action.type) {
    case 'discovery:START':
    case 'shell:UI_INITIALIZED':
      return state.scanning ? state : { ...state, scanning: true };
    case 'discovery:FINISH':
      return state.scanning ? { ...state, scanning: false } : state;
    case 'discovery:UPDATE_LIST': {
      const robotsByName = Object.fromEntries(action.payload.robots.map(robot => [robot.name, robot]));
      // Robots that haven't changed stay the same records, so that nothing of them is drawn anew.
      return { ...state, robotsByName: replaceEqualDeep(state.robotsByName, robotsByName) };
    }
    case 'discovery:RENAME': {
      // At once, as logins go by the name; the next list confirms it.
      const { prevName, newName } = action.payload;
      const { [prevName]: robot, ...others } = state.robotsByName;
      if (robot === undefined || prevName === newName) return state;
      return { ...state, robotsByName: { ...others, [newName]: { ...robot, name: newName } } };
    }
    default:
      return state;
  }
}
