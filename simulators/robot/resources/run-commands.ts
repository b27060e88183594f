/*
 * Gives out the commands and errors of a run in pages and passes new commands on to the run.
 * Command lists go through getPage(), which filters them and adds links, while errors go straight
 * to cutPage(). Each page is cut from the list as it is at that moment, so requests without a
 * cursor follow a growing run.
 */
import type {
  CommandsBody,
  CommandsLinks,
  PreSerializedCommandsBody,
  RunErrorsBody,
} from '#contract/robot-api/runs.ts';
import { found } from '../http/replies.ts';
import { type Routes, routes } from '../http/routes.ts';
import type { Robot } from '../robot.ts';
import type { Run } from '../runs/run.ts';
import { answerCommand, readCommand } from './command-requests.ts';

const USUAL_PAGE_LENGTH = 20;

export function runCommandRoutes({ runs }: Robot): Routes {
  const getRun = (id: string) => found(runs.get(id), `run ${id}`);

  return routes({
    'GET /runs/:runId/commands': ({ params, query }) => getPage(getRun(params.runId), query),
    'GET /runs/:runId/commandsAsPreSerializedList': ({ params, query }): PreSerializedCommandsBody => {
      // Only the commands become strings, one each; the links and the meta data stay plain JSON.
      const page = getPage(getRun(params.runId), query);
      return { ...page, data: page.data.map(command => JSON.stringify(command)) };
    },
    'POST /runs/:runId/commands': request => {
      const run = getRun(request.params.runId);
      const command = readCommand(request);
      // An intent sent by the client wins. Without one, a command that names a failed command is
      // taken as a fixit, and any other as setup.
      const intent = command.intent ?? (command.failedCommandId == null ? 'setup' : 'fixit');
      return answerCommand(request, run.send({ ...command, intent }));
    },
    'GET /runs/:runId/commands/:commandId': ({ params: { runId, commandId } }) => ({
      data: found(
        getRun(runId).commands.find(({ id }) => id === commandId),
        `command ${commandId}`,
      ),
    }),
    'GET /runs/:runId/commandErrors': ({ params, query }): RunErrorsBody => {
      // Commands without an error drop out before the cut, so cursor and totalLength count errors,
      // not commands.
      const errors = getRun(params.runId).commands.flatMap(({ error }) => error ?? []);
      return cutPage(errors, query);
    },
  });
}

function getPage(run: Run, query: URLSearchParams): CommandsBody {
  // Only the exact text "false" leaves the fixits out. They go before the page is cut, so the
  // cursor then counts in the shorter list, while the index in the links still counts all
  // commands.
  const withFixits = query.get('includeFixitCommands') !== 'false';
  const commands = withFixits ? run.commands : run.commands.filter(({ intent }) => intent !== 'fixit');
  return { ...cutPage(commands, query), links: getLinks(run) };
}

/** Without a cursor the newest elements. */
function cutPage<Element>(all: readonly Element[], query: URLSearchParams) {
  const length = Number(query.get('pageLength') ?? USUAL_PAGE_LENGTH);
  // With 50 elements and no query the cursor is 30 and the page holds 30 to 49. With 5 elements,
  // max() stops the cursor at 0 instead of -15, which slice() would count from the end. A cursor
  // past the end gives an empty page.
  const cursor = Number(query.get('cursor') ?? Math.max(0, all.length - length));
  return { data: all.slice(cursor, cursor + length), meta: { cursor, totalLength: all.length } };
}

function getLinks({ id: runId, commands, recoveringFrom }: Run): CommandsLinks {
  const link = (commandId: string) => ({
    href: `/runs/${runId}/commands/${commandId}`,
    meta: { runId, commandId, index: commands.findIndex(({ id }) => id === commandId) },
  });
  // Each link appears only if it has a target: a run without commands has no current one, and a
  // run that recovers from nothing has no failed one.
  const failed = recoveringFrom();
  const newest = commands.at(-1);
  return {
    ...(newest != null && { current: link(newest.id) }),
    ...(failed != null && { currentlyRecoveringFrom: link(failed) }),
  };
}
