/*
 * Lists the tip change options that one rack can supply, from the channels, the path and the wells
 * chosen so far.
 */
import type { ChangeTip, QuickTransferWizardState } from '../types.ts';

const TIPS_IN_RACK = 96;

/** How often tips can change with one rack. */
export function getTipFrequencies({
  pipette,
  path,
  transferType,
  sourceWells = [],
  destinationWells = [],
}: QuickTransferWizardState): ChangeTip[] {
  // With 8 channels, 12 wells take 96 tips and fit; 13 would take 104.
  const isEnoughFor = (wellCount: number) => wellCount * (pipette?.channels ?? 1) <= TIPS_IN_RACK;
  const [perWell, wells]: [ChangeTip, string[]] =
    transferType === 'distribute' ? ['perDest', destinationWells] : ['perSource', sourceWells];
  return [
    'once',
    ...(isEnoughFor(Math.max(sourceWells.length, destinationWells.length)) ? ['always' as const] : []),
    ...(path === 'single' && isEnoughFor(wells.length) ? [perWell] : []),
  ];
}
