/*
 * Describes the editors for air gap, conditioning, mixing, pre-wetting and push out as plain data.
 * Each function reads the current summary state and returns the title, an on/off toggle with the
 * action for off, the number steps with their limits, and getAction, which turns the entered
 * numbers into the action for on. Nothing is dispatched here; that is left to whoever shows the
 * editor. Limits are worked out from the state on every call, so they follow changes to other
 * settings, such as the disposal volume.
 */
import { getMaxPushOutVolume } from '#definitions/pipettes/specs.ts';
import {
  getAspirateAirGapRange,
  getDispenseAirGapRange,
  getMaxConditioningVolume,
  getTipCapacity,
} from '../model/volume-ranges.ts';
import { DECIMAL_NUMBER, type EditorContent, type EditorContext, WHOLE_NUMBER } from './editor-content.ts';

/**
 * Serves both sides. The range after aspirating depends on the pipette and tip alone, while the
 * one after dispensing also takes the transfer volume, the path and the disposal volume into
 * account.
 */
export function AirGap({ kind, state, t }: EditorContext): EditorContent {
  const { pipette, tipRack, volume, path, disposalVolumeDispenseSettings } = state;
  const isAspirate = kind === 'aspirate';
  // One action type covers both answers: with a volume it sets the air gap, without one it clears
  // it.
  const type = isAspirate ? 'SET_AIR_GAP_ASPIRATE' : 'SET_AIR_GAP_DISPENSE';
  const stored = isAspirate ? state.airGapAspirate : state.airGapDispense;
  const disposalVolume = disposalVolumeDispenseSettings?.volume ?? 0;
  return {
    title: t(isAspirate ? 'air_gap_after_aspirating' : 'air_gap_after_dispensing'),
    toggle: {
      description: t(isAspirate ? 'air_gap_description_aspirate' : 'air_gap_description_dispense'),
      isOn: stored !== undefined,
      offAction: { type },
    },
    steps: [
      {
        ...WHOLE_NUMBER,
        ...(isAspirate
          ? getAspirateAirGapRange(pipette, tipRack)
          : getDispenseAirGapRange(volume, disposalVolume, path, pipette, tipRack)),
        label: t('air_gap_volume_µL'),
        value: stored,
        noRoomText: t('air_gap_capacity_error'),
      },
    ],
    getAction: airGap => ({ type, volume: airGap }),
    analyticsName: `AirGap_${kind}`,
  };
}

export function Condition({ kind, state, t }: EditorContext): EditorContent {
  const { pipette, tipRack, volume, disposalVolumeDispenseSettings, conditionAspirate } = state;
  // Off is stored as 0, so 0 and undefined both have to read as off. Entering 0 therefore has the
  // same effect as the off action: the editor opens as disabled the next time.
  const stored = conditionAspirate || undefined;
  // A missing disposal volume counts as 0. The result is both the limit of the field and the
  // number told in its hint.
  const max = getMaxConditioningVolume(volume, disposalVolumeDispenseSettings?.volume ?? 0, tipRack, pipette);
  return {
    title: t('condition_before_aspirating'),
    toggle: {
      description: t('condition_description'),
      isOn: stored !== undefined,
      offAction: { type: 'SET_CONDITION_ASPIRATE', conditionAspirate: 0 },
    },
    steps: [
      {
        ...WHOLE_NUMBER,
        min: 0,
        max,
        label: t('condition_volume'),
        value: stored,
        hint: t('condition_max_volume', { max }),
      },
    ],
    getAction: conditioning => ({ type: 'SET_CONDITION_ASPIRATE', conditionAspirate: conditioning }),
    analyticsName: `Condition_${kind}`,
    isOffTracked: false,
  };
}

export function Mix({ kind, state, t }: EditorContext): EditorContent {
  const isAspirate = kind === 'aspirate';
  const type = isAspirate ? 'SET_MIX_ON_ASPIRATE' : 'SET_MIX_ON_DISPENSE';
  const stored = isAspirate ? state.mixOnAspirate : state.mixOnDispense;
  return {
    title: t(isAspirate ? 'mix_before_aspirating' : 'mix_after_dispensing'),
    toggle: { description: t('mix_description'), isOn: stored !== undefined, offAction: { type } },
    steps: [
      {
        ...WHOLE_NUMBER,
        min: 1,
        max: getTipCapacity(state.pipette, state.tipRack),
        label: t('mix_volume_µL'),
        value: stored?.mixVolume,
      },
      { ...WHOLE_NUMBER, min: 1, max: 999, label: t('mix_repetitions'), value: stored?.repetitions },
    ],
    // The arguments arrive in the order of the steps above, volume first. Whoever reorders the
    // steps has to reorder these too.
    getAction: (mixVolume, repetitions) => ({ type, mixSettings: { mixVolume, repetitions } }),
    analyticsName: `Mix_${kind}`,
  };
}

/**
 * A plain yes or no: with no steps there is nothing to enter, and getAction ignores any numbers.
 */
export function PreWetTip({ kind, state, t }: EditorContext): EditorContent {
  return {
    title: t('pre_wet_tip_before_aspirating'),
    toggle: {
      description: t('pre_wet_tip_description'),
      isOn: state.preWetTip,
      offAction: { type: 'SET_PRE_WET_TIP', preWetTip: false },
    },
    steps: [],
    getAction: () => ({ type: 'SET_PRE_WET_TIP', preWetTip: true }),
    analyticsName: `Pre-wet-tip_${kind}`,
  };
}

/**
 * Unlike the other volumes here this one may have decimals, for example 2.5. A stored volume of 0
 * still counts as on, since only missing settings mean off.
 */
export function PushOut({ kind, state, t }: EditorContext): EditorContent {
  const { pipette, volume, pushOutDispense } = state;
  return {
    title: t('push_out_after_dispensing'),
    toggle: {
      description: t('push_out_description'),
      isOn: pushOutDispense !== undefined,
      offAction: { type: 'SET_PUSH_OUT' },
    },
    steps: [
      {
        ...DECIMAL_NUMBER,
        min: 0,
        max: getMaxPushOutVolume(volume, pipette),
        label: t('push_out_volume'),
        value: pushOutDispense?.volume,
      },
    ],
    getAction: pushOut => ({ type: 'SET_PUSH_OUT', pushOutSettings: { volume: pushOut } }),
    analyticsName: `Push-out_${kind}`,
    isLeftAtOnce: true,
  };
}
