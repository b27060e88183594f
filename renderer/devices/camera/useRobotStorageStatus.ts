/*
 * Turns the disk figures in the robot's health answer into two low-storage flags and two rounded
 * sizes.
 */
import { useHealth } from '#core/data/system-queries.ts';

export const CAMERA_IMAGE_STORAGE_LIMIT_MB = 2048;
export const CAMERA_MIN_SYSTEM_AVAILABLE_MB = 250;
/** Both warnings come this much early. */
export const STORAGE_WARNING_MARGIN_MB = 100;

export interface RobotStorageStatus {
  isLoading: boolean;
  isImageStorageLow: boolean | null;
  isSystemStorageLow: boolean | null;
  imageDirSizeMb: number | null;
  robotDiskAvailableMb: number | null;
}

const UNKNOWN: Omit<RobotStorageStatus, 'isLoading'> = {
  isImageStorageLow: null,
  isSystemStorageLow: null,
  imageDirSizeMb: null,
  robotDiskAvailableMb: null,
};

/** How much room the page's robot has for pictures. */
export function useRobotStorageStatus(): RobotStorageStatus {
  const health = useHealth();
  // No health answer yet: the flags are null here, not false, so callers can tell unknown from
  // enough room.
  if (health === undefined) return { isLoading: true, ...UNKNOWN };
  // Older software doesn't tell: there is nothing to warn of, then.
  const { imagesDirectorySizeMb = null, systemAvailableMb = null } = health.disk_details ?? {};
  // True from 350 MB (250 + 100) downwards; an untold size gives false.
  const isSystemStorageLow =
    systemAvailableMb !== null &&
    systemAvailableMb <= CAMERA_MIN_SYSTEM_AVAILABLE_MB + STORAGE_WARNING_MARGIN_MB;
  // True from 1948 MB (2048 - 100) upwards.
  const hasManyImages =
    imagesDirectorySizeMb !== null &&
    imagesDirectorySizeMb >= CAMERA_IMAGE_STORAGE_LIMIT_MB - STORAGE_WARNING_MARGIN_MB;
  // Little system space also counts as low image storage, however few pictures there are.
  return {
    isLoading: false,
    isImageStorageLow: hasManyImages || isSystemStorageLow,
    isSystemStorageLow,
    imageDirSizeMb: round(imagesDirectorySizeMb),
    robotDiskAvailableMb: round(systemAvailableMb),
  };
}

/**
 * Two decimals: 1948.126 becomes 1948.13.
 */
function round(size: number | null): number | null {
  return size === null ? null : Math.round(size * 100) / 100;
}
