/*
 * Simulates the robot's software update over HTTP. One session at a time lives in a variable
 * shared by the routes: it is begun, given a file, written in timed parts, committed, and then
 * takes effect at the next start of the power. Writing runs in the background after the upload is
 * answered, so clients follow it by polling the status route. Every holder of the session works on
 * the same mutable object, which is how the background work shows its stage and progress. Older
 * robots use the two wheel routes at the end instead, which need no session.
 */
import { randomUUID } from 'node:crypto';
import { strFromU8, unzipSync } from 'fflate';
import type { UpdateSessionStatus } from '#contract/robot-api/system.ts';
import { QM3_ROBOT_TYPE } from '#definitions/constants.ts';
import { created, refuseWithMessage } from '../http/replies.ts';
import { form, json, type Routes, routes } from '../http/routes.ts';
import type { Robot } from '../robot.ts';

const VERSION_FILE = 'VERSION.json';
const SECONDS_TO_WRITE = 10;

interface Session extends UpdateSessionStatus {
  token: string;
  restartsItself: boolean;
  version?: string;
}

/** Software updates of the whole robot. The newer robot finishes them by itself if it is asked to. */
export function updateSessionRoutes({ clock, identity, power }: Robot): Routes {
  let session: Session | null = null;
  // A session doesn't outlive the power: afterwards its token gets a 404, and a new session can
  // begin.
  power.state.watch(state => {
    if (state === 'off') session = null;
  });

  function getSession(token: string): Session {
    // With no session open the left side is undefined, which equals no token, so this case ends in
    // the 404 too.
    return session?.token === token
      ? session
      : refuseWithMessage(404, `There is no update session ${token}.`);
  }

  async function install(updating: Session, file: Uint8Array): Promise<void> {
    try {
      // A broken archive, a missing or malformed version file and a wrong robot type all land in
      // the catch below. The session then stays open in stage "error", and until it is canceled or
      // the power goes off, a new one is refused.
      updating.version = readVersion(file, identity.robotType);
    } catch (error) {
      Object.assign(updating, { stage: 'error', message: (error as Error).message });
      return;
    }
    Object.assign(updating, { stage: 'writing', message: 'Writing the new software' });
    for (let part = 1; part <= 10; part++) {
      // Ten parts of 10 / 10 = 1 second each: progress reads 0.1 after the first second and 1
      // after the tenth.
      await clock.wait(SECONDS_TO_WRITE / 10);
      // It was canceled, or the power went.
      if (session !== updating) return;
      // Compared by identity above, so that a session begun in the meantime doesn't keep this
      // older installation going.
      updating.progress = part / 10;
    }
    Object.assign(updating, { stage: 'done', message: 'The new software is written' });
    if (!updating.restartsItself) return;
    // Has to come before the restart, since it registers what the next start does.
    commit(updating);
    await power.restart();
  }

  function commit(updating: Session): void {
    Object.assign(updating, { stage: 'ready-for-restart', message: 'Restart to use the new software' });
    // Until that start the robot goes on reporting its old version.
    power.atNextStart(() => {
      identity.version = updating.version ?? identity.version;
    });
  }

  return routes({
    'POST /server/update/begin': request => {
      if (session != null) refuseWithMessage(409, 'Another update session is open.');
      const { auto_commit_and_restart: wanted } = json<{ auto_commit_and_restart?: boolean }>(request);
      session = {
        token: randomUUID(),
        restartsItself: wanted === true && identity.robotType === QM3_ROBOT_TYPE,
        stage: 'awaiting-file',
        message: 'Waiting for the file',
        progress: 0,
      };
      return created({ token: session.token, auto_commit_and_restart: session.restartsItself });
    },
    'POST /server/update/cancel': () => {
      session = null;
      return { message: 'The session is closed.' };
    },
    'GET /server/update/:token/status': ({ params }): UpdateSessionStatus => {
      const { stage, message, progress } = getSession(params.token);
      // Copies just these members, so that the token and the internal fields stay out of the
      // reply.
      return { stage, message, progress };
    },
    'POST /server/update/:token/file': async request => {
      const updating = getSession(request.params.token);
      if (updating.stage !== 'awaiting-file') refuseWithMessage(409, 'The session has its file already.');
      const fields = await form(request);
      const file = fields.get(identity.robotType === QM3_ROBOT_TYPE ? 'system-update.zip' : 'qm2-system.zip');
      // The stage is still "awaiting-file" here, so the client can send the form again.
      if (!(file instanceof File)) return refuseWithMessage(400, 'The form has no file for this robot.');
      // Not awaited, because the reply must go out before the writing, which takes 10 seconds.
      void install(updating, new Uint8Array(await file.arrayBuffer()));
      return created({ message: 'The file has arrived.' });
    },
    'POST /server/update/:token/commit': ({ params }) => {
      const updating = getSession(params.token);
      if (updating.stage !== 'done') refuseWithMessage(409, 'The software is not written yet.');
      commit(updating);
      return { message: updating.message };
    },

    // Robots that still have the first update server learn the new way like this.
    'POST /server/update': async request => takeWheel(await form(request)),
    'POST /server/update/bootstrap': async request => {
      // Refuses a form without a wheel before anything is planned for the next start.
      takeWheel(await form(request));
      power.atNextStart(() => {
        identity.hasUpdateSessions = true;
      });
      return { message: 'Restart to use the new update server.' };
    },
  });
}

function takeWheel(fields: FormData): { message: string } {
  if (!(fields.get('whl') instanceof File)) refuseWithMessage(400, 'The form has no wheel.');
  return { message: 'Installed' };
}

/** The version of the software in the file; throws when the robot can't use it. */
function readVersion(file: Uint8Array, robotType: string): string {
  // Unpacks this one entry and skips the rest of the archive.
  const { [VERSION_FILE]: content } = unzipSync(file, { filter: ({ name }) => name === VERSION_FILE });
  if (content == null) throw new Error(`${VERSION_FILE} not in archive`);
  const info = JSON.parse(strFromU8(content)) as Record<string, string>;
  // A file that names no robot type is accepted for either robot.
  if (info.robot_type != null && info.robot_type !== robotType) {
    throw new Error(`This software is for ${info.robot_type}, not for ${robotType}.`);
  }
  return info.quillmark_api_version ?? '';
}
