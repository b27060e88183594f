/*
 * Lists, reads, downloads and removes the periods of the audit log, and lets clients write a
 * message into it. A download carries the period's deletion key in a header if there is one, and
 * the delete request hands the key from its query to the log.
 */
import { createHash } from 'node:crypto';
import { strToU8, zipSync } from 'fflate';
import type { LogPeriodsBody } from '#contract/robot-api/access.ts';
import { created, Reply } from '../http/replies.ts';
import { data, type Routes, routes } from '../http/routes.ts';
import type { Robot } from '../robot.ts';

export function auditLogRoutes({ access: { auditLog } }: Robot): Routes {
  return routes({
    'GET /audit/external/logPeriods': (): LogPeriodsBody => {
      const periods = auditLog.periods();
      return { data: periods, meta: { totalLength: periods.length } };
    },
    'GET /audit/external/logPeriods/:id': ({ params }) => ({ data: auditLog.read(params.id).period }),
    'GET /audit/external/logPeriods/:id/download': ({ params }) => {
      const { period, entries, deletionKey } = auditLog.read(params.id);
      // The fields of the period and its entries end up side by side in one object.
      const content = JSON.stringify({ ...period, entries }, null, 2);
      const archive = zipSync({ 'audit-log.json': strToU8(content) });
      // The digest covers the bytes of the zip archive as they are sent, not the JSON inside. The
      // header wants it in base64 between colons.
      const digest = createHash('sha256').update(archive).digest('base64');
      return new Reply(200, archive, {
        'content-type': 'application/zip',
        'content-digest': `sha-256=:${digest}:`,
        ...(deletionKey != null && { 'quillmark-log-period-deletion-key': deletionKey }),
      });
    },
    'DELETE /audit/external/logPeriods/:id': ({ params, query }) =>
      auditLog.remove(params.id, query.get('deletionKey')),
    'POST /audit/external/logMessage': request => {
      const { action, message } = data<{ action: string; message: string }>(request);
      // A message from a request without a user is logged with null as its username.
      auditLog.write({ username: request.user?.username ?? null, action, note: message });
      return created({});
    },
  });
}
