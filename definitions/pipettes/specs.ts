import { logError } from '#definitions/log.ts';
import {
  PIPETTE_DEFINITIONS_PATH,
  pipetteDefinitionsByPath,
  pipetteLiquidDefinitionsByPath,
} from './registry.ts';
import type {
  PipetteChannelFolder,
  PipetteLiquidClass,
  PipetteName,
  PipetteV2Specs,
  UnknownPipetteSpecs,
} from './types.ts';

/** The sections whose fields stand at the top of a pipette's specs. */
export const PIPETTE_DEFINITION_SECTIONS = ['general', 'geometry'] as const;

/** Readers that want any class take the first. */
const LIQUID_CLASSES: PipetteLiquidClass[] = ['default', 'lowVolumeDefault'];

const NO_VERSION = '0_0';

const specsByModel = new Map<string, PipetteV2Specs>();

/**
 * The specs of a pipette name ("p300_single_gen2") or of the model that a robot reports for an attached
 * pipette ("p300_single_v2.1"). A name means the newest version, and so does a version that is newer than any
 * known one. What no definition matches gets nothing but empty `liquids`.
 */
export function getPipetteSpecsFromModel(name: PipetteName): PipetteV2Specs;
export function getPipetteSpecsFromModel(
  model: string | null | undefined,
): PipetteV2Specs | UnknownPipetteSpecs | null;
export function getPipetteSpecsFromModel(
  model: string | null | undefined,
): PipetteV2Specs | UnknownPipetteSpecs | null {
  if (model == null) return null;
  const known = specsByModel.get(model);
  if (known) return known;
  const specs = readSpecs(model);
  if (specs.channels !== undefined) specsByModel.set(model, specs);
  return specs;
}

function readSpecs(model: string): PipetteV2Specs | UnknownPipetteSpecs {
  const parts = model.split('_');
  const [modelFolder, channelWord = ''] = parts;
  const variant = parts.length === 4 ? `_${parts[2]}` : '';
  const folder = `${channelsToPipetteChannelName(channelWord)}${variant}/${modelFolder}`;
  const version = chooseVersion(folder, channelWord, parts.length === 2 ? null : parts.at(-1)!);
  const sections = PIPETTE_DEFINITION_SECTIONS.map(
    section => pipetteDefinitionsByPath[`${PIPETTE_DEFINITIONS_PATH}${section}/${folder}/${version}.json`],
  );
  const liquids = LIQUID_CLASSES.map(liquidClass => [
    liquidClass,
    pipetteLiquidDefinitionsByPath[
      `${PIPETTE_DEFINITIONS_PATH}liquid/${folder}/${liquidClass}/${version}.json`
    ],
  ]).filter(([, liquid]) => liquid);
  return Object.assign({}, ...sections, { liquids: Object.fromEntries(liquids) });
}

function chooseVersion(folder: string, channelWord: string, versionPart: string | null): string {
  if (versionPart === null) return newestVersion(folder, channelWord === '96' ? 3 : 1);
  const generation = generationToNumber(versionPart);
  if (generation !== 0) return newestVersion(folder, generation);
  const exact = /^v(\d+)(?:\.(\d+))?$/.exec(versionPart);
  if (!exact) return NO_VERSION;
  const [, major, minor = '0'] = exact;
  const isKnown =
    `${PIPETTE_DEFINITIONS_PATH}general/${folder}/${major}_${minor}.json` in pipetteDefinitionsByPath;
  return isKnown ? `${major}_${minor}` : newestVersion(folder, Number(major));
}

function newestVersion(folder: string, major: number): string {
  return Object.keys(pipetteDefinitionsByPath).reduce(
    (newest, path) => selectNewestPipetteVersion(path, folder, major, newest),
    NO_VERSION,
  );
}

/** The version of the given file if it is one of this pipette's and newer, else the newest one so far. */
export function selectNewestPipetteVersion(
  path: string,
  folder: string,
  major: number,
  newest: string,
): string {
  const [fileMajor, fileMinor] = path
    .slice(path.lastIndexOf('/') + 1, -'.json'.length)
    .split('_')
    .map(Number);
  const isOfPipette = path.endsWith(`/${folder}/${fileMajor}_${fileMinor}.json`) && fileMajor === major;
  const isNewer = newest === NO_VERSION || fileMinor! > Number(newest.split('_')[1]);
  return isOfPipette && isNewer ? `${fileMajor}_${fileMinor}` : newest;
}

export function channelsToPipetteChannelName(channelWord: string): PipetteChannelFolder | null {
  switch (channelWord) {
    case 'single':
      return 'single_channel';
    case 'multi':
      return 'eight_channel';
    case '96':
      return 'ninety_six_channel';
    default:
      logError(`invalid number of channels from ${channelWord}`);
      return null;
  }
}

/** The major version of a generation's definitions; 0 for any other word. */
export function generationToNumber(generationWord: string): number {
  switch (generationWord) {
    case 'gen1':
      return 1;
    case 'gen2':
      return 2;
    case 'gen3':
    case 'zevo':
      return 3;
    default:
      return 0;
  }
}

/** The name under which liquid classes and Python protocols know a pipette of the newer robot. */
export function zevoPipetteNameFromSpecs({ channels, liquids }: PipetteV2Specs): string {
  return `zevo_${channels}channel_${liquids.default.maxVolume}`;
}

/** The most that can be pushed out after a dispense of the given volume, in µL with one decimal. */
export function getMaxPushOutVolume(volume: number, specs: PipetteV2Specs): number {
  const { plungerPositionsConfigurations: positions, liquids, shaftULperMM } = specs;
  const isLowVolume = volume < liquids.default.minVolume && liquids.lowVolumeDefault !== undefined;
  const { blowout, bottom } = (isLowVolume && positions.lowVolumeDefault) || positions.default;
  return Number((Math.abs(blowout - bottom) * shaftULperMM).toFixed(1));
}
