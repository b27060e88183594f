/*
 * Shows the module pictures in the component gallery. Drawing wraps one module in a work space of
 * its own with its display name below, and the stories pass it different props for labware, side,
 * lid, temperature and status. Three of the stories run over the list of models, so a new model
 * appears there without a change, unless it is a thermocycler, which the right-side story leaves
 * out.
 */
import { MODULE_MODELS, type ModuleModel } from '#definitions/constants.ts';
import { getModuleDefinition } from '#definitions/modules/helpers.ts';
import type { GalleryPage } from '../gallery/page.ts';
import { LabwareRender } from '../labware/LabwareRender.tsx';
import { getSampleLabware } from '../labware/sample-labware.ts';
import { LayoutBox } from '../primitives/LayoutBox.tsx';
import { StyledText } from '../primitives/StyledText.tsx';
import { RobotWorkSpace } from '../space/RobotWorkSpace.tsx';
import { Module, type ModuleProps } from './Module.tsx';

/**
 * Loaded once and shared by the drawings that hold labware.
 */
const PLATE = getSampleLabware('biorad_96_wellplate_200ul_pcr');

/**
 * Takes Module's props as well and passes them on after its own, so a story may replace the
 * definition or the position.
 */
function Drawing({
  model,
  viewBox,
  ...props
}: Partial<ModuleProps> & { model: ModuleModel; viewBox?: string }) {
  const definition = getModuleDefinition(model);
  const { xDimension, yDimension } = definition.dimensions;
  // The stacker's tower is drawn as far as x = 340, so its view takes a fixed width that holds the
  // whole picture.
  const width = model === 'zevoStackerModuleV1' ? 345 : xDimension;
  // The default view starts 10 before the module's corner and leaves a margin around it. Its
  // height in rem is an eighth of its height in units, so modules keep one scale beside each
  // other: a depth of 95 gives 120 units and 15rem. A view box from a story doesn't change that
  // height.
  return (
    <LayoutBox flexDirection="column" alignItems="center" gap="0.25rem">
      <RobotWorkSpace
        viewBox={viewBox ?? `${definition.cornerOffsetFromSlot.x - 10} -15 ${width + 20} ${yDimension + 25}`}
        height={`${(yDimension + 25) / 8}rem`}
      >
        {() => <Module def={definition} x={0} y={0} {...props} />}
      </RobotWorkSpace>
      <StyledText fontSize="0.75rem">{definition.displayName}</StyledText>
    </LayoutBox>
  );
}

/**
 * The stories are functions, so their elements are made only when a story is called.
 */
export default {
  title: 'Modules',
  stories: {
    All: () => (
      <LayoutBox flexWrap="wrap" gap="1rem">
        {MODULE_MODELS.map(model => (
          <Drawing key={model} model={model} />
        ))}
      </LayoutBox>
    ),
    'With labware': () => (
      <LayoutBox flexWrap="wrap" gap="1rem">
        {MODULE_MODELS.map(model => (
          <Drawing key={model} model={model} childrenPositioningMode="offsetToSlot">
            <LabwareRender definition={PLATE} />
          </Drawing>
        ))}
      </LayoutBox>
    ),
    'On the right side of the deck': () => (
      <LayoutBox flexWrap="wrap" gap="1rem">
        {MODULE_MODELS.filter(
          model => getModuleDefinition(model).moduleType !== 'thermocyclerModuleType',
        ).map(model => (
          <Drawing key={model} model={model} orientation="right" viewBox="-20 -15 230 130" />
        ))}
      </LayoutBox>
    ),
    'Thermocycler lids and lights': () => (
      <LayoutBox flexWrap="wrap" gap="1rem">
        <Drawing model="thermocyclerModuleV1" innerProps={{ lidMotorState: 'closed', blockTargetTemp: 95 }} />
        <Drawing model="thermocyclerModuleV2" innerProps={{ lidMotorState: 'closed', blockTargetTemp: 4 }} />
        <Drawing model="thermocyclerModuleV2" innerProps={{ blockTargetTemp: 95 }} />
        <Drawing model="thermocyclerModuleV2" innerProps={{ lidMotorState: 'unknown' }} />
      </LayoutBox>
    ),
    'Status beside the labware': () => (
      <LayoutBox gap="1rem">
        <Drawing
          model="heaterShakerModuleV1"
          viewBox="-80 -10 290 110"
          innerProps={{ targetTemp: 60 }}
          statusInfo="60 °C, shaking"
        />
        <Drawing
          model="temperatureModuleV2"
          orientation="right"
          viewBox="-80 -10 290 110"
          innerProps={{ targetTemperature: 4 }}
          statusInfo="4 °C"
        />
      </LayoutBox>
    ),
  },
} satisfies GalleryPage;
