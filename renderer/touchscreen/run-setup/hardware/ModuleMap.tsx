/*
 * Shows the deck map of a run together with a list that gives the slot label and display name of
 * each module.
 */
import type { ReactElement } from 'react';
import { RobotInfoLabel } from '#components/deck-labels/RobotInfoLabel.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { getModuleSlotName } from '#definitions/modules/helpers.ts';
import { SetupModulesMap } from '#renderer/run-setup/hardware/SetupModulesMap.tsx';
import { useModuleRenderInfoForProtocolById } from '#renderer/run-setup/readiness/useProtocolModules.ts';
import styles from './hardware.module.css';

/** The deck, and beside it the names of the modules that stand there. */
export function ModuleMap({ runId }: { runId: string }): ReactElement {
  // The hook returns a record keyed by module id, of which only the values matter here. No type is
  // filtered out, unlike in ModuleTable, and an empty record leaves an empty list beside the map.
  const modules = Object.values(useModuleRenderInfoForProtocolById(runId, true));
  return (
    <div className={styles.map}>
      <SetupModulesMap runId={runId} isOnDevice />
      <ul className={styles.names}>
        {modules.map(({ moduleId, moduleDef, slotName }) => (
          <li key={moduleId}>
            <RobotInfoLabel deckLabel={getModuleSlotName(moduleDef.moduleType, slotName)} />
            <StyledText as="span" oddStyle="bodyTextSemiBold">
              {moduleDef.displayName}
            </StyledText>
          </li>
        ))}
      </ul>
    </div>
  );
}
