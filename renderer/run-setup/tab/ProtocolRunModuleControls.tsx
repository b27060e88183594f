import type { ReactElement } from 'react';
import { InfoScreen } from '#components/lists/InfoScreen.tsx';
import { getModuleSlotName } from '#definitions/modules/helpers.ts';
import { ModuleCard } from '#renderer/devices/modules/card/ModuleCard.tsx';
import { useModuleCalibrationPrerequisites } from '#renderer/devices/modules/useModuleCalibrationPrerequisites.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { useModuleRenderInfoForProtocolById } from '../readiness/useProtocolModules.ts';
import styles from './ProtocolRunModuleControls.module.css';

/** The controls of the protocol's modules, so that users can heat or open them before the run. */
export function ProtocolRunModuleControls({
  robotName,
  runId,
}: {
  robotName: string;
  runId: string;
}): ReactElement {
  const { t } = useTranslation('protocol_setup');
  const prerequisites = useModuleCalibrationPrerequisites();
  const cards = Object.values(useModuleRenderInfoForProtocolById(runId, true)).flatMap(
    ({ moduleDef, slotName, attachedModuleMatch: module }) =>
      module === null
        ? []
        : [
            <ModuleCard
              key={module.serialNumber}
              robotName={robotName}
              runId={runId}
              module={module}
              slotName={getModuleSlotName(moduleDef.moduleType, slotName)}
              isLoadedInRun
              {...prerequisites}
            />,
          ],
  );
  if (cards.length === 0) return <InfoScreen content={t('connect_modules_for_controls')} />;
  const leftCount = Math.ceil(cards.length / 2);
  return (
    <div className={styles.columns}>
      <div className={styles.column}>{cards.slice(0, leftCount)}</div>
      <div className={styles.column}>{cards.slice(leftCount)}</div>
    </div>
  );
}
