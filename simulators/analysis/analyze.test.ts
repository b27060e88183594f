/*
 * Runs whole protocols, written in Python or as JSON, through `analyzeProtocol` and checks what
 * comes back: the errors, the commands, and what the protocol loads or asks for. Short Python
 * snippets get a fixed frame of labware, trash bin and pipette around them, and long command lists
 * are shortened to strings that can be compared at a glance. JSON protocols are put together from
 * small builders that agree on the ids `pipette`, `tips`, `plate` and `module`, so a row has to
 * load what its later commands name. A mistake within a protocol is expected in `errors`, next to
 * the commands up to it, whereas an unknown schema version rejects the promise.
 */
import { readFileSync } from 'node:fs';
import { expect, test } from 'vitest';
import type { ProtocolAnalysisOutput } from '#definitions/protocol/types.ts';
import { analyzeProtocol } from './analyze.ts';

/**
 * The path is resolved against this module's own URL, so the tests find the examples from any
 * working directory.
 */
const readExample = (name: string) => ({
  name,
  text: readFileSync(new URL(`../protocols/${name}`, import.meta.url), 'utf8'),
});

/** The body of `run`, with a plate, tips and a pipette at hand. */
const python = (...lines: string[]) => ({
  name: 'test.py',
  text: [
    'from quillmark import protocol_api, types',
    'requirements = {"robotType": "Zevo", "apiLevel": "2.23"}',
    'def run(protocol: protocol_api.ProtocolContext):',
    ' tips = protocol.load_labware("quillmark_zevo_96_tiprack_200ul", "A1")',
    ' plate = protocol.load_labware("biorad_96_wellplate_200ul_pcr", "C2", label="Plate")',
    ' trash = protocol.load_trash_bin("A3")',
    ' pipette = protocol.load_instrument("zevo_1channel_1000", "left", tip_racks=[tips])',
    ...lines.map(line => ` ${line}`),
  ].join('\n'),
});

/** What the pipette does, such as "aspirate 50 A1". */
const movesOf = ({ commands }: ProtocolAnalysisOutput) =>
  commands
    .filter(({ params }) => params.pipetteId != null)
    .map(({ commandType, params }) =>
      [commandType, params.volume, params.wellName].filter(Boolean).join(' '),
    );

// Each row gives an example, the robot that it must be recognised for, and its modules. The list
// of modules is compared in order, so an empty one demands that the example loads none.
test.each([
  ['serial-dilution.py', 'RU-3 Voziredu', []],
  ['bead-cleanup.py', 'RU-3 Voziredu', ['heaterShakerModuleV1', 'temperatureModuleV2', 'magneticBlockV1']],
  ['pcr-setup-va2.py', 'VA-2 Standard', ['thermocyclerModuleV1', 'temperatureModuleV2']],
  ['protein-assay.py', 'RU-3 Voziredu', ['vacuumModuleV1', 'absorbanceReaderV1', 'zevoStackerModuleV1']],
  ['library-replication.json', 'RU-3 Voziredu', []],
])('the example %s can be run', async (example, robotType, modules) => {
  const analysis = await analyzeProtocol([readExample(example)]);
  expect(analysis).toMatchObject({ errors: [], result: 'ok', robotType });
  expect(analysis.modules.map(({ model }) => model)).toEqual(modules);
  expect(analysis.liquids).not.toEqual([]);
});

// One example in Python and one in JSON, since both kinds of text must survive the mark.
// `JSON.parse` refuses a leading U+FEFF, and reading a file as `utf8` leaves it in the text, so it
// has to be removed before parsing.
test.each(['serial-dilution.py', 'library-replication.json'])(
  'a byte order mark before %s costs nothing',
  async example => {
    const { name, text } = readExample(example);
    expect((await analyzeProtocol([{ name, text: `\uFEFF${text}` }])).result).toBe('ok');
  },
);

test('a parameter without its file ends the analysis where the protocol reads it', async () => {
  const protocol = readExample('dna-normalization.py');
  const without = await analyzeProtocol([protocol]);
  // A missing file is no mistake of the protocol: the result has a value of its own, and `errors`
  // stays empty.
  expect(without).toMatchObject({ result: 'parameter-value-required', errors: [] });
  // The labware loaded before the protocol reads the file is kept in the output.
  expect(without.labware).toHaveLength(5);

  const { name, text } = readExample('dna-concentrations.csv');
  // Files and values are both keyed by the parameter's variable name in the protocol:
  // `concentrations` takes a file, `target` a number that replaces its default of 10.
  const analysis = await analyzeProtocol([protocol], {
    parameterFiles: { concentrations: { id: 'file-1', name, text } },
    parameterValues: { target: 20 },
  });
  expect(analysis.result).toBe('ok');
  expect(analysis.runTimeParameters).toMatchObject([
    { file: { id: 'file-1', name } },
    { default: 10, value: 20 },
  ]);
  expect(movesOf(analysis)).toContain('aspirate 10 A1');
});

test('what has no effect without a robot is understood, too', async () => {
  const analysis = await analyzeProtocol([
    python(
      'plate.set_offset(x=0.10, y=-0.20, z=1.00)',
      'reader = protocol.load_module("absorbanceReaderV1", "D3")',
      'reader.initialize("single", [450])',
      'protocol.comment(reader.read()[450]["H12"])',
    ),
  ]);
  expect(analysis.errors).toEqual([]);
  // The reading has to be a whole 0 that Python prints as "0"; a float would give "0.0". The
  // comment is the protocol's last call, hence the last command.
  expect(analysis.commands.at(-1)).toMatchObject({ params: { message: '0' } });
});

test('what exceeds the tip goes in parts, also from several wells or into several', async () => {
  const { errors, commands } = await analyzeProtocol([
    python(
      'pipette.consolidate(300, plate.wells()[:2], plate["A2"], new_tip="always")',
      'pipette.distribute(300, plate["A2"], plate.wells()[:2], disposal_volume=0)',
    ),
  ]);
  expect(errors).toEqual([]);
  const given = commands.filter(({ commandType }) => commandType === 'dispense');
  // The tips hold 200 µL, so 300 µL is split into two parts of 150. Two parts can't share a tip
  // either, as 150 + 150 exceeds 200, so each is dispensed by itself: 2 wells × 2 parts for
  // `consolidate`, and the same for `distribute`, make 8.
  expect(given.map(({ params }) => params.volume)).toEqual(Array.from({ length: 8 }, () => 150));
});

test('lids come off their stack one by one', async () => {
  // Both moves name the stack, not a lid, so each has to take one of its two lids. The Python
  // `assert` then checks that the stack is empty and that the plates got different lids; if it
  // failed, that would show up in `errors`.
  const { errors } = await analyzeProtocol([
    python(
      'other = protocol.load_labware("biorad_96_wellplate_200ul_pcr", "D1")',
      'lids = protocol.load_lid_stack("quillmark_zuved_universal_lid", "D2", 2)',
      'protocol.move_lid(lids, plate, use_gripper=True)',
      'protocol.move_lid(lids, other, use_gripper=True)',
      'assert lids.lid is None and plate.lid is not other.lid',
    ),
  ]);
  expect(errors).toEqual([]);
});

test('transfers become the movements of a pipette', async () => {
  const analysis = await analyzeProtocol([
    python(
      'pipette.transfer(300, plate["A1"], plate["B1"], mix_after=(1, 20))',
      'pipette.distribute(60, plate["A1"], plate.columns()[1][:3], disposal_volume=10, new_tip="once")',
      'pipette.consolidate([50, 60, 100], plate.columns()[2][:3], plate["D1"], new_tip="always")',
    ),
  ]);
  // Dropping a tip into the trash bin takes two commands, which have neither a volume nor a well,
  // so only their types are left in the strings.
  const dropTip = ['moveToAddressableAreaForDropTip', 'dropTipInPlace'];
  // With 200 µL tips, 300 becomes twice 150, with the mixing after each part. The distribution
  // fits into one aspiration: 3 × 60 + 10 of disposal volume = 190, and what is left is blown out
  // before the tip is dropped. The consolidation takes 50 + 60 = 110 together; another 100 would
  // make 210, so the last source goes alone, with a new tip because of `always`. Tips are used
  // down the first column, from A1 to D1.
  expect(movesOf(analysis)).toEqual([
    'pickUpTip A1',
    ...['aspirate 150 A1', 'dispense 150 B1', 'aspirate 20 B1', 'dispense 20 B1'],
    ...['aspirate 150 A1', 'dispense 150 B1', 'aspirate 20 B1', 'dispense 20 B1'],
    ...dropTip,
    'pickUpTip B1',
    ...['aspirate 190 A1', 'dispense 60 A2', 'dispense 60 B2', 'dispense 60 C2'],
    ...['moveToAddressableArea', 'blowOutInPlace'],
    ...dropTip,
    'pickUpTip C1',
    ...['aspirate 50 A3', 'aspirate 60 B3', 'dispense 110 D1'],
    ...dropTip,
    'pickUpTip D1',
    ...['aspirate 100 C3', 'dispense 100 D1'],
    ...dropTip,
  ]);
  // Each high-level call is one annotated step, numbered from 1 in the order of the calls, however
  // many commands it becomes.
  const steps = analysis.commandAnnotations?.map(({ id, name }) => [id, name]);
  expect(steps).toEqual([
    ['step-1', 'Transfer'],
    ['step-2', 'Distribute'],
    ['step-3', 'Consolidate'],
  ]);
  // Commands point back to their step by id: the last one, a tip drop, belongs to the
  // consolidation.
  expect(analysis.commands.at(-1)?.commandAnnotationIds).toEqual(['step-3']);
});

test('a liquid class sets how a transfer is done', async () => {
  const place = '{"offset": {"x": 0, "y": 0, "z": 15}, "position_reference": "well-bottom"}';
  // This is Python source, not JSON, hence `False` and the tuple. The pair (0, 99) is the only one
  // for the flow rate, so 99 also applies to the 50 µL transferred here.
  const side = `{"aspirate_position": ${place}, "flow_rate_by_volume": [(0, 99)], "mix": {"enabled": False}}`;
  const transfer = (kind: string) =>
    `pipette.transfer_with_liquid_class(volume=50, source=[plate["A1"]], dest=[plate["A2"]], new_tip="always", trash_location=trash, liquid_class=${kind})`;
  // `own` is based on `thick` and replaces only the aspiration, for this one pipette and tip rack.
  // The unknown class comes last on purpose: it ends the protocol, but the commands of both
  // transfers before it stay in the output, so one analysis covers all three cases.
  const analysis = await analyzeProtocol([
    python(
      'thick = protocol.get_liquid_class("glycerol_50")',
      `own = protocol.define_liquid_class(name="s", base_liquid_class=thick, properties={"zevo_1channel_1000": {tips.uri: {"aspirate": ${side}}}})`,
      transfer('thick'),
      transfer('own'),
      'protocol.get_liquid_class("honey")',
    ),
  ]);
  const aspirations = analysis.commands.filter(({ commandType }) => commandType === 'aspirate');
  // The array has to match in length, too, so there must be exactly two aspirations. The first has
  // the values of `thick`, the second the rate of 99 and the height of 15 from `side`.
  expect(aspirations.map(({ params }) => params)).toMatchObject([
    { flowRate: expect.closeTo(111.875), wellLocation: { offset: { z: 1 } } },
    { flowRate: 99, wellLocation: { offset: { z: 15 } } },
  ]);
  expect(analysis.errors[0]?.detail).toContain('There is no liquid class honey');
});

test('some of the nozzles take the tips that they reach without touching others', async () => {
  // Gives the wells at which the eight-channel pipette picks up tips, `count` times in a row with
  // the given nozzles. Every round drops its tips, so the next one has to find others. The names
  // are those of the wells under the starting nozzle.
  const pickUps = async (layout: string, count: number) => {
    const { errors, commands } = await analyzeProtocol([
      python(
        'multi = protocol.load_instrument("zevo_8channel_50", "right", tip_racks=[tips])',
        `multi.configure_nozzle_layout(${layout})`,
        `for _ in range(${count}):`,
        ' multi.pick_up_tip()',
        ' multi.air_gap(volume=5, in_place=True, flow_rate=10)',
        ' multi.drop_tip(trash)',
      ),
    ]);
    expect(errors).toEqual([]);
    return commands
      .filter(({ commandType }) => commandType === 'pickUpTip')
      .map(({ params }) => params.wellName);
  };
  const partial = 'protocol_api.PARTIAL_COLUMN, start="H1"';
  // E1 to H1 are four nozzles, led by H1. They first take rows A to D, so H1 is at D1 while the
  // unused nozzles hang over the rack's back edge. Then come rows E to H, above which the tips are
  // gone, and then the next column.
  expect(await pickUps(`${partial}, end="E1"`, 3)).toEqual(['D1', 'H1', 'D2']);
  // F1 to H1 are three nozzles: rows A to C, then D to F. The two tips left in G and H are too few
  // for them, so the third pick-up goes on to column 2.
  expect(await pickUps(`${partial}, back_left="F1"`, 3)).toEqual(['C1', 'F1', 'C2']);
  // With A1 alone the unused nozzles lie towards the front, so the order is reversed: H1 first,
  // then G1, whose neighbour H1 is already empty.
  expect(await pickUps('protocol_api.SINGLE, start="A1"', 2)).toEqual(['H1', 'G1']);
});

test.each([
  [
    'a taken slot',
    'protocol.load_labware("biorad_96_wellplate_200ul_pcr", 5)',
    'Slot C2 already holds Plate',
  ],
  ['unknown labware', 'protocol.load_labware("teacup", "D1")', 'There is no labware teacup'],
  ['no tip', 'pipette.aspirate(5, plate["A1"])', 'Zevo 1-Channel 1000 µL has no tip'],
  ['a missing well', 'plate["Z9"]', 'Plate has no well Z9'],
  [
    'a module that does not fit',
    'protocol.load_module("thermocyclerModuleV2", "D2")',
    'does not fit into slot D2',
  ],
  ['a missing key', '{}["Konzentration"]', "KeyError: 'Konzentration'"],
  [
    'a trash bin in a taken slot',
    'protocol.load_labware("nest_12_reservoir_15ml", "A3")',
    'holds the trash bin',
  ],
  ['Python that is none', 'if if', 'invalid syntax'],
])('an error says what is wrong and where: %s', async (_, line, text) => {
  const { errors, result } = await analyzeProtocol([python(line)]);
  expect(result).toBe('not-ok');
  expect(errors).toHaveLength(1);
  // The frame from `python` has seven lines, so the row's line is the eighth. Adding a line to the
  // frame changes this number. Syntax errors must report the line in the same way as errors at run
  // time.
  expect(errors[0]?.detail).toMatch(/^Line 8 of test.py: /);
  expect(errors[0]?.detail).toContain(text);
});

test('a robot from before the protocol refuses it', async () => {
  const { name, text } = python();
  // Only the `apiLevel` contains "2.23", so the replacement leaves the rest of the frame alone.
  // 2.32 is the first level above the highest one that is accepted.
  const { errors } = await analyzeProtocol([{ name, text: text.replace('2.23', '2.32') }]);
  expect(errors[0]?.detail).toContain('up to 2.31, not 2.32');
});

const PLATE = 'corning_96_wellplate_360ul_flat';
/**
 * The location is a whole object because labware may stand in a slot, in an addressable area, on a
 * module or on other labware, and each has its own key.
 */
const load = (labwareId: string, loadName: string, location: object) => ({
  commandType: 'loadLabware',
  params: { labwareId, loadName, location },
});
const loadModule = (moduleId: string, model: string, slotName: string) => ({
  commandType: 'loadModule',
  params: { moduleId, model, location: { slotName } },
});
/**
 * Works with the pipette that the test loads before each row, but the row must load `plate`
 * itself. Without a volume the key disappears, because `JSON.stringify` leaves out undefined
 * values.
 */
const inPlate = (commandType: string, volume?: number) => ({
  commandType,
  params: { pipetteId: 'pipette', labwareId: 'plate', wellName: 'A1', volume },
});
const inModule = (commandType: string, params: object) => ({
  commandType,
  params: { moduleId: 'module', ...params },
});
const move = (newLocation: object) => ({
  commandType: 'moveLabware',
  params: { labwareId: 'plate', newLocation, strategy: 'usingGripper' },
});
/**
 * Its lid counts as closed until `thermocycler/openLid` runs, so a row needs no command to close
 * it first.
 */
const THERMOCYCLER = loadModule('module', 'thermocyclerModuleV2', 'B1');
/**
 * Without a `configureNozzleLayout` it works with all eight nozzles, so its tips and wells have to
 * start in row A.
 */
const MULTI = {
  commandType: 'loadPipette',
  params: { pipetteId: 'multi', pipetteName: 'p1000_multi_zevo', mount: 'right' },
};
/**
 * Its latch counts as open at the start: shaking needs `closeLabwareLatch` first, while putting
 * labware on it needs the latch still open.
 */
const SHAKER = loadModule('module', 'heaterShakerModuleV1', 'D1');
const STACKER = loadModule('module', 'zevoStackerModuleV1', 'D4');

// Each row lists the commands that follow the common setup, and has to end with the one that
// fails, because the test expects the number of the last command in the message. Everything before
// it must be valid. The setup has already used the tip in A1, so the row with eight nozzles picks
// up from column 2, and the row with used tips can go back to A1. Limits are passed narrowly: 60
// µL with a 50 µL pipette, 3001 RPM where 3000 is allowed, 7 racks where 6 fit.
test.each<[mistake: string, commands: object[], detail: string]>([
  [
    'through a lid',
    [
      load('plate', PLATE, { slotName: 'C2' }),
      {
        commandType: 'loadLid',
        params: { loadName: 'corning_96_wellplate_360ul_lid', location: { labwareId: 'plate' } },
      },
      inPlate('aspirate', 5),
    ],
    'stands on',
  ],
  [
    'in a closed thermocycler',
    [THERMOCYCLER, load('plate', PLATE, { moduleId: 'module' }), inPlate('aspirate', 5)],
    'thermocyclerModuleV2 is closed',
  ],
  [
    'into a thermocycler that was closed again',
    [
      THERMOCYCLER,
      load('plate', PLATE, { slotName: 'C2' }),
      inModule('thermocycler/openLid', {}),
      inModule('thermocycler/closeLid', {}),
      move({ moduleId: 'module' }),
    ],
    'thermocyclerModuleV2 is closed',
  ],
  [
    'beside the deck',
    [load('plate', PLATE, { addressableAreaName: 'C4' }), inPlate('aspirate', 5)],
    'No pipette reaches',
  ],
  [
    "in a stacker's slot",
    [STACKER, load('plate', PLATE, { addressableAreaName: 'D4' })],
    'already holds zevoStackerModuleV1',
  ],
  [
    'more than the pipette holds',
    [load('plate', PLATE, { slotName: 'C2' }), inPlate('aspirate', 60)],
    "can't handle 60 µL",
  ],
  [
    'too hot a block',
    [
      THERMOCYCLER,
      inModule('thermocycler/runExtendedProfile', {
        profileElements: [{ repetitions: 2, steps: [{ celsius: 120 }] }],
      }),
    ],
    'takes from 4 to 99 °C, not 120',
  ],
  [
    'too fast a shaker',
    [
      SHAKER,
      inModule('heaterShaker/closeLabwareLatch', {}),
      inModule('heaterShaker/setAndWaitForShakeSpeed', { rpm: 3001 }),
    ],
    'takes from 200 to 3000 RPM, not 3001',
  ],
  [
    'a shaker whose latch nobody has closed',
    [SHAKER, inModule('heaterShaker/setAndWaitForShakeSpeed', { rpm: 500 })],
    'latch is open',
  ],
  [
    'under a closed latch',
    [
      SHAKER,
      load('plate', PLATE, { slotName: 'C2' }),
      inModule('heaterShaker/closeLabwareLatch', {}),
      move({ moduleId: 'module' }),
    ],
    'latch of heaterShakerModuleV1 is closed',
  ],
  [
    'tips from where they were taken before',
    [
      { commandType: 'dropTipInPlace', params: { pipetteId: 'pipette' } },
      { commandType: 'pickUpTip', params: { pipetteId: 'pipette', labwareId: 'tips', wellName: 'A1' } },
    ],
    'were taken before',
  ],
  [
    'eight nozzles from the second row on',
    [
      MULTI,
      load('plate', PLATE, { slotName: 'C2' }),
      { commandType: 'pickUpTip', params: { pipetteId: 'multi', labwareId: 'tips', wellName: 'A2' } },
      {
        commandType: 'aspirate',
        params: { pipetteId: 'multi', labwareId: 'plate', wellName: 'B1', volume: 5 },
      },
    ],
    'others miss its wells',
  ],
  [
    'nozzles between the others',
    [
      MULTI,
      {
        commandType: 'configureNozzleLayout',
        params: { pipetteId: 'multi', configurationParams: { style: 'SINGLE', primaryNozzle: 'D1' } },
      },
    ],
    "can't pick up tips with the nozzles D1 alone",
  ],
  [
    'a volume that was left as text',
    [load('plate', PLATE, { slotName: 'C2' }), inPlate('aspirate', '5' as never)],
    'volume has to be a number, not "5"',
  ],
  [
    'pipetting beside a shaker that runs',
    [
      SHAKER,
      load('plate', PLATE, { slotName: 'C2' }),
      inModule('heaterShaker/closeLabwareLatch', {}),
      inModule('heaterShaker/setAndWaitForShakeSpeed', { rpm: 500 }),
      inPlate('aspirate', 5),
    ],
    'shakes while a pipette goes to',
  ],
  [
    'a reservoir on a plate',
    [load('plate', PLATE, { slotName: 'C2' }), load('top', 'nest_12_reservoir_15ml', { labwareId: 'plate' })],
    'does not fit onto',
  ],
  [
    'more racks than fit into the hopper',
    [
      STACKER,
      inModule('zevoStacker/setStoredLabware', {
        primaryLabware: { loadName: 'quillmark_zevo_96_tiprack_200ul' },
        initialCount: 7,
      }),
    ],
    'holds 6 of',
  ],
])('a mistake on the deck is found: %s', async (_, mistake, detail) => {
  // The pipette already holds a tip, so that a row's aspiration fails for its own reason and not
  // for want of a tip.
  const commands = [
    {
      commandType: 'loadPipette',
      params: { pipetteId: 'pipette', pipetteName: 'p50_single_zevo', mount: 'left' },
    },
    load('tips', 'quillmark_zevo_96_tiprack_50ul', { slotName: 'C1' }),
    { commandType: 'pickUpTip', params: { pipetteId: 'pipette', labwareId: 'tips', wellName: 'A1' } },
    ...mistake,
  ];
  const text = JSON.stringify({ schemaVersion: 8, robot: { model: 'RU-3 Voziredu' }, commands });
  const { errors } = await analyzeProtocol([{ name: 'mistake.json', text }]);
  // Commands are counted from 1 and include the three of the setup: a row with three commands has
  // to fail at "Command 6 ". The space at the end keeps a longer number such as 60 from matching.
  expect(errors[0]?.detail).toContain(`Command ${commands.length} `);
  expect(errors[0]?.detail).toContain(detail);
});

test('a JSON protocol ends at the command that fails', async () => {
  // `c` goes into slot B1, which `a` already holds; `d` would be fine, but comes after the
  // failure.
  const loads = Object.entries({ a: 'B1', b: 'B2', c: 'B1', d: 'B3' });
  const commands = loads.map(([id, slotName]) => load(id, 'biorad_96_wellplate_200ul_pcr', { slotName }));
  const text = JSON.stringify({ schemaVersion: 8, robot: { model: 'RU-3 Voziredu' }, commands });
  const analysis = await analyzeProtocol([{ name: 'plates.json', text }]);

  expect(analysis.errors[0]?.detail).toBe(
    'Command 3 (loadLabware): Slot B1 already holds Bio-Rad 96 Well Plate 200 µL PCR',
  );
  // The failed command is kept as the last one, and `d` never runs, so four commands in the
  // protocol give three here.
  expect(analysis.commands.map(({ status }) => status)).toEqual(['succeeded', 'succeeded', 'failed']);
});

test('Python is the real one: order, formats and its own library', async () => {
  const analysis = await analyzeProtocol([
    {
      name: 'plan.py',
      text: `
import csv, dataclasses, enum, io, itertools, statistics
from datetime import date

@dataclasses.dataclass(frozen=True)
class Step:
    well: str
    volume: float = 1.5

class Colour(enum.Enum):
    RED = 1

requirements = {"robotType": "Zevo", "apiLevel": "2.23"}
def run(protocol):
    volumes = {"zinc": 3, "acid": 1, "base": 2}
    protocol.comment(list(volumes))
    protocol.comment(f"{Step('A1')} {Colour.RED.name} {statistics.mean(volumes.values()):.2f} {date(2026, 3, 9):%d.%m.}")
    protocol.comment([a + b for a, b in itertools.product("AB", "12")])
    protocol.comment(next(csv.reader(io.StringIO('"a,b",c'))))
`,
    },
  ]);
  expect(analysis.errors).toEqual([]);
  // The first command doesn't come from the protocol's four comments, so it is skipped. The
  // expected texts depend on Python's own behaviour: a dict keeps the order of insertion, lists
  // print with single quotes, the mean of 3, 1 and 2 is formatted as 2.00, and the quoted comma
  // stays within one CSV field.
  expect(analysis.commands.slice(1).map(({ params }) => params.message)).toEqual([
    "['zinc', 'acid', 'base']",
    "Step(well='A1', volume=1.5) RED 2.00 09.03.",
    "['A1', 'A2', 'B1', 'B2']",
    "['a,b', 'c']",
  ]);
});

test('a schema or a command that nobody knows is refused', async () => {
  const protocol = (schemaVersion: number, commandType: string) => ({
    name: 'odd.json',
    text: JSON.stringify({ schemaVersion, robot: {}, commands: [{ commandType, params: {} }] }),
  });
  // An unknown schema version leaves nothing to analyse, so the call itself rejects. An unknown
  // command in a known schema still gives an analysis, with the mistake among its errors.
  await expect(analyzeProtocol([protocol(99, 'home')])).rejects.toThrow('schema version 99');
  const { errors, result } = await analyzeProtocol([protocol(8, 'fly')]);
  expect(result).toBe('not-ok');
  expect(errors[0]?.detail).toContain('There is no command fly');
});
