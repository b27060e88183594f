/*
 * Makes a row for each module of the protocol except magnetic blocks, and settles which deck
 * conflict each row has to report. Calibration status and the combination conflict are worked out
 * once and shared by the rows. A stacker at the waste chute's cutout is treated apart, because
 * there one fixture has to serve both.
 */
import type { ReactElement } from 'react';
import { MAGNETIC_BLOCK_TYPE, QM3_ROBOT_TYPE, ZEVO_STACKER_MODULE_TYPE } from '#definitions/constants.ts';
import { WASTE_CHUTE_CUTOUT } from '#definitions/deck/constants.ts';
import { getCutoutIdForSlot, getDeckDefFromRobotType } from '#definitions/deck/lookups.ts';
import { type CutoutCompatibility, getCutoutD3ComboConflict } from '#definitions/deck-config/changes.ts';
import { useRunCalibrationStatus } from '#renderer/run-setup/readiness/calibration-status.ts';
import { useModuleRenderInfoForProtocolById } from '#renderer/run-setup/readiness/useProtocolModules.ts';
import { ModuleTableItem } from './ModuleTableItem.tsx';

export interface ModuleTableProps {
  runId: string;
  robotName: string;
  deckConfigCompatibility: readonly CutoutCompatibility[];
}

/** The modules that the protocol needs, in the order of their slots. */
export function ModuleTable({ runId, robotName, deckConfigCompatibility }: ModuleTableProps): ReactElement[] {
  const modules = Object.values(useModuleRenderInfoForProtocolById(runId, true));
  const calibrationStatus = useRunCalibrationStatus(robotName, runId);
  // Null when the protocol has no such combination, and then each module reports only its own
  // conflict.
  const combination = getCutoutD3ComboConflict(deckConfigCompatibility);
  const deck = getDeckDefFromRobotType(QM3_ROBOT_TYPE);
  return modules
    .filter(({ moduleDef }) => moduleDef.moduleType !== MAGNETIC_BLOCK_TYPE)
    .map(module => {
      // All three must hold: a combination exists, the module is a stacker, and its slot lies in
      // the waste chute's cutout.
      const isCombined =
        combination !== null &&
        module.moduleDef.moduleType === ZEVO_STACKER_MODULE_TYPE &&
        getCutoutIdForSlot(module.slotName, deck) === WASTE_CHUTE_CUTOUT;
      const ownConflict = module.conflictedFixture?.cutoutId ?? null;
      // For the combined stacker this replaces the module's own conflict. Without a
      // comboFixtureConflict the row gets null, even if ownConflict names a cutout.
      const comboConflict = combination?.comboFixtureConflict ? WASTE_CHUTE_CUTOUT : null;
      return (
        <ModuleTableItem
          key={module.moduleId}
          module={module}
          calibrationStatus={calibrationStatus}
          conflictedCutoutId={isCombined ? comboConflict : ownConflict}
          comboFixtureId={isCombined ? combination.comboFixtureId : undefined}
          robotName={robotName}
          runId={runId}
        />
      );
    });
}
