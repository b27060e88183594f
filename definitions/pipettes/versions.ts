import type { PipetteChannelFolder, PipetteModelFolder } from './types.ts';

/** Pipettes of one size and channel count; the 8-channel EM pipette keeps to itself. */
export type PipetteFolder = `${PipetteChannelFolder | 'eight_channel_em'}/${PipetteModelFolder}`;

/** GEN1, GEN2 and the newer robot's pipettes: the major number of their versions. */
export type PipetteGeneration = 1 | 2 | 3;

/** The versions of one pipette from the oldest on: the first in full, each later one as what it changes. */
export interface PipetteVersions<Recipe> {
  folder: PipetteFolder;
  generation: PipetteGeneration;
  versions: [VersionRecipe<Recipe>, ...Partial<VersionRecipe<Recipe>>[]];
}

/** `open` names the fields whose values nobody has measured: they follow the nearest known version. */
export type VersionRecipe<Recipe> = Recipe & { open?: (keyof Recipe)[] };

export const AS_BEFORE = {};

/** Minor numbers count up from 0, so "3_2" is the third version of a pipette for the newer robot. */
export function versionName(generation: PipetteGeneration, index: number): string {
  return `${generation}_${index}`;
}

export function recipeOfVersion<Recipe>({ versions }: PipetteVersions<Recipe>, index: number): Recipe {
  return Object.assign({}, ...versions.slice(0, index + 1));
}

/** Lists with one value for each nozzle map or tip may end early: the last value goes on. */
export function valueFor<Value>(values: Value[], index: number): Value {
  return values[Math.min(index, values.length - 1)]!;
}
