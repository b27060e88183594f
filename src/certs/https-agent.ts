import type { Agent } from 'node:http';
import { createPatientAgent } from '../http/patient-agent.ts';
import { knownCertificates } from './store.ts';

/**
 * Carries requests to robots that prove themselves by one of the authorities known now, and by no other. Names
 * aren't compared, as robots are reached by addresses that change. Make one for each request or group of requests.
 */
export function createRobotHttpsAgent(): Agent {
  return createPatientAgent({
    ca: [...knownCertificates.values()].map(certificate => certificate.toString()),
    rejectUnauthorized: true,
    checkServerIdentity: () => undefined,
  });
}
