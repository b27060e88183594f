import { lookup, Resolver } from 'node:dns';
import http from 'node:http';
import https from 'node:https';
import type { LookupFunction } from 'node:net';
import type * as Electron from 'electron';

/** As much as a program needs that asks for addresses of its own: Node.js' requests have the same form. */
export const net = {
  request(options: http.RequestOptions): http.ClientRequest {
    return (options.protocol === 'http:' ? http : https).request({ lookup: lookupLikeBrowser, ...options });
  },
};

/** The browser gives up on a silent name server when the program ends. Node.js' own look-up would hold up the end. */
const lookupLikeBrowser: LookupFunction = (hostname, options, callback) => {
  new Resolver({ timeout: 5_000, tries: 1 }).resolve4(hostname, error => {
    const isSilent = error?.code === 'ETIMEOUT' || error?.code === 'ECONNREFUSED';
    if (isSilent) callback(error, []);
    else lookup(hostname, options, callback);
  });
};

/** Requests share no cookies and no cache, whatever session they name. */
export const session = { fromPartition: () => ({}) as Electron.Session };
