import type { CutoutConfig } from '#definitions/deck/types.ts';
import type { LiquidClassBlowout } from '#definitions/liquid-classes/types.ts';
import { DEST_WELL, SOURCE_WELL } from '../../step-generation/compound/step-args.ts';
import type {
  BlowOutSettings,
  BlowoutLocation,
  DropTipLocation,
  QuickTransferSummaryState,
} from '../types.ts';
import { DEFAULT_TRASH_BIN, isTrashBin, isWasteChute } from './disposals.ts';
import { getSupportedTip } from './tip-specs.ts';

/** Where liquid is blown out that no liquid class speaks of. A deck without a place for it needs none. */
export function getDefaultBlowOut(
  {
    path,
    pipette,
    tipRack,
    dropTipLocation,
  }: Pick<QuickTransferSummaryState, 'path' | 'pipette' | 'tipRack' | 'dropTipLocation'>,
  deckConfig: readonly CutoutConfig[],
): BlowOutSettings | undefined {
  return path === 'multiDispense'
    ? undefined
    : {
        location: findTrash(dropTipLocation, deckConfig),
        flowRate: getSupportedTip(pipette, tipRack)?.defaultDispenseFlowRate.default ?? 0,
      };
}

export function getBlowoutLocationForLiquidClass(
  location: LiquidClassBlowout['params']['location'],
  dropTipLocation: DropTipLocation,
  deckConfig: readonly CutoutConfig[],
): BlowoutLocation {
  switch (location) {
    case 'source':
      return SOURCE_WELL;
    case 'destination':
      return DEST_WELL;
    case 'trash':
      return findTrash(dropTipLocation, deckConfig) ?? DEFAULT_TRASH_BIN;
  }
}

/** The fixture that takes the tips, or the first one that there is when they go back to their rack. */
function findTrash(
  dropTipLocation: DropTipLocation,
  deckConfig: readonly CutoutConfig[],
): CutoutConfig | undefined {
  if (typeof dropTipLocation === 'object') return dropTipLocation;
  return deckConfig.find(isTrashBin) ?? deckConfig.find(isWasteChute);
}
