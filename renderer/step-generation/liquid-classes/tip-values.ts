import {
  DEFAULT_LIQUID_CLASS,
  getAllLiquidClassDefinitions,
  NO_LIQUID_CLASS,
} from '#definitions/liquid-classes/registry.ts';
import type { LiquidClassTipSettings } from '#definitions/liquid-classes/types.ts';
import { zevoPipetteNameFromSpecs } from '#definitions/pipettes/specs.ts';
import type { PipetteV2Specs } from '#definitions/pipettes/types.ts';

/** What a liquid class says for a pipette and its tips; without a class that of water counts. */
export function getLiquidClassTipValues(
  liquidClass: string | null,
  pipetteSpecs: PipetteV2Specs,
  tiprackUri: string,
): LiquidClassTipSettings | null {
  const name = liquidClass === null || liquidClass === NO_LIQUID_CLASS ? DEFAULT_LIQUID_CLASS : liquidClass;
  const pipetteModel = zevoPipetteNameFromSpecs(pipetteSpecs);
  return (
    getAllLiquidClassDefinitions()
      [name]?.byPipette.find(pipette => pipette.pipetteModel === pipetteModel)
      ?.byTipType.find(({ tiprack }) => tiprack === tiprackUri) ?? null
  );
}
