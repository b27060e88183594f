/*
 * Lets clients store, read and remove a value under a key of their choice; reading a key that has
 * none is refused.
 */
import { found } from '../http/replies.ts';
import { data, type Routes, routes } from '../http/routes.ts';
import type { Robot } from '../robot.ts';

export function clientDataRoutes({ clientData }: Robot): Routes {
  return routes({
    'GET /clientData/:key': ({ params: { key } }) => ({
      data: found(clientData.get(key), `client data ${key}`),
    }),
    'PUT /clientData/:key': request => {
      const { key } = request.params;
      clientData.set(key, data(request));
      // Answers with what the store now holds, not with the request's body.
      return { data: clientData.get(key) };
    },
    'DELETE /clientData/:key': ({ params: { key } }) => clientData.remove(key),
  });
}
