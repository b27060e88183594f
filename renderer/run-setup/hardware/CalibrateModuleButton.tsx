/*
 * Offers a button that opens the module wizard for one attached module of a run. It works out the
 * first reason that stands in the way, disables the button while there is one, and shows that
 * reason on hover. A run that has started disables the button as well, without a text of its own.
 */
import type { ReactElement } from 'react';
import { TertiaryButton } from '#components/buttons/TertiaryButton.tsx';
import { Tooltip } from '#components/pointer/Tooltip.tsx';
import { useHoverTooltip } from '#components/pointer/useHoverTooltip.ts';
import type { AttachedModule } from '#contract/robot-api/hardware.ts';
import { useRunHasStarted } from '#core/data/run-status-hooks.ts';
import { isModuleHot } from '#renderer/devices/modules/module-preparation.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { openModuleWizardFlows } from '#renderer/wizards/module/open-module-wizard.tsx';
import { useRunCalibrationStatus } from '../readiness/calibration-status.ts';

/** Measuring a module takes a calibrated pipette, and hands near the module. */
export function CalibrateModuleButton({
  module,
  robotName,
  runId,
}: {
  module: AttachedModule;
  robotName: string;
  runId: string;
}): ReactElement {
  const { t } = useTranslation(['protocol_setup', 'module_wizard_flows']);
  const [targetProps, tooltipProps] = useHoverTooltip();
  const hasStarted = useRunHasStarted(runId);
  const calibration = useRunCalibrationStatus(robotName, runId);

  // The order decides which reason shows when several hold: a missing pipette, then heat, then any
  // other incomplete calibration. A hot module on a robot with an attached but uncalibrated
  // pipette therefore reads as too hot. Null means that nothing stands in the way.
  function getHindrance(): string | null {
    if (!calibration.complete && calibration.reason === 'attach_pipette_failure_reason') {
      return t('attach_pipette_before_module_calibration');
    }
    if (isModuleHot(module)) return t('module_wizard_flows:module_too_hot');
    return calibration.complete ? null : t('calibrate_pipette_before_module_calibration');
  }
  const hindrance = getHindrance();

  // The hover props sit on the span, since a disabled button may send no pointer events of its
  // own.
  return (
    <span {...targetProps}>
      <TertiaryButton
        disabled={hasStarted || hindrance !== null}
        onClick={() => openModuleWizardFlows({ robotName, attachedModule: module, isLoadedInRun: true })}
      >
        {t('setup_now')}
      </TertiaryButton>
      {hindrance && <Tooltip tooltipProps={tooltipProps}>{hindrance}</Tooltip>}
    </span>
  );
}
