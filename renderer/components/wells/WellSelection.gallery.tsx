/*
 * Shows the well selection with several pipettes on a 96 well and a 384 well plate. A small
 * wrapper plays the part of the caller: it holds the chosen primary wells in state, merges in
 * added ones and filters out removed ones. The stories differ only in the props that they pass to
 * it.
 */
import { useState } from 'react';
import type { GalleryPage } from '../gallery/page.ts';
import { getSampleLabware } from '../labware/sample-labware.ts';
import type { WellGroup } from '../labware/well-types.ts';
import { Box } from '../primitives/Box.tsx';
import { WellSelection, type WellSelectionProps } from './WellSelection.tsx';

const PLATE = getSampleLabware('biorad_96_wellplate_200ul_pcr');
const PLATE_384 = getSampleLabware('biorad_384_wellplate_50ul');

/**
 * The remaining props are spread last, so a story can override the single channel, the plate or
 * even the handlers. The initial wells count only when a story mounts.
 */
function Selection({ initial = {}, ...props }: Partial<WellSelectionProps> & { initial?: WellGroup }) {
  const [wells, setWells] = useState<WellGroup>(initial);
  // Both plates are created once for the module, so comparing by identity is enough to choose the
  // width.
  const { definition = PLATE } = props;
  return (
    <Box width={definition === PLATE ? '45rem' : '58rem'}>
      <WellSelection
        definition={definition}
        channels={1}
        selectedPrimaryWells={wells}
        selectWells={added => setWells(before => ({ ...before, ...added }))}
        deselectWells={removed =>
          setWells(before =>
            Object.fromEntries(Object.entries(before).filter(([name]) => !removed.includes(name))),
          )
        }
        {...props}
      />
    </Box>
  );
}

export default {
  title: 'Well selection',
  stories: {
    'One channel': () => <Selection initial={{ B2: null, C2: null }} />,
    'Eight channels': () => <Selection channels={8} initial={{ A3: null }} />,
    'Four nozzles of eight': () => (
      <Selection
        channels={8}
        pipetteNozzleDetails={{ nozzleConfig: 'column', activeNozzleCount: 4 }}
        initial={{ H5: null }}
        allowMultiDrag={false}
      />
    ),
    '384 wells, one channel': () => <Selection definition={PLATE_384} />,
    '384 wells, eight channels': () => <Selection definition={PLATE_384} channels={8} />,
    '384 wells, 96 channels': () => <Selection definition={PLATE_384} channels={96} />,
  },
} satisfies GalleryPage;
