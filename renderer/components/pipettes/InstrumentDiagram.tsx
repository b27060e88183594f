import type { CSSProperties, ReactElement } from 'react';
import type { PipetteNameSpecs } from '#definitions/pipettes/types.ts';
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
  return (
    <LayoutBox justifyContent="center" alignItems="center" {...boxProps}>
      <PipettePicture {...choosePicture(pipetteSpecs)} style={imageStyle} />
    </LayoutBox>
  );
}

function choosePicture(specs: InstrumentDiagramProps['pipetteSpecs']): { kind: PipetteKind; label: string } {
  const { displayCategory = 'GEN1', channels } = specs ?? {};
  if (channels === 96) return { kind: 'ninety-six', label: '96 Channel Pipette' };
  const isSingle = channels === 1;
  const kind: PipetteKind = `${displayCategory}-${isSingle ? 'single' : 'multi'}`;
  if (displayCategory === 'ZEVO') {
    return { kind, label: `${isSingle ? 'Single' : 'Eight'} Channel Zevo Pipette` };
  }
  return { kind, label: `${isSingle ? 'Single' : 'Multi'} Channel ${displayCategory} Pipette` };
}
