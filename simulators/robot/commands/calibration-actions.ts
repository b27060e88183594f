import type { Point } from '#definitions/geometry/point.ts';
import type { Mount } from '../hardware/instruments.ts';
import type { CommandActions } from './command-actions.ts';

/** Commands that measure where instruments and modules really are. */
export const CALIBRATION_ACTIONS: CommandActions = {
  'calibration/calibratePipette'({ mount }, { instruments }) {
    const pipetteOffset = measure();
    instruments.calibrate(mount as Mount, pipetteOffset);
    return { pipetteOffset };
  },
  'calibration/calibrateGripper'({ otherJawOffset }, { instruments }) {
    const jawOffset = measure();
    // Both jaws have their turn; the second one knows the first one's offset.
    if (otherJawOffset != null) instruments.calibrate('extension', jawOffset);
    return { jawOffset };
  },
  'calibration/calibrateModule'({ moduleId = '' }, { modules, session }) {
    const module = session.modules.find(({ id }) => id === moduleId);
    const moduleOffset = measure();
    modules.calibrate(module?.serialNumber ?? moduleId, module?.location.slotName ?? '', moduleOffset);
    return { moduleOffset };
  },
};

/** No two measurements are alike. */
function measure(): Point {
  const deviate = () => Math.round((Math.random() - 0.5) * 50) / 100;
  return { x: deviate(), y: deviate(), z: deviate() };
}
