import { lazyRecord } from '#definitions/lazy-record.ts';
import { zevoPipetteNameFromSpecs } from '#definitions/pipettes/specs.ts';
import type { PipetteV2Specs } from '#definitions/pipettes/types.ts';
import { expandLiquidClass } from './expand.ts';
import { linearInterpolate } from './linear-interpolate.ts';
import { LIQUID_CLASS_RECIPES } from './recipes.ts';
import type { ByVolume, LiquidClass, LiquidClassTipSettings } from './types.ts';

/** The class that applies when none is chosen. */
export const DEFAULT_LIQUID_CLASS = 'water';

/** The choice of no liquid class. */
export const NO_LIQUID_CLASS = 'none';

const newestDefinitions = lazyRecord(
  LIQUID_CLASS_RECIPES.map(recipe => [recipe.liquidClassName, () => expandLiquidClass(recipe)]),
);

/** The newest version of each liquid class by name, in the order of the names. */
export function getAllLiquidClassDefinitions(): Record<string, LiquidClass> {
  return newestDefinitions;
}

type LiquidHandlingAction = Exclude<keyof LiquidClassTipSettings, 'tiprack'>;

type ByVolumeProperty =
  'flowRateByVolume' | 'correctionByVolume' | 'pushOutByVolume' | 'conditioningByVolume' | 'disposalByVolume';

interface LiquidClassPropertyQuery {
  liquidClass: string | null;
  pipetteSpecs: PipetteV2Specs;
  tiprackDefUri: string;
  /** In µL. */
  targetVolume: number;
  liquidHandlingAction: LiquidHandlingAction;
  byVolumeProperty: ByVolumeProperty;
  defaultValue?: number | null;
}

/** What a liquid class says for a volume, or the default value where it says nothing. */
export function getLiquidClassPropertyByVolume({
  liquidClass,
  pipetteSpecs,
  tiprackDefUri,
  targetVolume,
  liquidHandlingAction,
  byVolumeProperty,
  defaultValue = null,
}: LiquidClassPropertyQuery): number | null {
  if (liquidClass === null) return defaultValue;
  const definitions = getAllLiquidClassDefinitions();
  const definition = definitions[liquidClass] ?? definitions[DEFAULT_LIQUID_CLASS]!;
  const pipetteModel = zevoPipetteNameFromSpecs(pipetteSpecs);
  const tip = definition.byPipette
    .find(pipette => pipette.pipetteModel === pipetteModel)
    ?.byTipType.find(({ tiprack }) => tiprack === tiprackDefUri);
  const settings: Partial<Record<ByVolumeProperty, ByVolume>> | undefined =
    tip?.[liquidHandlingAction] ??
    (liquidHandlingAction === 'multiDispense' ? tip?.singleDispense : undefined);
  const points = settings?.[byVolumeProperty];
  return points ? (linearInterpolate(targetVolume, points) ?? defaultValue) : defaultValue;
}
