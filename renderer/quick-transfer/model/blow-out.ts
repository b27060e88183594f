import type { CutoutConfig } from '#definitions/deck/types.ts';
import type { LiquidClassBlowout } from '#definitions/liquid-classes/types.ts';
import { DEST_WELL, SOURCE_WELL } from '../../step-generation/compound/step-args.ts';
import type {
  BlowOutSettings,
  BlowoutLocation,
  DropTipLocation,
  QuickTransferSummaryState,
} from '../types.ts';
import { DEFAULT_TRASH_BIN } from './disposals.ts';
import { getSupportedTip } from './tip-specs.ts';

/** Where liquid is blown out that no liquid class speaks of: where the tips go. */
export function getDefaultBlowOut({
  path,
  pipette,
  tipRack,
  dropTipLocation,
}: Pick<QuickTransferSummaryState, 'path' | 'pipette' | 'tipRack' | 'dropTipLocation'>):
  | BlowOutSettings
  | undefined {
  return path === 'multiDispense'
    ? undefined
    : {
        location: dropTipLocation,
        flowRate: getSupportedTip(pipette, tipRack)?.defaultDispenseFlowRate.default ?? 0,
      };
}

export function getBlowoutLocationForLiquidClass(
  location: LiquidClassBlowout['params']['location'],
  dropTipLocation: DropTipLocation,
): BlowoutLocation {
  switch (location) {
    case 'source':
      return SOURCE_WELL;
    case 'destination':
      return DEST_WELL;
    case 'trash':
      return getTrash(dropTipLocation);
  }
}

/** The fixture that takes the tips, or the default trash bin when they go back to their rack. */
export function getTrash(dropTipLocation: DropTipLocation): CutoutConfig {
  return typeof dropTipLocation === 'string' ? DEFAULT_TRASH_BIN : dropTipLocation;
}
