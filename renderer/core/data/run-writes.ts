/*
 * Holds the hooks through which screens change runs on the robot: creating, signing and deleting
 * them, sending play, pause, stop and resume, issuing commands, and storing what belongs to one
 * run. Each hook describes a write to `documentedWrite` or `useDocumentedWrite`: `send` makes the
 * request with the host, the variables and the user's notes, and `documents` says which action is
 * recorded. Where there is an `update`, it brings the query cache in line with the robot's answer,
 * by writing that answer, by refreshing keys, or both. Cache keys begin with 'runs' and narrow
 * down from there, so the key given decides how much is read again.
 */
import type { CreateCommand } from '#contract/robot-api/commands.ts';
import type { CameraImageSettings } from '#contract/robot-api/hardware.ts';
import {
  type CreateRunData,
  RUN_ACTION_TYPE_PAUSE,
  RUN_ACTION_TYPE_RESUME_FROM_RECOVERY,
  RUN_ACTION_TYPE_RESUME_FROM_RECOVERY_ASSUMING_FALSE_POSITIVE,
  RUN_ACTION_TYPE_STOP,
  type RunCameraSettings,
  type RunCommandSummary,
  type RunLabwareOffsetCreateData,
} from '#contract/robot-api/runs.ts';
import type { HostOverride } from '../api/host.ts';
import { awaitPresentAnswer, sendToPresentRobot } from '../api/present-answer.ts';
import {
  addCameraImageSettingsToRun,
  addCameraSettingsToRun,
  type CommandBody,
  type CreateCommandParams,
  createCapturePreviewImageToRun,
  createCommand,
  createLabwareOffset,
  createLiveCommand,
  createRun,
  deleteRun,
  dismissCurrentRun,
  getRun,
  type RecoveryRule,
  type RunBody,
  signRun,
  updateErrorRecoveryPolicy,
} from '../api/runs.ts';
import type { DocumentationState, DocumentedAction } from './documentation-state.ts';
import type { DocumentedActions, WriteOptions } from './documented-mutation.ts';
import { documentedWrite, useDocumentedWrite } from './robot-write.ts';
import { type PlayPress, playRun, resumeFromRecovery, sendRunAction } from './run-presses.ts';
import { useRunQuery } from './run-queries.ts';

// --- Runs ---

export function useCreateRunMutation(
  documentationState: DocumentationState,
  options?: WriteOptions<CreateRunData | undefined, RunBody>,
  hostOverride?: HostOverride,
  extraActions: readonly DocumentedAction[] = [],
) {
  return useDocumentedWrite(
    {
      fire: 'createRun',
      documents: [...extraActions, 'create_run'],
      key: ['runs'],
      // Arriving later, it would take the place of what others have prepared meanwhile.
      async send(host, run: CreateRunData | undefined, notes) {
        await awaitPresentAnswer(host);
        return createRun(host, run, notes);
      },
      update: (cache, run) => {
        // The answer is the new run's whole record, so it goes in under the run's own key, and a
        // page that opens the run finds it there. The lists that the run now belongs to can't be
        // derived from it and are refreshed instead.
        cache.write(useRunQuery.key(run.data.id), run);
        return cache.refresh(['runs', 'details'], 'runs');
      },
    },
    documentationState,
    options,
    hostOverride,
  );
}

export const useDeleteRunMutation = documentedWrite({
  await: 'deleteRun',
  documents: 'delete_run',
  send: (host, { runId }: { runId: string }, notes) => deleteRun(host, runId, notes),
  update: (cache, _body, { runId }) => {
    // The entry goes before the refresh, because its key begins with 'runs' as well: left in
    // place, it could be read again for a run that the robot no longer has.
    cache.remove(['runs', runId]);
    return cache.refresh(['runs'], 'runs');
  },
  waitsForUpdate: true,
});

export const useDismissCurrentRunMutation = documentedWrite({
  fire: 'dismissCurrentRun',
  documents: 'dismiss_run',
  send: dismissCurrentRun,
  update: (cache, run, runId) => {
    // The refresh is only started here. The answer is written while it is under way, and the
    // promise is returned last so that the caller can still follow the refresh.
    const refreshed = cache.refresh(['runs', 'details'], 'runs');
    cache.write(useRunQuery.key(runId), run);
    return refreshed;
  },
});

/** Every screen asks for the signature at the same time. The first one stands. */
export const useSignRunMutation = documentedWrite({
  fire: 'signRun',
  documents: 'sign_run',
  send: async (host, { runId, name }: { runId: string; name: string }, notes) => {
    // Asks the robot and not the cache, which may not know yet that another screen has signed. In
    // `presentRun.data.data` the first `data` is the response's body, the second the run in it.
    const presentRun = await getRun(host, runId);
    // A run that is signed already comes back as if it were the answer to the signing. No second
    // request goes out, and a later name doesn't replace the first.
    return presentRun.data.data.signedBy ? presentRun : signRun(host, runId, name, notes);
  },
  // Gets either the newly signed run or the one that was signed before, so this client shows the
  // name that stands on the robot in both cases.
  update: (cache, run, { runId }) => {
    cache.write(useRunQuery.key(runId), run);
    return cache.refresh(['runs', 'details'], 'runs');
  },
});

// --- Run actions ---

type RunActionOptions = WriteOptions<string, unknown>;

/** Starts the run, or resumes it after a pause. */
export function usePlayRunMutation(
  documentationState: DocumentationState,
  extraActions: readonly DocumentedAction[] = [],
  options?: WriteOptions<string | PlayPress, unknown>,
) {
  // There is no `update`: success refreshes nothing from here, only a failure does. The variable
  // is either a bare run id or a `PlayPress`, and `playRun` takes both.
  return useDocumentedWrite(
    {
      fire: 'playRun',
      documents: [...extraActions, 'play_run'],
      key: ['runs', 'play'],
      send: playRun,
      // Somebody else may have moved it on.
      failed: cache => cache.refresh(['runs']),
    },
    documentationState,
    options,
  );
}

export const usePauseRunMutation = documentedWrite({
  fire: 'pauseRun',
  documents: 'pause_run',
  key: ['runs', 'pause'],
  send: (host, runId: string, notes) => sendRunAction(host, runId, RUN_ACTION_TYPE_PAUSE, notes),
});

export function useStopRunMutation(
  documentationState: DocumentationState,
  extraActions: readonly DocumentedAction[] = [],
  options?: RunActionOptions,
) {
  return useDocumentedWrite(
    {
      fire: 'stopRun',
      documents: [...extraActions, 'stop_run'],
      key: ['runs', 'stop'],
      send: (host, runId: string, notes) => sendRunAction(host, runId, RUN_ACTION_TYPE_STOP, notes),
      // Reads just this one run again, not the lists of runs.
      update: (cache, _body, runId) => cache.refresh(useRunQuery.key(runId)),
    },
    documentationState,
    options,
  );
}

export const useResumeRunFromRecoveryMutation = documentedWrite({
  fire: 'resumeRunFromRecovery',
  documents: 'resume_run_from_recovery',
  send: (host, runId: string, notes) =>
    resumeFromRecovery(host, runId, RUN_ACTION_TYPE_RESUME_FROM_RECOVERY, notes),
});

/**
 * Recorded under the same name as the plain resume. The two differ in the action type that is sent
 * to the robot, and in the key of this one.
 */
export const useResumeRunFromRecoveryAssumingFalsePositiveMutation = documentedWrite({
  fire: 'resumeRunFromRecoveryAssumingFalsePositive',
  documents: 'resume_run_from_recovery',
  key: ['runs', 'resume-from-recovery-assuming-false-positive'],
  send: (host, runId: string, notes) =>
    resumeFromRecovery(host, runId, RUN_ACTION_TYPE_RESUME_FROM_RECOVERY_ASSUMING_FALSE_POSITIVE, notes),
});

// --- Commands ---

/** Jogs come in dozens: they change nothing that is on show, and aren't documented one by one. */
export const JOG_COMMAND_TYPE = 'moveRelative';

/**
 * Called with the command as the robot returned it, not with the one that was sent.
 */
export type OnCommand = (command: RunCommandSummary) => void;

export interface CreateCommandVariables extends CreateCommandParams {
  runId: string;
  command: CreateCommand;
}

/** `onCommand` gets each command as the robot has it, except for jogs. */
export function useCreateCommandMutation(
  documentationState: DocumentationState,
  actions: readonly DocumentedAction[],
  onCommand: OnCommand,
  options?: WriteOptions<CreateCommandVariables, CommandBody>,
) {
  return useDocumentedWrite(
    {
      await: 'createCommand',
      documents: actions,
      // `runId` and `command` are taken out, and what is left are the fields of
      // `CreateCommandParams`. The request is wrapped in a function, so that it isn't made before
      // `sendToPresentRobot` calls for it.
      send: (host, { runId, command, ...params }: CreateCommandVariables, notes) =>
        sendToPresentRobot(host, () => createCommand(host, runId, command, params, notes)),
      update: (cache, { data }, { command }) => {
        // Leaves before both steps below: twenty jogs make twenty requests, but no refresh and no
        // call of `onCommand`.
        if (command.commandType === JOG_COMMAND_TYPE) return;
        // Not waited for, so `onCommand` runs at once and doesn't depend on how the refresh ends.
        void cache.refresh(['runs'], 'runs');
        onCommand(data);
      },
    },
    documentationState,
    options,
  );
}

export interface LiveCommandVariables {
  command: CreateCommand;
  waitUntilComplete?: boolean;
  /** Milliseconds. */
  timeout?: number;
}

/** A command outside of any run. Unless told otherwise, its note names the command itself. */
export function useCreateLiveCommandMutation(
  documentationState: DocumentationState,
  actions?: DocumentedActions<LiveCommandVariables>,
  onCommand?: OnCommand,
) {
  // Called also when `actions` is given, since a hook must run on every render and not under a
  // condition.
  const commandItself = useLiveCommandInteractionNames();
  return useDocumentedWrite(
    {
      await: 'createLiveCommand',
      documents: actions ?? commandItself,
      // What remains after `command` is taken out are `waitUntilComplete` and `timeout`, which go
      // along as the request's parameters.
      send: (host, { command, ...params }: LiveCommandVariables, notes) =>
        sendToPresentRobot(host, () => createLiveCommand(host, command, params, notes)),
      update: (cache, { data }) => {
        // Such a command belongs to no run, so the modules are read again and not the runs. Jogs
        // get no exception here: they too cause a refresh and reach `onCommand`.
        void cache.refresh(['modules'], 'live commands');
        onCommand?.(data);
      },
    },
    documentationState,
  );
}

/**
 * Hands out a function of the module, so its identity stays the same from render to render and it
 * can stand in a dependency list.
 */
export function useLiveCommandInteractionNames(): (variables: LiveCommandVariables) => DocumentedAction[] {
  return nameLiveCommand;
}

/**
 * The documented action is the whole command in its pending form, not a fixed name like
 * 'play_run'. The list always has one element.
 */
function nameLiveCommand({ command }: LiveCommandVariables): DocumentedAction[] {
  return [toPendingQueuedCommand(command)];
}

/** A command that is about to be sent, in the form of those that the robot has. */
export function toPendingQueuedCommand(command: CreateCommand): RunCommandSummary {
  // The spread comes first, so the fields below win over any of the same name in the command. The
  // id is 'pending' for every command, so it can't tell two of them apart, and `createdAt` comes
  // from this computer's clock, not the robot's. Because of the cast, the compiler doesn't report
  // a field that `RunCommandSummary` gains later.
  return {
    ...command,
    id: 'pending',
    status: 'queued',
    createdAt: new Date().toISOString(),
    startedAt: null,
    completedAt: null,
  } as RunCommandSummary;
}

// --- What belongs to one run ---

export const useCreateLabwareOffsetMutation = documentedWrite({
  await: 'createLabwareOffset',
  documents: 'apply_offsets',
  send: (host, { runId, data }: { runId: string; data: RunLabwareOffsetCreateData }, notes) =>
    createLabwareOffset(host, runId, data, notes),
  // Refreshes by the broad key, although the offset went to a single run.
  update: cache => cache.refresh(['runs'], 'runs'),
  failureInLog: 'error creating labware offsets',
});

export const useAddCameraSettingsToRunMutation = documentedWrite({
  fire: 'addCameraSettingsToRun',
  documents: 'update_camera_settings_for_run',
  send: (host, { runId, settings }: { runId: string; settings: RunCameraSettings }, notes) =>
    addCameraSettingsToRun(host, runId, settings, notes),
  // Narrowed to the run that got the settings; its id comes from the variables, as this hook isn't
  // bound to one run.
  update: (cache, _body, { runId }) => cache.refresh(['runs', runId], 'runs'),
  failureInLog: 'error adding camera settings',
});

export function useAddCameraImageSettingsToRunMutation(
  documentationState: DocumentationState,
  runId: string,
) {
  // Here the run is fixed when the hook is called, and the variables are the settings alone. A
  // screen that deals with two runs needs the hook twice.
  return useDocumentedWrite(
    {
      fire: 'addCameraImageSettingsToRun',
      documents: 'create_camera_image_settings',
      send: (host, settings: CameraImageSettings, notes) =>
        addCameraImageSettingsToRun(host, runId, settings, notes),
      update: cache => cache.refresh(['runs', runId], 'runs'),
      failureInLog: 'error adding camera image settings',
    },
    documentationState,
  );
}

export function useCreateCapturePreviewImageToRunMutation(
  documentationState: DocumentationState,
  runId: string,
) {
  return useDocumentedWrite(
    {
      await: 'createCapturePreviewImageToRun',
      documents: 'capture_preview_image',
      send: (host, { settings }: { settings: CameraImageSettings }, notes) =>
        createCapturePreviewImageToRun(host, runId, settings, notes),
      // Only the preview image is read again, since taking a picture leaves the rest of the run's
      // data as it was.
      update: cache => cache.refresh(['runs', runId, 'camera', 'capturePreviewImage'], 'runs'),
      failureInLog: 'error capturing preview image on run',
    },
    documentationState,
  );
}

export function useUpdateErrorRecoveryPolicyMutation(
  runId: string,
  documentationState: DocumentationState,
  options?: WriteOptions<readonly RecoveryRule[], unknown>,
) {
  // Has no `update`, so nothing is read again afterwards. The key contains the run's id, which
  // keeps the writes for different runs apart.
  return useDocumentedWrite(
    {
      fire: 'updateErrorRecoveryPolicy',
      documents: 'update_error_recovery_policy',
      key: ['runs', runId, 'errorRecoveryPolicy'],
      send: (host, rules: readonly RecoveryRule[], notes) =>
        updateErrorRecoveryPolicy(host, runId, rules, notes),
    },
    documentationState,
    options,
  );
}
