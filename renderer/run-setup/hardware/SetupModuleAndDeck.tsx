/*
 * Forms the setup step for modules and fixtures: a list or a map of the deck hardware, and below
 * it the button that leads on. Deck compatibility is worked out here and passed down, so that the
 * module list, the fixture rows and the button judge the same state. The button is disabled once
 * the run has started, and while a module is missing or uncalibrated or the deck configuration
 * conflicts with the protocol.
 */
import type { ReactElement } from 'react';
import { PrimaryButton } from '#components/buttons/PrimaryButton.tsx';
import { Tooltip } from '#components/pointer/Tooltip.tsx';
import { useHoverTooltip } from '#components/pointer/useHoverTooltip.ts';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { useRunHasStarted } from '#core/data/run-status-hooks.ts';
import { useRobotType } from '#core/robots/hooks.ts';
import type { ProtocolAnalysis } from '#definitions/protocol/types.ts';
import {
  getUnconfiguredRequiredFixtures,
  hasDeckConfigConflict,
} from '#renderer/devices/deck-configuration/compatibility.ts';
import { useDeckConfigurationCompatibility } from '#renderer/devices/deck-configuration/useDeckConfigurationCompatibility.ts';
import { formatText } from '#renderer/localization/formats.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { useModuleCalibrationStatus } from '../readiness/calibration-status.ts';
import { useUnmatchedModulesForProtocol } from '../readiness/useProtocolModules.ts';
import { useToggleGroup } from '../useToggleGroup.tsx';
import styles from './hardware.module.css';
import { SetupFixtureRows } from './SetupFixtureRows.tsx';
import { SetupModulesList } from './SetupModulesList.tsx';
import { SetupModulesMap } from './SetupModulesMap.tsx';

export interface SetupModuleAndDeckProps {
  robotName: string;
  runId: string;
  protocolAnalysis: ProtocolAnalysis;
  /** What the button below does, and what it says. */
  proceed: () => void;
  proceedText: string;
}

/** The modules and fixtures that the protocol needs, and what the robot has of them. */
export function SetupModuleAndDeck({
  robotName,
  runId,
  protocolAnalysis,
  proceed,
  proceedText,
}: SetupModuleAndDeckProps): ReactElement {
  const { t } = useTranslation('protocol_setup');
  // The selected view is the translated label itself. The test below must use the same key as the
  // first argument here, and any other value shows the map.
  const [selectedView, toggleGroup] = useToggleGroup(t('list_view'), t('map_view'));
  const [targetProps, tooltipProps] = useHoverTooltip();
  const robotType = useRobotType(robotName);
  const hasStarted = useRunHasStarted(runId);
  const { missingModuleIds } = useUnmatchedModulesForProtocol(robotName, runId);
  const areModulesCalibrated = useModuleCalibrationStatus(robotName, runId).complete;
  const compatibility = useDeckConfigurationCompatibility(robotType, protocolAnalysis);
  // The fixture rows get only what still has to be configured, and are left out when nothing is.
  // The module list and the conflict check work on the full compatibility.
  const requiredFixtures = getUnconfiguredRequiredFixtures(compatibility);

  // The order decides which reason shows. A started run goes first, since nothing can be set up
  // any more. Missing modules go before calibration, as a module has to be plugged in before it
  // can be calibrated: with two missing and a third uncalibrated, the text asks for 2 modules. A
  // deck conflict isn't among these reasons; it is tested apart, at the button.
  function getHindrance(): string | null {
    if (hasStarted) return t('protocol_run_started');
    if (missingModuleIds.length > 0) return t('plug_in_required_module', { count: missingModuleIds.length });
    return areModulesCalibrated ? null : t('calibrate_module_failure_reason');
  }
  const hindrance = getHindrance();

  // The heading row stays even when both lists below it are left out, which happens for a protocol
  // without modules whose fixtures are all configured. The hover props are on a span around the
  // button, so that the reason can show while the button is disabled.
  return (
    <div className={styles.step}>
      {toggleGroup}
      {selectedView === t('list_view') ? (
        <div className={styles.rows}>
          <StyledText as="div" desktopStyle="bodyDefaultRegular" className={styles.columns}>
            <span>{formatText(t('deck_hardware'), 'capitalize')}</span>
            <span>{formatText(t('location'), 'capitalize')}</span>
            <span>{t('status')}</span>
          </StyledText>
          {protocolAnalysis.modules.length > 0 && (
            <SetupModulesList robotName={robotName} runId={runId} deckConfigCompatibility={compatibility} />
          )}
          {requiredFixtures.length > 0 && (
            <SetupFixtureRows
              hasStarted={hasStarted}
              robotName={robotName}
              deckConfigCompatibility={requiredFixtures}
            />
          )}
        </div>
      ) : (
        <SetupModulesMap runId={runId} />
      )}
      <span {...targetProps}>
        <PrimaryButton
          disabled={hindrance !== null || hasDeckConfigConflict(compatibility)}
          onClick={proceed}
        >
          {proceedText}
        </PrimaryButton>
      </span>
      {hindrance && <Tooltip tooltipProps={tooltipProps}>{hindrance}</Tooltip>}
    </div>
  );
}
