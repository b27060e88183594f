/*
 * Picks the one banner a module card should show, or none while the robot is busy. Missing
 * calibration comes first, then a missing place on the deck, then a firmware update, so a module
 * that needs several things asks for them one after another. The choice is handed to UpdateBanner
 * along with the pipette prerequisites.
 */
import { type ReactElement, useState } from 'react';
import type { AttachedModule } from '#contract/robot-api/hardware.ts';
import { useCurrentSubsystemUpdatesQuery } from '#core/data/hardware-queries.ts';
import { useNotifyDeckConfigurationQuery } from '#core/data/notified-queries.ts';
import { useCurrentRunStatusFlags } from '#core/data/run-status-hooks.ts';
import { useIsZevo } from '#core/robots/hooks.ts';
import { isModuleHot } from '../module-preparation.ts';
import { UpdateBanner } from '../UpdateBanner.tsx';
import type { ModuleCalibrationPrerequisites } from '../useModuleCalibrationPrerequisites.ts';
import { isModuleCalibrated, isModuleCalibrationApplicable } from './module-calibration.ts';

const SUBSYSTEM_UPDATE_POLL_MS = 5000;

interface ModuleBannerProps extends ModuleCalibrationPrerequisites {
  module: AttachedModule;
  robotName: string;
  isUpdating: boolean;
  startFirmwareUpdate: () => void;
  /** Leads through its place on the deck and its calibration. */
  setUpModule: () => void;
}

/** What a module needs, while the robot has time for it. */
export function ModuleBanner({
  module,
  robotName,
  isUpdating,
  startFirmwareUpdate,
  setUpModule,
  ...prerequisites
}: ModuleBannerProps): ReactElement | null {
  const isZevo = useIsZevo(robotName);
  // Asked of the newer robot only; for the older one the deck stays undefined.
  const deckConfig = useNotifyDeckConfigurationQuery({ enabled: isZevo }).data;
  const { isRunRunning } = useCurrentRunStatusFlags();
  const updates = useCurrentSubsystemUpdatesQuery({ refetchInterval: SUBSYSTEM_UPDATE_POLL_MS }).data?.data;
  // A dismissed firmware banner comes back when the card is mounted anew.
  const [isFirmwareBannerClosed, setIsFirmwareBannerClosed] = useState(false);
  // Any subsystem that isn't done blocks the banner, not just one tied to this module. Before the
  // first answer `updates` is undefined, which counts as not updating.
  const isSubsystemUpdating = updates?.some(({ updateStatus }) => updateStatus !== 'done') === true;
  if (isUpdating || isRunRunning || isSubsystemUpdating) return null;

  const bannerProps = {
    ...prerequisites,
    robotName,
    serialNumber: module.serialNumber,
    isTooHot: isModuleHot(module),
  };
  const needsCalibration = isModuleCalibrationApplicable(module, isZevo) && !isModuleCalibrated(module);
  // As long as the robot hasn't told its deck, nobody is asked to set up what may stand there.
  const hasNoPlace = deckConfig?.every(entry => entry.quillmarkModuleSerialNumber !== module.serialNumber);
  // `every` is true for an empty deck, so a known deck without entries leads to "setup", while an
  // unknown one gives undefined and falls through.
  if (needsCalibration || (isZevo && hasNoPlace)) {
    const updateType = needsCalibration ? 'calibration' : 'setup';
    return <UpdateBanner {...bannerProps} updateType={updateType} handleUpdateClick={setUpModule} />;
  }
  if (!module.hasAvailableUpdate || isFirmwareBannerClosed) return null;
  return (
    <UpdateBanner
      {...bannerProps}
      updateType="firmware"
      handleUpdateClick={startFirmwareUpdate}
      handleCloseClick={() => setIsFirmwareBannerClosed(true)}
    />
  );
}
