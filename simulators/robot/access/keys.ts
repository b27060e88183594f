import { createHash, randomBytes } from 'node:crypto';
import type { CaCertPassword } from '#contract/robot-api/access.ts';
import type { Authority } from './certificates.ts';

const SECONDS_OF_PASSWORD = 300;
const LETTERS = 'abcdefghjkpqstwxyz';

/** The certificates with which the robot proves who it is, and the passwords that its screen shows. */
export interface Keys {
  authority(): Promise<Authority>;
  /** The authority that the robot will change to one day. */
  nextAuthority(): Promise<Authority>;
  /** The password of now and, with -1, the one before it. */
  password(offset?: number): CaCertPassword;
}

export function createKeys(robotName: string): Keys {
  const secret = randomBytes(16);

  function once(name: string): () => Promise<Authority> {
    let authority: Promise<Authority> | null = null;
    return () => {
      // Loaded only when someone asks for it: it takes long.
      authority ??= import('./certificates.ts').then(({ createAuthority }) => createAuthority(name));
      return authority;
    };
  }

  return {
    authority: once(robotName),
    nextAuthority: once(`${robotName} next`),
    password(offset = 0) {
      const period = Math.floor(Date.now() / 1000 / SECONDS_OF_PASSWORD) + offset;
      const bytes = createHash('sha256').update(secret).update(String(period)).digest().subarray(0, 9);
      const letters = [...bytes].map(byte => LETTERS[byte % LETTERS.length]).join('');
      const toTime = (number: number) => new Date(number * SECONDS_OF_PASSWORD * 1000).toISOString();
      return {
        password: letters.replace(/(...)(?=.)/g, '$1-'),
        valid_from_utc: toTime(period),
        valid_until_utc: toTime(period + 1),
      };
    },
  };
}
