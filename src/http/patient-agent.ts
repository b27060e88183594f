import http from 'node:http';
import https from 'node:https';

/**
 * After so long a silence the system asks the robot whether it is still there, as one that has lost its power never ends
 * a connection. By default it asks after a second and gives up after ten, which a weak wireless network takes as well.
 */
const SILENCE_MS = 30_000;

/**
 * Each request gets a connection of its own, which the robot is asked to keep. So a robot that turns down an upload
 * doesn't hang up before its answer is read.
 */
export function createPatientAgent(tls?: https.AgentOptions): http.Agent {
  const options = { keepAlive: true, keepAliveMsecs: SILENCE_MS };
  const agent = tls ? new https.Agent({ ...tls, ...options }) : new http.Agent(options);
  agent.keepSocketAlive = () => false;
  // Where the robot hangs up all the same, the connection fails after its request has ended. Nobody would catch that.
  agent.on('free', socket => socket.on('error', () => undefined));
  return agent;
}
