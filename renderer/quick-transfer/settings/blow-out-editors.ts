/*
 * Describes the editors for blowing out and for the disposal volume, both of which ask for a place
 * and a flow rate. Places are offered as texts, and the answer is a position in the list, so each
 * editor builds its list once and uses it for the step and again for the action. The places depend
 * on the deck and on where tips are dropped; for blowing out they also depend on the transfer
 * type.
 */
import type { CutoutConfig } from '#definitions/deck/types.ts';
import type { Translate } from '#renderer/localization/keys.ts';
import { DEST_WELL, SOURCE_WELL } from '../../step-generation/compound/step-args.ts';
import { getDisposalText } from '../model/disposal-text.ts';
import { getDisposals, isTrashBin, isWasteChute } from '../model/disposals.ts';
import { getMaxBlowoutFlowRate } from '../model/flow-rates.ts';
import { getSupportedTip } from '../model/tip-specs.ts';
import type { BlowoutLocation, DropTipLocation, TransferType } from '../types.ts';
import { type ChoiceStep, type EditorContent, type EditorContext, WHOLE_NUMBER } from './editor-content.ts';

interface BlowOutLocationOption {
  location: BlowoutLocation;
  description: string;
}

export function BlowOut({ state, deckConfig, t }: EditorContext): EditorContent {
  const { blowOutDispense, transferType, dropTipLocation, pipette } = state;
  // The off action carries a flow rate of 0 and no location. So it is the location, not the
  // settings object, that tells whether blowing out is on.
  const stored = blowOutDispense?.location;
  const options = getBlowOutLocationOptions(deckConfig, transferType, dropTipLocation, t);
  return {
    title: t('blow_out_after_dispensing'),
    toggle: {
      description: t('blow_out_description'),
      isOn: stored !== undefined,
      offAction: { type: 'SET_BLOW_OUT', blowOutSettings: { flowRate: 0 } },
    },
    steps: [
      getLocationStep(options, stored, t),
      {
        ...WHOLE_NUMBER,
        min: 1,
        max: getMaxBlowoutFlowRate(pipette),
        label: t('blow_out_speed'),
        value: blowOutDispense?.flowRate,
      },
    ],
    // A stored place that is gone from the list has the choice -1. options[-1] is undefined, so
    // the stored place is kept.
    getAction: (choice, flowRate) => ({
      type: 'SET_BLOW_OUT',
      blowOutSettings: { location: options[choice]?.location ?? stored, flowRate },
    }),
    analyticsName: 'BlowOut',
  };
}

/** What one tip load has left over after several wells goes somewhere, too. */
export function DisposalVolume({ kind, state, deckConfig, t }: EditorContext): EditorContent {
  const { blowOutDispense, dropTipLocation, pipette, tipRack, volume } = state;
  const stored = blowOutDispense?.location;
  // A drop tip location that is a fixture is the one disposal on offer. A plain string isn't a
  // fixture, so the trash bins and waste chutes of the deck are offered instead.
  const disposals =
    typeof dropTipLocation === 'string'
      ? deckConfig.filter(fixture => isTrashBin(fixture) || isWasteChute(fixture))
      : [dropTipLocation];
  const options: BlowOutLocationOption[] = [
    ...disposals.map(location => ({ location, description: getDisposalText(location, t) })),
    { location: SOURCE_WELL, description: t('blow_out_source_well') },
  ];
  // Without a supported tip the upper end is 0, below the lower one, so no number is accepted.
  const flowRates = {
    min: 0.1,
    max: Math.floor(getSupportedTip(pipette, tipRack, volume)?.uiMaxFlowRate ?? 0),
  };
  return {
    title: t('disposal_volume'),
    steps: [
      { ...WHOLE_NUMBER, label: t('disposal_volume_µL'), value: undefined },
      getLocationStep(options, stored, t),
      {
        ...WHOLE_NUMBER,
        ...flowRates,
        label: t('blowout_flow_rate_µL'),
        value: undefined,
        hint: t('disposal_volume_flow_rate', flowRates),
      },
    ],
    // The parameters follow the order of the steps: volume, place, flow rate. As with blowing out,
    // a choice of -1 keeps the stored place.
    getAction: (disposalVolume, choice, flowRate) => ({
      type: 'SET_DISPOSAL_VOLUME_DISPENSE',
      disposalVolumeDispenseSettings: {
        volume: disposalVolume,
        blowOutLocation: options[choice]?.location ?? stored,
        flowRate,
      },
    }),
    analyticsName: `DisposalVolume_${kind}`,
  };
}

/** One of several wells can't take what is left for the others. */
function getBlowOutLocationOptions(
  deckConfig: readonly CutoutConfig[],
  transferType: TransferType,
  dropTipLocation: DropTipLocation,
  t: Translate<'quick_transfer'>,
): BlowOutLocationOption[] {
  // Follows the same rule as the disposal volume: a chosen fixture stands alone, a string brings
  // in the disposals of the deck.
  const disposals = typeof dropTipLocation === 'string' ? getDisposals(deckConfig) : [dropTipLocation];
  // A 'transfer' gets both wells, 'consolidate' the destination well, 'distribute' the source
  // well, and the disposals come last in each case.
  return [
    ...(transferType === 'distribute'
      ? []
      : [{ location: DEST_WELL, description: t('blow_out_destination_well') } as const]),
    ...(transferType === 'consolidate'
      ? []
      : [{ location: SOURCE_WELL, description: t('blow_out_source_well') } as const]),
    ...disposals.map(location => ({ location, description: getDisposalText(location, t) })),
  ];
}

function getLocationStep(
  options: readonly BlowOutLocationOption[],
  stored: BlowoutLocation | undefined,
  t: Translate<'quick_transfer'>,
): ChoiceStep {
  // With nothing stored the value stays undefined and no option is preselected. findIndex gives -1
  // for a stored place that isn't offered.
  return {
    question: t('select_blow_out_location'),
    options: options.map(({ description }) => description),
    value: stored && options.findIndex(({ location }) => isSameLocation(location, stored)),
  };
}

/**
 * Fixtures are compared by their ids, as the stored one and the one from the deck needn't be the
 * same object. A fixture and a well fall through to === and are never the same.
 */
function isSameLocation(one: BlowoutLocation, other: BlowoutLocation): boolean {
  return typeof one === 'object' && typeof other === 'object'
    ? one.cutoutId === other.cutoutId && one.cutoutFixtureId === other.cutoutFixtureId
    : one === other;
}
