/*
 * Turns the transfer's state into the rows of the two settings lists, each with a label, a
 * readable value and whether it can be changed. The two item functions share a signature, so the
 * list can call either one for its side. Which rows are enabled depends on the transfer type, the
 * labware and whether one tip load serves several dispenses. The helpers at the end put places for
 * blowing out into words.
 */
import { NO_LIQUID_CLASS } from '#definitions/liquid-classes/registry.ts';
import { formatText } from '#renderer/localization/formats.ts';
import type { Translate } from '#renderer/localization/keys.ts';
import { DEST_WELL, SOURCE_WELL } from '../../step-generation/compound/step-args.ts';
import { isWasteChute } from '../model/disposals.ts';
import { isTouchTipAllowed } from '../model/touch-tip.ts';
import type { BlowoutLocation, QuickTransferSummaryState } from '../types.ts';
import type { SettingKey } from './setting-editors.ts';
import { formatFlowRate, getSettingTexts } from './setting-texts.ts';

/** A row in the list of one side's settings. */
export interface SettingDisplayItem {
  /**
   * Names the editor that opens for the row and serves as its React key, so it must not occur
   * twice in a list.
   */
  option: SettingKey;
  copy: string;
  /**
   * Already translated and ready to show. It may be empty, as for a retract that isn't set.
   */
  value: string;
  /** False for what the transfer has no use for. */
  enabled: boolean;
}

/**
 * Typing both functions through this alias also checks the option names in the returned rows
 * against SettingKey.
 */
type GetSettingItems = (
  state: QuickTransferSummaryState,
  isMultiTransfer: boolean,
  t: Translate<'quick_transfer'>,
) => SettingDisplayItem[];

/**
 * Mixing stays in the list but is disabled for 'consolidate'. The condition row is different: it
 * is left out altogether unless this is a multi transfer. Its volume is tested for truth, so 0
 * reads as off just like a missing one.
 */
export const getAspirateSettingItems: GetSettingItems = (state, isMultiTransfer, t) => {
  const texts = getSettingTexts(t);
  // Decides both the value and the enabled flag of the row, so labware that doesn't allow touching
  // shows off even if a position is stored.
  const canTouchTip = isTouchTipAllowed(state.source);
  // The rows appear in the order given here.
  return [
    {
      option: 'aspirate_flow_rate',
      copy: t('aspirate_flow_rate'),
      value: texts.flowRate(state.aspirateFlowRate),
      enabled: true,
    },
    {
      option: 'aspirate_tip_position',
      copy: t('tip_position'),
      value: texts.tipPosition(state.tipPositionAspirate),
      enabled: true,
    },
    {
      option: 'aspirate_submerge',
      copy: t('submerge'),
      value: texts.submerge(state.submergeAspirate),
      enabled: true,
    },
    {
      option: 'pre_wet_tip',
      copy: t('pre_wet_tip'),
      value: state.preWetTip ? t('option_enabled') : texts.off,
      enabled: true,
    },
    {
      option: 'aspirate_mix',
      copy: t('mix'),
      value: texts.mix(state.mixOnAspirate),
      enabled: state.transferType !== 'consolidate',
    },
    ...(isMultiTransfer
      ? [
          {
            option: 'aspirate_condition' as const,
            copy: t('condition'),
            value: state.conditionAspirate ? t('volume', { volume: state.conditionAspirate }) : texts.off,
            enabled: true,
          },
        ]
      : []),
    { option: 'aspirate_delay', copy: t('delay'), value: texts.delay(state.delayAspirate), enabled: true },
    {
      option: 'aspirate_retract',
      copy: t('retract'),
      value: state.retractAspirate ? texts.retract(state.retractAspirate) : '',
      enabled: true,
    },
    {
      option: 'aspirate_touch_tip',
      copy: t('touch_tip'),
      value: canTouchTip ? texts.touchTip(state.touchTipAspirate, state.touchTipAspirateSpeed) : texts.off,
      enabled: canTouchTip,
    },
    {
      option: 'aspirate_air_gap',
      copy: t('air_gap'),
      value: texts.airGap(state.airGapAspirate),
      enabled: true,
    },
  ];
};

/**
 * For 'distribute', mixing and blowing out are disabled, and blowing out reads as disabled
 * whatever is stored. The disposal volume row is kept for other paths, but disabled, unlike the
 * condition row on the aspirate side.
 */
export const getDispenseSettingItems: GetSettingItems = (state, isMultiTransfer, t) => {
  const texts = getSettingTexts(t);
  // The dispense side asks about the destination, where the aspirate side asks about the source.
  const canTouchTip = isTouchTipAllowed(state.destination);
  const isDistribute = state.transferType === 'distribute';
  // Dropped unless this is a multi transfer, so settings that remain from an earlier path don't
  // show: the row reads as off.
  const disposal = isMultiTransfer ? state.disposalVolumeDispenseSettings : undefined;
  return [
    {
      option: 'dispense_flow_rate',
      copy: t('dispense_flow_rate'),
      value: texts.flowRate(state.dispenseFlowRate),
      enabled: true,
    },
    {
      option: 'dispense_tip_position',
      copy: t('tip_position'),
      value: texts.tipPosition(state.tipPositionDispense),
      enabled: true,
    },
    {
      option: 'dispense_submerge',
      copy: t('submerge'),
      value: texts.submerge(state.submergeDispense),
      enabled: true,
    },
    { option: 'dispense_delay', copy: t('delay'), value: texts.delay(state.delayDispense), enabled: true },
    {
      option: 'dispense_mix',
      copy: t('mix'),
      value: texts.mix(state.mixOnDispense),
      enabled: !isDistribute,
    },
    {
      option: 'dispense_push_out',
      copy: t('push_out'),
      value: state.pushOutDispense ? t('push_out_value', { ...state.pushOutDispense }) : texts.off,
      enabled: true,
    },
    {
      option: 'dispense_retract',
      copy: t('retract'),
      value: texts.retract(state.retractDispense),
      enabled: true,
    },
    {
      option: 'dispense_blow_out',
      copy: t('blow_out'),
      value: isDistribute
        ? t('disabled')
        : formatText(getBlowOutText(state.blowOutDispense?.location, t), 'capitalize'),
      enabled: !isDistribute,
    },
    {
      option: 'dispense_disposal_volume',
      copy: t('disposal_volume'),
      value: disposal
        ? t('disposal_volume_label', {
            volume: disposal.volume,
            location: getDisposalLocationText(disposal.blowOutLocation, t),
            flowRate: formatFlowRate(disposal.flowRate),
          })
        : texts.off,
      enabled: isMultiTransfer,
    },
    {
      option: 'dispense_touch_tip',
      copy: t('touch_tip'),
      value:
        canTouchTip && state.liquidClassName !== NO_LIQUID_CLASS
          ? texts.touchTip(state.touchTipDispense, state.touchTipDispenseSpeed)
          : texts.off,
      enabled: canTouchTip,
    },
    {
      option: 'dispense_air_gap',
      copy: t('air_gap'),
      value: texts.airGap(state.airGapDispense),
      enabled: true,
    },
  ];
};

/**
 * Gives full phrases in lower or mixed case as translated; the caller capitalizes the result.
 */
function getBlowOutText(location: BlowoutLocation | undefined, t: Translate<'quick_transfer'>): string {
  if (location === undefined) return t('option_disabled');
  if (location === DEST_WELL) return t('blow_out_into_destination_well');
  if (location === SOURCE_WELL) return t('blow_out_into_source_well');
  // With no location and both wells dealt with above, what remains is a disposal: a waste chute,
  // or else a trash bin.
  return t(isChute(location) ? 'blow_out_into_waste_chute' : 'blow_out_into_trash_bin');
}

/**
 * Names the place alone, to be set into the label with the volume and the flow rate, where
 * getBlowOutText gives a text that stands by itself.
 */
function getDisposalLocationText(
  location: BlowoutLocation | undefined,
  t: Translate<'quick_transfer'>,
): string {
  if (location === SOURCE_WELL) return t('blow_out_source_well');
  // Whatever is neither the source well nor a waste chute reads as the trash bin, a missing
  // location included.
  return t(isChute(location) ? 'wasteChute' : 'trashBin');
}

function isChute(location: BlowoutLocation | undefined): boolean {
  // The type test has to come first: it keeps undefined and the wells away from isWasteChute,
  // which is meant for fixtures.
  return typeof location === 'object' && isWasteChute(location);
}
