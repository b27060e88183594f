/*
 * Gallery page for the pipette components: side pictures at two sizes, markers over labware, and a
 * nozzle map that can be clicked. The pictures run through `SPECS`, so both sizes show the same
 * set of pipettes. The marker stories combine a labware definition, a pipette name and an optional
 * probe, while the nozzle picker holds its own selection in state.
 */
import { useState } from 'react';
import type { LabwareDefinition } from '#definitions/labware/types.ts';
import { getPipetteSpecsFromModel } from '#definitions/pipettes/specs.ts';
import type { GalleryPage } from '../gallery/page.ts';
import { LabwareRender } from '../labware/LabwareRender.tsx';
import { getSampleLabware } from '../labware/sample-labware.ts';
import type { TipState } from '../labware/well-icons/tip-states.ts';
import { LayoutBox } from '../primitives/LayoutBox.tsx';
import { StyledText } from '../primitives/StyledText.tsx';
import { CenterLabwareInSlot } from '../space/CenterLabwareInSlot.tsx';
import { RobotWorkSpace } from '../space/RobotWorkSpace.tsx';
import { InstrumentDiagram, type InstrumentDiagramProps } from './InstrumentDiagram.tsx';
import { NozzleMapRender } from './NozzleMapRender.tsx';
import { PipetteRender } from './PipetteRender.tsx';

/**
 * The category and the channels together form the React key in `Pictures`, so a pair may stand
 * here only once.
 */
const SPECS: InstrumentDiagramProps['pipetteSpecs'][] = [
  { displayCategory: 'GEN1', channels: 1 },
  { displayCategory: 'GEN1', channels: 8 },
  { displayCategory: 'GEN2', channels: 1 },
  { displayCategory: 'GEN2', channels: 8 },
  { displayCategory: 'ZEVO', channels: 1 },
  { displayCategory: 'ZEVO', channels: 8 },
  { displayCategory: 'ZEVO', channels: 96 },
];

/**
 * The size comes from the story, which lets the same pictures be judged large and at the small
 * size of an instrument card.
 */
function Pictures({ height, width }: { height: string; width: string }) {
  return (
    <LayoutBox gap="1rem">
      {SPECS.map(specs => (
        <LayoutBox
          key={`${specs?.displayCategory} ${specs?.channels}`}
          flexDirection="column"
          alignItems="center"
        >
          <InstrumentDiagram pipetteSpecs={specs} mount="left" height={height} width={width} />
          <StyledText fontSize="0.625rem">
            {specs?.displayCategory}, {specs?.channels}
          </StyledText>
        </LayoutBox>
      ))}
    </LayoutBox>
  );
}

/**
 * Labware and markers stand in the same `CenterLabwareInSlot`, so that one shift moves both and
 * the markers keep their place over the wells. The labware comes first because later SVG shapes
 * are painted on top.
 */
function Markers({ definition, ...props }: { definition: LabwareDefinition; name: string; probe?: boolean }) {
  return (
    <LayoutBox flexDirection="column">
      <RobotWorkSpace viewBox="-10 -10 150 105" width="19rem">
        {() => (
          <CenterLabwareInSlot definition={definition}>
            <LabwareRender definition={definition} wellLabelOption="SHOW_LABEL_OUTSIDE" />
            <PipetteRender labwareDef={definition} pipetteName={props.name} usingMetalProbe={props.probe} />
          </CenterLabwareInSlot>
        )}
      </RobotWorkSpace>
      <StyledText fontSize="0.75rem">
        {props.name} {props.probe && 'with probe'}
      </StyledText>
    </LayoutBox>
  );
}

/**
 * `NozzleMapRender` gets the status and reports clicks by nozzle name; the selection itself lives
 * here.
 */
function NozzlePicker() {
  const specs = getPipetteSpecsFromModel('p1000_96');
  // Every nozzle of the map starts with an entry. The object is built again on each render, but
  // React uses it only for the first.
  const [status, setStatus] = useState<Record<string, TipState>>(
    Object.fromEntries(Object.keys(specs.nozzleMap).map(name => [name, 'unselected'])),
  );
  // A click derives the new status from `before`, not from the rendered `status`, so that two
  // clicks handled before the next render both count. A selected nozzle becomes unselected, and
  // one with whatever other status becomes selected.
  return (
    <svg viewBox="0 0 180 120" width="30rem" role="img" aria-label="Nozzles">
      <NozzleMapRender
        pipetteSpecs={specs}
        nozzleStatus={status}
        handleClickNozzle={name =>
          setStatus(before => ({
            ...before,
            [name]: before[name] === 'selected' ? 'unselected' : 'selected',
          }))
        }
      />
    </svg>
  );
}

/**
 * Shared by the three stories over the 96-well plate.
 */
const PLATE = getSampleLabware('biorad_96_wellplate_200ul_pcr');

export default {
  title: 'Pipettes',
  stories: {
    Pictures: () => <Pictures height="16rem" width="10rem" />,
    'On instrument cards': () => <Pictures height="3.375rem" width="3.75rem" />,
    'Over labware': () => (
      <LayoutBox flexWrap="wrap" gap="1rem">
        <Markers definition={PLATE} name="p1000_single_zevo" />
        <Markers definition={PLATE} name="p1000_multi_zevo" />
        <Markers definition={PLATE} name="p1000_multi_zevo" probe />
        <Markers definition={getSampleLabware('biorad_384_wellplate_50ul')} name="p1000_96" probe />
      </LayoutBox>
    ),
    'Picking nozzles': NozzlePicker,
  },
} satisfies GalleryPage;
