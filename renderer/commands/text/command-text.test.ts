// @vitest-environment node
import { readFileSync } from 'node:fs';
import { expect, test } from 'vitest';
import {
  buildAnalysis,
  builtInLabware,
  finishedCommand,
  loadLabware,
  numberCommands,
  onSlot,
} from '#definitions/protocol/fixtures/build.ts';
import type { CommandType, ProtocolAnalysis, RunTimeCommand } from '#definitions/protocol/types.ts';
import { command_type_summary } from '#renderer/localization/en/command_type_summary.ts';
import { chooseBrand, createI18n, loadChineseTexts } from '#renderer/localization/i18n.ts';
import { createTranslate } from '#renderer/localization/translate.ts';
import { analyzeProtocol } from '#simulators/analysis/analyze.ts';
import { getLoadedLabwareDefinitions } from './command-history.ts';
import { getCommandText } from './command-text.ts';
import { type CommandTextData, getCommandTextData } from './command-text-data.ts';

/**
 * Made once for all tests. The Chinese texts are awaited here, so that the helpers below can
 * translate into either language without being async.
 */
const i18n = createI18n(chooseBrand(false, await loadChineseTexts()));

/**
 * Describes an analysis with its own data and robot type, as opposed to describeCommands, which
 * can also be given no data at all.
 */
const describeAll = (analysis: ProtocolAnalysis, language = 'en') =>
  describeCommands(analysis.commands, getCommandTextData(analysis), language, analysis.robotType);

function describeCommands(
  commands: readonly RunTimeCommand[],
  commandTextData: CommandTextData | null,
  language = 'en',
  robotType: ProtocolAnalysis['robotType'] = 'RU-3 Voziredu',
): string[] {
  const t = createTranslate(i18n, language, ['protocol_command_text']);
  // The definitions come from the list in the data, not from the commands to describe. With null
  // data there are none, so labware can't be named from them.
  const allRunDefs = getLoadedLabwareDefinitions(commandTextData?.commands ?? []);
  // Only commandText is compared. The step texts of profiles are left out, which is why the
  // profile in the second protocol appears as just its heading.
  return commands.map(
    command => getCommandText({ command, commandTextData, robotType, allRunDefs, t }).commandText,
  );
}

// Each row names a protocol and some of the texts it must lead to. They are a selection: other
// commands may have any text that passes the pattern at the end of the test.
test.each([
  [
    'protein-assay.py',
    [
      'Setting up Zevo Stacker in Slot D4 to hold 4 × Corning 96 Well Plate 360 µL Flat with Corning 96 Wellplate 360ul Lid',
      'Load Filtrates in Vacuum Module GEN1 in Slot A3',
      'Dispensing 60.00 µL into well A1 of Filter plate in Quillmark Vacuum Manifold Collar Short on Vacuum Module GEN1 in Slot A3 at 478.00 µL/s',
      'Load a stack of 3 × Quillmark Zuved Universal Lid in Slot D2',
      'Picking up tips from A1 - H1 of Quillmark Zevo 96 Tip Rack 200 µL in Slot B1',
      'Picking up tips from A1 - C1 of Tips for the last column in Slot B2',
      'Dropping tip in Trash Bin in Slot A1',
      'Retrieving Corning 96 Well Plate 360 µL Flat from Zevo Stacker to Slot D4',
      'Moving Corning 96 Wellplate 360ul Lid with gripper from Corning 96 Well Plate 360 µL Flat in Slot B3 to Slot D3',
      'Dispensing 140.00 µL into well A2 of Corning 96 Well Plate 360 µL Flat in Slot B3 at 478.00 µL/s',
      'Moving Corning 96 Well Plate 360 µL Flat with gripper from Slot B3 to Absorbance Plate Reader Module GEN1 in Slot C3',
    ],
  ],
  [
    'pcr-setup-va2.py',
    [
      'Load Thermocycler Module GEN1 in Slots 7,8,10,11',
      'Load PCR plate in Thermocycler Module GEN1 in Slots 7,8,10,11',
      'Picking up tips from A1 of Quillmark VA-2 96 Filter Tip Rack 200 µL in Slot 5',
      'Aspirating 190.00 µL from well D6 of Templates and master mix in Temperature Module GEN2 in Slot 1 at 46.43 µL/s',
      'Dropping tip in Fixed Trash',
      'Running 1-part Thermocycler profile:',
    ],
  ],
])('every command of %s has its text', async (name, expected) => {
  const text = readFileSync(new URL(`../../../simulators/protocols/${name}`, import.meta.url), 'utf8');
  // The protocol is really analysed, so the commands come with the ids and results that the
  // simulator gives them, unlike the hand-made ones further down.
  const analysis = await analyzeProtocol([{ name, text }]);
  const texts = describeAll(analysis);
  // arrayContaining asks for each expected text somewhere among the actual ones and ignores order
  // and extras. The text itself must match exactly, down to the two decimals in '60.00 µL'.
  expect(texts).toEqual(expect.arrayContaining(expected));
  for (const shown of [...texts, ...describeAll(analysis, 'zh')]) {
    // Catches texts with a hole in them: an empty one, a value printed as undefined, null or NaN,
    // a placeholder that was never filled, or a gap where a name is missing. 'Plate in at 7.56
    // µL/s' fails by its 'in at', and two spaces between words point to an empty value in the
    // middle.
    expect(shown).not.toMatch(/^$|undefined|null|NaN|\{\{|\w {2}\w|\bin at\b|of in\b/);
  }
});

/**
 * The casts let a case give just the parameters its text depends on, and leave out the result as a
 * command without one would. The price is that the compiler doesn't notice a misspelt parameter.
 */
const general = (commandType: CommandType, params: object, result?: object) =>
  finishedCommand(commandType, params as never, result as never) as RunTimeCommand;

/**
 * Stands before the commands of each case below. The cases count on these ids and places: 'plate'
 * is shown as Plate in Slot B2, 'tips' as Tips in Slot C2, and 'pipette' is a 96-channel one on
 * the left mount. Changing a name or slot here changes the expected texts.
 */
const LOADS = [
  finishedCommand('loadPipette', { pipetteName: 'p1000_96', mount: 'left' }, { pipetteId: 'pipette' }),
  loadLabware(
    'plate',
    builtInLabware('biorad_96_wellplate_200ul_pcr'),
    { slotName: 'B2' },
    onSlot('B2'),
    'Plate',
  ),
  loadLabware(
    'tips',
    builtInLabware('quillmark_zevo_96_tiprack_200ul'),
    { slotName: 'C2' },
    onSlot('C2'),
    'Tips',
  ),
];

// Only the last command's text is checked; those before it set the scene. In the first case the
// move has no result, so Slot A2 can come only from its newLocation. In the nozzle case the latest
// layout of all is SINGLE, but it belongs to 'other': for 'pipette' the lookup gives ROW, hence B1
// - B12.
test.each<[description: string, commands: RunTimeCommand[], last: string]>([
  [
    'labware is named where it stood at that moment',
    [
      general('moveLabware', {
        labwareId: 'plate',
        newLocation: { slotName: 'A2' },
        strategy: 'usingGripper',
      }),
      general('aspirate', { labwareId: 'plate', wellName: 'A1', volume: 10, flowRate: 7.56 }),
    ],
    'Aspirating 10.00 µL from well A1 of Plate in Slot A2 at 7.56 µL/s',
  ],
  [
    'no push-out is one of 0 µL',
    [general('dispense', { labwareId: 'plate', wellName: 'A1', volume: 10, flowRate: 7.5, pushOut: 0 })],
    'Dispensing 10.00 µL into well A1 of Plate in Slot B2 at 7.50 µL/s and pushing out 0.00 µL',
  ],
  [
    'a tip goes back to its rack',
    [general('dropTip', { labwareId: 'tips', wellName: 'A1' })],
    'Returning tip to A1 of Tips in Slot C2',
  ],
  [
    'a nozzle layout counts for its own pipette',
    [
      general('configureNozzleLayout', { pipetteId: 'other', configurationParams: { style: 'ALL' } }),
      general('configureNozzleLayout', { pipetteId: 'pipette', configurationParams: { style: 'ROW' } }),
      general('configureNozzleLayout', { pipetteId: 'other', configurationParams: { style: 'SINGLE' } }),
      general('pickUpTip', { pipetteId: 'pipette', labwareId: 'tips', wellName: 'B1' }),
    ],
    'Picking up tips from B1 - B12 of Tips in Slot C2',
  ],
  [
    'a stack of lids comes from the robot itself',
    [
      general(
        'moveLabware',
        { labwareId: 'lids', newLocation: { slotName: 'B3' }, strategy: 'manualMoveWithPause' },
        {
          originLocationSequence: [{ kind: 'notOnDeck', logicalLocationName: 'systemLocation' }],
          immediateDestinationLocationSequence: [{ kind: 'onAddressableArea', addressableAreaName: 'B3' }],
        },
      ),
    ],
    'Placing lid stack in Slot B3',
  ],
  [
    'a move into the waste chute',
    [
      general('moveLabware', {
        labwareId: 'plate',
        newLocation: { addressableAreaName: 'gripperWasteChute' },
        strategy: 'usingGripper',
      }),
    ],
    'Moving Plate with gripper from Slot B2 to Waste Chute',
  ],
  [
    'a stacker without a result',
    [general('zevoStacker/fillItems', { moduleId: 'none' })],
    'Filling Zevo Stacker',
  ],
  [
    'axes in their fixed order',
    [general('robot/moveAxesTo', { axis_map: { leftZ: 100, x: 5 } })],
    'Moving axes to (X: 5, left Z: 100)',
  ],
  [
    'a photo with options',
    [general('captureImage', { resolution: [640, 480], zoom: 2 })],
    'Taking a photo with resolution 640 × 480, zoom 2',
  ],
  [
    'wavelengths with their reference',
    [
      general('absorbanceReader/initialize', {
        measureMode: 'multi',
        sampleWavelengths: [450, 600],
        referenceWavelength: 650,
      }),
    ],
    'Initializing Absorbance Plate Reader for multiple wavelength reading at 450 nm, 600 nm with reference at 650 nm',
  ],
  ['an older pause', [general('delay', { waitForResume: true, message: '' })], 'Pausing protocol'],
  ['an older message', [general('custom', { legacyCommandText: { a: 1 } })], '{"a":1}'],
  [
    'a module from the future',
    [general('loadModule', { model: 'kettleModuleV1', location: { slotName: 'D1' } })],
    'Load kettleModuleV1 in Slot D1',
  ],
  [
    'labware that nobody has loaded',
    [general('aspirate', { labwareId: 'none', wellName: 'A1', volume: 10, flowRate: 7 })],
    'Aspirating 10.00 µL from well A1 of unknown labware in an unknown place at 7.00 µL/s',
  ],
  [
    'labware that could not be loaded',
    [general('loadLabware', { loadName: 'my_plate', location: { slotName: 'D1' } })],
    'Load my_plate in Slot D1',
  ],
  ['a command from the future', [general('teleport' as CommandType, {})], 'teleport'],
])('%s', (_, commands, last) => {
  // The loads and the case's own commands are numbered as one list, since the history finds a
  // command's position by its id.
  const analysis = buildAnalysis({
    robotType: 'RU-3 Voziredu',
    commands: numberCommands([...LOADS, ...commands]),
  });
  expect(describeAll(analysis).at(-1)).toEqual(last);
});

test('every command has a text, a shorter one without its protocol', () => {
  // One set of parameters serves all types. A type reads the fields it knows, such as model for
  // loadModule or loadName for loadLabware, and must cope with the absence of the others.
  const params = {
    model: 'thermocyclerModuleV1',
    loadName: 'plate',
    location: { slotName: '7' },
    mount: 'left',
  };
  // The types are taken from the keys of the summary texts, so a type added there is tested here
  // without a change to this list.
  const commands = numberCommands(
    Object.keys(command_type_summary)
      // The second is the former name of a command of the calibration.
      .filter(type => type !== 'unknown' && type !== 'moveToMaintenancePosition')
      .map(type => general(type as CommandType, params)),
  );
  // With null there are no earlier commands, labware or modules to look things up in, so each text
  // has to make do with the command itself.
  describeCommands(commands, null).forEach((text, index) => {
    // Milder than the pattern for whole protocols: empty texts and double spaces may pass. These
    // parameters lack many values, and the comment command, for one, has no message here.
    expect(text).not.toMatch(/undefined|null|\{\{/);
    // The bare type is what a command without a text of its own shows, as the 'teleport' case
    // does. Finding it here means that no builder handles the type.
    expect(text).not.toBe(commands[index]?.commandType);
  });
});
