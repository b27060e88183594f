/*
 * Lets a client open a maintenance run, send it commands and labware definitions, and end it. Only
 * the current maintenance run can be reached, and requests that name a run go through getRun(),
 * which compares the id. Commands and added definitions work on the same session, the one that
 * belongs to that run.
 */
import { REFUSAL_IDS } from '#contract/robot-api/refusals.ts';
import type { LegacyLabwareOffset } from '#contract/robot-api/runs.ts';
import type { LabwareDefinition } from '#definitions/labware/types.ts';
import { addDefinition } from '../commands/session.ts';
import { created, found, refuse } from '../http/replies.ts';
import { data, type Routes, routes } from '../http/routes.ts';
import type { Robot } from '../robot.ts';
import type { Maintenance } from '../runs/maintenance.ts';
import { answerCommand, readCommand } from './command-requests.ts';

export function maintenanceRunRoutes({ hardware, maintenance, runs, settings }: Robot): Routes {
  // The id is compared with that of the current run alone, so the id of an earlier maintenance run
  // is answered like one that never existed.
  function getRun(id: string): Maintenance {
    const run = maintenance.current();
    return found(run?.record.id === id ? run : null, `maintenance run ${id}`);
  }

  return routes({
    'POST /maintenance_runs': request => {
      const current = runs.current();
      // A protocol run that is over or still idle does not stand in the way. In any other status,
      // a paused one included, it blocks the maintenance run.
      if (current != null && !current.isOver() && current.describe().status !== 'idle') {
        refuse(409, 'ProtocolRunIsActive', 'There is a protocol run going on.');
      }
      const { labwareOffsets = [] } = data<{ labwareOffsets?: LegacyLabwareOffset[] }>(request, {
        labwareOffsets: 'list?',
      });
      return created({ data: maintenance.create(labwareOffsets).record });
    },
    'GET /maintenance_runs/current_run': () => ({
      data: found(maintenance.current(), 'current maintenance run').record,
    }),
    'DELETE /maintenance_runs/:runId': ({ params }) => {
      // Called for its check alone: without it, a request with an outdated id would end whichever
      // maintenance run is current.
      getRun(params.runId);
      maintenance.end();
    },
    'POST /maintenance_runs/:runId/commands': request => {
      const { session, log } = getRun(request.params.runId);
      const { commandType, params, intent } = readCommand(request);
      // An open door counts only while the safety switch is turned on in the settings. Even then
      // the command is refused only if the client asked for it with requiresClosedDoor=true;
      // without that, the command goes ahead.
      const isDoorOpen = hardware.enclosure.value === 'open' && settings.isOn('enableDoorSafetySwitch');
      if (request.query.get('requiresClosedDoor') === 'true' && isDoorOpen) {
        refuse(409, REFUSAL_IDS.doorOpen, 'Close the door of the robot first.');
      }
      // The log gets a function instead of a result, so that the log decides when the hardware
      // starts to work.
      const perform = () => hardware.perform(commandType, params, session);
      return answerCommand(request, log.add({ commandType, params, intent }, perform));
    },
    'POST /maintenance_runs/:runId/labware_definitions': request => {
      const { session } = getRun(request.params.runId);
      const definitionUri = addDefinition(
        session,
        data<LabwareDefinition>(request, { parameters: 'record', wells: 'record' }),
      );
      return created({ data: { definitionUri } });
    },
  });
}
