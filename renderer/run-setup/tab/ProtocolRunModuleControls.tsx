/*
 * Draws a card for each attached module that is matched to a place in the run's protocol, split
 * over two columns. The matches come from the protocol's render info, pass through
 * useSteadyModules, and are then traced back to their place to name the slot.
 */
import type { ReactElement } from 'react';
import { InfoScreen } from '#components/lists/InfoScreen.tsx';
import { getModuleSlotName } from '#definitions/modules/helpers.ts';
import { ModuleCard } from '#renderer/devices/modules/card/ModuleCard.tsx';
import { useModuleCalibrationPrerequisites } from '#renderer/devices/modules/useModuleCalibrationPrerequisites.ts';
import { useSteadyModules } from '#renderer/devices/modules/useSteadyModules.ts';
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
  const places = Object.values(useModuleRenderInfoForProtocolById(runId, true));
  // A place without a match yields an empty array, which flatMap drops, so unmatched modules get
  // no card.
  const modules = useSteadyModules(places.flatMap(({ attachedModuleMatch }) => attachedModuleMatch ?? []));
  const cards = modules.map(module => {
    // Found by object identity; if no place holds this very object, slotName is undefined.
    const place = places.find(({ attachedModuleMatch }) => attachedModuleMatch === module);
    return (
      <ModuleCard
        key={module.serialNumber}
        robotName={robotName}
        runId={runId}
        module={module}
        slotName={place && getModuleSlotName(place.moduleDef.moduleType, place.slotName)}
        isLoadedInRun
        {...prerequisites}
      />
    );
  });
  if (cards.length === 0) return <InfoScreen content={t('connect_modules_for_controls')} />;
  // The left column takes the odd card: 5 cards split into 3 and 2, and a single card stands on
  // the left.
  const leftCount = Math.ceil(cards.length / 2);
  return (
    <div className={styles.columns}>
      <div className={styles.column}>{cards.slice(0, leftCount)}</div>
      <div className={styles.column}>{cards.slice(leftCount)}</div>
    </div>
  );
}
