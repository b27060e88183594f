/*
 * Draws both robots' decks with sample labware, modules and fixtures, so that their looks can be
 * compared side by side. The sample definitions are loaded once at module level and shared by the
 * stories. Two wrappers fill in what BaseDeck needs for each robot and let a story override it;
 * fixtures given by slot become a full deck configuration on the way. Fixtures, modules and
 * labware are separate inputs, so a story that wants a module together with its matching fixture
 * names the slot in both the fixture map and the module list.
 */
import { type ReactNode, useState } from 'react';
import { MODULE_MODELS } from '#definitions/constants.ts';
import { getDeckLayerNames } from '#definitions/deck/lookups.ts';
import { ZEVO_SIMPLEST_DECK_CONFIG } from '#definitions/deck-config/deck-configuration.ts';
import type { LabwareDefinition2 } from '#definitions/labware/types.ts';
import type { GalleryPage } from '../gallery/page.ts';
import { getSampleLabware } from '../labware/sample-labware.ts';
import { LayoutBox } from '../primitives/LayoutBox.tsx';
import { BaseDeck, type BaseDeckProps } from './BaseDeck.tsx';
import { DECK_LAYER_NAMES } from './LegacyDeckLayers.tsx';

const PLATE = getSampleLabware('biorad_96_wellplate_200ul_pcr');
const PLATE_384 = getSampleLabware('biorad_384_wellplate_50ul');
const TIPS = getSampleLabware('quillmark_zevo_96_tiprack_200ul');
const TUBES = getSampleLabware('quillmark_10_tuberack_falcon_4x50ml_6x15ml_conical');
/**
 * The outer spread is shallow, so `parameters` is spread again to change the load name and keep
 * the plate's other parameters. Whatever is not listed here, such as the well ordering, remains
 * that of the plate, while the outline becomes 111 by 75 and the height 12.
 */
const ADAPTER: LabwareDefinition2 = {
  ...PLATE,
  parameters: { ...PLATE.parameters, loadName: 'quillmark_universal_flat_adapter' },
  dimensions: { xDimension: 111, yDimension: 75, zDimension: 12 },
  allowedRoles: ['adapter'],
};
/**
 * Shape and load name are the plate's own; the role alone marks this as a lid. The stack [PLATE,
 * LID] on the magnetic block relies on that.
 */
const LID: LabwareDefinition2 = { ...PLATE, allowedRoles: ['lid'] };

/**
 * Colors by well name. A well without an entry gets no color from this map.
 */
const LIQUIDS = { A1: '#00d781', B1: '#00d781', C1: '#0076ff', D1: '#0076ff', A3: '#ff4888', B4: '#7b2cbf' };

/** An empty deck but for these fixtures, by slot. */
function configure(fixtures: Record<string, string>) {
  // Walks the cutouts of the simplest deck, so the result keeps that length and order whatever is
  // passed. The id loses its prefix before the lookup: with { A3: 'trashBinAdapter' }, cutoutA3
  // gives the key A3 and takes the trash bin, while cutoutB3 finds nothing and keeps its own
  // fixture. A key that matches no cutout is ignored without an error.
  return ZEVO_SIMPLEST_DECK_CONFIG.map(({ cutoutId, cutoutFixtureId }) => ({
    cutoutId,
    cutoutFixtureId: fixtures[cutoutId.replace('cutout', '')] ?? cutoutFixtureId,
  }));
}

function Zevo({ fixtures = {}, ...props }: Partial<BaseDeckProps> & { fixtures?: Record<string, string> }) {
  // The spread comes last so that a story's props win. They replace whole values: svgProps={{
  // width: 900 }} discards the default object instead of merging with it, and a `deckConfig`
  // passed by a story would make `fixtures` ineffective.
  return (
    <BaseDeck
      robotType="RU-3 Voziredu"
      deckConfig={configure(fixtures)}
      svgProps={{ width: 560 }}
      {...props}
    />
  );
}

function Legacy(props: Partial<BaseDeckProps>) {
  // The layers that getDeckLayerNames returns are blocked unless a story passes its own
  // `deckLayerBlocklist`. That list replaces the default entirely, so an empty array blocks
  // nothing.
  return (
    <BaseDeck
      robotType="VA-2 Standard"
      deckConfig={[]}
      deckLayerBlocklist={getDeckLayerNames('VA-2 Standard')}
      svgProps={{ width: 560 }}
      {...props}
    />
  );
}

/**
 * The row wraps, so decks of a fixed width move to the next line on a narrow page.
 */
function Pair({ children }: { children: ReactNode }) {
  return (
    <LayoutBox flexWrap="wrap" gap="1rem">
      {children}
    </LayoutBox>
  );
}

/**
 * Built once outside the component, so drawing again does not include the making of this data.
 * Each plate has two more filled columns than the one before: A1 has index 0 and stays empty, A2
 * fills two columns, and D1 with index 9 fills 18, which is 288 wells at 16 wells to a column.
 * `slice` stops at the end of the ordering, so more slots could not run past it.
 */
const FULL_DECK = ['A1', 'A2', 'A3', 'B1', 'B2', 'B3', 'C1', 'C2', 'C3', 'D1'].map((slotName, index) => ({
  labwareLocation: { slotName },
  definition: PLATE_384,
  wellFill: Object.fromEntries(
    PLATE_384.ordering.slice(0, 2 * index).flatMap(column => column.map(name => [name, '#0076ff'])),
  ),
}));

/** `npm run bench deck` measures it. */
function FullDeck() {
  // Serves as the key of the deck below. A new number makes React unmount the old deck and mount a
  // new one, so a click repeats the whole first drawing. With a constant key, memoized parts whose
  // props are unchanged would be skipped.
  const [drawings, setDrawings] = useState(1);
  return (
    <div>
      <button type="button" onClick={() => setDrawings(drawings + 1)}>
        Draw again
      </button>
      <Zevo key={drawings} labwareOnDeck={FULL_DECK} svgProps={{ width: 900 }} />
    </div>
  );
}

/**
 * Where modules stand on four slots, the pattern picks models by name: magneticBlockV1 matches,
 * while a name such as magneticModuleV2 does not. Slots in row A carry a plate and those in row C
 * carry nothing, which shows both states in columns 1 and 3. The story about layers draws the
 * older deck with nothing blocked, then once per layer name with the other names blocked, so each
 * small drawing isolates one layer.
 */
export default {
  title: 'Decks',
  stories: {
    // Without props both decks fall back to the defaults of their wrappers, which gives a baseline
    // for the stories below.
    Empty: () => (
      <Pair>
        <Zevo />
        <Legacy />
      </Pair>
    ),
    'With modules and labware': () => (
      <Pair>
        <Zevo
          fixtures={{
            A1: 'thermocyclerModuleV2Rear',
            B1: 'thermocyclerModuleV2Front',
            D1: 'heaterShakerModuleV1',
            C2: 'magneticBlockV1',
            C3: 'temperatureModuleV2',
            A3: 'trashBinAdapter',
            B3: 'absorbanceReaderV1',
            D3: 'stagingAreaSlotWithWasteChuteRightAdapterNoCover',
          }}
          modulesOnDeck={[
            {
              moduleModel: 'thermocyclerModuleV2',
              moduleLocation: { slotName: 'B1' },
              innerProps: { blockTargetTemp: 95 },
              nestedLabwareDefsBottomToTop: [PLATE],
              nestedLabwareWellFill: LIQUIDS,
            },
            {
              moduleModel: 'heaterShakerModuleV1',
              moduleLocation: { slotName: 'D1' },
              innerProps: { targetTemp: 60 },
              nestedLabwareDefsBottomToTop: [ADAPTER],
            },
            {
              moduleModel: 'magneticBlockV1',
              moduleLocation: { slotName: 'C2' },
              nestedLabwareDefsBottomToTop: [PLATE, LID],
              nestedLabwareWellFill: LIQUIDS,
            },
            {
              moduleModel: 'temperatureModuleV2',
              moduleLocation: { slotName: 'C3' },
              innerProps: { targetTemperature: 4 },
              nestedLabwareDefsBottomToTop: [TUBES],
              nestedLabwareWellFill: LIQUIDS,
            },
            { moduleModel: 'absorbanceReaderV1', moduleLocation: { slotName: 'B3' } },
          ]}
          labwareOnDeck={[
            { labwareLocation: { slotName: 'A2' }, definition: TIPS, missingTips: { A1: null, B1: null } },
            { labwareLocation: { slotName: 'B2' }, definition: PLATE_384, highlight: true },
            { labwareLocation: { slotName: 'D2' }, definition: PLATE, wellFill: LIQUIDS, stacked: true },
            { labwareLocation: { slotName: 'D4' }, definition: LID },
            { labwareLocation: { slotName: 'C1' }, definition: TIPS, highlight: true, highlightShadow: true },
          ]}
        />
        <Legacy
          modulesOnDeck={[
            {
              moduleModel: 'thermocyclerModuleV1',
              moduleLocation: { slotName: '7' },
              nestedLabwareDefsBottomToTop: [PLATE],
              nestedLabwareWellFill: LIQUIDS,
            },
            {
              moduleModel: 'temperatureModuleV2',
              moduleLocation: { slotName: '1' },
              nestedLabwareDefsBottomToTop: [TUBES],
            },
            {
              moduleModel: 'temperatureModuleV2',
              moduleLocation: { slotName: '3' },
              nestedLabwareDefsBottomToTop: [TUBES],
            },
            {
              moduleModel: 'magneticModuleV2',
              moduleLocation: { slotName: '4' },
              nestedLabwareDefsBottomToTop: [PLATE],
            },
            {
              moduleModel: 'heaterShakerModuleV1',
              moduleLocation: { slotName: '6' },
              nestedLabwareDefsBottomToTop: [ADAPTER, PLATE],
            },
          ]}
          labwareOnDeck={[
            { labwareLocation: { slotName: '2' }, definition: TIPS },
            { labwareLocation: { slotName: '9' }, definition: PLATE_384, stacked: true },
          ]}
        />
      </Pair>
    ),
    'Staging areas, waste chute and trash bins': () => (
      <Pair>
        <Zevo
          fixtures={{
            A1: 'trashBinAdapter',
            A3: 'stagingAreaRightSlot',
            B3: 'trashBinAdapter',
            C3: 'stagingAreaRightSlot',
            D3: 'wasteChuteRightAdapterCovered',
          }}
        />
        <Zevo
          fixtures={{
            A3: 'stagingAreaRightSlot',
            B3: 'stagingAreaRightSlot',
            C3: 'stagingAreaRightSlot',
            D3: 'stagingAreaSlotWithWasteChuteRightAdapterNoCover',
          }}
          showExpansion={false}
        />
      </Pair>
    ),
    'Stackers and vacuum module': () => (
      <Zevo
        fixtures={{
          A3: 'vacuumModuleV1',
          B3: 'zevoStackerModuleV1',
          C3: 'zevoStackerModuleV1WithMagneticBlockV1',
          D3: 'zevoStackerModuleV1WithWasteChuteRightAdapterNoCover',
        }}
        svgProps={{ width: 900 }}
        modulesOnDeck={[
          { moduleModel: 'vacuumModuleV1', moduleLocation: { slotName: 'A3' } },
          {
            moduleModel: 'zevoStackerModuleV1',
            moduleLocation: { slotName: 'B3' },
            nestedLabwareDefsBottomToTop: [PLATE],
            stacked: true,
          },
          { moduleModel: 'magneticBlockV1', moduleLocation: { slotName: 'C3' } },
          { moduleModel: 'zevoStackerModuleV1', moduleLocation: { slotName: 'C3' } },
          {
            moduleModel: 'zevoStackerModuleV1',
            moduleLocation: { slotName: 'D3' },
            nestedLabwareDefsBottomToTop: [TIPS],
          },
        ]}
        labwareOnDeck={[{ labwareLocation: { slotName: 'B3' }, definition: PLATE }]}
      />
    ),
    'Every module on the right': () => (
      <Pair>
        {MODULE_MODELS.filter(model => /heater|temperature|magneticBlock/.test(model)).map(model => (
          <Zevo
            key={model}
            svgProps={{ width: 380 }}
            modulesOnDeck={['A1', 'C1', 'A3', 'C3'].map(slotName => ({
              moduleModel: model,
              moduleLocation: { slotName },
              nestedLabwareDefsBottomToTop: slotName.startsWith('A') ? [PLATE] : [],
            }))}
          />
        ))}
      </Pair>
    ),
    'Ten plates with 384 wells': FullDeck,
    "Layers of the older robot's deck": () => (
      <Pair>
        <Legacy deckLayerBlocklist={[]} />
        {DECK_LAYER_NAMES.map(name => (
          <Legacy
            key={name}
            deckLayerBlocklist={DECK_LAYER_NAMES.filter(other => other !== name)}
            svgProps={{ width: 180 }}
          />
        ))}
      </Pair>
    ),
  },
} satisfies GalleryPage;
