import http from 'node:http';
import https from 'node:https';
import type * as Electron from 'electron';

/** As much as a program needs that asks for addresses of its own: Node.js' requests have the same form. */
export const net = {
  request(options: http.RequestOptions): http.ClientRequest {
    return (options.protocol === 'http:' ? http : https).request(options);
  },
};

/** Requests share no cookies and no cache, whatever session they name. */
export const session = { fromPartition: () => ({}) as Electron.Session };
