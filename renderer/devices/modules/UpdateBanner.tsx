/*
 * Renders the notice with which a module card asks for calibration, setup or a firmware update.
 * The update type picks message, colour and link text, and for a calibration the conditions decide
 * whether the link appears at all. The caller chooses the type and supplies the handlers.
 */
import type { ReactElement } from 'react';
import { InlineNotification } from '#components/notices/InlineNotification.tsx';
import { Tooltip } from '#components/pointer/Tooltip.tsx';
import { useHoverTooltip } from '#components/pointer/useHoverTooltip.ts';
import { useIsZevo } from '#core/robots/hooks.ts';
import { useIsEstopEngaged } from '#core/upkeep/useIsEstopEngaged.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import type { ModuleCalibrationPrerequisites } from './useModuleCalibrationPrerequisites.ts';

export type ModuleUpdateType = 'calibration' | 'firmware' | 'setup';

interface UpdateBannerProps extends ModuleCalibrationPrerequisites {
  robotName: string;
  updateType: ModuleUpdateType;
  serialNumber: string;
  handleUpdateClick: () => void;
  isTooHot: boolean;
  /** Without it the banner stays. */
  handleCloseClick?: () => void;
}

/** What a module's card asks for. The older robot's modules need neither a place nor measuring. */
export function UpdateBanner({
  robotName,
  updateType,
  serialNumber,
  handleUpdateClick,
  isTooHot,
  handleCloseClick,
  ...prerequisites
}: UpdateBannerProps): ReactElement | null {
  const { t } = useTranslation(['device_details', 'module_wizard_flows']);
  const isZevo = useIsZevo(robotName);
  const isEstopEngaged = useIsEstopEngaged(robotName);
  const [targetProps, tooltipProps] = useHoverTooltip({ placement: 'top' });
  // Stands below the hooks, since React needs them to run in the same order on every render.
  if (!isZevo && updateType !== 'firmware') return null;

  // The rest object holds whatever the parameters don't name. A new prop that isn't a prerequisite
  // must be named there, or a truthy value would count as a missing pipette.
  const isPipetteMissing = Object.values(prerequisites).some(Boolean);
  // Setup and firmware can start regardless. A calibration with `isTooHot` true, for example,
  // keeps its message but loses the link.
  const canStart = updateType !== 'calibration' || !(isEstopEngaged || isTooHot || isPipetteMissing);
  const message = {
    calibration: getCalibrationMessage(prerequisites),
    firmware: 'firmware_update_available_period',
    setup: 'setup_module_for_use',
  } as const;

  return (
    <div data-testid={`ModuleCard_${updateType}_update_banner_${serialNumber}`} {...targetProps}>
      <InlineNotification
        type={updateType === 'calibration' ? 'error' : 'alert'}
        minWidth="12.625rem"
        message={t(message[updateType])}
        linkText={canStart ? t(updateType === 'firmware' ? 'update_now' : 'setup_module') : undefined}
        onLinkClick={handleUpdateClick}
        onCloseClick={handleCloseClick}
      />
      {isTooHot && <Tooltip tooltipProps={tooltipProps}>{t('module_wizard_flows:module_too_hot')}</Tooltip>}
    </div>
  );
}

/**
 * The order matters when several flags are set: a pipette has to be attached before its
 * calibration or firmware is worth mentioning. With none set, the plain request remains.
 */
function getCalibrationMessage({
  attachPipetteRequired,
  calibratePipetteRequired,
  updatePipetteFWRequired,
}: ModuleCalibrationPrerequisites) {
  if (attachPipetteRequired) return 'module_calibration_required_no_pipette_attached';
  if (calibratePipetteRequired) return 'module_calibration_required_no_pipette_calibrated';
  if (updatePipetteFWRequired) return 'module_calibration_required_update_pipette_FW';
  return 'module_calibration_required';
}
