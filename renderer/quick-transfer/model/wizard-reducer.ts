/*
 * Holds the answers of a wizard that is filled in from front to back: pipette, tip rack, source,
 * destination, volume, then the finer options. Each action yields a new state, and changing an
 * early answer cuts off the later ones. The transfer type isn't asked for but follows from the two
 * well counts.
 */
import type { QuickTransferWizardAction, QuickTransferWizardState, TransferType } from '../types.ts';

/** Up to the volume each choice drops those that come after it, since they may no longer fit. */
export function quickTransferWizardReducer(
  state: QuickTransferWizardState,
  action: QuickTransferWizardAction,
): QuickTransferWizardState {
  // The volume and the options after it are left out here on purpose, so a case built from these
  // names loses them.
  const { pipette, mount, tipRack, source, sourceWells, destination, destinationWells, transferType } = state;
  // Without a default case, strict type checks catch an action type that gets no case here.
  switch (action.type) {
    case 'SELECT_PIPETTE':
      return { pipette: action.pipette, mount: action.mount };
    case 'SELECT_TIP_RACK':
      return { pipette, mount, tipRack: action.tipRack };
    case 'SET_SOURCE_LABWARE':
      return { pipette, mount, tipRack, source: action.labware };
    case 'SET_SOURCE_WELLS':
      return { pipette, mount, tipRack, source, sourceWells: action.wells };
    case 'SET_DEST_LABWARE':
      return { pipette, mount, tipRack, source, sourceWells, destination: action.labware };
    case 'SET_DEST_WELLS':
      return {
        ...{ pipette, mount, tipRack, source, sourceWells, destination },
        destinationWells: action.wells,
        transferType: getTransferType(sourceWells?.length, action.wells.length),
      };
    case 'SET_VOLUME':
      return {
        ...{ pipette, mount, tipRack, source, sourceWells, destination, destinationWells, transferType },
        volume: action.volume,
      };
    // From here on the whole state is kept, so these options can be set in any order.
    case 'SET_PIPETTE_PATH':
      return { ...state, path: action.path };
    case 'SET_CHANGE_TIP':
      return { ...state, changeTip: action.changeTip };
    case 'SET_DROP_TIP_LOCATION':
      return { ...state, dropTipLocation: action.location };
    case 'SET_LIQUID_CLASS':
      return { ...state, liquidClassName: action.liquidClassName };
  }
}

/**
 * Compares counts alone: 8 wells into 1 is 'consolidate', 1 into 8 is 'distribute', 8 into 8 is
 * 'transfer'. Unknown source wells count as 'transfer' too.
 */
function getTransferType(sourceCount: number | undefined, destinationCount: number): TransferType {
  if (sourceCount === undefined || sourceCount === destinationCount) return 'transfer';
  return sourceCount > destinationCount ? 'consolidate' : 'distribute';
}
