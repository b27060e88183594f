import type { RecoveryRoute } from '../core/route-map.ts';

/** On these the stacker's latch may hold the labware, on all others the gripper. */
export function isLatchRoute(route: RecoveryRoute): boolean {
  return route === 'stacker-shuttle-empty-retry' || route === 'stacker-shuttle-empty-skip';
}

export function isStackerRoute(route: RecoveryRoute): boolean {
  return /stacker|shuttle/.test(route);
}
