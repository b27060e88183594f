import { lookup, Resolver } from 'node:dns';
import http from 'node:http';
import https from 'node:https';
import type { LookupFunction } from 'node:net';

const LONGEST_WAIT_MS = 5_000;

/**
 * Looks up a server on the internet. The system's own way holds a thread, and the process can't end before that has
 * given up on a name server that keeps silent, as those of closed networks do. So it is taken only once a name server
 * has shown that it answers.
 */
const lookupOutside: LookupFunction = (hostname, options, callback) => {
  const resolver = new Resolver({ timeout: LONGEST_WAIT_MS, tries: 1 });
  resolver.resolve4(hostname, error => {
    const isSilent = error?.code === 'ETIMEOUT' || error?.code === 'ECONNREFUSED';
    if (isSilent) callback(error, []);
    else lookup(hostname, options, callback);
  });
};

const agents = {
  'http:': new http.Agent({ lookup: lookupOutside }),
  'https:': new https.Agent({ lookup: lookupOutside }),
};

/** For requests to the maker's servers: they never hold up the end of the application. */
export function agentForOutside({ protocol }: URL): http.Agent {
  return protocol === 'http:' ? agents['http:'] : agents['https:'];
}
