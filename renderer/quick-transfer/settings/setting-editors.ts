/*
 * Maps each setting to the function that describes its editor. Settings that exist on both sides
 * share a function, which tells the sides apart by the kind in its context, so the kind passed
 * along must match the side of the key.
 */
import type { AspirateSettingKey, DispenseSettingKey } from '../model/setting-keys.ts';
import { BlowOut, DisposalVolume } from './blow-out-editors.ts';
import type { DescribeEditor } from './editor-content.ts';
import { Delay, FlowRate, Retract, Submerge, TipPosition, TouchTip } from './movement-editors.ts';
import { AirGap, Condition, Mix, PreWetTip, PushOut } from './volume-editors.ts';

export type SettingKey = AspirateSettingKey | DispenseSettingKey;

/**
 * The Record type demands an entry for every key, so a new setting doesn't compile until it has an
 * editor.
 */
export const SETTING_EDITORS: Record<SettingKey, DescribeEditor> = {
  aspirate_flow_rate: FlowRate,
  aspirate_tip_position: TipPosition,
  pre_wet_tip: PreWetTip,
  aspirate_mix: Mix,
  aspirate_delay: Delay,
  aspirate_touch_tip: TouchTip,
  aspirate_air_gap: AirGap,
  aspirate_submerge: Submerge,
  aspirate_retract: Retract,
  aspirate_condition: Condition,
  dispense_flow_rate: FlowRate,
  dispense_tip_position: TipPosition,
  dispense_mix: Mix,
  dispense_delay: Delay,
  dispense_touch_tip: TouchTip,
  dispense_air_gap: AirGap,
  dispense_blow_out: BlowOut,
  dispense_submerge: Submerge,
  dispense_retract: Retract,
  dispense_push_out: PushOut,
  dispense_disposal_volume: DisposalVolume,
};
