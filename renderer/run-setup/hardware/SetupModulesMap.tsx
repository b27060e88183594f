/*
 * Draws the deck that the protocol requires and lays a small information panel over each module's
 * place. SetupModulesMap takes the robot type and the deck from the run's analysis, then matches
 * each required module with its attached counterpart to give ModuleInfo a port and a connection
 * flag. ModuleInfo turns these into an icon and text, which differ between desktop and touchscreen
 * and change once the run has started. It is exported and accepts a missing run id, so it can also
 * be used apart from the map.
 */
import clsx from 'clsx';
import type { ReactElement } from 'react';
import { BaseDeck } from '#components/deck/BaseDeck.tsx';
import { STACKER_LABWARE_X_OFFSET } from '#components/deck/ModuleOnDeck.tsx';
import { Icon } from '#components/icons/Icon.tsx';
import { AlignToModuleChildSlot } from '#components/space/AlignToModuleChildSlot.tsx';
import { RobotCoordsForeignDiv } from '#components/space/RobotCoordsForeignDiv.tsx';
import { COLORS } from '#components/styles/tokens.ts';
import { useRunHasStarted } from '#core/data/run-status-hooks.ts';
import { MAGNETIC_BLOCK_TYPE, QM3_ROBOT_TYPE, ZEVO_STACKER_MODULE_TYPE } from '#definitions/constants.ts';
import { getDeckDefFromRobotType, getDeckLayerNames } from '#definitions/deck/lookups.ts';
import { getRequiredDeckConfig } from '#definitions/deck-config/deck-configuration.ts';
import type { ModuleDefinition } from '#definitions/modules/types.ts';
import { useModuleUSBPort } from '#renderer/devices/modules/useModuleUSBPort.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { useAnalysisForRun, useModuleRenderInfoForProtocolById } from '../readiness/useProtocolModules.ts';
import styles from './hardware.module.css';

interface SetupModulesMapProps {
  runId: string;
  /** For the touchscreen, where a module's name would be too small to read: it stands beside the map. */
  isOnDevice?: boolean;
}

/** Where the protocol's modules belong, and which of them are there. */
export function SetupModulesMap({ runId, isOnDevice = false }: SetupModulesMapProps): ReactElement | null {
  const analysis = useAnalysisForRun(runId);
  const modules = Object.values(useModuleRenderInfoForProtocolById(runId, true));
  const { parseModuleUSBPort } = useModuleUSBPort();
  // Without an analysis there is neither a robot type nor a required deck to draw. The return
  // stands after the hooks, which must run in the same order on every render.
  if (analysis === null) return null;
  const robotType = analysis.robotType ?? QM3_ROBOT_TYPE;
  // The deck shown is the required one, not the one configured on the robot. A port is parsed just
  // for a match that reports a usbPort; otherwise null is passed, which ModuleInfo tells apart
  // from a module that isn't attached.
  return (
    <div className={styles.deck}>
      <BaseDeck
        robotType={robotType}
        deckConfig={getRequiredDeckConfig(analysis)}
        deckLayerBlocklist={getDeckLayerNames(robotType)}
        modulesOnDeck={modules.map(({ moduleDef, slotName, attachedModuleMatch }) => ({
          moduleModel: moduleDef.model,
          moduleLocation: { slotName },
          moduleChildren: (
            <AlignToModuleChildSlot
              deckId={getDeckDefFromRobotType(robotType).qmId}
              slotId={slotName}
              moduleDefinition={moduleDef}
            >
              <ModuleInfo
                moduleDef={moduleDef}
                isAttached={attachedModuleMatch !== null}
                physicalPort={attachedModuleMatch?.usbPort ? parseModuleUSBPort(attachedModuleMatch) : null}
                runId={runId}
                isOnDevice={isOnDevice}
              />
            </AlignToModuleChildSlot>
          ),
        }))}
      />
    </div>
  );
}

export interface ModuleInfoProps {
  moduleDef: ModuleDefinition;
  /** Where it is plugged in. */
  physicalPort: string | null;
  /**
   * Separate from the port, because a module can be attached without port information, and the
   * text then says so.
   */
  isAttached: boolean;
  runId?: string | null;
  isOnDevice?: boolean;
}

/** Stands over a module on a drawing of the deck, in the coordinates of its labware. */
export function ModuleInfo({
  moduleDef: { moduleType, displayName, dimensions },
  physicalPort,
  isAttached,
  runId = null,
  isOnDevice = false,
}: ModuleInfoProps): ReactElement {
  const { t } = useTranslation('protocol_setup');
  const hasStarted = useRunHasStarted(runId);
  // A magnetic block has no connection to report, so it gets no state icon, and isAttached has no
  // effect on its text.
  const needsNoPort = moduleType === MAGNETIC_BLOCK_TYPE;

  // The order matters: a block is answered before its attachment is looked at, and the fallback
  // for an unknown port is reached by attached modules alone.
  function getPortText(): string {
    if (needsNoPort) return t('no_usb_required');
    if (!isAttached) return t('no_usb_port_yet');
    return physicalPort ?? t('usb_connected_no_port_info');
  }

  // The panel covers the labware area, or the whole module where no labware dimensions are given.
  // The transform amounts to a vertical flip: a point at (10, 20) goes to (-10, 20) by the scaling
  // and to (10, -20) by the rotation, so left and right stay as they were. On the touchscreen the
  // port stands in place of the connection text, and a null port leaves the icon by itself.
  return (
    <RobotCoordsForeignDiv
      x={moduleType === ZEVO_STACKER_MODULE_TYPE ? STACKER_LABWARE_X_OFFSET : 0}
      y={0}
      width={dimensions.labwareInterfaceXDimension ?? dimensions.xDimension}
      height={dimensions.labwareInterfaceYDimension ?? dimensions.yDimension}
      innerDivProps={{ height: '100%', transform: 'rotate(180deg) scaleX(-1)' }}
    >
      <div className={clsx(styles.module_info, isOnDevice && styles.large)}>
        {!hasStarted && !needsNoPort && (
          <span className={styles.module_state}>
            <Icon
              name={isAttached ? 'qm-check' : 'qm-alert'}
              size="1em"
              color={isAttached ? COLORS.green50 : COLORS.yellow50}
            />
            {isOnDevice ? physicalPort : t(isAttached ? 'module_connected' : 'module_not_connected')}
          </span>
        )}
        {!isOnDevice && (
          <>
            <strong>{displayName}</strong>
            {hasStarted ? <span>{t('connection_info_not_available')}</span> : <i>{getPortText()}</i>}
          </>
        )}
      </div>
    </RobotCoordsForeignDiv>
  );
}
