/*
 * Gathers what is known of a protocol and its run at the moment something happens, and sends it
 * along with a named analytics event. One hook serves the time while a run is being made from a
 * stored protocol, the other a run that has an id. Both obtain their data through
 * `makeGetProtocolRunAnalyticsData`, which they await before `trackEvent` is called. If that
 * fails, the failure is logged and the event still goes out under its name.
 */
import type { StoredProtocolData } from '#contract/protocols.ts';
import { useNotifyRunQuery } from '../data/notified-queries.ts';
import { useProtocolQuery } from '../data/protocol-queries.ts';
import type { Id } from '../data/robot-query.ts';
import { useRunTimes } from '../data/run-status-hooks.ts';
import { fillAnalysisLoadedEntities } from '../helpers/analysis.ts';
import { createLogger } from '../helpers/logger.ts';
import { useDiscoveredRobot } from '../robots/hooks.ts';
import type { ViewableRobot } from '../robots/viewable-robot.ts';
import { useMostRecentRunAnalysis } from '../runs/run-protocol.ts';
import { getAppLanguage } from '../selectors/config.ts';
import { getStoredProtocol } from '../selectors/stored-protocols.ts';
import { useAppSelector } from '../store/hooks.ts';
import { type GetProtocolRunAnalyticsData, makeGetProtocolRunAnalyticsData } from './protocol-run-data.ts';
import { useTrackEvent } from './useTrackEvent.ts';

const log = createLogger('analytics');

export interface RunEvent {
  name: string;
  properties?: Record<string, unknown>;
}

/** For what happens while a run is made from a stored protocol. */
export function useTrackCreateProtocolRunEvent(
  storedProtocol: StoredProtocolData | null,
  robotName: string | null,
): { trackCreateProtocolRunEvent: (event: RunEvent) => void } {
  const trackEvent = useTrackEvent();
  const robot = useDiscoveredRobot(robotName);

  async function trackCreateProtocolRunEvent({ name, properties }: RunEvent): Promise<void> {
    const analysis = fillAnalysisLoadedEntities(storedProtocol?.mostRecentAnalysis ?? null);
    // Null stands where a run's start time would go, for there is no run yet.
    const getData = makeGetProtocolRunAnalyticsData(analysis, storedProtocol, null, robot);
    try {
      const { protocolRunAnalyticsData } = await getData();
      // The gathered data is spread last, so it wins over a property of the same name from the
      // caller.
      trackEvent({ name, properties: { ...properties, ...protocolRunAnalyticsData } });
    } catch (failure) {
      const error = describe(name, failure);
      log.error(`${error}; sending createProtocolRunEvent without protocol properties`);
      trackEvent({ name, properties: { error } });
    }
  }
  return { trackCreateProtocolRunEvent };
}

/** For what happens in a run. */
export function useTrackProtocolRunEvent(
  runId: Id,
  robotName: string | null,
): { trackProtocolRunEvent: (event: RunEvent) => void } {
  const trackEvent = useTrackEvent();
  const robot = useDiscoveredRobot(robotName);
  const appLanguage = useAppSelector(getAppLanguage);
  const { getProtocolRunAnalyticsData } = useProtocolRunAnalyticsData(runId, robot);

  async function trackProtocolRunEvent({ name, properties }: RunEvent): Promise<void> {
    try {
      const { protocolRunAnalyticsData, runTime } = await getProtocolRunAnalyticsData();
      // `runTime`, `transactionId` and `appLanguage` come after both spreads, so neither the
      // caller nor the protocol data can replace them.
      trackEvent({
        name,
        properties: {
          ...properties,
          ...protocolRunAnalyticsData,
          runTime,
          transactionId: runId,
          appLanguage,
        },
      });
    } catch (failure) {
      log.error(`${describe(name, failure)}; sending protocolRunEvent without protocol properties`);
      trackEvent({ name, properties: {} });
    }
  }
  return { trackProtocolRunEvent };
}

/**
 * Anything can be thrown, so what isn't an `Error` is turned into text: a rejection with 'timeout'
 * during 'runStart' gives "getProtocolRunAnalyticsData error during runStart: timeout".
 */
function describe(eventName: string, failure: unknown): string {
  const message = failure instanceof Error ? failure.message : String(failure);
  return `getProtocolRunAnalyticsData error during ${eventName}: ${message}`;
}

/** The robot knows the run's parameters, this computer the protocol's source, if it was sent from here. */
export function useProtocolRunAnalyticsData(
  runId: Id,
  robot: ViewableRobot | null,
): { getProtocolRunAnalyticsData: GetProtocolRunAnalyticsData } {
  const protocolId = useNotifyRunQuery(runId).data?.data.protocolId;
  const resource = useProtocolQuery(protocolId).data?.data;
  // The key is null until the robot has answered with the protocol, and also for a protocol that
  // has no key.
  const storedProtocol = useAppSelector(state => getStoredProtocol(state, resource?.key ?? null));
  const analysis = useMostRecentRunAnalysis(runId);
  const { startedAt } = useRunTimes(runId);

  async function getProtocolRunAnalyticsData() {
    const storedAnalysis = storedProtocol?.mostRecentAnalysis ?? null;
    // Later spreads win: the run's own analysis covers the stored one field by field. For `config`
    // the stored analysis has the last word, and the robot's `protocolType` stays only where that
    // config names none. For `metadata` the robot's comes first and the stored is the fallback.
    const protocol = {
      ...fillAnalysisLoadedEntities(storedAnalysis),
      ...fillAnalysisLoadedEntities(analysis),
      config: { protocolType: resource?.protocolType, ...storedAnalysis?.config },
      metadata: resource?.metadata ?? storedAnalysis?.metadata,
    };
    return makeGetProtocolRunAnalyticsData(protocol, storedProtocol, startedAt, robot)();
  }
  return { getProtocolRunAnalyticsData };
}
