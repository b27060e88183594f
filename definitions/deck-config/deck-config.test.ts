/*
 * Checks the deck configuration helpers against the newer robot's real deck definition, so the
 * expected ids and areas depend on that data. Tables of cases cover splitting fixtures into areas,
 * taking an area away, deriving a protocol's needs and joining fixtures in one cutout; single
 * tests cover replacement, names and placement. Joining tests first build a full deck around one
 * entry and split it into areas, the form in which the code under test expects what is configured.
 * Console errors are silenced and recorded for the whole run.
 */
import { afterEach, expect, it, vi } from 'vitest';
import type { ModuleModel } from '#definitions/constants.ts';
import { addFakeStagingToDeck, getDeckDefFromRobotType } from '#definitions/deck/lookups.ts';
import type { CutoutConfig } from '#definitions/deck/types.ts';
import type { RunTimeCommand } from '#definitions/protocol/types.ts';
import {
  getCutoutD3ComboConflict,
  resolveRequiredFixtures,
  updateDeckConfigForFixtureGroup,
} from './changes.ts';
import {
  deckConfigToAddressableAreas,
  getRequiredDeckConfig,
  resolveCutoutFixtureForArea,
  ZEVO_SIMPLEST_DECK_CONFIG,
  ZEVO_SIMPLEST_DECK_REQUIREMENTS,
} from './deck-configuration.ts';
import { getFixtureDisplayName } from './fixture-names.ts';
import {
  buildModuleConfigEntry,
  canModuleGoInSlot,
  findAreaForFixtureSlot,
  resolveModuleFixtureForCutout,
} from './placement.ts';

const zevo = getDeckDefFromRobotType('RU-3 Voziredu');

/**
 * Leaves the serial number out when none is given, so the same helper builds both inputs and
 * expected results.
 */
const configure = (cutoutId: string, cutoutFixtureId: string, serial?: string): CutoutConfig => ({
  cutoutId,
  cutoutFixtureId,
  ...(serial && { quillmarkModuleSerialNumber: serial }),
});

/** An empty deck but for the given entries. */
const deckWith = (...entries: CutoutConfig[]): CutoutConfig[] =>
  ZEVO_SIMPLEST_DECK_CONFIG.map(
    plain => entries.find(({ cutoutId }) => cutoutId === plain.cutoutId) ?? plain,
  );

/**
 * Some cases log errors on purpose. The spy keeps them out of the test output and lets the test of
 * names count them.
 */
const error = vi.spyOn(console, 'error').mockImplementation(() => {});
afterEach(() => {
  // Clears the recorded calls but keeps the silent implementation; otherwise errors logged by
  // earlier cases would fail the check that no name is missing.
  error.mockClear();
});

// A right slot also yields a placeholder for the fourth column, such as fakeC4. A thermocycler
// spans two cutouts but appears once, through its front half, so the rear half yields nothing. An
// unknown fixture gives an empty list instead of throwing.
it.each([
  ['cutoutC1', 'singleLeftSlot', ['C1']],
  ['cutoutC3', 'singleRightSlot', ['C3', 'fakeC4']],
  ['cutoutD3', 'wasteChuteRightAdapterCovered', ['1ChannelWasteChute']],
  ['cutoutD3', 'wasteChuteRightAdapterNoCover', ['1ChannelWasteChute', 'fakeD4']],
  [
    'cutoutD3',
    'zevoStackerModuleV1WithWasteChuteRightAdapterNoCover',
    ['1ChannelWasteChute', 'zevoStackerModuleV1D4'],
  ],
  ['cutoutB3', 'absorbanceReaderV1', ['absorbanceReaderV1B3']],
  ['cutoutA3', 'vacuumModuleV1', ['vacuumModuleV1A3']],
  ['cutoutA1', 'thermocyclerModuleV2Rear', []],
  ['cutoutB1', 'thermocyclerModuleV2Front', ['thermocyclerModuleV2']],
  ['cutoutB1', 'unknownFixture', []],
])('shows %s with %s as %j', (cutoutId, fixtureId, areas) => {
  const entries = deckConfigToAddressableAreas([configure(cutoutId, fixtureId, 'S1')]);
  expect(entries.map(({ addressableAreaId }) => addressableAreaId)).toEqual(areas);
  // The serial number is copied to each area of the fixture. For rows without areas this holds
  // trivially, since every() is true for an empty list.
  expect(entries.every(entry => entry.quillmarkModuleSerialNumber === 'S1')).toBe(true);
});

// Taking one area away must leave the fixture for the rest: without its block, the combined
// fixture in C3 becomes a plain staging area, and without C4 a placeholder that still holds the
// block. An unknown fixture comes back unchanged.
it.each([
  ['heaterShakerModuleV1', 'cutoutC1', 'heaterShakerV1C1', 'singleLeftSlot'],
  ['stagingAreaSlotWithMagneticBlockV1', 'cutoutC3', 'magneticBlockV1C3', 'stagingAreaRightSlot'],
  ['stagingAreaSlotWithMagneticBlockV1', 'cutoutC3', 'C4', 'fakeStagingSlotWithMagBlockV1'],
  ['zevoStackerModuleV1WithMagneticBlockV1', 'cutoutA3', 'magneticBlockV1A3', 'zevoStackerModuleV1'],
  [
    'stagingAreaSlotWithWasteChuteRightAdapterCovered',
    'cutoutD3',
    '1ChannelWasteChute',
    'stagingAreaRightSlot',
  ],
  ['stagingAreaSlotWithWasteChuteRightAdapterCovered', 'cutoutD3', 'D4', 'wasteChuteRightAdapterNoCover'],
  ['unknownFixture', 'cutoutA1', 'A1', 'unknownFixture'],
])('%s in %s without %s leaves %s', (fixtureId, cutoutId, areaId, remaining) => {
  expect(resolveCutoutFixtureForArea(fixtureId, cutoutId, areaId)).toBe(remaining);
});

// Single-channel use of the waste chute is possible with and without a cover, and the covered
// chute is chosen; 96-channel use needs the uncovered one. The last row names the same trash twice
// to show that repeated areas are counted once.
it.each([
  [['D4'], 'cutoutD3', 'stagingAreaRightSlot'],
  [['1ChannelWasteChute'], 'cutoutD3', 'wasteChuteRightAdapterCovered'],
  [['96ChannelWasteChute'], 'cutoutD3', 'wasteChuteRightAdapterNoCover'],
  [['1ChannelWasteChute', 'D4'], 'cutoutD3', 'stagingAreaSlotWithWasteChuteRightAdapterCovered'],
  [['C3', 'C4'], 'cutoutC3', 'stagingAreaRightSlot'],
  [['magneticBlockV1D3'], 'cutoutD3', 'magneticBlockV1'],
  [['zevoStackerModuleV1D4'], 'cutoutD3', 'zevoStackerModuleV1'],
  [['movableTrashA3', 'movableTrashA3'], 'cutoutA3', 'trashBinAdapter'],
])('a protocol that uses %j needs %s with %s', (areas, cutoutId, fixtureId) => {
  // Only the fields that matter here are filled in, hence the cast through unknown.
  const commands = areas.map(
    addressableAreaName =>
      ({
        commandType: 'moveToAddressableArea',
        params: { pipetteId: 'p', addressableAreaName },
      }) as unknown as RunTimeCommand,
  );
  // Cutouts that the protocol doesn't touch must keep their simplest requirement, so the whole
  // deck is compared and not just the one cutout.
  expect(getRequiredDeckConfig({ commands, labware: [] })).toEqual(
    ZEVO_SIMPLEST_DECK_REQUIREMENTS.map(plain =>
      plain.cutoutId === cutoutId
        ? { cutoutId, cutoutFixtureId: fixtureId, requiredAddressableAreas: [...new Set(areas)] }
        : plain,
    ),
  );
});

it('replaces a module, and both halves of a thermocycler', () => {
  const shaker = [configure('cutoutC1', 'heaterShakerModuleV1', 'S1')];
  const replaceShaker = (fixtureId: string) =>
    updateDeckConfigForFixtureGroup('cutoutC1', 'heaterShakerModuleV1', fixtureId, shaker, zevo);
  // The temperature module expects a serial number and takes over S1; the plain slot below doesn't
  // and loses it.
  expect(replaceShaker('temperatureModuleV2')).toEqual([configure('cutoutC1', 'temperatureModuleV2', 'S1')]);
  expect(replaceShaker('singleLeftSlot')).toEqual([configure('cutoutC1', 'singleLeftSlot')]);

  // The rear half in A1 is left out on purpose: the front half alone must identify the group.
  const halfThermocycler = [configure('cutoutB1', 'thermocyclerModuleV2Front', 'S2'), ...shaker];
  // B1 is replaced in its place, the heater-shaker between stays as it was, and the missing A1 is
  // appended, so the order of the expected list matters. S2 disappears with the thermocycler.
  expect(
    updateDeckConfigForFixtureGroup(
      'cutoutB1',
      'thermocyclerModuleV2Front',
      'singleLeftSlot',
      halfThermocycler,
      zevo,
    ),
  ).toEqual([configure('cutoutB1', 'singleLeftSlot'), ...shaker, configure('cutoutA1', 'singleLeftSlot')]);
});

// The last two rows reach the same combination from either side, so the order in which the user
// adds a staging area and an uncovered chute makes no difference. In both, the chute stays
// uncovered.
it.each([
  // what stands there, what is added with its area, what results
  ['stagingAreaRightSlot', 'magneticBlockV1', 'magneticBlockV1D3', 'stagingAreaSlotWithMagneticBlockV1'],
  ['singleRightSlot', 'magneticBlockV1', 'magneticBlockV1D3', 'magneticBlockV1'],
  ['singleRightSlot', 'trashBinAdapter', 'movableTrashD3', 'trashBinAdapter'],
  ['singleRightSlot', 'wasteChuteRightAdapterCovered', '1ChannelWasteChute', 'wasteChuteRightAdapterCovered'],
  ['singleRightSlot', 'wasteChuteRightAdapterNoCover', '1ChannelWasteChute', 'wasteChuteRightAdapterNoCover'],
  [
    'stagingAreaRightSlot',
    'wasteChuteRightAdapterNoCover',
    '1ChannelWasteChute',
    'stagingAreaSlotWithWasteChuteRightAdapterNoCover',
  ],
  [
    'wasteChuteRightAdapterNoCover',
    'stagingAreaRightSlot',
    'D4',
    'stagingAreaSlotWithWasteChuteRightAdapterNoCover',
  ],
])('%s and %s (%s) make %s', (configuredId, addedId, addressableAreaId, result) => {
  // The deck is split into areas first, because merging compares areas and not fixture ids.
  const current = deckConfigToAddressableAreas(deckWith(configure('cutoutD3', configuredId)));
  const requested = { ...configure('cutoutD3', addedId), addressableAreaId };
  // The comparison also shows that the requested area is gone from the result and that no serial
  // number has been added.
  expect(resolveRequiredFixtures([requested], current, 'cutoutD3')).toEqual([configure('cutoutD3', result)]);
});

// S1 belongs to the stacker, which is sometimes configured and sometimes added, so the number must
// survive from both sides. The first three rows go through the stacker and waste chute rules; in
// the third, the chute takes the place of the magnetic block. The last two go through the general
// merge.
it.each([
  [
    configure('cutoutD3', 'wasteChuteRightAdapterCovered'),
    configure('cutoutD3', 'zevoStackerModuleV1', 'S1'),
    'zevoStackerModuleV1D4',
    'zevoStackerModuleV1WithWasteChuteRightAdapterCovered',
  ],
  [
    configure('cutoutD3', 'zevoStackerModuleV1', 'S1'),
    configure('cutoutD3', 'wasteChuteRightAdapterNoCover'),
    '1ChannelWasteChute',
    'zevoStackerModuleV1WithWasteChuteRightAdapterNoCover',
  ],
  [
    configure('cutoutD3', 'zevoStackerModuleV1WithMagneticBlockV1', 'S1'),
    configure('cutoutD3', 'wasteChuteRightAdapterCovered'),
    '1ChannelWasteChute',
    'zevoStackerModuleV1WithWasteChuteRightAdapterCovered',
  ],
  [
    configure('cutoutD3', 'magneticBlockV1'),
    configure('cutoutD3', 'zevoStackerModuleV1', 'S1'),
    'zevoStackerModuleV1D4',
    'zevoStackerModuleV1WithMagneticBlockV1',
  ],
  [
    configure('cutoutD3', 'zevoStackerModuleV1', 'S1'),
    configure('cutoutD3', 'magneticBlockV1'),
    'magneticBlockV1D3',
    'zevoStackerModuleV1WithMagneticBlockV1',
  ],
])(
  '$0.cutoutFixtureId and $1.cutoutFixtureId keep the serial number',
  (configured, added, addressableAreaId, result) => {
    const current = deckConfigToAddressableAreas(deckWith(configured));
    expect(resolveRequiredFixtures([{ ...added, addressableAreaId }], current, 'cutoutD3')).toEqual([
      configure('cutoutD3', result, 'S1'),
    ]);
  },
);

// The answer is null unless the needed fixture is itself a combination of stacker and chute.
it('tells whether a protocol needs a stacker with a waste chute', () => {
  const combos = [
    'zevoStackerModuleV1WithWasteChuteRightAdapterCovered',
    'zevoStackerModuleV1WithWasteChuteRightAdapterNoCover',
  ];
  const compare = (cutoutFixtureId: string, requiredAddressableAreas: string[], compatible: string[]) =>
    getCutoutD3ComboConflict([
      {
        cutoutId: 'cutoutD3',
        cutoutFixtureId,
        requiredAddressableAreas,
        compatibleCutoutFixtureIds: compatible,
      },
    ]);
  const areas = ['1ChannelWasteChute', 'zevoStackerModuleV1D4'];
  // The plain slot isn't among the compatible fixtures, so there is a conflict, and the first
  // compatible combination is suggested.
  expect(compare('singleRightSlot', areas, combos)).toEqual({
    comboFixtureId: combos[0],
    comboFixtureConflict: true,
  });
  // The uncovered combination is compatible, hence no conflict, yet the reported id is still the
  // first compatible one, the covered combination.
  expect(compare(combos[1]!, areas, combos)).toEqual({
    comboFixtureId: combos[0],
    comboFixtureConflict: false,
  });
  // The stacker's area alone is satisfied by the plain stacker, so no combination is needed even
  // though both are compatible.
  expect(
    compare('singleRightSlot', ['zevoStackerModuleV1D4'], ['zevoStackerModuleV1', ...combos]),
  ).toBeNull();
  expect(getCutoutD3ComboConflict([])).toBeNull();
});

it('has a name for every fixture of the newer deck', () => {
  // Returns the key followed by its values instead of a translation, so the expected strings show
  // both which key was used and what was passed to it.
  const translate = (key: string, values?: object) => [key, ...Object.values(values ?? {})].join(' ');
  const getName = (fixtureId: string, port?: number) => getFixtureDisplayName(translate, fixtureId, port);

  // Port 0 must count as a port, which a plain truth test would miss. The magnetic block has no
  // connection, so its port is ignored.
  expect([
    getName('heaterShakerModuleV1', 0),
    getName('heaterShakerModuleV1'),
    getName('magneticBlockV1', 1),
  ]).toEqual([
    'deck_configuration:module_in_port Heater-Shaker Module GEN1 0',
    'Heater-Shaker Module GEN1',
    'Magnetic Block GEN1',
  ]);
  // The names themselves aren't compared; a missing one would show as a logged error. This check
  // must come before the unknown fixture below, which logs one.
  for (const { id } of zevo.cutoutFixtures) getName(id);
  expect(error).not.toHaveBeenCalled();
  // An id without a name falls back to the general word for a slot and is logged.
  expect(getName('fixedTrashSlot')).toBe('deck_configuration:slot');
  expect(error).toHaveBeenCalledWith('was not able to find display name for: fixedTrashSlot');
});

// For a thermocycler in B1 the clicked place doesn't matter. A stacker is accepted at the
// fourth-column place of A3 but not in the slot itself, and a heater-shaker is refused in the
// middle column. The last row refuses a magnetic module where a heater-shaker may stand.
it.each<[string, string, ModuleModel, boolean]>([
  ['cutoutB1', 'anything', 'thermocyclerModuleV2', true],
  ['cutoutC1', 'C1', 'thermocyclerModuleV2', false],
  ['cutoutA3', 'fakeA4', 'zevoStackerModuleV1', true],
  ['cutoutA3', 'A3', 'zevoStackerModuleV1', false],
  ['cutoutD1', 'D1', 'heaterShakerModuleV1', true],
  ['cutoutD2', 'D2', 'heaterShakerModuleV1', false],
  ['cutoutD1', 'D1', 'magneticModuleV1', false],
])('in %s at %s a %s may stand: %s', (cutoutId, place, model, expected) => {
  expect(canModuleGoInSlot(cutoutId, place, model)).toBe(expected);
});

it('offers what fits the clicked place', () => {
  // Maps each fixture, placeholders included, to its areas in A3; fixtures that don't fit there
  // get an empty list.
  const areas = Object.fromEntries(
    addFakeStagingToDeck(zevo).cutoutFixtures.map(({ id, providesAddressableAreas }) => [
      id,
      providesAddressableAreas.cutoutA3 ?? [],
    ]),
  );
  const offer = (place: string) =>
    buildModuleConfigEntry('zevoStackerModuleV1', 'cutoutA3', place, areas, 'S1');
  // The stacker stands in the fourth column, so a click on the slot itself offers nothing, while
  // the placeholder beside it leads to the stacker's real area.
  expect(offer('A3')).toBeNull();
  expect(offer('fakeA4')).toEqual([
    { ...configure('cutoutA3', 'zevoStackerModuleV1', 'S1'), addressableAreaId: 'zevoStackerModuleV1A4' },
  ]);
  const findTrash = (current?: string) =>
    findAreaForFixtureSlot('cutoutA3', 'trashBinAdapter', 'A3', current);
  // A trash bin can go where the fourth column is still a placeholder, but not beside a stacker,
  // for which no area is found.
  expect(findTrash('fakeStagingAreaRightSlot')).toBe('movableTrashA3');
  expect(findTrash('zevoStackerModuleV1')).toBeUndefined();
  // A click on the placeholder is translated into the real area A4 that the staging fixture
  // provides.
  expect(findAreaForFixtureSlot('cutoutA3', 'stagingAreaRightSlot', 'fakeA4')).toBe('A4');
});

it('keeps the magnetic block when a stacker moves in beside it', () => {
  const deckConfig = deckWith(configure('cutoutB3', 'magneticBlockV1'));
  // The plain stacker's id would drop the block from the configuration, so the fixture that holds
  // both is expected.
  expect(
    resolveModuleFixtureForCutout('cutoutB3', 'zevoStackerModuleV1', 'zevoStackerModuleV1', deckConfig),
  ).toBe('zevoStackerModuleV1WithMagneticBlockV1');
});
