import { type UseMutationResult, type UseQueryResult, useMutation } from '@tanstack/react-query';
import { ANALYTICS_CALIBRATION_DATA_DOWNLOADED } from '#core/analytics/event-names.ts';
import { useTrackEvent } from '#core/analytics/useTrackEvent.ts';
import { useApiHost } from '#core/api/host-context.ts';
import { saveFileFromBuffer, saveLogs } from '#core/bridge/requests.ts';
import { useInstrumentsQuery, useModulesQuery } from '#core/data/hardware-queries.ts';
import { useDiscoveredRobot } from '#core/robots/hooks.ts';
import { CONNECTABLE } from '#core/robots/viewable-robot.ts';
import { QM3_ROBOT_TYPE } from '#definitions/constants.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';

/** Saves how the instruments and modules of a newer robot are calibrated. */
export function useDownloadCalibrationData(robotName: string): {
  /** Asks the user for a folder unless it is given one, and resolves with it. */
  downloadCalibration: (destination?: string) => Promise<string>;
  isLoading: boolean;
} {
  const trackEvent = useTrackEvent();
  const instruments = useInstrumentsQuery();
  const modules = useModulesQuery();

  async function downloadCalibration(destination?: string): Promise<string> {
    trackEvent({
      name: ANALYTICS_CALIBRATION_DATA_DOWNLOADED,
      properties: { robotType: QM3_ROBOT_TYPE },
    });
    const [instrumentData, moduleData] = await Promise.all([readAll(instruments), readAll(modules)]);
    const data = { instrumentData, moduleData };
    const buffer = new TextEncoder().encode(JSON.stringify(data));
    return saveFileFromBuffer({ name: `${robotName}-calibration.json`, buffer, destination });
  }
  return { downloadCalibration, isLoading: instruments.isLoading || modules.isLoading };
}

/** What was read, or what can be read now: a file without it would pass for a robot without hardware. */
async function readAll<Data>(query: UseQueryResult<{ data: Data }>): Promise<Data> {
  const body = query.data ?? (await query.refetch({ throwOnError: true })).data!;
  return body.data;
}

interface SavedRobotLogs {
  directory: string;
  /** Says which of them the robot hasn't given. */
  failure: Error | null;
}

/** Saves the log files of a robot in one archive. */
export function useDownloadRobotLogs(
  robotName: string,
): UseMutationResult<SavedRobotLogs, Error, { destination?: string }> & { canDownload: boolean } {
  const { t } = useTranslation('device_settings');
  const host = useApiHost();
  const robot = useDiscoveredRobot(robotName);
  const paths = (robot?.status === CONNECTABLE && robot.health?.logs) || null;

  const mutation = useMutation<SavedRobotLogs, Error, { destination?: string }>({
    mutationFn: async ({ destination }) => {
      if (paths === null || host === null) {
        throw new Error('Unable to download robot logs: robot is not connectable');
      }
      const { hostname, port = null } = host;
      const { directory, succeededPaths } = await saveLogs({
        name: `${robotName}_logs.zip`,
        paths,
        hostname,
        port,
        destination,
      });
      const missing = paths.filter(path => !succeededPaths.includes(path));
      const files = missing.map(path => path.split('/').at(-1)).join(', ');
      return { directory, failure: missing.length === 0 ? null : new Error(t('logs_missing', { files })) };
    },
  });
  return { ...mutation, canDownload: paths !== null };
}
