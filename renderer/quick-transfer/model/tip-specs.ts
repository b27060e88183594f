import { getTipTypeOfTiprack } from '#definitions/labware/properties.ts';
import { getAllDefinitions } from '#definitions/labware/registry.ts';
import type { LabwareDefinition } from '#definitions/labware/types.ts';
import { logError } from '#definitions/log.ts';
import { LOW_VOLUME_PIPETTE_NAMES } from '#definitions/pipettes/names.ts';
import type { PipetteLiquidProperties, PipetteV2Specs, SupportedTip } from '#definitions/pipettes/types.ts';

/** Below it, in µL, small pipettes have other specs. */
export const LOW_VOLUME_THRESHOLD = 5;

/** Such as "p50_single_zevo" or "p1000_96". */
export function pipetteNameFromModel({ model, channels }: PipetteV2Specs): string {
  switch (channels) {
    case 1:
      return `${model}_single_zevo`;
    case 8:
      return `${model}_multi_zevo`;
    default:
      return `${model}_96`;
  }
}

/** What the pipette can do with the tips of a rack, found by the tips' volume; without a volume for ordinary ones. */
export function getSupportedTip(
  pipette: PipetteV2Specs,
  tipRack: LabwareDefinition,
  volume = LOW_VOLUME_THRESHOLD,
): SupportedTip | undefined {
  return getLiquidProperties(pipette, volume).supportedTips[getTipTypeOfTiprack(tipRack)];
}

/** The same for the tips whose length comes closest to those of the rack. */
export function getTipLiquidSpecs(
  pipette: PipetteV2Specs,
  volume: number,
  tipRackUri: string,
): SupportedTip | undefined {
  const definition = getAllDefinitions()[tipRackUri];
  const name = definition?.metadata.displayName ?? 'unknown displayName';
  if (!definition)
    logError(`expected to find a matching labware def with tiprack ${tipRackUri} but could not`);
  const tipLength = definition?.parameters.tipLength ?? 0;
  if (tipLength === 0) logError(`expected to find a tiplength with tiprack ${name} but could not`);

  const distance = (tip: SupportedTip) => Math.abs(tip.defaultTipLength - tipLength);
  const [tip] = Object.values(getLiquidProperties(pipette, volume).supportedTips).toSorted(
    (one, other) => distance(one) - distance(other),
  );
  if (!tip) {
    logError(`expected to find the tip liquid specs but could not with pipette tiprack displayname ${name}`);
  }
  return tip;
}

function getLiquidProperties(pipette: PipetteV2Specs, volume: number): PipetteLiquidProperties {
  const { default: ordinary, lowVolumeDefault } = pipette.liquids;
  const isLowVolume =
    volume < LOW_VOLUME_THRESHOLD && LOW_VOLUME_PIPETTE_NAMES.includes(pipetteNameFromModel(pipette));
  return isLowVolume && lowVolumeDefault ? lowVolumeDefault : ordinary;
}
