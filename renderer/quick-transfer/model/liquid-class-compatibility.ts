/*
 * Tells whether a liquid class can be used with the wizard's choices. Cheap checks that need no
 * definition come first and return early; after them the pipette, the rack and the path are each
 * compared with the settings of the class, so that several reasons can be reported together.
 */
import { splitLabwareDefUri } from '#definitions/labware/uri.ts';
import { getAllLiquidClassDefinitions, NO_LIQUID_CLASS } from '#definitions/liquid-classes/registry.ts';
import type { LiquidClassTipSettings } from '#definitions/liquid-classes/types.ts';
import { zevoPipetteNameFromSpecs } from '#definitions/pipettes/specs.ts';
import type { QuickTransferWizardState } from '../types.ts';

/** In µL. */
const MIN_LIQUID_CLASS_VOLUME = 1;

export interface LiquidClassCompatibility {
  incompatible: boolean;
  pipetteIncompatible?: boolean;
  tipRackIncompatible?: boolean;
  pipettePathIncompatible?: boolean;
  volumeIncompatible?: boolean;
}

/** Whether a liquid class has settings for what has been chosen so far, and if not, why. */
export function checkLiquidClassCompatibility(
  liquidClassName: string,
  { pipette, tipRack, path, volume }: QuickTransferWizardState,
): LiquidClassCompatibility {
  if (liquidClassName === NO_LIQUID_CLASS) return { incompatible: false };
  // Still incomplete, so no reason is given. The volume is compared with undefined because 0 is a
  // number that the next check has to report.
  if (!pipette || !tipRack || !path || volume === undefined) return { incompatible: true };
  if (volume < MIN_LIQUID_CLASS_VOLUME) return { incompatible: true, volumeIncompatible: true };

  // The name must be a key of the registry; an unknown one throws here.
  const { byPipette } = getAllLiquidClassDefinitions()[liquidClassName]!;
  const pipetteModel = zevoPipetteNameFromSpecs(pipette);
  const tips = byPipette.flatMap(({ byTipType }) => byTipType);
  const pipetteIncompatible = !byPipette.some(settings => settings.pipetteModel === pipetteModel);
  const tipRackIncompatible = !findTipTypeByLoadName(tips, tipRack.parameters.loadName);
  // Without settings for the rack there are none for a path either, so an unsuitable rack sets
  // both flags.
  const pipettePathIncompatible =
    tipRackIncompatible || (path === 'multiDispense' && !tips.some(tip => tip.multiDispense));
  return {
    incompatible: pipetteIncompatible || tipRackIncompatible || pipettePathIncompatible,
    pipetteIncompatible,
    tipRackIncompatible,
    pipettePathIncompatible,
  };
}

/** Any version of the rack will do. */
function findTipTypeByLoadName(
  tips: readonly LiquidClassTipSettings[],
  loadName: string,
): LiquidClassTipSettings | undefined {
  return tips.find(({ tiprack }) => splitLabwareDefUri(tiprack).loadName === loadName);
}
