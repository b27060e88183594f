/*
 * Gallery examples for the protocol deck and for the animation of a labware move. One analysis,
 * built by hand from a list of finished commands, feeds both: the protocol deck reads it whole,
 * while the moves take its labware and modules as the surroundings. The pages show the deck with
 * and without labels, and a move between slots beside one that starts off the deck.
 */
import {
  buildAnalysis,
  finishedCommand,
  loadLabware,
  numberCommands,
  onSlot,
} from '#definitions/protocol/fixtures/build.ts';
import type { LabwareLocation } from '#definitions/protocol/types.ts';
import type { GalleryPage } from '../gallery/page.ts';
import { getSampleLabware } from '../labware/sample-labware.ts';
import { LayoutBox } from '../primitives/LayoutBox.tsx';
import { MoveLabwareOnDeck } from './MoveLabwareOnDeck.tsx';
import { ProtocolDeck } from './ProtocolDeck.tsx';

/**
 * Used in the analysis and as the moved labware, so the definition passed with the moves also fits
 * the loaded plate.
 */
const PLATE = getSampleLabware('biorad_96_wellplate_200ul_pcr');
/**
 * One liquid without a colour and one with, so the drawing has to cope with both.
 */
const LIQUIDS = [
  { id: 'buffer', displayName: 'Buffer', description: '' },
  { id: 'enzyme', displayName: 'Enzyme', description: '', displayColor: '#ff4888' },
];

/**
 * Modules are loaded before the labware that refers to them by id, as in a real run. The plate's
 * location runs from the module down to the slot, and its long name tests line breaks. Well A1 of
 * the tubes receives both liquids, A3 and B1 one each. The stacker holds a stored plate that has
 * no load command of its own, and the movable trash appears just through the command that drops a
 * tip there.
 */
const analysis = buildAnalysis({
  robotType: 'RU-3 Voziredu',
  liquids: LIQUIDS,
  commands: numberCommands([
    finishedCommand(
      'loadModule',
      { model: 'thermocyclerModuleV2', location: { slotName: 'B1' } },
      { moduleId: 'thermocycler' },
    ),
    finishedCommand(
      'loadModule',
      { model: 'zevoStackerModuleV1', location: { slotName: 'C3' } },
      { moduleId: 'stacker' },
    ),
    loadLabware('tips', getSampleLabware('quillmark_zevo_96_tiprack_50ul'), { slotName: 'C1' }, onSlot('C1')),
    loadLabware(
      'tubes',
      getSampleLabware('quillmark_10_tuberack_falcon_4x50ml_6x15ml_conical'),
      { slotName: 'D2' },
      onSlot('D2'),
    ),
    loadLabware(
      'plate',
      PLATE,
      { moduleId: 'thermocycler' },
      [{ kind: 'onModule', moduleId: 'thermocycler' }, ...onSlot('B1')],
      'Sample plate with a rather long name that breaks',
    ),
    finishedCommand(
      'zevoStacker/setStoredLabware',
      { moduleId: 'stacker', initialCount: 1 },
      { primaryLabwareDefinition: PLATE, storedLabware: [{ primaryLabwareId: 'stored' }] },
    ),
    finishedCommand('loadLiquid', { liquidId: 'buffer', labwareId: 'tubes', volumeByWell: { A3: 1, A1: 1 } }),
    finishedCommand('loadLiquid', { liquidId: 'enzyme', labwareId: 'tubes', volumeByWell: { A1: 1, B1: 1 } }),
    finishedCommand('loadLiquid', { liquidId: 'enzyme', labwareId: 'plate', volumeByWell: { A1: 1, B1: 1 } }),
    finishedCommand('moveToAddressableAreaForDropTip', {
      pipetteId: 'pipette',
      addressableAreaName: 'movableTrashA3',
    }),
  ]),
});

/**
 * Fixes all but the two locations. Its deck configuration names the cutouts of the first example,
 * C1 and B3, as plain slots. The width goes through to the SVG with the remaining props.
 */
function Move({ from, to }: { from: LabwareLocation; to: LabwareLocation }) {
  return (
    <MoveLabwareOnDeck
      robotType="RU-3 Voziredu"
      movedLabwareDef={PLATE}
      initialLabwareLocation={from}
      finalLabwareLocation={to}
      loadedLabware={analysis.labware}
      loadedModules={analysis.modules}
      labwareDefinitions={[PLATE]}
      deckConfig={[
        { cutoutId: 'cutoutC1', cutoutFixtureId: 'singleLeftSlot' },
        { cutoutId: 'cutoutB3', cutoutFixtureId: 'singleRightSlot' },
      ]}
      width={560}
    />
  );
}

/**
 * Within each story the variants stand side by side and differ in one respect: the labels in the
 * first, the starting place in the second.
 */
export default {
  title: 'Decks/Protocol',
  stories: {
    'At the start': () => (
      <LayoutBox flexWrap="wrap" gap="1rem">
        <ProtocolDeck protocolAnalysis={analysis} baseDeckProps={{ svgProps: { width: 560 } }} />
        <ProtocolDeck
          protocolAnalysis={analysis}
          baseDeckProps={{ svgProps: { width: 560 } }}
          showLabwareLabels
        />
      </LayoutBox>
    ),
    'Moving labware': () => (
      <LayoutBox flexWrap="wrap" gap="1rem">
        <Move from={{ slotName: 'C1' }} to={{ slotName: 'B3' }} />
        <Move from="offDeck" to={{ slotName: 'C1' }} />
      </LayoutBox>
    ),
  },
} satisfies GalleryPage;
