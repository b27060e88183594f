/*
 * Looks up the specs of pipettes and grippers and passes each result through one shared step,
 * which takes the brand out of the display name in OEM mode. That step calls a hook itself, so the
 * lookups must be called unconditionally during render.
 */
import { GRIPPER_MODELS } from '#definitions/constants.ts';
import { getGripperDisplayName } from '#definitions/grippers/lookups.ts';
import { getPipetteNameSpecs, getPipetteSpecsByModel } from '#definitions/pipettes/names.ts';
import { getPipetteSpecsFromModel } from '#definitions/pipettes/specs.ts';
import type { PipetteModelSpecs, PipetteNameSpecs, PipetteV2Specs } from '#definitions/pipettes/types.ts';
import { useIsOEMMode } from './useIsOEMMode.ts';

/* What instruments are called on this screen: without the brand where the robot hides it. */

type Specs = { displayName: string };
type Name = string | null | undefined;

export function usePipetteNameSpecs(pipetteName: Name): PipetteNameSpecs | null {
  return useLocalName(getPipetteNameSpecs(pipetteName));
}

export function usePipetteModelSpecs(model: Name): PipetteModelSpecs | null {
  return useLocalName(getPipetteSpecsByModel(model));
}

/** Takes a pipette's name or the model that a robot reports. */
export function usePipetteSpecsV2(nameOrModel: Name): PipetteV2Specs | null {
  const specs = getPipetteSpecsFromModel(nameOrModel);
  // Specs without a channel count are treated like an unknown pipette.
  return useLocalName(specs?.channels === undefined ? null : specs);
}

export function useGripperDisplayName(model: string): string {
  // An unknown model skips the lookup and gets an empty name.
  const isGripper = GRIPPER_MODELS.some(known => known === model);
  return useLocalName({ displayName: isGripper ? getGripperDisplayName(model) : '' }).displayName;
}

function useLocalName<Found extends Specs | null>(specs: Found): Found {
  const isBrandHidden = useIsOEMMode();
  if (specs === null || !isBrandHidden) return specs;
  // The copy leaves the looked-up record unchanged, but is a new object at each render.
  return { ...specs, displayName: specs.displayName.replace('Zevo ', '') };
}
