/*
 * Applies one edit at a time to the settings on the summary of a quick transfer. Each action is
 * first turned into the few fields it changes, and these are then laid over a copy of the state.
 * The old state is never modified, and the result is a new object even if the values are the same.
 */
import type { QuickTransferSummaryAction, QuickTransferSummaryState } from '../types.ts';

export function quickTransferSummaryReducer(
  state: QuickTransferSummaryState,
  action: QuickTransferSummaryAction,
): QuickTransferSummaryState {
  // A field that is present but undefined still overwrites, and this is how a setting is turned
  // off: an action whose `mixSettings` is undefined clears the earlier mix.
  return { ...state, ...getChanges(action) };
}

/**
 * Returns only what the action changes. Other settings stay even if they relate to it: a new path,
 * for example, doesn't reset `changeTip`.
 */
function getChanges(action: QuickTransferSummaryAction): Partial<QuickTransferSummaryState> {
  switch (action.type) {
    case 'SET_PIPETTE_PATH':
      return { path: action.path };
    case 'SET_CHANGE_TIP':
      return { changeTip: action.changeTip };
    case 'SET_DROP_TIP_LOCATION':
      return { dropTipLocation: action.location };
    case 'SET_ASPIRATE_FLOW_RATE':
      return { aspirateFlowRate: action.rate };
    case 'SET_DISPENSE_FLOW_RATE':
      return { dispenseFlowRate: action.rate };
    case 'SET_ASPIRATE_TIP_POSITION':
      return { tipPositionAspirate: action.position };
    case 'SET_DISPENSE_TIP_POSITION':
      return { tipPositionDispense: action.position };
    case 'SET_PRE_WET_TIP':
      return { preWetTip: action.preWetTip };
    case 'SET_MIX_ON_ASPIRATE':
      return { mixOnAspirate: action.mixSettings };
    case 'SET_MIX_ON_DISPENSE':
      return { mixOnDispense: action.mixSettings };
    case 'SET_DELAY_ASPIRATE':
      return { delayAspirate: action.delaySettings };
    case 'SET_DELAY_DISPENSE':
      return { delayDispense: action.delaySettings };
    case 'SET_SUBMERGE_ASPIRATE':
      return { submergeAspirate: action.submergeSettings };
    case 'SET_SUBMERGE_DISPENSE':
      return { submergeDispense: action.submergeSettings };
    case 'SET_RETRACT_ASPIRATE':
      return { retractAspirate: action.retractSettings };
    case 'SET_RETRACT_DISPENSE':
      return { retractDispense: action.retractSettings };
    case 'SET_TOUCH_TIP_ASPIRATE':
      // Position and speed are replaced together, so no old speed remains once the position is
      // cleared.
      return { touchTipAspirate: action.position, touchTipAspirateSpeed: action.touchTipAspirateSpeed };
    case 'SET_TOUCH_TIP_DISPENSE':
      return { touchTipDispense: action.position, touchTipDispenseSpeed: action.touchTipDispenseSpeed };
    case 'SET_AIR_GAP_ASPIRATE':
      return { airGapAspirate: action.volume };
    case 'SET_AIR_GAP_DISPENSE':
      return { airGapDispense: action.volume };
    case 'SET_CONDITION_ASPIRATE':
      return { conditionAspirate: action.conditionAspirate };
    case 'SET_BLOW_OUT':
      return { blowOutDispense: action.blowOutSettings };
    case 'SET_PUSH_OUT':
      return { pushOutDispense: action.pushOutSettings };
    case 'SET_DISPOSAL_VOLUME_DISPENSE':
      return { disposalVolumeDispenseSettings: action.disposalVolumeDispenseSettings };
    case 'SET_LIQUID_CLASS_VALUES':
      // The one action that brings its own set of fields, so it can change many settings at once.
      // Those it doesn't contain keep their values.
      return action.liquidClassValues;
  }
}
