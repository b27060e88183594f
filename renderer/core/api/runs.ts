/*
 * Turns calls about a robot's runs into HTTP requests: each function builds an address, wraps what
 * it sends in a data envelope and hands both to the shared request function, whose promise it
 * returns. Nothing is kept here between calls, so the run id from one answer has to be passed to
 * the next call. Reads mark answers that may grow long as documents. Several writes carry the
 * NOW_OR_NEVER limit, while others leave the time to the caller or set none. User notes travel
 * beside the body, not inside it.
 */
import type { DataBody } from '#contract/robot-api/bodies.ts';
import type { CreateCommand } from '#contract/robot-api/commands.ts';
import type { CameraImageSettings } from '#contract/robot-api/hardware.ts';
import type {
  CommandsBody,
  CreateRunData,
  ErrorRecoveryPolicy,
  LoadedLabwareDefinitions,
  PreSerializedCommandsBody,
  RecoveryIfMatch,
  RobotRun,
  RunActionType,
  RunCameraSettings,
  RunCommandSummary,
  RunCurrentState,
  RunErrorsBody,
  RunLabwareOffset,
  RunLabwareOffsetCreateData,
  RunsBody,
} from '#contract/robot-api/runs.ts';
import { type ApiHost, DELETE, GET, PATCH, POST, PUT } from './host.ts';
import { withoutIdAndTime } from './labware-offsets.ts';
import { NOW_OR_NEVER, request, type TimeLimit } from './request.ts';

/**
 * Both kinds of answer come in the data envelope, so callers find the run or the command one level
 * down, under data.
 */
export type RunBody = DataBody<RobotRun>;
export type CommandBody = DataBody<RunCommandSummary>;

export type RunsParams = { pageLength?: number };
export type CommandsParams = {
  /**
   * On the network path null and undefined are left out of the query, while 0 and false are sent.
   * So a pageLength of 0 reaches the robot as pageLength=0, and a null cursor is as good as none.
   */
  cursor?: number | null;
  /** 0 returns no commands but how many there are. */
  pageLength?: number | null;
  includeFixitCommands?: boolean | null;
};
/**
 * These become query parameters for the robot. The timeout here tells the robot how long to wait
 * for the command and doesn't by itself end the request; that takes a TimeLimit.
 */
export type CreateCommandParams = {
  waitUntilComplete?: boolean;
  /** Milliseconds. */
  timeout?: number;
  /** During error recovery: the command that failed. */
  failedCommandId?: string;
};

/**
 * The limit is spread last, so its fields win over those set here. A given pageLength, even 0,
 * turns the document mark off.
 */
export const getRuns = (host: ApiHost, params?: RunsParams, limit?: TimeLimit) =>
  request<RunsBody>(GET, '/runs', host, {
    queryParams: params,
    // Without a length the robot sends every run that it remembers.
    isDocument: params?.pageLength == null,
    ...limit,
  });

/**
 * A limit does more than end the waiting: on the network path a read without a timeout queues
 * behind other reads, and one with a timeout goes out at once.
 */
export const getRun = (host: ApiHost, runId: string, limit?: TimeLimit) =>
  request<RunBody>(GET, `/runs/${runId}`, host, limit);

/**
 * Called without a run it posts an empty data object, and the robot gets no protocol or offsets
 * from here.
 */
export function createRun(host: ApiHost, run: CreateRunData = {}, userNotes?: string) {
  const { labwareOffsets } = run;
  // Offsets that were read from a robot can be passed in as they are, since each goes through
  // withoutIdAndTime first. The caller's run isn't changed: the mapped list goes into a copy. An
  // empty list counts as given and is sent as an empty list; without a list the run is sent
  // untouched.
  const data = labwareOffsets ? { ...run, labwareOffsets: labwareOffsets.map(withoutIdAndTime) } : run;
  return request<RunBody>(POST, '/runs', host, { body: { data }, userNotes });
}

/**
 * On the network path a DELETE is sent with keepalive, so that a window which is closing can still
 * remove its run.
 */
export const deleteRun = (host: ApiHost, runId: string, userNotes?: string) =>
  request<unknown>(DELETE, `/runs/${runId}`, host, { userNotes });

/**
 * Shares its address and method with signRun; only the field in the body tells the two apart. The
 * run itself stays, unlike with deleteRun.
 */
export const dismissCurrentRun = (host: ApiHost, runId: string, userNotes?: string) =>
  request<RunBody>(PATCH, `/runs/${runId}`, host, { body: { data: { current: false } }, userNotes });

/**
 * Sends signedBy alone, so the run's current flag isn't part of this change.
 */
export const signRun = (host: ApiHost, runId: string, signedBy: string, userNotes?: string) =>
  request<RunBody>(PATCH, `/runs/${runId}`, host, { body: { data: { signedBy } }, userNotes });

/**
 * Sets no time limit of its own. A caller whose action must not arrive late has to pass one.
 */
export const createRunAction = (
  host: ApiHost,
  runId: string,
  actionType: RunActionType,
  userNotes?: string,
  limit?: TimeLimit,
) =>
  request<unknown>(POST, `/runs/${runId}/actions`, host, {
    body: { data: { actionType } },
    userNotes,
    ...limit,
  });

/**
 * Browsers ask a robot's permission before the first write to an address, and send it only after the answer. This has it
 * asked beforehand, with the headers that a press on a run's buttons has. Robots refuse to read there.
 */
export const openWayForRunActions = (host: ApiHost, runId: string) =>
  request<unknown>(GET, `/runs/${runId}/actions`, host, {
    headers: { 'Content-Type': 'application/json' },
    userNotes: '',
    asksPermission: true,
  });

/**
 * Unlike createLiveCommand, this never adds a limit, even when the robot isn't asked to wait for
 * the command's end.
 */
export const createCommand = (
  host: ApiHost,
  runId: string,
  command: CreateCommand,
  params?: CreateCommandParams,
  userNotes?: string,
) =>
  request<CommandBody>(POST, `/runs/${runId}/commands`, host, {
    body: { data: command },
    queryParams: params,
    userNotes,
  });

/** How long a robot may take for its answer, as it was asked to wait for the command. */
function getAnswerTime({ waitUntilComplete = false, timeout = Infinity }: CreateCommandParams = {}): number {
  // The timeout counts only when the robot was asked to wait. With waitUntilComplete and no
  // timeout this gives Infinity, so createLiveCommand adds no limit and a long move isn't cut off.
  // Without waitUntilComplete it gives 0 even if a timeout of 60000 was passed, and the short
  // limit applies.
  return waitUntilComplete ? timeout : 0;
}

/** Outside of any run. */
export const createLiveCommand = (
  host: ApiHost,
  command: CreateCommand,
  params?: Omit<CreateCommandParams, 'failedCommandId'>,
  userNotes?: string,
) =>
  request<CommandBody>(POST, '/commands', host, {
    body: { data: command },
    queryParams: params,
    userNotes,
    ...(getAnswerTime(params) < NOW_OR_NEVER.timeout && NOW_OR_NEVER),
  });

export const getCommand = (host: ApiHost, runId: string, commandId: string) =>
  request<CommandBody>(GET, `/runs/${runId}/commands/${commandId}`, host);

/**
 * Only a page of two or more commands is marked as a document: a pageLength of 1, 0, null or none
 * isn't, and 2 is.
 */
export const getCommands = (host: ApiHost, runId: string, params?: CommandsParams, limit?: TimeLimit) =>
  request<CommandsBody>(GET, `/runs/${runId}/commands`, host, {
    queryParams: params,
    // Without a length the robot sends a short page.
    isDocument: (params?.pageLength ?? 0) > 1,
    ...limit,
  });

/**
 * Always marked as a document, whatever the page length, unlike getCommands.
 */
export const getCommandsAsPreSerializedList = (host: ApiHost, runId: string, params?: CommandsParams) =>
  request<PreSerializedCommandsBody>(GET, `/runs/${runId}/commandsAsPreSerializedList`, host, {
    queryParams: params,
    isDocument: true,
  });

export const getRunCommandErrors = (
  host: ApiHost,
  runId: string,
  params?: Pick<CommandsParams, 'cursor' | 'pageLength'>,
) => request<RunErrorsBody>(GET, `/runs/${runId}/commandErrors`, host, { queryParams: params });

export const getRunCurrentState = (host: ApiHost, runId: string) =>
  request<DataBody<RunCurrentState>>(GET, `/runs/${runId}/currentState`, host);

export const getRunLoadedLabwareDefinitions = (host: ApiHost, runId: string) =>
  request<DataBody<LoadedLabwareDefinitions>>(GET, `/runs/${runId}/loaded_labware_definitions`, host, {
    isDocument: true,
  });

/**
 * Takes one offset per call and sends it as given, without the clean-up that createRun does. The
 * type therefore has to keep id and time out.
 */
export const createLabwareOffset = (
  host: ApiHost,
  runId: string,
  offset: RunLabwareOffsetCreateData,
  userNotes?: string,
) =>
  request<DataBody<RunLabwareOffset>>(POST, `/runs/${runId}/labware_offsets`, host, {
    body: { data: offset },
    userNotes,
    ...NOW_OR_NEVER,
  });

/** One rule of a recovery policy, as callers write it. */
export interface RecoveryRule {
  commandType: string;
  errorType: string;
  /**
   * What to do on a match. It ends up beside the match criteria, not within them.
   */
  ifMatch: RecoveryIfMatch;
}

/**
 * Nests each flat rule the way the robot expects it and keeps their order. A rule with commandType
 * "aspirate" and errorType "overpressure" becomes matchCriteria.command with that commandType and
 * error.errorType "overpressure".
 */
export function buildErrorRecoveryPolicyBody(rules: readonly RecoveryRule[]): DataBody<ErrorRecoveryPolicy> {
  const policyRules = rules.map(({ commandType, errorType, ifMatch }) => ({
    matchCriteria: { command: { commandType, error: { errorType } } },
    ifMatch,
  }));
  // No rules give an empty policyRules list. As the update replaces the whole policy, sending that
  // clears the earlier rules.
  return { data: { policyRules } };
}

/** Replaces the whole policy. */
export const updateErrorRecoveryPolicy = (
  host: ApiHost,
  runId: string,
  rules: readonly RecoveryRule[],
  userNotes?: string,
) =>
  request<unknown>(PUT, `/runs/${runId}/errorRecoveryPolicy`, host, {
    body: buildErrorRecoveryPolicyBody(rules),
    userNotes,
    ...NOW_OR_NEVER,
  });

/**
 * Answers in the robot's nested form, not as RecoveryRule; a caller that wants to edit and send it
 * back must flatten it first.
 */
export const getErrorRecoveryPolicy = (host: ApiHost, runId: string) =>
  request<DataBody<ErrorRecoveryPolicy>>(GET, `/runs/${runId}/errorRecoveryPolicy`, host);

export const addCameraSettingsToRun = (
  host: ApiHost,
  runId: string,
  settings: RunCameraSettings,
  userNotes?: string,
) =>
  request<unknown>(POST, `/runs/${runId}/camera/settings`, host, {
    body: { data: settings },
    userNotes,
    ...NOW_OR_NEVER,
  });

/**
 * Takes the image settings, at an address that differs from the one for addCameraSettingsToRun
 * only in its last part. The two bodies have different types and can't be swapped.
 */
export const addCameraImageSettingsToRun = (
  host: ApiHost,
  runId: string,
  settings: CameraImageSettings,
  userNotes?: string,
) =>
  request<unknown>(POST, `/runs/${runId}/camera/cameraSettings`, host, {
    body: { data: settings },
    userNotes,
  });

/**
 * A successful answer is a picture and comes as a Blob. A refusal is still read as JSON where
 * possible, so its message stays readable.
 */
export const createCapturePreviewImageToRun = (
  host: ApiHost,
  runId: string,
  settings: CameraImageSettings,
  userNotes?: string,
) =>
  request<Blob>(POST, `/runs/${runId}/camera/capturePreviewImage`, host, {
    body: { data: settings },
    userNotes,
    responseType: 'blob',
  });
