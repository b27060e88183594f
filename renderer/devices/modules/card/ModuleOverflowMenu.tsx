import type { ReactElement } from 'react';
import { OverflowBtn } from '#components/pointer/OverflowBtn.tsx';
import { PopupMenu } from '#components/pointer/PopupMenu.tsx';
import { Tooltip } from '#components/pointer/Tooltip.tsx';
import { useHoverTooltip } from '#components/pointer/useHoverTooltip.ts';
import type { AttachedModule } from '#contract/robot-api/hardware.ts';
import { useCurrentRunId, useCurrentRunStatusFlags } from '#core/data/run-status-hooks.ts';
import { useIsZevo } from '#core/robots/hooks.ts';
import { useIsEstopEngaged } from '#core/upkeep/useIsEstopEngaged.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { type ModuleMenuHandlers, useModuleMenuItems } from './useModuleMenuItems.ts';

interface ModuleOverflowMenuProps extends ModuleMenuHandlers {
  module: AttachedModule;
  robotName: string;
  /** The run whose page shows the module. */
  runId?: string;
  isLoadedInRun: boolean;
}

export function ModuleOverflowMenu({
  module,
  robotName,
  runId,
  isLoadedInRun,
  ...handlers
}: ModuleOverflowMenuProps): ReactElement {
  const { t } = useTranslation('device_details');
  const currentRunId = useCurrentRunId();
  const { isRunStill, isRunTerminal, isRunRunning } = useCurrentRunStatusFlags();
  const isEstopEngaged = useIsEstopEngaged(robotName);
  const isIncompatible = useIsZevo(robotName) && module.moduleModel === 'thermocyclerModuleV1';
  const [targetProps, tooltipProps] = useHoverTooltip({ placement: 'left' });

  function isHeldByRun(): boolean {
    if (isLoadedInRun) return runId !== undefined && !isRunStill;
    return (runId ?? currentRunId) !== null && !isRunTerminal;
  }
  const entries = useModuleMenuItems(module, handlers, {
    isDisabled: isIncompatible || isHeldByRun(),
    isIncompatible,
  });

  return (
    <div {...targetProps}>
      <PopupMenu entries={entries}>
        {buttonProps => (
          <OverflowBtn
            {...buttonProps}
            aria-label={t('overflow_menu_button')}
            data-testid={`ModuleCard_overflow_btn_${module.serialNumber}`}
            disabled={isRunRunning || isEstopEngaged}
          />
        )}
      </PopupMenu>
      {isRunRunning && <Tooltip tooltipProps={tooltipProps}>{t('module_actions_unavailable')}</Tooltip>}
    </div>
  );
}
