/*
 * Chooses the wizard's title from the flow and from the pipettes attached when it opened. If a
 * protocol's pipettes are given, they alone decide together with what is attached, and the chosen
 * flow and kind are ignored. The order of the checks matters, as the first that fits gives the
 * title.
 */
import { NINETY_SIX_CHANNEL } from '#definitions/constants.ts';
import { isNeededPipette } from '#definitions/pipettes/names.ts';
import type { Translate } from '#renderer/localization/keys.ts';
import {
  type AttachedPipettes,
  is96ChannelName,
  type Mount,
  type PipetteFlow,
  type PipetteKind,
  type ProtocolPipette,
} from './pipette-steps.ts';

export type TranslatePipetteTexts = Translate<'pipette_wizard_flows' | 'device_details'>;

export interface PipetteWizardTitleOptions {
  flowType: PipetteFlow;
  mount: Mount;
  selectedPipette: PipetteKind;
  attachedPipettes: AttachedPipettes;
  pipetteInfo?: readonly ProtocolPipette[];
}

export function getPipetteWizardTitle(
  { flowType, mount, selectedPipette, attachedPipettes, pipetteInfo }: PipetteWizardTitleOptions,
  t: TranslatePipetteTexts,
): string {
  const { left, right } = attachedPipettes;
  const attached = attachedPipettes[mount];
  const mountName = t(mount);
  const isGantryEmpty = !left && !right;

  if (pipetteInfo) {
    const needed = pipetteInfo.find(pipette => pipette.mount === mount);
    // The same comparison that makes the protocol's steps a mere calibration, so title and steps
    // agree.
    if (needed && isNeededPipette(attached?.instrumentName, needed.pipetteName)) {
      return t('calibrate_pipette', { mount: mountName });
    }
    // Has to come before the general case below, which would call a 96-channel pipette giving way
    // to a p50 a plain replacement.
    if (left?.data.channels === 96 && !is96ChannelName(needed?.pipetteName)) {
      return t('detach_96_attach_mount', { mount: mountName });
    }
    if (is96ChannelName(pipetteInfo.find(pipette => pipette.mount === 'left')?.pipetteName)) {
      if (isGantryEmpty) return t('attach_96_channel');
      if (left && right) return t('detach_pipettes_attach_96');
      // One mount is occupied at this point, and the title names that one, not the one the wizard
      // was opened for.
      return t('detach_mount_attach_96', { mount: t(left ? 'left' : 'right') });
    }
    return t(attached ? 'replace_pipette' : 'attach_pipette', { mount: mountName });
  }

  const is96Channel = selectedPipette === NINETY_SIX_CHANNEL;
  switch (flowType) {
    case 'CALIBRATE': {
      if (is96Channel) return t('calibrate_96_channel');
      // The loose comparison covers both a null offset, as on a pipette that has none, and a
      // missing date.
      const isCalibrated = attached?.data.calibratedOffset?.last_modified != null;
      return t(isCalibrated ? 'recalibrate_pipette' : 'calibrate_pipette', { mount: mountName });
    }
    case 'ATTACH':
      if (!is96Channel) return t('attach_pipette', { mount: mountName });
      // If the gantry isn't empty, left or right is set, so the assertion holds. With both set the
      // left one is named.
      return isGantryEmpty
        ? t('attach_96_channel')
        : t('attach_96_channel_plus_detach', { pipetteName: (left ?? right)!.displayName });
    case 'DETACH':
      return is96Channel ? t('detach_96_channel') : t('detach_pipette', { mount: mountName });
  }
}
