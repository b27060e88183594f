/*
 * Robots are kept in one JSON file in the user data folder. Reading is synchronous and checks each
 * record before it is let in, turning the older format into the present one on the way. Writing
 * happens in the background, one file operation at a time, with a single slot for the list that
 * comes next. Failures in either direction end in the log and don't reach the caller.
 */
import { readFileSync } from 'node:fs';
import { rename, writeFile } from 'node:fs/promises';
import { join } from 'node:path';
import { app } from 'electron';
import type { DiscoveryClientRobot, DiscoveryClientRobotAddress } from '#contract/discovery.ts';
import type { Logger } from '#contract/logger.ts';
import { trimHealthResponse, trimServerHealthResponse } from '../discovery-client/health-response.ts';
import { makeHostState } from '../discovery-client/reducers.ts';
import { isRobotName } from '../discovery-client/robot-name.ts';

/** The robots of the last run, so that they are there before anything has been heard of them. */
export interface DiscoveryStore {
  read: () => DiscoveryClientRobot[];
  /**
   * Returns before the list is on disk.
   */
  write: (robots: DiscoveryClientRobot[]) => void;
}

interface StoredDocument {
  robots?: unknown;
  /** From older versions, which wrote one record for each address. */
  services?: unknown;
}

export function openDiscoveryStore(log: Logger): DiscoveryStore {
  const path = join(app.getPath('userData'), 'discovery.json');
  let waiting: DiscoveryClientRobot[] | null = null;
  let isWriting = false;

  function read(): DiscoveryClientRobot[] {
    try {
      const { robots, services } = JSON.parse(readFileSync(path, 'utf8')) as StoredDocument;
      // The older format wins if both keys are there. With neither, the filter call throws, and
      // the catch below turns that into a warning and an empty list.
      return Array.isArray(services)
        ? migrateLegacyServices(services.filter(isLegacyService))
        : (robots as unknown[]).filter(isStoredRobot).map(withUsableHealth);
    } catch (error) {
      // A missing file is normal on a first run and isn't worth a warning.
      if ((error as NodeJS.ErrnoException).code !== 'ENOENT') {
        log.warn('Could not read the known robots; starting without them', { path, error });
      }
      return [];
    }
  }

  /** Only the latest of the lists that come while one is being written counts. */
  async function writeWaiting(): Promise<void> {
    isWriting = true;
    try {
      // If B and C arrive while A is being written, C takes B's place in the slot, and the next
      // round writes C.
      while (waiting) {
        const document = JSON.stringify({ robots: waiting });
        // Emptied before the first await; done later, it would wipe out a list that came in
        // meanwhile.
        waiting = null;
        // The finished file replaces the old one by renaming, so an interrupted write leaves the
        // previous list intact.
        await writeFile(`${path}.tmp`, document);
        await rename(`${path}.tmp`, path);
      }
    } catch (error) {
      log.warn('Could not write the known robots', { path, error });
    }
    // Reached after a failure too, or no later list would ever be written.
    isWriting = false;
  }

  return {
    read,
    write(robots) {
      waiting = robots;
      if (!isWriting) void writeWaiting();
    },
  };
}

function isStoredRobot(value: unknown): value is DiscoveryClientRobot {
  const { name, addresses } = (value ?? {}) as Partial<DiscoveryClientRobot>;
  // One bad address rejects the whole robot, while a robot with no addresses passes.
  return isRobotName(name) && Array.isArray(addresses) && addresses.every(isStoredAddress);
}

function isStoredAddress(value: unknown): boolean {
  // The default lets records pass that lack the model altogether.
  const { ip, port, advertisedModel = null } = (value ?? {}) as Partial<DiscoveryClientRobotAddress>;
  return (
    typeof ip === 'string' &&
    Number.isInteger(port) &&
    (advertisedModel === null || typeof advertisedModel === 'string')
  );
}

function withUsableHealth({ health, serverHealth, ...robot }: DiscoveryClientRobot): DiscoveryClientRobot {
  return {
    ...robot,
    health: health && trimHealthResponse(health),
    serverHealth: serverHealth && trimServerHealthResponse(serverHealth),
  };
}

interface LegacyService {
  name: string;
  ip: string | null;
  port: number;
}

function isLegacyService(value: unknown): value is LegacyService {
  return isRobotName((value as Partial<LegacyService> | null)?.name);
}

/**
 * Gathers the records of one name into one robot. A record whose ip is null still yields the
 * robot, only without an address, and old health data isn't carried over.
 */
function migrateLegacyServices(services: readonly LegacyService[]): DiscoveryClientRobot[] {
  const robots = new Map<string, DiscoveryClientRobot>();
  for (const { name, ip, port } of services) {
    const robot = robots.get(name) ?? { name, health: null, serverHealth: null, addresses: [] };
    if (ip !== null) {
      const { robotName: _robotName, ...address } = makeHostState(ip, port, name, null);
      robot.addresses.push(address);
    }
    robots.set(name, robot);
  }
  return [...robots.values()];
}
