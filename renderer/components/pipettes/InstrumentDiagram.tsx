/*
 * Picks a pipette's picture and its translated label from its category and channel count, and
 * shows them centred in a box. Props that aren't its own go to the box and can override the
 * centring.
 */
import type { CSSProperties, ReactElement } from 'react';
import type { PipetteNameSpecs } from '#definitions/pipettes/types.ts';
import type { Translate } from '#renderer/localization/keys.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { LayoutBox, type LayoutBoxProps } from '../primitives/LayoutBox.tsx';
import { type PipetteKind, PipettePicture } from './PipettePicture.tsx';

export interface InstrumentDiagramProps extends Omit<LayoutBoxProps, 'children'> {
  pipetteSpecs?: Partial<Pick<PipetteNameSpecs, 'displayCategory' | 'channels'>> | null;
  /** The picture is the same on both mounts. */
  mount?: 'left' | 'right' | null;
  imageStyle?: CSSProperties;
}

/** Shows which kind of pipette it is. */
export function InstrumentDiagram({
  pipetteSpecs,
  mount: _,
  imageStyle,
  ...boxProps
}: InstrumentDiagramProps): ReactElement {
  const { t } = useTranslation('shared');
  return (
    <LayoutBox justifyContent="center" alignItems="center" {...boxProps}>
      <PipettePicture {...choosePicture(pipetteSpecs, t)} style={imageStyle} />
    </LayoutBox>
  );
}

/**
 * Missing specs give "GEN1-multi", since any count but 1 or 96 is drawn as multi, an absent one
 * included. ZEVO with 8 channels gives "ZEVO-multi".
 */
function choosePicture(
  specs: InstrumentDiagramProps['pipetteSpecs'],
  t: Translate,
): { kind: PipetteKind; label: string } {
  const { displayCategory = 'GEN1', channels } = specs ?? {};
  // Comes first because this picture is the same for every category; further down, 96 would pass
  // for a multi.
  if (channels === 96) return { kind: 'ninety-six', label: t('ninety_six_channel_pipette') };
  const isSingle = channels === 1;
  const kind: PipetteKind = `${displayCategory}-${isSingle ? 'single' : 'multi'}`;
  if (displayCategory === 'ZEVO') {
    return {
      kind,
      label: t(isSingle ? 'single_channel_pipette' : 'eight_channel_pipette', { kind: 'Zevo' }),
    };
  }
  // Unlike the Zevo label, this one doesn't state eight channels.
  const key = isSingle ? 'single_channel_pipette' : 'multi_channel_pipette';
  return { kind, label: t(key, { kind: displayCategory }) };
}
