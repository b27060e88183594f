/*
 * Builds a function that describes a protocol run for usage reports. The outer call takes the
 * protocol, the stored files, the start time and the robot; the inner one derives the fields,
 * digests author and source text, and measures the run time at that moment. Missing inputs don't
 * stop it: they become empty texts, empty lists or the blank timestamp.
 */
import type { StoredProtocolData } from '#contract/protocols.ts';
import type { RobotType } from '#definitions/constants.ts';
import type {
  LoadedModule,
  LoadedPipette,
  ProtocolConfig,
  ProtocolMetadata,
  RunTimeParameter,
} from '#definitions/protocol/types.ts';
import { sha256Hex } from '../helpers/file-save.ts';
import { EMPTY_TIMESTAMP, formatRunDuration } from '../helpers/times.ts';
import { getRobotSerialNumber } from '../robots/robot-software.ts';
import type { ViewableRobot } from '../robots/viewable-robot.ts';

/** What is known of a protocol, from whichever analysis or record knows it. */
export interface ProtocolRecord {
  config?: ProtocolConfig;
  /**
   * May be an empty list instead of an object; toRecord turns that into a record without entries.
   */
  metadata?: ProtocolMetadata | [];
  pipettes?: readonly LoadedPipette[];
  modules?: readonly LoadedModule[];
  runTimeParameters?: readonly RunTimeParameter[];
  robotType?: RobotType;
}

/** Tells what kind of protocol ran. Its author and its text leave the computer only as digests. */
export interface ProtocolRunAnalyticsData {
  protocolType: 'json' | 'python' | '';
  protocolAppName: 'Stepwright' | 'Python API';
  /**
   * For JSON protocols the schema version with one decimal, so 8 becomes "8.0"; for others the API
   * level as the metadata gives it.
   */
  protocolAppVersion: string;
  protocolApiVersion: string;
  protocolSource: string;
  protocolName: string;
  /**
   * Names joined by commas, in the order of the record; empty when there are none.
   */
  pipettes: string;
  modules: string;
  protocolAuthor: string;
  protocolText: string;
  protocolHasRunTimeParameters: boolean;
  /**
   * True as soon as one parameter is a CSV file or has a value other than its default.
   */
  protocolHasRunTimeParameterCustomValues: boolean;
  robotType: RobotType | undefined;
  robotSerialNumber: string;
}

export type GetProtocolRunAnalyticsData = () => Promise<{
  protocolRunAnalyticsData: ProtocolRunAnalyticsData;
  /** Since the run's start, such as 00:05:12. */
  runTime: string;
}>;

export function makeGetProtocolRunAnalyticsData(
  protocol: ProtocolRecord | null,
  storedProtocol: StoredProtocolData | null,
  startedAt: string | null,
  robot: ViewableRobot | null,
): GetProtocolRunAnalyticsData {
  // Deferred so that the run time is counted up to each call; the arguments stay those given when
  // the function was made.
  return async () => {
    const { config, pipettes = [], modules = [], runTimeParameters = [] } = protocol ?? {};
    const metadata = toRecord(protocol?.metadata);
    const { apiLevel = '', author = '' } = metadata;
    const isJson = config?.protocolType === 'json';
    // A missing author or source is digested as an empty text, so both fields hold a digest in any
    // case.
    const [protocolAuthor, protocolText] = await Promise.all([
      sha256Hex(author),
      sha256Hex(getSourceText(storedProtocol)),
    ]);
    return {
      protocolRunAnalyticsData: {
        protocolType: config?.protocolType ?? '',
        protocolAppName: isJson ? 'Stepwright' : 'Python API',
        protocolAppVersion: isJson ? (config.schemaVersion?.toFixed(1) ?? '') : apiLevel,
        protocolApiVersion: apiLevel,
        protocolSource: metadata.source ?? '',
        protocolName: metadata.protocolName ?? '',
        pipettes: pipettes.map(({ pipetteName }) => pipetteName).join(','),
        modules: modules.map(({ model }) => model).join(','),
        protocolAuthor,
        protocolText,
        protocolHasRunTimeParameters: runTimeParameters.length > 0,
        protocolHasRunTimeParameterCustomValues: runTimeParameters.some(
          parameter => parameter.type === 'csv_file' || parameter.value !== parameter.default,
        ),
        robotType: protocol?.robotType ?? storedProtocol?.mostRecentAnalysis?.robotType,
        robotSerialNumber: getRobotSerialNumber(robot),
      },
      runTime: startedAt === null ? EMPTY_TIMESTAMP : formatRunDuration(startedAt, new Date().toISOString()),
    };
  };
}

function toRecord(metadata: ProtocolMetadata | [] = {}): ProtocolMetadata {
  return Array.isArray(metadata) ? {} : metadata;
}

function getSourceText(storedProtocol: StoredProtocolData | null): string {
  const decoder = new TextDecoder();
  // Files are joined by a comma before the digest, so their order counts: the same files in
  // another order give another digest.
  return storedProtocol?.srcFiles.map(contents => decoder.decode(contents)).join(',') ?? '';
}
