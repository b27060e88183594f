import { useEffect, useEffectEvent, useRef, useState } from 'react';
import {
  type RecoveryIntent,
  useErrorRecoveryClientData,
  useUpdateErrorRecoveryClientData,
} from '#core/data/shared-client-data.ts';
import { useIsOnShow } from '#core/data/useIsOnShow.ts';
import { getConfig } from '#core/selectors/config.ts';
import { useAppSelector } from '#core/store/hooks.ts';

const RECOVERY_CLIENT_DATA_POLL_MS = 5000;

export interface RecoveryActiveUser {
  /** What this client is leading. Null: it isn't in the wizard. */
  ownIntent: RecoveryIntent | null;
  /** What another client is leading, which keeps this one out. */
  foreignIntent: RecoveryIntent | null;
  enterWizard: (intent: RecoveryIntent) => void;
  leaveWizard: () => void;
  /** The same, but only for a user who has come to cancel the run and thought better of it. */
  leaveIfCanceling: () => void;
  /** Whether this client leads, as far as it knows. */
  isLeading: () => boolean;
  /** The same, after a look at what the robot says now. */
  isStillLeading: () => Promise<boolean>;
  /** Whether nobody leads, after such a look: a page that has just opened doesn't know of them yet. */
  isNobodyLeading: () => Promise<boolean>;
  /** Sends the other client back to the beginning, so that either may lead. */
  endForeignRecovery: () => void;
}

/**
 * Of all clients of a robot, one leads its recovery. They agree on that by an entry that the robot keeps: whoever finds
 * another's name there, or their own gone, steps back.
 */
export function useRecoveryActiveUser(): RecoveryActiveUser {
  const [ownIntent, setOwnIntent] = useState<RecoveryIntent | null>(null);
  const ownUserId = useAppSelector(state => getConfig(state)?.userInfo.userId ?? null);
  const { userId, intent, readAgain } = useErrorRecoveryClientData({
    refetchInterval: RECOVERY_CLIENT_DATA_POLL_MS,
  });
  const { updateWithIntent, clearClientData } = useUpdateErrorRecoveryClientData();
  /** An empty entry may still be the one from before this client wrote its name there. */
  const hasSeenOwnName = useRef(false);
  const latestIntent = useRef(ownIntent);
  const isOnShow = useIsOnShow();
  const isLeading = () => isOnShow() && latestIntent.current !== null;
  const isLost = (name: string | null) => (name === null ? hasSeenOwnName.current : name !== ownUserId);

  function rememberIntent(newIntent: RecoveryIntent | null): void {
    latestIntent.current = newIntent;
    setOwnIntent(newIntent);
  }

  function changeIntent(newIntent: RecoveryIntent | null): void {
    if (newIntent !== null) updateWithIntent(newIntent);
    else if (latestIntent.current !== null) clearClientData();
    rememberIntent(newIntent);
  }

  const checkEntry = useEffectEvent(() => {
    const isOwnName = userId !== null && userId === ownUserId;
    if (ownIntent !== null) {
      if (isOwnName) hasSeenOwnName.current = true;
      // The entry is the new leader's: without it they would have to step back as well.
      else if (isLost(userId)) rememberIntent(null);
    } else if (isOwnName) {
      // Left behind by an application that was closed in the wizard.
      clearClientData();
    }
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: looks at each new name once
  useEffect(() => checkEntry(), [userId]);

  const clearEntry = useEffectEvent(clearClientData);
  useEffect(
    () => () => {
      if (latestIntent.current !== null) clearEntry();
    },
    [],
  );

  return {
    ownIntent,
    foreignIntent: userId === null || userId === ownUserId ? null : (intent ?? 'recovering'),
    enterWizard: newIntent => {
      hasSeenOwnName.current = false;
      changeIntent(newIntent);
    },
    leaveWizard: () => changeIntent(null),
    leaveIfCanceling: () => {
      if (latestIntent.current === 'canceling') changeIntent(null);
    },
    isLeading,
    isStillLeading: async () => isLeading() && !isLost((await readAgain()).userId) && isLeading(),
    isNobodyLeading: async () => {
      const { userId: leader } = await readAgain();
      return latestIntent.current === null && (leader === null || leader === ownUserId);
    },
    endForeignRecovery: clearClientData,
  };
}
