import http from 'node:http';
import https from 'node:https';

/**
 * Each request gets a connection of its own, which the robot is asked to keep. So a robot that turns down an upload
 * doesn't hang up before its answer is read.
 */
export function createPatientAgent(tls?: https.AgentOptions): http.Agent {
  const agent = tls ? new https.Agent({ ...tls, keepAlive: true }) : new http.Agent({ keepAlive: true });
  agent.keepSocketAlive = () => false;
  // Where the robot hangs up all the same, the connection fails after its request has ended. Nobody would catch that.
  agent.on('free', socket => socket.on('error', () => undefined));
  return agent;
}
