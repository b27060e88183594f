import { useQueryClient } from '@tanstack/react-query';
import { useEffect, useRef } from 'react';
import { getDiscoveredRobots } from '../robots/discovered-robots.ts';
import { robotSerialNumberOf } from '../robots/robot-software.ts';
import { useAppSelector } from '../store/hooks.ts';

interface KnownRobot {
  ip: string | null;
  serialNumber: string | null;
}

/**
 * Robots' data is kept by name. Where another robot has taken a name, everything is read anew; where the same one is
 * reached another way, only what was still asked for on the former way, which may never answer. For a window's root.
 */
export function useRobotChanges(): void {
  const client = useQueryClient();
  const robots = useAppSelector(getDiscoveredRobots);
  const known = useRef(new Map<string, KnownRobot>());

  useEffect(() => {
    for (const robot of robots) {
      const { name, ip } = robot;
      const former = known.current.get(name);
      const serialNumber = robotSerialNumberOf(robot) ?? former?.serialNumber ?? null;
      known.current.set(name, { ip, serialNumber });
      if (former === undefined) continue;
      if (former.serialNumber !== null && former.serialNumber !== serialNumber) {
        void client.resetQueries({ queryKey: [name] });
      } else if (former.ip !== ip) {
        const isBeingRead = client.getQueryCache().findAll({ queryKey: [name], fetchStatus: 'fetching' });
        const theirs = { predicate: (query: (typeof isBeingRead)[number]) => isBeingRead.includes(query) };
        void client.cancelQueries(theirs).then(() => client.refetchQueries({ ...theirs, type: 'active' }));
      }
    }
  }, [client, robots]);
}
