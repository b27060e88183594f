/** The settings of each side, as their lists and editors name them. */
export const ASPIRATE_SETTINGS = {
  ASPIRATE_FLOW_RATE: 'aspirate_flow_rate',
  ASPIRATE_TIP_POSITION: 'aspirate_tip_position',
  PRE_WET_TIP: 'pre_wet_tip',
  ASPIRATE_MIX: 'aspirate_mix',
  ASPIRATE_DELAY: 'aspirate_delay',
  ASPIRATE_TOUCH_TIP: 'aspirate_touch_tip',
  ASPIRATE_AIR_GAP: 'aspirate_air_gap',
  ASPIRATE_SUBMERGE: 'aspirate_submerge',
  ASPIRATE_RETRACT: 'aspirate_retract',
  ASPIRATE_CONDITION: 'aspirate_condition',
} as const;

/**
 * All values here begin with "dispense_", so none of them equals a value of the aspirate side.
 * Blow out, push out and disposal volume exist only here, pre-wetting and conditioning only there.
 */
export const DISPENSE_SETTINGS = {
  DISPENSE_FLOW_RATE: 'dispense_flow_rate',
  DISPENSE_TIP_POSITION: 'dispense_tip_position',
  DISPENSE_MIX: 'dispense_mix',
  DISPENSE_DELAY: 'dispense_delay',
  DISPENSE_TOUCH_TIP: 'dispense_touch_tip',
  DISPENSE_AIR_GAP: 'dispense_air_gap',
  DISPENSE_BLOW_OUT: 'dispense_blow_out',
  DISPENSE_SUBMERGE: 'dispense_submerge',
  DISPENSE_RETRACT: 'dispense_retract',
  DISPENSE_PUSH_OUT: 'dispense_push_out',
  DISPENSE_DISPOSAL_VOLUME: 'dispense_disposal_volume',
} as const;

/**
 * A union of the values, not of the upper-case names. It follows the object by itself, which works
 * only because `as const` keeps the values as literal types.
 */
export type AspirateSettingKey = (typeof ASPIRATE_SETTINGS)[keyof typeof ASPIRATE_SETTINGS];
export type DispenseSettingKey = (typeof DISPENSE_SETTINGS)[keyof typeof DISPENSE_SETTINGS];
