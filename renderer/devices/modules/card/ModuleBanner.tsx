import { type ReactElement, useState } from 'react';
import type { AttachedModule } from '#contract/robot-api/hardware.ts';
import { useCurrentSubsystemUpdatesQuery } from '#core/data/hardware-queries.ts';
import { useCurrentRunStatusFlags } from '#core/data/run-status-hooks.ts';
import { isModuleHot } from '../module-preparation.ts';
import { UpdateBanner } from '../UpdateBanner.tsx';
import type { ModuleCalibrationPrerequisites } from '../useModuleCalibrationPrerequisites.ts';

const SUBSYSTEM_UPDATE_POLL_MS = 5000;

interface ModuleBannerProps extends ModuleCalibrationPrerequisites {
  module: AttachedModule;
  robotName: string;
  isUpdating: boolean;
  startFirmwareUpdate: () => void;
}

/** What a module needs, while the robot has time for it. */
export function ModuleBanner({
  module,
  robotName,
  isUpdating,
  startFirmwareUpdate,
  ...prerequisites
}: ModuleBannerProps): ReactElement | null {
  const { isRunRunning } = useCurrentRunStatusFlags();
  const updates = useCurrentSubsystemUpdatesQuery({ refetchInterval: SUBSYSTEM_UPDATE_POLL_MS }).data?.data;
  const [isFirmwareBannerClosed, setIsFirmwareBannerClosed] = useState(false);
  const isSubsystemUpdating = updates?.some(({ updateStatus }) => updateStatus !== 'done') === true;
  if (isUpdating || isRunRunning || isSubsystemUpdating) return null;
  if (!module.hasAvailableUpdate || isFirmwareBannerClosed) return null;

  return (
    <UpdateBanner
      {...prerequisites}
      robotName={robotName}
      updateType="firmware"
      serialNumber={module.serialNumber}
      isTooHot={isModuleHot(module)}
      handleUpdateClick={startFirmwareUpdate}
      handleCloseClick={() => setIsFirmwareBannerClosed(true)}
    />
  );
}
