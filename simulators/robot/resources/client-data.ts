import { found } from '../http/replies.ts';
import { data, type Routes, routes } from '../http/routes.ts';
import type { Robot } from '../robot.ts';

/** What the robot's clients want each other to know. */
export function clientDataRoutes({ notices }: Robot): Routes {
  const values = new Map<string, unknown>();
  return routes({
    'GET /clientData/:key': ({ params: { key } }) => ({ data: found(values.get(key), `client data ${key}`) }),
    'PUT /clientData/:key': request => {
      const { key } = request.params;
      values.set(key, data(request));
      notices.notify(`robot-server/clientData/${key}`);
      return { data: values.get(key) };
    },
    'DELETE /clientData/:key': ({ params: { key } }) => {
      values.delete(key);
      notices.notify(`robot-server/clientData/${key}`);
    },
  });
}
