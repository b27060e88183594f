/*
 * Shows the overflow button of a module card and the menu behind it. The entries come from
 * `useModuleMenuItems`, which is told whether a run holds the module or the robot can't use it; a
 * calibration entry is put in front where it applies. Two levels of blocking work together: single
 * entries are greyed out by these rules, while a running run or an engaged emergency stop disables
 * the button itself.
 */
import type { ReactElement } from 'react';
import { OverflowBtn } from '#components/pointer/OverflowBtn.tsx';
import { PopupMenu, type PopupMenuEntry } from '#components/pointer/PopupMenu.tsx';
import { Tooltip } from '#components/pointer/Tooltip.tsx';
import { useHoverTooltip } from '#components/pointer/useHoverTooltip.ts';
import type { AttachedModule } from '#contract/robot-api/hardware.ts';
import { useCurrentRunId, useCurrentRunStatusFlags } from '#core/data/run-status-hooks.ts';
import { useIsZevo } from '#core/robots/hooks.ts';
import { useIsEstopEngaged } from '#core/upkeep/useIsEstopEngaged.ts';
import { getModuleDisplayName } from '#definitions/modules/helpers.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { isModuleHot } from '../module-preparation.ts';
import {
  isHeatingOrCooling,
  isModuleCalibrated,
  isModuleCalibrationApplicable,
} from './module-calibration.ts';
import { type ModuleMenuHandlers, useModuleMenuItems } from './useModuleMenuItems.ts';

interface ModuleOverflowMenuProps extends ModuleMenuHandlers {
  module: AttachedModule;
  robotName: string;
  /** The run whose page shows the module. */
  runId?: string;
  isLoadedInRun: boolean;
  /** It can measure modules. */
  isPipetteReady: boolean;
  handleCalibrateClick: () => void;
}

export function ModuleOverflowMenu({
  module,
  robotName,
  runId,
  isLoadedInRun,
  isPipetteReady,
  handleCalibrateClick,
  ...handlers
}: ModuleOverflowMenuProps): ReactElement {
  const { t } = useTranslation(['device_details', 'module_wizard_flows']);
  const currentRunId = useCurrentRunId();
  // Asked for without `runId`, so the flags describe the current run even when the card stands on
  // another run's page.
  const { isRunStill, isRunTerminal, isRunRunning } = useCurrentRunStatusFlags();
  const isEstopEngaged = useIsEstopEngaged(robotName);
  const isZevo = useIsZevo(robotName);
  const isIncompatible = isZevo && module.moduleModel === 'thermocyclerModuleV1';
  const [targetProps, tooltipProps] = useHoverTooltip({ placement: 'left' });

  // On a run's page, a module loaded in that run is held unless the run is still. Any other module
  // is held as long as there is a run, the page's or else the current one, that isn't terminal.
  function isHeldByRun(): boolean {
    if (isLoadedInRun) return runId !== undefined && !isRunStill;
    return (runId ?? currentRunId) !== null && !isRunTerminal;
  }
  const menuItems = useModuleMenuItems(module, handlers, {
    isDisabled: isIncompatible || isHeldByRun(),
    isIncompatible,
  });

  // The first hindrance found is the one told, so a module that is hot and still heating reads as
  // too hot. Null leaves the entry enabled.
  function getCalibrationHindrance(): string | null {
    if (!isPipetteReady) return t('module_wizard_flows:calibrate_pipette');
    if (isModuleHot(module)) return t('module_wizard_flows:module_too_hot');
    return isHeatingOrCooling(module) ? t('module_wizard_flows:module_heating_or_cooling') : null;
  }
  const hint = getCalibrationHindrance();
  const calibrationEntry: PopupMenuEntry = {
    text: t(isModuleCalibrated(module) ? 'module_wizard_flows:recalibrate' : 'module_wizard_flows:calibrate'),
    onClick: handleCalibrateClick,
    isDisabled: hint !== null,
    hint,
  };
  const entries = isModuleCalibrationApplicable(module, isZevo)
    ? [calibrationEntry, ...menuItems]
    : menuItems;

  return (
    <div {...targetProps}>
      <PopupMenu entries={entries}>
        {buttonProps => (
          <OverflowBtn
            {...buttonProps}
            aria-label={t('overflow_menu_button')}
            menuOf={getModuleDisplayName(module.moduleModel)}
            data-testid={`ModuleCard_overflow_btn_${module.serialNumber}`}
            disabled={isRunRunning || isEstopEngaged}
          />
        )}
      </PopupMenu>
      {isRunRunning && <Tooltip tooltipProps={tooltipProps}>{t('module_actions_unavailable')}</Tooltip>}
    </div>
  );
}
