/*
 * Creates, lists, changes and removes protocol runs and passes actions on to them. Creating one is
 * the longest path: the protocol is found, its values are checked, its reading is started, the run
 * is made with the outcome, and the chosen data files note the run's id. Handlers for a single run
 * fetch it with getRun(), and those that answer with its description make their change first, so
 * that the answer shows the new state.
 */
import { randomUUID } from 'node:crypto';
import { setImmediate as nextTurn } from 'node:timers/promises';
import type {
  CreateRunData,
  ErrorRecoveryPolicy,
  RobotRun,
  RunActionType,
  RunCurrentState,
  RunLabwareOffset,
  RunLabwareOffsetCreateData,
  RunsBody,
} from '#contract/robot-api/runs.ts';
import { getPipetteNameSpecs } from '#definitions/pipettes/names.ts';
import { getNozzleLayout } from '../commands/nozzles.ts';
import type { Session } from '../commands/session.ts';
import { created, found, Refusal, refuse } from '../http/replies.ts';
import { data, type Routes, routes } from '../http/routes.ts';
import type { Robot } from '../robot.ts';

/** What clients may change of a run. */
const SIGN_SCOPE = 'runs:sign';
/**
 * Both fields are optional, so a request may make one change and leave the other alone.
 */
type RunChange = Pick<Partial<RobotRun>, 'current' | 'signedBy'>;

export function runRoutes({ runs, protocols, dataFiles, hardware, access }: Robot): Routes {
  const getRun = (id: string) => found(runs.get(id), `run ${id}`);

  return routes({
    'GET /runs': ({ query }): RunsBody => {
      // A page is taken from the end of the list: a pageLength of 3 with 10 runs gives the last
      // three. If it is longer than the list, max() stops the start at 0 and all runs are given.
      const length = query.get('pageLength');
      const all = runs.list().map(run => run.describe());
      const current = runs.current();
      return {
        data: length == null ? all : all.slice(Math.max(0, all.length - Number(length))),
        links: current == null ? {} : { current: { href: `/runs/${current.id}` } },
      };
    },
    'POST /runs': async request => {
      const {
        protocolId = null,
        labwareOffsets = [],
        ...choices
      } = data<CreateRunData>(request, { labwareOffsets: 'list?' });
      const protocol = protocolId == null ? null : found(protocols.get(protocolId), `protocol ${protocolId}`);
      // Awaited before the run is made, so that values that fail the check leave no run behind.
      if (protocol != null) await protocols.checkValues(protocol, choices);
      // Not awaited here, as reading may take longer than the client should wait; the run gets the
      // outcome as it is. Without a protocol it is null.
      const outcome = protocol && protocols.read(protocol, choices);
      const run = runs.create({ protocolId, outcome, labwareOffsets: labwareOffsets.map(toOffset) });
      // What is known of the protocol already belongs to the answer; the rest follows.
      await Promise.race([outcome, nextTurn()]);
      // This has to follow the creation, which gives the run its id. An id without a stored file
      // is passed over.
      for (const id of Object.values(choices.runTimeParameterFiles ?? {}))
        dataFiles.get(id)?.runIds.push(run.id);
      return created({ data: run.describe() });
    },
    'GET /runs/:runId': ({ params }) => ({ data: getRun(params.runId).describe() }),
    'PATCH /runs/:runId': request => {
      const run = getRun(request.params.runId);
      const change = data<RunChange>(request);
      // Signing takes an administrator only when access control is on and its settings ask for
      // one. A change without signedBy is not held up by this.
      const needsAdmin = access.isOn && access.authSettings.requireAdminCredsForSignoffProtocol;
      if (change.signedBy != null && needsAdmin && request.user?.accountType !== 'admin') {
        // Thrown directly instead of through refuse(), so that the answer can also name the scope
        // that is needed.
        throw new Refusal(403, 'Only an administrator signs.', { requiredScopes: [SIGN_SCOPE] });
      }
      runs.update(run, change);
      return { data: run.describe() };
    },
    'DELETE /runs/:runId': ({ params }) => runs.remove(getRun(params.runId)),
    'GET /runs/:runId/actions': () => refuse(405, 'MethodNotAllowed', 'Actions can only be added.'),
    'POST /runs/:runId/actions': request => {
      const run = getRun(request.params.runId);
      // Being current is checked before the body is read, so an older run refuses whatever the
      // action.
      if (!run.details.current) refuse(409, 'RunStopped', 'Another run has taken its place.');
      run.act(data<{ actionType: RunActionType }>(request, { actionType: 'text' }).actionType);
      // Relies on act() having put the new action at the end of the list by the time it returns.
      return created({ data: run.describe().actions.at(-1) });
    },
    'POST /runs/:runId/labware_offsets': request => {
      const run = getRun(request.params.runId);
      const offset = toOffset(data<RunLabwareOffsetCreateData>(request));
      // Builds a new list instead of pushing to the old one, so that the change goes through
      // runs.update() like other changes of a run.
      runs.update(run, { labwareOffsets: [...run.details.labwareOffsets, offset] });
      return created({ data: offset });
    },
    'GET /runs/:runId/errorRecoveryPolicy': ({ params }) => ({ data: getRun(params.runId).policy }),
    'PUT /runs/:runId/errorRecoveryPolicy': request => {
      const { policy } = getRun(request.params.runId);
      // Only the rules are replaced, as a whole and in the run's own policy object; its other
      // fields stay as they were.
      policy.policyRules = data<ErrorRecoveryPolicy>(request, { policyRules: 'list' }).policyRules;
      return { data: policy };
    },
    'GET /runs/:runId/currentState': ({ params }) => {
      const run = getRun(params.runId);
      // The gripper belongs to the robot and not to a run, so what it holds is told only for the
      // current run; for others the state is null.
      const { heldLabware } = hardware.gripper;
      return {
        data: {
          ...describeState(run.session),
          placeLabwareState: run === runs.current() ? heldLabware : null,
        },
      };
    },
    'GET /runs/:runId/loaded_labware_definitions': ({ params }) => ({
      data: [...getRun(params.runId).session.definitions.values()],
    }),
  });
}

/**
 * The id and the time come after the spread, so fields of the same name sent by a client can't
 * replace them.
 */
function toOffset(offset: RunLabwareOffsetCreateData): RunLabwareOffset {
  return { ...offset, id: randomUUID(), createdAt: new Date().toISOString() };
}

function describeState({ pipettes, tips, nozzles, stackers }: Session): RunCurrentState {
  // Builds an object with one entry for each loaded pipette, under the pipette's id.
  const byPipette = <Value>(describe: (id: string, pipetteName: string) => Value) =>
    Object.fromEntries(pipettes.map(({ id, pipetteName }) => [id, describe(id, pipetteName)]));
  // A layout set during the session wins. Otherwise it follows from the number of channels, and a
  // pipette name without specs counts as having one channel.
  return {
    activeNozzleLayouts: byPipette(
      (id, name) => nozzles.get(id) ?? getNozzleLayout(getPipetteNameSpecs(name)?.channels ?? 1),
    ),
    tipStates: byPipette(id => ({ hasTip: tips.has(id) })),
    zevoStackerStates: Object.fromEntries(stackers),
  };
}
