/*
 * Tells whether a firmware update of an instrument is under way, by polling its subsystem while
 * `isFollowed` is set. The flag outlives the instrument's own complaint, so the card doesn't
 * change back too early.
 */
import { useEffect, useState } from 'react';
import type { Instrument } from '#contract/robot-api/hardware.ts';
import { useCurrentSubsystemUpdateQuery } from '#core/data/hardware-queries.ts';

const FIRMWARE_POLL_MS = 5000;

/** Follows the update from when the instrument asks for firmware until shortly after it has got that. */
export function useIsFirmwareUpdating(instrument: Instrument | null): boolean {
  const needsFirmware = instrument?.ok === false;
  const [isFollowed, setIsFollowed] = useState(needsFirmware);
  const { data } = useCurrentSubsystemUpdateQuery(instrument?.subsystem ?? null, {
    enabled: isFollowed,
    refetchInterval: FIRMWARE_POLL_MS,
  });
  const isDone = data?.data.updateStatus === 'done';

  // Once the instrument is ok and the status is "done", following ends after 5000 ms. A new need
  // for firmware clears that timer.
  useEffect(() => {
    if (needsFirmware) return setIsFollowed(true);
    if (!isDone) return;
    const timer = setTimeout(() => setIsFollowed(false), FIRMWARE_POLL_MS);
    return () => clearTimeout(timer);
  }, [needsFirmware, isDone]);
  // Needing firmware isn't enough: without update data nothing is running yet.
  return isFollowed && data != null;
}
