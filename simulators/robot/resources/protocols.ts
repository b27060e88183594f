/*
 * Takes in protocols, lists them, removes them and has them analyzed. Handlers for a single
 * protocol look it up with getProtocol(), and describe() joins it with the runs that refer to it;
 * those links also decide whether it may be removed. An analysis is started by one request and
 * read by later ones, and it has no document while it is going on.
 */
import type { ProtocolBody, ProtocolKind } from '#contract/robot-api/runs.ts';
import { describeFile } from '../data-files.ts';
import { created, found, refuse } from '../http/replies.ts';
import { data, form, jsonField, type Routes, routes } from '../http/routes.ts';
import type { Robot } from '../robot.ts';
import type { ParameterChoices, StoredProtocol } from '../runs/protocols.ts';

export function protocolRoutes({ protocols, runs, dataFiles }: Robot): Routes {
  const getProtocol = (id: string) => found(protocols.get(id), `protocol ${id}`);

  // The runs are searched anew on each call, so the links follow as runs come and go, and nothing
  // has to be kept in step.
  const describe = ({ resource }: StoredProtocol): ProtocolBody => ({
    data: resource,
    links: {
      referencingRuns: runs
        .list()
        .filter(run => run.describe().protocolId === resource.id)
        .map(({ id }) => ({ id, href: `/runs/${id}` })),
    },
  });

  return routes({
    'GET /protocols': () => ({ data: protocols.list().map(({ resource }) => resource) }),
    'GET /protocols/ids': () => ({ data: protocols.list().map(({ resource }) => resource.id) }),
    'POST /protocols': async request => {
      const fields = await form(request);
      // A form field may also be plain text, which has no name or text() to read, so only real
      // files go on.
      const files = fields.getAll('files').filter(field => field instanceof File);
      const protocol = await protocols.add({
        files: await Promise.all(files.map(async file => ({ name: file.name, text: await file.text() }))),
        key: fields.get('key') as string | null,
        kind: (fields.get('protocolKind') as ProtocolKind | null) ?? 'standard',
        runTimeParameterValues: jsonField(fields, 'runTimeParameterValues'),
        runTimeParameterFiles: jsonField(fields, 'runTimeParameterFiles'),
      });
      return created(describe(protocol));
    },
    'GET /protocols/:id': ({ params }) => describe(getProtocol(params.id)),
    'DELETE /protocols/:id': ({ params }) => {
      const { data: resource, links } = describe(getProtocol(params.id));
      // A run refers to its protocol by id, so removing the protocol first would leave that id
      // pointing at nothing.
      if (links?.referencingRuns.length) {
        refuse(409, 'ProtocolUsedByRun', 'Runs of this protocol are still on the robot.');
      }
      protocols.remove(resource.id);
    },
    'GET /protocols/:id/dataFiles': ({ params }) => {
      // Gathers the files chosen for all analyses of the protocol, not just for the latest.
      const ids = getProtocol(params.id).analyses.flatMap(({ choices }) =>
        Object.values(choices.runTimeParameterFiles ?? {}),
      );
      // Several analyses may use the same file, so ids are made unique first, and an id without a
      // stored file drops out. The ids a, b, a with b gone give just the file of a.
      const files = [...new Set(ids)].flatMap(id => dataFiles.get(id) ?? []);
      return { data: files.map(describeFile) };
    },
    'POST /protocols/:id/analyses': request => {
      const protocol = getProtocol(request.params.id);
      // The flag is split off so that only the parameter choices are compared with earlier
      // analyses and handed to a new one.
      const { forceReAnalyze, ...choices } = data<ParameterChoices & { forceReAnalyze?: boolean }>(request);
      // A missing document marks an analysis as pending. A protocol with no analysis at all is
      // refused here too, since at(-1) is then undefined.
      if (protocol.analyses.at(-1)?.document == null) {
        refuse(503, 'LastAnalysisPending', 'The last analysis is still going on.');
      }
      // Choices that were analyzed before are not analyzed again unless the client insists. The
      // answer lists the summaries in either case.
      if (forceReAnalyze || !protocols.isAnalyzed(protocol, choices)) protocols.analyze(protocol, choices);
      return created({ data: protocol.resource.analysisSummaries });
    },
    'GET /protocols/:id/analyses/:analysisId/asDocument': ({ params: { id, analysisId } }) => {
      const analysis = found(
        getProtocol(id).analyses.find(candidate => candidate.id === analysisId),
        `analysis ${analysisId}`,
      );
      return analysis.document ?? { id: analysisId, status: 'pending' };
    },
  });
}
