import { isZevoPipette } from '#definitions/pipettes/names.ts';
import { zevoPipetteNameFromSpecs } from '#definitions/pipettes/specs.ts';
import type { PipetteEntity } from '../robot-state/types.ts';

/** The name by which protocols load the pipette and liquid classes find it. */
export function pythonPipetteName({ name, spec }: PipetteEntity): string {
  return isZevoPipette(name) ? zevoPipetteNameFromSpecs(spec) : name;
}
