// @vitest-environment node
import { expect, test } from 'vitest';
import type { CutoutConfig } from '#definitions/deck/types.ts';
import { getAllDefinitions } from '#definitions/labware/registry.ts';
import { getPipetteSpecsFromModel } from '#definitions/pipettes/specs.ts';
import type { PipetteName } from '#definitions/pipettes/types.ts';
import { analyzeProtocol } from '#simulators/analysis/analyze.ts';
import type { CommandCreatorFailure } from '../../step-generation/core/creators.ts';
import type { CompleteWizardState, QuickTransferSummaryState, QuickTransferWizardAction } from '../types.ts';
import { initQuickTransferSettings } from './initial-settings.ts';
import { createQuickTransferFile } from './protocol-file.ts';
import { quickTransferWizardReducer } from './wizard-reducer.ts';

const TRASH_BIN: CutoutConfig = { cutoutId: 'cutoutA3', cutoutFixtureId: 'trashBinAdapter' };
/**
 * The B3 bin comes first, so it is what getDisposals would offer first, while makeSettings drops
 * tips into A3 unless told otherwise.
 */
const DECK = [{ cutoutId: 'cutoutB3', cutoutFixtureId: 'trashBinAdapter' }, TRASH_BIN];
const PLATE = getAllDefinitions()['quillmark/nest_96_wellplate_2ml_deep/5']!;
const PLATE_384 = getAllDefinitions()['quillmark/corning_384_wellplate_112ul_flat/5']!;

/**
 * Only the fields that makeSettings reads have an effect; a mount or a transfer type given here is
 * ignored.
 */
interface Choices extends Partial<CompleteWizardState> {
  name?: PipetteName;
  tips?: string;
  deckConfig?: CutoutConfig[];
}

/** As the wizard's screens make them. */
function makeSettings({
  name = 'p1000_single_zevo',
  tips = '1000ul',
  deckConfig = DECK,
  ...choices
}: Choices): QuickTransferSummaryState {
  // Each omitted choice gets a default, so a test names only what it is about: by default 50 µL go
  // from A1 to A1 of a second plate, one by one, with one tip and no liquid class.
  const actions: QuickTransferWizardAction[] = [
    { type: 'SELECT_PIPETTE', pipette: getPipetteSpecsFromModel(name), mount: 'left' },
    {
      type: 'SELECT_TIP_RACK',
      tipRack: getAllDefinitions()[`quillmark/quillmark_zevo_96_tiprack_${tips}/1`]!,
    },
    { type: 'SET_SOURCE_LABWARE', labware: choices.source ?? PLATE },
    { type: 'SET_SOURCE_WELLS', wells: choices.sourceWells ?? ['A1'] },
    { type: 'SET_DEST_LABWARE', labware: choices.destination ?? PLATE },
    { type: 'SET_DEST_WELLS', wells: choices.destinationWells ?? ['A1'] },
    { type: 'SET_VOLUME', volume: choices.volume ?? 50 },
    { type: 'SET_PIPETTE_PATH', path: choices.path ?? 'single' },
    { type: 'SET_CHANGE_TIP', changeTip: choices.changeTip ?? 'once' },
    { type: 'SET_DROP_TIP_LOCATION', location: choices.dropTipLocation ?? TRASH_BIN },
    { type: 'SET_LIQUID_CLASS', liquidClassName: choices.liquidClassName ?? 'none' },
  ];
  // The real reducer builds the state from nothing, so values that no action carries, such as the
  // transfer type, are its own work.
  const state = actions.reduce(quickTransferWizardReducer, {}) as CompleteWizardState;
  return initQuickTransferSettings({ state, deckConfig });
}

async function getText(settings: QuickTransferSummaryState, name?: string): Promise<string> {
  const file = createQuickTransferFile(settings, name);
  // A failure has errors instead of a file; throwing the first message makes it the reason why the
  // test fails.
  if (!(file instanceof File)) throw new Error(file.errors[0]?.message);
  return file.text();
}

/** What the robot would add to each well, by slot and well. */
async function getVolumes(text: string): Promise<Record<string, number>> {
  const { errors, commands, labware } = await analyzeProtocol([{ name: 'transfer.py', text }]);
  // Checked first, since the volumes of a protocol that broke off would be misleading.
  expect(errors).toEqual([]);
  const volumes: Record<string, number> = {};
  for (const { commandType, params } of commands) {
    // Air gaps and other commands move no liquid between wells and are left out.
    if (commandType !== 'aspirate' && commandType !== 'dispense') continue;
    const { location } = labware.find(({ id }) => id === params.labwareId)!;
    // The same well name occurs on both plates, so the slot is part of the key, as in 'D2 A1'.
    const well = `${(location as { slotName: string }).slotName} ${params.wellName}`;
    // Aspirating counts as negative, so mixing within a well cancels out. The volume is added once
    // for the well that the command names, however many channels the pipette has.
    volumes[well] = (volumes[well] ?? 0) + (commandType === 'dispense' ? 1 : -1) * (params.volume ?? 0);
  }
  return volumes;
}

const WELLS = ['A1', 'A2', 'A3'];
const TO_MANY: Choices = { destinationWells: WELLS, path: 'multiDispense' };
const TO_ONE: Choices = { sourceWells: WELLS, path: 'multiAspirate' };
/**
 * A string rather than a fixture: tips are returned to the rack, and no disposal is loaded for
 * them.
 */
const RACK_URI = 'quillmark/quillmark_zevo_96_tiprack_50ul/1';

// Three wells of 12 µL add up to 36 µL where they are pooled. When one source serves many wells,
// only the destinations are listed, since the source may also give up a disposal volume. In the
// last row source and destination are one plate, so both keys are in C2.
test.each<[PipetteName, string, Choices, Record<string, number>]>([
  [
    'p50_single_zevo',
    '50ul',
    { ...TO_MANY, changeTip: 'always', dropTipLocation: RACK_URI },
    { 'D2 A1': 12, 'D2 A2': 12, 'D2 A3': 12 },
  ],
  [
    'p50_multi_zevo',
    '50ul',
    { ...TO_ONE, liquidClassName: 'water' },
    { 'C2 A1': -12, 'C2 A2': -12, 'C2 A3': -12, 'D2 A1': 36 },
  ],
  [
    'p1000_single_zevo',
    '1000ul',
    { ...TO_ONE, path: 'single', changeTip: 'perSource' },
    { 'C2 A1': -12, 'C2 A2': -12, 'C2 A3': -12, 'D2 A1': 36 },
  ],
  [
    'p1000_multi_em_zevo',
    '200ul',
    { ...TO_MANY, liquidClassName: 'ethanol_80' },
    { 'D2 A1': 12, 'D2 A2': 12, 'D2 A3': 12 },
  ],
  ['p200_96', '200ul', { liquidClassName: 'glycerol_50' }, { 'C2 A1': -12, 'D2 A1': 12 }],
  [
    'p1000_96',
    '1000ul',
    { source: PLATE_384, sourceWells: ['A1'], destination: 'source', destinationWells: ['B2'] },
    { 'C2 A1': -12, 'C2 B2': 12 },
  ],
])('%s with tips of %s moves what was asked for', async (name, tips, choices, volumes) => {
  const settings = makeSettings({ name, tips, volume: 12, ...choices });
  // Wells that are not listed are ignored by toMatchObject.
  expect(await getVolumes(await getText(settings))).toMatchObject(volumes);
});

test('the numbers of the settings are those that the robot works with', async () => {
  const way = (speed: number, position: number) => ({ speed, position, delayDuration: 0 });
  // The numbers differ from one another, so a speed or height that ends up in the wrong place
  // cannot go unnoticed. Every value is set after the initial settings are made and must reach the
  // robot unchanged.
  const text = await getText({
    ...makeSettings({ volume: 12.25 }),
    aspirateFlowRate: 1.25,
    dispenseFlowRate: 2.5,
    tipPositionAspirate: 15,
    tipPositionDispense: 7,
    submergeAspirate: way(31, 33),
    retractAspirate: way(32, 34),
    submergeDispense: way(41, 35),
    retractDispense: way(42, 36),
    touchTipDispense: -3,
    touchTipDispenseSpeed: 25,
    airGapDispense: 9,
    pushOutDispense: { volume: 4 },
  });
  const { commands } = await analyzeProtocol([{ name: 'transfer.py', text }]);
  const at = (z: number) => ({ wellLocation: { offset: { z } } });
  // The list must match in length and order: approach, go in, aspirate and leave at the source,
  // the same with dispensing at the destination, then the touch tip. Commands without a well
  // location are filtered out, which is why the air gap is checked separately below.
  expect(commands.filter(({ params }) => 'wellLocation' in params).map(({ params }) => params)).toMatchObject(
    [
      at(33),
      { speed: 31, ...at(15) },
      { volume: 12.25, flowRate: 1.25, ...at(15) },
      { speed: 32, ...at(34) },
      at(35),
      { speed: 41, ...at(7) },
      { volume: 12.25, flowRate: 2.5, pushOut: 4, ...at(7) },
      { speed: 42, ...at(36) },
      { speed: 25, ...at(-3) },
    ],
  );
  expect(commands).toContainEqual(
    expect.objectContaining({ commandType: 'airGapInPlace', params: expect.objectContaining({ volume: 9 }) }),
  );
});

const CHUTE: CutoutConfig = { cutoutId: 'cutoutD3', cutoutFixtureId: 'wasteChuteRightAdapterNoCover' };

// The last two columns are the load call expected in the protocol and the variable expected as
// trash location. Both are null if nothing has to be thrown away, as with single transfers without
// a liquid class. With an empty deck, distributing still needs a bin, and the default in A3 is
// loaded.
test.each<[string, CutoutConfig[], Choices, string | null, string | null]>([
  [
    'the bin that is there',
    [DECK[0]!],
    { ...TO_MANY, liquidClassName: 'water' },
    'trash_bin("B3")',
    'trash_bin_1',
  ],
  ['the waste chute', [CHUTE], { ...TO_MANY, liquidClassName: 'water' }, 'waste_chute()', 'waste_chute'],
  ['a bin that the deck still needs', [], TO_MANY, 'trash_bin("A3")', 'trash_bin_1'],
  ['none, with nothing left', [], { destinationWells: WELLS, changeTip: 'perDest' }, null, null],
])('tips go back to their rack, the rest into %s', async (_, deckConfig, choices, loaded, place) => {
  const tips: Choices = { name: 'p50_single_zevo', tips: '50ul', dropTipLocation: RACK_URI };
  const text = await getText(makeSettings({ ...tips, ...choices, deckConfig, volume: 12 }));
  // Without a match the result is null rather than an empty list, so a null expectation is passed
  // on as it is. Comparing the whole list also rules out a second disposal.
  expect(text.match(/(?<=protocol\.load_)(trash_bin|waste_chute)\(.*\)/g)).toEqual(loaded && [loaded]);
  expect(/(?<=trash_location=)\w+/.exec(text)?.[0] ?? null).toBe(place);
  expect(await getVolumes(text)).toMatchObject({ 'D2 A1': 12, 'D2 A2': 12, 'D2 A3': 12 });
});

// Three wells take 15.3, 18 and 19.8 µL, all below 20 µL, so comparing the capacity with three
// times the volume does not rule them out. The switch to 'single' comes from the second check,
// made with the full settings.
test.each([5.1, 6, 6.6])('wells that do not fit into the tip together get %s µL one by one', async volume => {
  const settings = makeSettings({ ...TO_MANY, tips: '20ul', name: 'p50_single_zevo', volume });
  expect(settings.path).toBe('single');
});

test('a name is only a name, in the protocol and as that of its file', async () => {
  // Holds what has a meaning in paths or Python strings: a slash, quotes, a newline and a
  // backslash. If it were pasted in as it is, the three quotes could end a string and the rest
  // would run as code.
  const name = '../板 "1"\n\\"""); raise SystemExit #';
  const file = createQuickTransferFile(makeSettings({}), name) as File;
  // The slash, the newline and the backslash each become an underscore; everything else stays.
  expect(file.name).toBe('.._板 "1"__"""); raise SystemExit #.py');
  const { errors, metadata } = await analyzeProtocol([{ name: 'transfer.py', text: await file.text() }]);
  expect(errors).toEqual([]);
  // The protocol itself keeps the name unaltered, which shows that only the file name is
  // simplified.
  expect(metadata).toMatchObject({ protocolName: name });
});

test('the settings stand at the end of the protocol, as Python reads them', async () => {
  const settings = makeSettings({});
  // A quote, a newline and a backslash, each of which has to survive being escaped for JSON and
  // then for Python.
  const displayName = 'a "b"\n\\';
  const text = await getText({ ...settings, pipette: { ...settings.pipette, displayName } });
  // The dot matches no newline, so the record has to stand on a single line.
  const [, record] = /^DESIGNER_APPLICATION = """(.*)"""$/m.exec(text)!;
  // Undoes Python's escaping before JSON's: a newline stands in the text as two backslashes and an
  // n, becomes one backslash and an n here, and a real newline in JSON.parse.
  const { data, ...rest } = JSON.parse(record!.replaceAll('\\\\', '\\'));
  expect(rest).toEqual({ name: 'quillmark/quick-transfer', version: '2.1.1' });
  expect(data.pipette.displayName).toBe(displayName);
});

// For a 1000 µL tip, 990 µL of disposal volume leaves too little for 50 µL. In the next row one
// well's 120 µL would fit with either extra, as 365 or 875 µL, but with both it comes to 1120 µL.
// In the last, 1900 µL takes at least two fillings for each of 96 wells, so a new tip each time
// means 192 tips from a rack of 96.
test.each<[string, Choices, Partial<QuickTransferSummaryState>, string]>([
  ['goes in below where it aspirates', {}, { tipPositionAspirate: 60 }, 'SUBMERGE_BELOW_ASPIRATE'],
  ['goes in below where it dispenses', {}, { tipPositionDispense: 60 }, 'SUBMERGE_BELOW_DISPENSE'],
  [
    'has no room for the disposal volume',
    TO_MANY,
    { disposalVolumeDispenseSettings: { volume: 990, blowOutLocation: TRASH_BIN, flowRate: 50 } },
    'PIPETTE_VOLUME_EXCEEDED',
  ],
  [
    'has no room for it together with the conditioning volume',
    { ...TO_MANY, volume: 120 },
    {
      conditionAspirate: 755,
      disposalVolumeDispenseSettings: { volume: 245, blowOutLocation: TRASH_BIN, flowRate: 50 },
    },
    'PIPETTE_VOLUME_EXCEEDED',
  ],
  [
    'is one of more than the rack holds',
    { volume: 1900, sourceWells: Object.keys(PLATE.wells), destinationWells: Object.keys(PLATE.wells) },
    { changeTip: 'always' },
    'INSUFFICIENT_TIPS',
  ],
])('there is no protocol when the tip %s', (_, choices, changes, error) => {
  // The changes come after the initial settings, so the fallback to 'single' cannot make room for
  // them.
  const settings = { ...makeSettings(choices), ...changes };
  const { errors } = createQuickTransferFile(settings) as CommandCreatorFailure;
  // Had a file been returned, errors would be undefined and this line would throw, so the test
  // fails then, too.
  expect(errors[0]).toMatchObject({ type: error });
});
