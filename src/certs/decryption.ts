import { createDecipheriv, createHmac, pbkdf2, timingSafeEqual } from 'node:crypto';
import { promisify } from 'node:util';
import { createLogger } from '../log/logger.ts';

const log = createLogger('certs');
const deriveKey = promisify(pbkdf2);

const TEN_YEARS_S = 315_360_000;
/** Robots make a token for each request, so an old one was recorded by somebody. */
const CERT_DECRYPTION_TTL_RECENT_S = 60;
/** A robot whose clock was never set is years off, and must be trusted before anybody can set it. */
const CERT_DECRYPTION_TTL_NOT_RECENT_S = TEN_YEARS_S;
const CERT_DECRYPTION_FORWARD_CLOCK_SKEW_NEAR_S = 86_400;
const CERT_DECRYPTION_FORWARD_CLOCK_SKEW_FAR_S = TEN_YEARS_S;

/** The robot chooses how long the key takes to derive. This many rounds keep a processor busy for some seconds. */
const MOST_ITERATIONS = 5_000_000;

const FERNET_VERSION = 0x80;
const TIME_AT = 1;
const VECTOR_AT = 9;
const CONTENT_AT = 25;
const SIGNATURE_LENGTH = 32;

/** Unlocks what a robot has locked with the key on its screen. Whatever is wrong, only the log tells it. */
export async function decryptFromQMDetails(
  password: string,
  salt: string,
  iterations: number,
  token: string,
): Promise<Buffer> {
  try {
    return await doDecrypt(password, salt, iterations, token);
  } catch (error) {
    log.info(`Failed to decrypt: ${(error as Error).message} `);
    throw new Error('Incorrect password');
  }
}

/** The token is a Fernet token; salt and token are base64url text. */
async function doDecrypt(password: string, salt: string, iterations: number, token: string): Promise<Buffer> {
  if (iterations > MOST_ITERATIONS) throw new Error(`${iterations} iterations are too many`);
  const key = await deriveKey(password, Buffer.from(salt, 'base64url'), iterations, 32, 'sha256');
  const [signingKey, encryptionKey] = [key.subarray(0, 16), key.subarray(16)];
  const bytes = Buffer.from(token, 'base64url');
  if (bytes[0] !== FERNET_VERSION) throw new Error('Bad encryption version');
  checkTime(Number(bytes.readBigUInt64BE(TIME_AT)));

  const [signed, signature] = [bytes.subarray(0, -SIGNATURE_LENGTH), bytes.subarray(-SIGNATURE_LENGTH)];
  const expected = createHmac('sha256', signingKey).update(signed).digest();
  if (signature.length !== SIGNATURE_LENGTH || !timingSafeEqual(signature, expected)) {
    throw new Error('Verification failed');
  }
  const decipher = createDecipheriv('aes-128-cbc', encryptionKey, signed.subarray(VECTOR_AT, CONTENT_AT));
  return Buffer.concat([decipher.update(signed.subarray(CONTENT_AT)), decipher.final()]);
}

function checkTime(seconds: number): void {
  if (seconds > Number.MAX_SAFE_INTEGER / 1000) throw new Error('Time too far in the future');
  const age = (Date.now() - seconds * 1000) / 1000;
  if (age > CERT_DECRYPTION_TTL_RECENT_S && age < CERT_DECRYPTION_TTL_NOT_RECENT_S) {
    throw new Error('Encrypted certificate is too old');
  }
  if (age < -CERT_DECRYPTION_FORWARD_CLOCK_SKEW_NEAR_S && age > -CERT_DECRYPTION_FORWARD_CLOCK_SKEW_FAR_S) {
    throw new Error('Encrypted certificate is from the future');
  }
}
