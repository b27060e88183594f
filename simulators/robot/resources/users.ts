/*
 * Serves logins and user accounts over HTTP. The account store keeps who exists and the login
 * store keeps who is logged in, and these routes keep the two in step: what locks, removes or
 * resets an account also ends its logins, and a new username is carried over to them. Users change
 * themselves through the "self" routes, which take the user from the request, while the others
 * name the user in the path.
 */
import { type CreateUserRequest, OAUTH2_CLIENT_ID, type RobotUser } from '#contract/robot-api/access.ts';
import { created, Refusal, refuse } from '../http/replies.ts';
import { data, type RobotRequest, type Routes, routes } from '../http/routes.ts';
import type { Robot } from '../robot.ts';

export function userRoutes({ access: { accounts, logins } }: Robot): Routes {
  // Narrowed to the user alone, since nothing else of the request matters here.
  const getSelf = ({ user }: Pick<RobotRequest, 'user'>): RobotUser =>
    user ?? refuse(401, 'NotAuthenticated', 'Log in first.');

  function change(username: string, changes: Partial<RobotUser> & { password?: string }) {
    const user = accounts.change(username, changes);
    // Has to come before the logins are ended, because those are then looked up by the new name.
    if (changes.username != null) logins.rename(username, changes.username);
    if (user.locked) logins.end(user.username);
    return { data: user };
  }

  return routes({
    'POST /auth/oauth2/token': ({ bytes }) => {
      // The body is form-encoded, not JSON. Of a field sent twice, the last value counts.
      const fields = Object.fromEntries(new URLSearchParams(bytes.toString()));
      if (fields.client_id !== OAUTH2_CLIENT_ID) {
        throw new Refusal(401, 'Unknown client', { error: 'invalid_client' });
      }
      // Any other grant type is handled as a login with username and password.
      if (fields.grant_type === 'refresh_token') return logins.refresh(fields.refresh_token ?? '');
      return logins.start(accounts.logIn(fields.username ?? '', fields.password ?? '').username);
    },
    'GET /auth/users': () => ({ data: accounts.list() }),
    'POST /auth/users': request => {
      const { user, temporaryPassword } = accounts.create(
        data<CreateUserRequest>(request, { username: 'text', fullName: 'text', accountType: 'text' }),
      );
      return created({ data: { ...user, temporaryPassword } });
    },
    'GET /auth/users/self': request => ({ data: getSelf(request) }),
    'PATCH /auth/users/self': request => {
      type OwnChanges = Pick<Partial<RobotUser>, 'username' | 'fullName'> & { password?: string };
      const changes = data<OwnChanges>(request);
      // The type above vanishes at run time, so the keys are checked here. For example, a body
      // with "locked" is refused with 403, and nothing of it is applied, not even a permitted
      // "fullName" beside it.
      const foreign = Object.keys(changes).find(key => !['username', 'fullName', 'password'].includes(key));
      if (foreign != null) refuse(403, 'NotYourOwnToChange', `Only an administrator changes ${foreign}.`);
      return change(getSelf(request).username, changes);
    },
    'POST /auth/users/self/validatePassword': request => {
      const { password } = data<{ password: string }>(request, { password: 'text' });
      accounts.checkNewPassword(getSelf(request).username, password);
    },
    'PATCH /auth/users/byUsername/:username': request =>
      change(request.params.username, data<Partial<RobotUser>>(request)),
    'DELETE /auth/users/byUsername/:username': ({ params: { username } }) => {
      accounts.remove(username);
      // Without this, the tokens of a removed user would stay in the login store.
      logins.end(username);
    },
    'POST /auth/users/byUsername/:username/resetPassword': ({ params: { username } }) => {
      const temporaryPassword = accounts.resetPassword(username);
      logins.end(username);
      return { data: { temporaryPassword } };
    },
    'GET /auth/users/byUsername/:username/loginStatus': ({ params: { username } }) => ({
      data: { reason: accounts.find(username)?.passwordResetReason ?? null },
    }),
  });
}
