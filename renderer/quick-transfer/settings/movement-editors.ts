/*
 * Describes the editors for how the tip moves and how fast liquid flows: delay, flow rate,
 * submerge, retract, tip position and touch tip. Each function serves both sides: the kind picks
 * the stored value, the texts and the action type. Limits come from the supported tip or from the
 * depth of the wells in use. The parameters of getAction must stay in the order of the steps, as
 * the answers are passed by position.
 */
import { getDestinationLabware } from '../model/destination-labware.ts';
import { getSupportedTip } from '../model/tip-specs.ts';
import type { MovementSettings } from '../types.ts';
import {
  DECIMAL_NUMBER,
  type EditorContent,
  type EditorContext,
  type EditorStep,
  WHOLE_NUMBER,
} from './editor-content.ts';

/** How far above a well the tip may be sent, in millimetres. */
const CLEARANCE = 2;

/** Slower than anything, but not at rest. */
const SPEED = { allowNegative: false, min: Number.MIN_VALUE };

/**
 * On and off share one action type. The off action has no delaySettings, and a stored delay is
 * what makes the toggle start as on.
 */
export function Delay({ kind, state, t }: EditorContext): EditorContent {
  const isAspirate = kind === 'aspirate';
  const type = isAspirate ? 'SET_DELAY_ASPIRATE' : 'SET_DELAY_DISPENSE';
  const stored = isAspirate ? state.delayAspirate : state.delayDispense;
  return {
    title: t(isAspirate ? 'delay_after_aspirating' : 'delay_before_dispensing'),
    toggle: {
      description: t(isAspirate ? 'delay_description_aspirate' : 'delay_description_dispense'),
      isOn: stored !== undefined,
      offAction: { type },
    },
    steps: [
      {
        ...DECIMAL_NUMBER,
        min: 0.1,
        max: 9_999_999_999,
        label: t('delay_duration_s'),
        value: stored?.delayDuration,
      },
    ],
    getAction: delayDuration => ({ type, delaySettings: { delayDuration } }),
    analyticsName: `Delay_${kind}`,
  };
}

/**
 * The upper end is the tip's limit rounded down, so 47.9 would allow 47. Without a supported tip
 * it is 0, below the lower end of 1, and no rate is accepted.
 */
export function FlowRate({ kind, state, t }: EditorContext): EditorContent {
  const { pipette, tipRack, volume, aspirateFlowRate, dispenseFlowRate } = state;
  const isAspirate = kind === 'aspirate';
  return {
    title: t(isAspirate ? 'aspirate_flow_rate' : 'dispense_flow_rate'),
    steps: [
      {
        ...DECIMAL_NUMBER,
        min: 1,
        max: Math.floor(getSupportedTip(pipette, tipRack, volume)?.uiMaxFlowRate ?? 0),
        label: t(isAspirate ? 'aspirate_flow_rate_µL' : 'dispense_flow_rate_µL'),
        value: isAspirate ? aspirateFlowRate : dispenseFlowRate,
      },
    ],
    getAction: rate => ({ type: isAspirate ? 'SET_ASPIRATE_FLOW_RATE' : 'SET_DISPENSE_FLOW_RATE', rate }),
    analyticsName: `FlowRate_${kind}`,
  };
}

export function Submerge(context: EditorContext): EditorContent {
  const { kind, state, t } = context;
  const isAspirate = kind === 'aspirate';
  const stored = isAspirate ? state.submergeAspirate : state.submergeDispense;
  const type = isAspirate ? 'SET_SUBMERGE_ASPIRATE' : 'SET_SUBMERGE_DISPENSE';
  return {
    title: t(isAspirate ? 'submerge_before_aspirating' : 'submerge_before_dispensing'),
    steps: getMovementSteps(
      context,
      stored,
      t(isAspirate ? 'submerge_aspirate_description' : 'submerge_dispense_description'),
    ),
    // The reference isn't asked for but must go along: the position was typed against it, and -2
    // from the top is a different place than -2 from the bottom.
    getAction: (speed, delayDuration, position) => ({
      type,
      submergeSettings: { speed, delayDuration, position, positionReference: stored?.positionReference },
    }),
    analyticsName: `Submerge_${kind}`,
  };
}

/**
 * Asks the same three steps as Submerge and differs in the stored settings, texts and action.
 */
export function Retract(context: EditorContext): EditorContent {
  const { kind, state, t } = context;
  const isAspirate = kind === 'aspirate';
  const stored = isAspirate ? state.retractAspirate : state.retractDispense;
  const type = isAspirate ? 'SET_RETRACT_ASPIRATE' : 'SET_RETRACT_DISPENSE';
  return {
    title: t(isAspirate ? 'retract_after_aspirating' : 'retract_after_dispensing'),
    steps: getMovementSteps(
      context,
      stored,
      t(isAspirate ? 'withdraw_tip_from_liquid_aspirate' : 'withdraw_tip_from_liquid_dispense'),
    ),
    // Keeps the stored reference for the same reason as in Submerge.
    getAction: (speed, delayDuration, position) => ({
      type,
      retractSettings: { speed, delayDuration, position, positionReference: stored?.positionReference },
    }),
    analyticsName: `Retract_${kind}`,
  };
}

/**
 * Shared by Submerge and Retract, whose actions both take speed, delay and position in this order.
 * Reordering the steps would silently swap the numbers, as all three are plain numbers to the type
 * checker.
 */
function getMovementSteps(
  context: EditorContext,
  stored: MovementSettings | undefined,
  description: string,
): EditorStep[] {
  const { t } = context;
  const depth = getWellDepth(context);
  // Anything but 'well-top', a missing reference included, is treated as a distance from the
  // bottom.
  const isFromTop = stored?.positionReference === 'well-top';
  // For a well 10.67 mm deep the range is -10.67 to 2 from the top, or 0 to 12.67 from the bottom.
  // Both span the well and the clearance above it. Since the field takes whole numbers, the ends
  // that can be typed are -10 and 2, or 0 and 12.
  const range = isFromTop
    ? { min: -depth, max: CLEARANCE }
    : { min: 0, max: roundToMicrometres(depth + CLEARANCE) };
  // The speed has the smallest positive number as its lower end and no upper one, so 0 is refused
  // while 0.1 passes. The delay has no limits of its own here.
  return [
    { ...SPEED, allowDecimal: true, label: t('speed'), value: stored?.speed, description },
    { ...DECIMAL_NUMBER, label: t('delay_duration_s'), value: stored?.delayDuration },
    {
      allowNegative: isFromTop,
      allowDecimal: false,
      ...range,
      label: t(isFromTop ? 'distance_top_of_well_mm' : 'distance_bottom_of_well_mm'),
      value: stored?.position,
      hint: isFromTop ? t('from_top', range) : t('from_bottom', range),
    },
  ];
}

/**
 * Measured from the bottom, whatever the references of submerge and retract are. A depth of 10.67
 * allows 1 to 12, as 12.67 is rounded down.
 */
export function TipPosition(context: EditorContext): EditorContent {
  const { kind, state, t } = context;
  const isAspirate = kind === 'aspirate';
  return {
    title: t(isAspirate ? 'aspirate_tip_position' : 'dispense_tip_position'),
    steps: [
      {
        ...WHOLE_NUMBER,
        min: 1,
        max: Math.floor(getWellDepth(context) + CLEARANCE),
        label: t('distance_bottom_of_well_mm'),
        value: isAspirate ? state.tipPositionAspirate : state.tipPositionDispense,
      },
    ],
    getAction: position => ({
      type: isAspirate ? 'SET_ASPIRATE_TIP_POSITION' : 'SET_DISPENSE_TIP_POSITION',
      position,
    }),
    analyticsName: `TipPosition_${kind}`,
  };
}

export function TouchTip(context: EditorContext): EditorContent {
  const { kind, state, t } = context;
  const isAspirate = kind === 'aspirate';
  const type = isAspirate ? 'SET_TOUCH_TIP_ASPIRATE' : 'SET_TOUCH_TIP_DISPENSE';
  // The stored value is the position itself, not an object. 0 means the top of the well and is a
  // valid position, so on and off must be told by comparing with undefined.
  const stored = isAspirate ? state.touchTipAspirate : state.touchTipDispense;
  // Reaches from the top of the well down to about half its depth. For 10.67 mm, half is 5.335,
  // which rounds to 5 and gives -5 to 0.
  const range = { min: -Math.round(getWellDepth(context) / 2), max: 0 };
  return {
    title: t(isAspirate ? 'touch_tip_after_aspirating' : 'touch_tip_after_dispensing'),
    toggle: {
      description: t(isAspirate ? 'touch_tip_description_aspirating' : 'touch_tip_description_dispensing'),
      isOn: stored !== undefined,
      offAction: { type },
    },
    steps: [
      {
        ...SPEED,
        allowDecimal: false,
        label: t('speed'),
        value: isAspirate ? state.touchTipAspirateSpeed : state.touchTipDispenseSpeed,
      },
      {
        allowNegative: true,
        allowDecimal: false,
        ...range,
        label: t('touch_tip_position_mm'),
        value: stored,
        hint: t('touch_tip_from_top', range),
      },
    ],
    // Two separate actions, since the speed goes by a different property name on each side.
    getAction: (speed, position) =>
      isAspirate
        ? { type: 'SET_TOUCH_TIP_ASPIRATE', position, touchTipAspirateSpeed: speed }
        : { type: 'SET_TOUCH_TIP_DISPENSE', position, touchTipDispenseSpeed: speed },
    analyticsName: `TouchTip_${kind}`,
  };
}

/** Of the deepest well that the tip goes into. */
function getWellDepth({ kind, state }: EditorContext): number {
  // The labware and the well names must come from the same side, because the names are looked up
  // in that labware.
  const [{ wells }, names] =
    kind === 'aspirate'
      ? [state.source, state.sourceWells]
      : [getDestinationLabware(state), state.destinationWells];
  // Depths of 10.67 and 39.28 give 39.28, and a name the labware doesn't have counts as 0. With no
  // wells, Math.max would return -Infinity and spoil the ranges, so the depth is 1 instead.
  return names.length > 0 ? Math.max(...names.map(name => wells[name]?.depth ?? 0)) : 1;
}

/** Users see the sum: 12.67, not 12.670000000000002. */
function roundToMicrometres(length: number): number {
  // toFixed gives text with three decimals, and turning it back into a number drops the trailing
  // zeros: '12.670' becomes 12.67.
  return Number(length.toFixed(3));
}
