/*
 * Picks the pipette on each mount out of the robot's instruments and adds the display name from
 * its model's specs. Until the instruments have loaded, both mounts are null.
 */
import type { PipetteData } from '#contract/robot-api/hardware.ts';
import { useInstrumentsQuery } from '../data/hardware-queries.ts';
import { usePipetteModelSpecs } from './instrument-names.ts';

export interface AttachedPipette extends PipetteData {
  /** Empty for an unknown model. */
  displayName: string;
}

/** The page's robot's pipettes that are ready for use; null where there is none. */
export function useAttachedPipettes(): Record<'left' | 'right', AttachedPipette | null> {
  const instruments = useInstrumentsQuery().data?.data;
  const pipetteOn = (mount: 'left' | 'right') =>
    instruments?.find(
      instrument => instrument.ok && instrument.instrumentType === 'pipette' && instrument.mount === mount,
    ) as PipetteData | undefined;
  // Both calls run at each render, also for an empty mount, because they use hooks.
  return { left: useDisplayName(pipetteOn('left')), right: useDisplayName(pipetteOn('right')) };
}

function useDisplayName(pipette: PipetteData | undefined): AttachedPipette | null {
  // Without a pipette the lookup still runs, with undefined as the model.
  const specs = usePipetteModelSpecs(pipette?.instrumentModel);
  return pipette === undefined ? null : { ...pipette, displayName: specs?.displayName ?? '' };
}
