/*
 * Lets the user check the placements as a list or as a map and then confirm them. The run id
 * yields the analysis, the attached modules and whether the run has started, and these go down to
 * the chosen view. The confirmation itself belongs to the parent: this step reads it and sets it
 * to true, but never takes it back.
 */
import type { ReactElement } from 'react';
import { PrimaryButton } from '#components/buttons/PrimaryButton.tsx';
import { Tooltip } from '#components/pointer/Tooltip.tsx';
import { useHoverTooltip } from '#components/pointer/useHoverTooltip.ts';
import { useDocumentedCallback } from '#core/access/useDocumentedCallback.ts';
import { useRunHasStarted } from '#core/data/run-status-hooks.ts';
import { useIsZevo } from '#core/robots/hooks.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { useAnalysisForRun, useModuleRenderInfoForProtocolById } from '../readiness/useProtocolModules.ts';
import { useToggleGroup } from '../useToggleGroup.tsx';
import styles from './SetupLabware.module.css';
import { SetupLabwareList } from './SetupLabwareList.tsx';
import { SetupLabwareMap } from './SetupLabwareMap.tsx';

export interface SetupLabwareLiquidsProps {
  robotName: string;
  runId: string;
  /**
   * Once true, the button is disabled and the confirmation cannot be repeated.
   */
  labwareConfirmed: boolean;
  setLabwareConfirmed: (isConfirmed: boolean) => void;
}

/** Where labware and liquids must stand before the run; the user looks and confirms. */
export function SetupLabwareLiquids({
  robotName,
  runId,
  labwareConfirmed,
  setLabwareConfirmed,
}: SetupLabwareLiquidsProps): ReactElement {
  const { t } = useTranslation('protocol_setup');
  const analysis = useAnalysisForRun(runId);
  const isZevo = useIsZevo(robotName);
  const attachedModuleInfo = useModuleRenderInfoForProtocolById(runId, true);
  // Ends the chance to confirm, and in the list view also locks the latches of heater-shakers.
  const hasStarted = useRunHasStarted(runId);
  // The selected view is the translated label itself, so the comparison below must use the same
  // translation key as the first argument here.
  const [selectedView, toggleGroup] = useToggleGroup(t('list_view'), t('map_view'), true);
  const [targetProps, tooltipProps] = useHoverTooltip();
  // The confirmation runs inside a documented callback, which is given the action and a message to
  // go with it.
  const confirm = useDocumentedCallback<void>(() => setLabwareConfirmed(true), 'confirm_placements', {
    action: 'confirm liquid and labware placements',
    message: 'user confirmed liquid and labware placements before running protocol',
  });

  // While the analysis is null neither view is shown, though the toggle and the button are. The
  // span around the button carries the hover handlers because a disabled button may not raise
  // pointer events, and the tooltip is needed just when the started run disables it.
  return (
    <div className={styles.step}>
      {toggleGroup}
      {analysis !== null &&
        (selectedView === t('list_view') ? (
          <SetupLabwareList
            attachedModuleInfo={attachedModuleInfo}
            protocolAnalysis={analysis}
            isZevo={isZevo}
            hasStarted={hasStarted}
          />
        ) : (
          <SetupLabwareMap protocolAnalysis={analysis} />
        ))}
      <span {...targetProps}>
        <PrimaryButton disabled={labwareConfirmed || hasStarted} onClick={() => confirm()}>
          {t('confirm_placements')}
        </PrimaryButton>
      </span>
      {hasStarted && <Tooltip tooltipProps={tooltipProps}>{t('protocol_run_started')}</Tooltip>}
    </div>
  );
}
