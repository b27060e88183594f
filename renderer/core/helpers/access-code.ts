import { ACCESS_CODE_KEY } from '../build-settings.ts';

const CODE_LENGTH = 4;

/**
 * The code that opens steps which only trained staff should take by accident; the robot never checks it. Each robot
 * has its own. Null where the build has no secret to make it from.
 */
export async function getAccessCode(
  purpose: 'factory-mode' | 'service',
  serialNumber: string,
  secret: string = ACCESS_CODE_KEY,
): Promise<string | null> {
  if (secret === '') return null;
  const encoder = new TextEncoder();
  const algorithm = { name: 'HMAC', hash: 'SHA-256' };
  const key = await crypto.subtle.importKey('raw', encoder.encode(secret), algorithm, false, ['sign']);
  const signature = await crypto.subtle.sign('HMAC', key, encoder.encode(`${purpose}:${serialNumber}`));
  const hex = [...new Uint8Array(signature)].map(byte => byte.toString(16).padStart(2, '0')).join('');
  return hex.slice(0, CODE_LENGTH);
}
