import { useEffect, useEffectEvent } from 'react';
import { CLIENT_DATA_KEYS } from '#contract/robot-api/system.ts';
import type { KeyDisplayRequests } from '#core/access/account-hooks.ts';
import { useReadModifyWriteClientDataMutation } from '#core/data/system-writes.ts';
import { WITHOUT_LOGIN } from './without-login.ts';

/** Asks the robot to show its encryption key. It does so as long as anybody's request stands. */
export function useEncryptionKeyDisplayRequests() {
  const mutation = useReadModifyWriteClientDataMutation<KeyDisplayRequests>(
    CLIENT_DATA_KEYS.ENCRYPTION_KEYS,
    undefined,
    WITHOUT_LOGIN,
  );
  const { readModifyWriteClientData } = mutation;

  return {
    ...mutation,

    /** Returns what takes the request back. */
    requestKeyDisplay(): string {
      const nonce = crypto.randomUUID();
      readModifyWriteClientData(stored => ({
        keyDisplayRequestedNonces: { ...stored?.keyDisplayRequestedNonces, [nonce]: true },
      }));
      return nonce;
    },

    clearKeyDisplay(nonce: string): void {
      readModifyWriteClientData(stored => {
        const { [nonce]: _, ...others } = stored?.keyDisplayRequestedNonces ?? {};
        return { keyDisplayRequestedNonces: others };
      });
    },

    /** Takes back everybody's requests. */
    clearClientData(): void {
      readModifyWriteClientData(() => ({ keyDisplayRequestedNonces: {} }));
    },
  };
}

/** Has the robot show its encryption key for as long as the component is there. */
export function useEncryptionKeyOnRobot(): void {
  const requests = useEncryptionKeyDisplayRequests();
  const requestKeyDisplay = useEffectEvent(requests.requestKeyDisplay);
  const clearKeyDisplay = useEffectEvent(requests.clearKeyDisplay);
  useEffect(() => {
    const nonce = requestKeyDisplay();
    return () => clearKeyDisplay(nonce);
  }, []);
}
