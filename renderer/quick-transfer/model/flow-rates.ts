import { linearInterpolate } from '#definitions/liquid-classes/linear-interpolate.ts';
import type { ByVolume } from '#definitions/liquid-classes/types.ts';
import { getSegmentTableValue } from '#definitions/pipettes/segment-table-value.ts';
import type { PipetteChannels, PipetteV2Specs, SupportedTip } from '#definitions/pipettes/types.ts';
import type { SettingsSide } from '../types.ts';

/** How fast the plungers of the robot's pipettes move, in mm/s. */
const PIPETTE_MAX_SPEEDS: Record<PipetteChannels, number> = { 1: 70, 8: 70, 96: 15 };

interface MaxFlowRateQuery {
  /** In µL. */
  targetVolume: number;
  channels: PipetteChannels;
  tipLiquidSpecs: SupportedTip;
  flowRateType: SettingsSide;
  /** µL by which the plunger moves further than the volume asks for. */
  correctionVolume: number;
}

/** The fastest that the plunger can move the volume, in µL/s. */
export function getMaxFlowRate({
  targetVolume,
  channels,
  tipLiquidSpecs,
  flowRateType,
  correctionVolume,
}: MaxFlowRateQuery): number {
  const ulPerMm = getSegmentTableValue(tipLiquidSpecs[flowRateType].default['1'], targetVolume);
  return Math.round((PIPETTE_MAX_SPEEDS[channels] * ulPerMm) / (1 + correctionVolume / targetVolume));
}

/** Whatever the volume. */
export function getMaxBlowoutFlowRate({ channels, shaftULperMM }: PipetteV2Specs): number {
  return Math.round(shaftULperMM * PIPETTE_MAX_SPEEDS[channels]);
}

/** What the table says, as far as the pipette can do it. */
export function getFlowRateForVolume(volume: number, flowRateByVolume: ByVolume, max: number): number {
  const rate = Math.min(linearInterpolate(volume, flowRateByVolume) ?? max, max);
  // Users see the rate in a field: 18.508, not 18.508000000000003.
  return Number(rate.toFixed(3));
}
