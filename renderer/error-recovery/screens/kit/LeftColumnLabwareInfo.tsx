import type { ReactElement } from 'react';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { InterventionContent } from '#renderer/runs/interventions/kit/InterventionContent.tsx';
import { getHopperQuantity } from '../../core/failed-labware.ts';
import type { LabwareNames, RecoveryRouteProps } from '../../core/recovery-props.ts';

export interface LeftColumnLabwareInfoProps
  extends Pick<RecoveryRouteProps, 'failedLabwareUtils' | 'failedCommand' | 'recoveryMap'> {
  title: string;
  type: 'location' | 'location-arrow-location';
  layout: 'default' | 'stacked';
  bannerText?: string;
  /** Tells how much labware the stacker holds, in the stacked layout. */
  showQuantity?: boolean;
}

/** What is to be done with which labware. */
export function LeftColumnLabwareInfo({
  title,
  type,
  layout,
  bannerText,
  showQuantity = true,
  failedLabwareUtils,
  failedCommand,
  recoveryMap,
}: LeftColumnLabwareInfoProps): ReactElement {
  const { t } = useTranslation(['error_recovery', 'protocol_command_text', 'shared']);
  const { failedLabwareNames, failedLabwareLocations, relevantPickUpTipLwNames, relevantPickUpTipLwLocs } =
    failedLabwareUtils;
  const { displayNameCurrentLoc, displayNameNewLoc } = failedLabwareLocations;

  function getLabware(): LabwareNames & { place: string } {
    const { route, step } = recoveryMap;
    const isAboutTips = step === 'replace-tips' || step === 'select-tips';
    if (route === 'manual-fill-well-and-retry-new-tips' && isAboutTips) {
      return { ...relevantPickUpTipLwNames, place: relevantPickUpTipLwLocs.displayNameCurrentLoc };
    }
    if (step === 'check-hopper' || step === 'fill-hopper') {
      const row = getRow(displayNameNewLoc ?? displayNameCurrentLoc);
      return { ...failedLabwareNames, place: t('protocol_command_text:stacker_hopper_display', { row }) };
    }
    if (step === 'place-labware-on-shuttle') {
      const place = displayNameNewLoc && t('shared:slot', { slot: `${getRow(displayNameNewLoc)}4` });
      return { ...failedLabwareNames, place: place ?? '' };
    }
    return { ...failedLabwareNames, place: displayNameCurrentLoc };
  }

  const { name = '', nickName, place } = getLabware();
  const quantity = showQuantity
    ? getHopperQuantity(failedLabwareUtils.labwareQuantity, recoveryMap.route, failedCommand.byRunRecord)
    : 0;
  return (
    <InterventionContent
      headline={title}
      infoProps={{
        layout,
        type,
        labwareName: name,
        labwareNickname: nickName,
        currentLocationProps: { deckLabel: place.toUpperCase() },
        newLocationProps: displayNameNewLoc ? { deckLabel: displayNameNewLoc.toUpperCase() } : undefined,
        tagText: quantity > 0 ? t('quantity', { quantity }) : undefined,
      }}
      notificationProps={bannerText === undefined ? undefined : { type: 'alert', heading: bannerText }}
    />
  );
}

/** Of a slot such as "A3", whatever words stand around it. */
function getRow(place: string): string {
  return /[A-D](?=\d)/.exec(place)?.[0] ?? place.charAt(0);
}
