import { useEffect, useState } from 'react';
import { PATIENCE_WITH_ROBOTS_MS } from '#core/robots/hooks.ts';
import { CONNECTABLE, UNREACHABLE, type ViewableRobot } from '#core/robots/viewable-robot.ts';

/** In which a robot stands in the list, the best one first. */
const GROUPS = ['connectable', 'healthy', 'failing', 'unreachable'] as const;
export type RobotGroup = (typeof GROUPS)[number];

const LOOK_MS = 5_000;

interface Place {
  group: RobotGroup;
  /** Since when the robot should stand in a worse group, while it should. */
  leavingSince: number | null;
}

/**
 * The groups in which to show robots. One that is lost for a moment keeps its place, so that the cards don't jump
 * under the pointer; one that comes back takes its place at once.
 */
export function useSteadyGroups(robots: readonly ViewableRobot[]): (robot: ViewableRobot) => RobotGroup {
  const [places, setPlaces] = useState<ReadonlyMap<string, Place>>(new Map());
  const groups = robots.map(robot => [robot.name, getGroup(robot)] as const);
  const next = getNextPlaces(places, groups, Date.now());
  if (next !== places) setPlaces(next);

  const isSomeoneLeaving = [...next.values()].some(({ leavingSince }) => leavingSince !== null);
  const [, look] = useState(0);
  useEffect(() => {
    if (!isSomeoneLeaving) return;
    const timer = setInterval(() => look(count => count + 1), LOOK_MS);
    return () => clearInterval(timer);
  }, [isSomeoneLeaving]);

  return robot => next.get(robot.name)?.group ?? getGroup(robot);
}

export function getGroup({ status, healthStatus }: ViewableRobot): RobotGroup {
  if (status === CONNECTABLE) return 'connectable';
  if (status === UNREACHABLE) return 'unreachable';
  return healthStatus === 'ok' ? 'healthy' : 'failing';
}

/** The same map when nothing has changed. */
export function getNextPlaces(
  places: ReadonlyMap<string, Place>,
  groups: readonly (readonly [name: string, group: RobotGroup])[],
  now: number,
): ReadonlyMap<string, Place> {
  const next = new Map(groups.map(([name, group]) => [name, getNextPlace(places.get(name), group, now)]));
  const isSame = next.size === places.size && [...next].every(([name, place]) => places.get(name) === place);
  return isSame ? places : next;
}

function getNextPlace(place: Place | undefined, group: RobotGroup, now: number): Place {
  if (place === undefined) return { group, leavingSince: null };
  if (GROUPS.indexOf(group) <= GROUPS.indexOf(place.group)) {
    return group === place.group && place.leavingSince === null ? place : { group, leavingSince: null };
  }
  if (place.leavingSince === null) return { ...place, leavingSince: now };
  return now - place.leavingSince < PATIENCE_WITH_ROBOTS_MS ? place : { group, leavingSince: null };
}
