/*
 * Draws sample labware in many looks: plain kinds, liquids, marked wells, tip states, hovering,
 * picking wells, adapters and lids. Most stories take a sample definition, build records keyed by
 * well name with the small helpers below, and hand both to `Drawing`, which puts a `LabwareRender`
 * into a view box fitted to that definition. The story for picking wells uses `Labware` inside the
 * same frame instead. Definitions of adapters and lids are made from the plate's.
 */
import { type ReactNode, useState } from 'react';
import { getLabwareBoundingBox } from '#definitions/geometry/labware-size.ts';
import type { LabwareDefinition, LabwareDefinition2 } from '#definitions/labware/types.ts';
import type { GalleryPage } from '../gallery/page.ts';
import { LayoutBox } from '../primitives/LayoutBox.tsx';
import { StyledText } from '../primitives/StyledText.tsx';
import { RobotWorkSpace } from '../space/RobotWorkSpace.tsx';
import { LABWARE_RENDER_BY_LOAD_NAME } from './adapters/LabwareAdapter.tsx';
import { Labware } from './Labware.tsx';
import { LabwareRender, type LabwareRenderProps } from './LabwareRender.tsx';
import { getSampleLabware } from './sample-labware.ts';
import { TIP_STATES, type TipState } from './well-icons/tip-states.ts';

const PLATE = getSampleLabware('biorad_96_wellplate_200ul_pcr');
const PLATE_384 = getSampleLabware('biorad_384_wellplate_50ul');
const TIPS = getSampleLabware('quillmark_zevo_96_tiprack_50ul');
const TUBES = getSampleLabware('quillmark_10_tuberack_falcon_4x50ml_6x15ml_conical');

/**
 * Adds a margin of 10 on each side, which leaves room for what is drawn at or beyond the edge: a
 * box of 128 by 86 that begins at 0, 0 gives the view box "-10 -10 148 106".
 */
function Frame({ definition, children }: { definition: LabwareDefinition; children: ReactNode }) {
  const { minX, minY, xDimension, yDimension } = getLabwareBoundingBox(definition);
  const viewBox = `${minX - 10} ${minY - 10} ${xDimension + 20} ${yDimension + 20}`;
  return (
    <RobotWorkSpace viewBox={viewBox} width="22rem">
      {() => children}
    </RobotWorkSpace>
  );
}

function Drawing(props: LabwareRenderProps) {
  return (
    <Frame definition={props.definition}>
      <LabwareRender {...props} />
    </Frame>
  );
}

/**
 * Gives each colour to one column, by position: the second colour goes to the names in
 * `ordering[1]`. Colours beyond the last column add nothing, and columns beyond the last colour
 * get no entry, so five colours on a plate of twelve columns leave seven columns out.
 */
function colorColumns({ ordering }: LabwareDefinition, colors: string[]): Record<string, string> {
  return Object.fromEntries(
    colors.flatMap((color, column) => (ordering[column] ?? []).map(name => [name, color])),
  );
}

/**
 * In a well group only the keys count, so the values are null.
 */
function toGroup(...names: string[]): Record<string, null> {
  return Object.fromEntries(names.map(name => [name, null]));
}

/**
 * Walks the wells in the order of `ordering` and starts over after the last state: with three
 * states, the fourth well gets the first one again. `states` must not be empty, or the index would
 * be NaN and the values undefined.
 */
function cycleStates(definition: LabwareDefinition, states: readonly TipState[]): Record<string, TipState> {
  return Object.fromEntries(
    definition.ordering.flat().map((name, index) => [name, states[index % states.length]!]),
  );
}

/**
 * Keeps the hovered well in state and feeds it back as the highlighted one. This works because the
 * layers over the wells take no pointer events: a highlight that did would slide under the pointer
 * and make the well below it report a leave at once.
 */
function Hoverable() {
  const [well, setWell] = useState<string | null>(null);
  return (
    <Drawing
      definition={PLATE_384}
      highlightedWells={well ? { [well]: null } : {}}
      onMouseEnterWell={({ wellName }) => setWell(wellName)}
      onMouseLeaveWell={() => setWell(null)}
    />
  );
}

/**
 * Width and depth by load name, in the units of the definitions; a name that is not listed gets
 * 128 by 86 in `withPicture`.
 */
const ADAPTER_SIZES: Record<string, [number, number]> = {
  quillmark_96_deep_well_adapter: [124, 84],
  quillmark_96_flat_bottom_adapter: [111, 75],
  quillmark_aluminum_flat_bottom_plate: [134, 92],
  quillmark_zevo_96_tiprack_adapter: [156.5, 93],
  quillmark_universal_flat_adapter: [111, 75],
  quillmark_universal_flat_adapter_type_b: [111, 75],
  quillmark_zevo_deck_riser: [140, 98],
  quillmark_vacuum_manifold_collar_short: [150.5, 108.6],
};

/**
 * Copies the plate and replaces load name, role and size, while the wells stay the plate's.
 * `PLATE` itself does not change, since the spreads make new objects.
 */
function withPicture(loadName: string, role: 'adapter' | 'lid' = 'adapter'): LabwareDefinition2 {
  const [xDimension, yDimension] = ADAPTER_SIZES[loadName] ?? [128, 86];
  return {
    ...PLATE,
    parameters: { ...PLATE.parameters, loadName },
    allowedRoles: [role],
    dimensions: { xDimension, yDimension, zDimension: 10 },
  };
}

export default {
  title: 'Labware',
  stories: {
    // The load name is the key, so a sample can stand in this list only once.
    Kinds: () => (
      <LayoutBox flexWrap="wrap">
        {[PLATE, PLATE_384, TIPS, getSampleLabware('quillmark_zevo_96_tiprack_1000ul'), TUBES].map(
          definition => (
            <Drawing key={definition.parameters.loadName} definition={definition} />
          ),
        )}
      </LayoutBox>
    ),
    // Colours whole columns of the plate but single wells of the tube rack; wells without an entry
    // get no fill from here.
    Liquids: () => (
      <LayoutBox flexWrap="wrap">
        <Drawing
          definition={PLATE}
          wellFill={colorColumns(PLATE, ['#00d781', '#0076ff', '#ff4888', '#7b2cbf', '#ffb300'])}
          wellLabelOption="SHOW_LABEL_INSIDE"
        />
        <Drawing
          definition={TUBES}
          wellFill={{ A1: '#00d781', B1: '#0076ff', A3: '#ff4888', B4: '#7b2cbf' }}
          wellLabelOption="SHOW_LABEL_OUTSIDE"
        />
      </LayoutBox>
    ),
    'Highlights, selection, disabled wells and missing tips': () => (
      <LayoutBox flexWrap="wrap">
        <Drawing
          definition={PLATE}
          highlightedWells={toGroup('A1', 'B1')}
          selectedWells={toGroup('A3', 'B3')}
          disabledWells={[toGroup('A5', 'B5')]}
          wellStroke={{ A7: '#de1b1b' }}
          wellLabelOption="SHOW_LABEL_OUTSIDE"
          highlightedWellLabels={{ wells: ['A1'] }}
        />
        <Drawing definition={TIPS} missingTips={toGroup(...TIPS.ordering.slice(0, 4).flat())} />
        <Drawing definition={PLATE} highlight />
        <Drawing definition={TIPS} highlight highlightShadow />
      </LayoutBox>
    ),
    'States of tips and wells': () => (
      <LayoutBox flexWrap="wrap">
        <Drawing
          definition={TIPS}
          statusByWellName={cycleStates(TIPS, TIP_STATES)}
          selectedTipsByIndex={{ C1: 0, F1: 1, G1: 11 }}
        />
        <Drawing definition={PLATE} statusByWellName={cycleStates(PLATE, TIP_STATES)} />
      </LayoutBox>
    ),
    'Follows the pointer': Hoverable,
    'For picking wells': () => (
      <Frame definition={PLATE}>
        <Labware
          definition={PLATE}
          hideOutline
          isInteractive
          showLabels
          wellFill={colorColumns(PLATE, Array(12).fill('#bfdcfd'))}
          wellStroke={colorColumns(PLATE, Array(12).fill('transparent'))}
        />
      </Frame>
    ),
    'Adapters and lids': () => (
      <LayoutBox flexWrap="wrap">
        {[...Object.keys(LABWARE_RENDER_BY_LOAD_NAME), 'corning_96_wellplate_360ul_lid'].map(loadName => (
          <LayoutBox key={loadName} flexDirection="column" alignItems="center">
            <Drawing definition={withPicture(loadName, loadName.endsWith('_lid') ? 'lid' : 'adapter')} />
            <StyledText fontSize="0.75rem">{loadName}</StyledText>
          </LayoutBox>
        ))}
        <Drawing definition={withPicture('quillmark_universal_flat_adapter')} highlight highlightShadow />
      </LayoutBox>
    ),
  },
} satisfies GalleryPage;
