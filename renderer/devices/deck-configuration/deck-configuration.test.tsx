/*
 * Checks the deck editing pieces from plain functions up to the hook in a rendered component. The
 * table tests cover which options a place offers, how hardware is listed, and what an option would
 * drive out. The last test goes through the dialog against a fake robot and reads the requests it
 * received, so it covers the joined result of choosing, identifying, writing and removing.
 */
import { screen } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, test, vi } from 'vitest';
import type { AttachedModule } from '#contract/robot-api/hardware.ts';
import type { CutoutConfig } from '#definitions/deck/types.ts';
import { ZEVO_SIMPLEST_DECK_CONFIG } from '#definitions/deck-config/deck-configuration.ts';
import { translate } from '#renderer/localization/translate.ts';
import { createFakeRobot, renderWithRobot } from '#renderer/testing/fake-robot.tsx';
import { listDeckHardware, listRemovedHardware } from './deck-hardware.ts';
import { type FixtureSection, getCutoutFixtureOptions, getDeckConfigWithOption } from './fixture-options.ts';
import { useDeckConfigurationEditingTools } from './useDeckConfigurationEditingTools.tsx';

/**
 * Only some fields are filled in, hence the cast. Two thermocyclers show that each attached module
 * becomes its own option, and the stacker's id is what the identify command must carry.
 */
const modules = [
  { id: 'tc1', serialNumber: 'TC1', moduleModel: 'thermocyclerModuleV2' },
  { serialNumber: 'TC2', moduleModel: 'thermocyclerModuleV2' },
  { serialNumber: 'S1', moduleModel: 'zevoStackerModuleV1', moduleType: 'zevoStackerModuleType', id: 's1' },
  { serialNumber: 'HS', moduleModel: 'heaterShakerModuleV1' },
] as AttachedModule[];

// A3 and fakeA4 share a cutout but differ in what they offer: the staging area and the stacker
// belong beside the slot, so they appear for fakeA4, while the fixture options for A3 hold just
// the trash bin.
test.each<[cutout: string, area: string, section: FixtureSection, options: string[]]>([
  ['cutoutB2', 'B2', 'moduleOptions', ['magneticBlockV1']],
  ['cutoutB2', 'B2', 'fixtureOptions', []],
  ['cutoutA3', 'A3', 'fixtureOptions', ['trashBinAdapter']],
  ['cutoutA3', 'fakeA4', 'fixtureOptions', ['trashBinAdapter', 'stagingAreaRightSlot']],
  ['cutoutA3', 'fakeA4', 'moduleOptions', ['zevoStackerModuleV1 S1']],
  [
    'cutoutB1',
    'B1',
    'moduleOptions',
    [
      'magneticBlockV1',
      'thermocyclerModuleV2Rear TC1 + thermocyclerModuleV2Front TC1',
      'thermocyclerModuleV2Rear TC2 + thermocyclerModuleV2Front TC2',
      'heaterShakerModuleV1 HS',
    ],
  ],
  ['cutoutD3', 'D3', 'wasteChuteOptions', ['wasteChuteRightAdapterNoCover', 'wasteChuteRightAdapterCovered']],
])('%s offers at %s as %s %j', (cutoutId, addressableAreaId, section, expected) => {
  const options = getCutoutFixtureOptions({ cutoutId, addressableAreaId }, modules, section);
  // A fixture without a serial number is named by its id alone, since filter(Boolean) drops the
  // undefined part. The plus sign joins the entries of one option, as for a thermocycler's two
  // halves.
  const names = options.map(option =>
    option
      .map(entry => [entry.cutoutFixtureId, entry.quillmarkModuleSerialNumber].filter(Boolean).join(' '))
      .join(' + '),
  );
  expect(names).toEqual(expected);
});

/**
 * Starts from the simplest deck and replaces the fixtures of the named cutouts, so that each case
 * needs to state only what differs.
 */
const configure = (fixtures: Record<string, string>): CutoutConfig[] =>
  ZEVO_SIMPLEST_DECK_CONFIG.map(entry => ({
    ...entry,
    cutoutFixtureId: fixtures[entry.cutoutId] ?? entry.cutoutFixtureId,
  }));

test('the hardware in the deck is listed once, where users see it', () => {
  // Each entry takes another route to its location: a group over two cutouts, a vacuum module with
  // two places in one cutout, and fixtures known by a single area. The staging area is listed at
  // C4 only, because the plain slot C3 is skipped.
  const deckConfig = configure({
    cutoutA1: 'thermocyclerModuleV2Rear',
    cutoutB1: 'thermocyclerModuleV2Front',
    cutoutA3: 'vacuumModuleV1',
    cutoutB3: 'trashBinAdapter',
    cutoutC3: 'stagingAreaRightSlot',
    cutoutD3: 'wasteChuteRightAdapterNoCover',
  });
  const rows = listDeckHardware(deckConfig, translate);
  expect(rows.map(({ displayLocation, displayName }) => `${displayLocation}: ${displayName}`)).toEqual([
    'A1 + B1: Thermocycler Module GEN2',
    'A3 + A4: Vacuum Module GEN1',
    'B3: Trash bin',
    'C4: Staging area slot',
    'D3: Waste chute',
  ]);
});

test.each<[fixture: string, cutout: string, area: string, options: string[]]>([
  ['wasteChuteRightAdapterNoCover', 'cutoutD3', 'fakeD4', ['stagingAreaRightSlot', 'zevoStackerModuleV1']],
  ['magneticBlockV1', 'cutoutC3', 'fakeC4', ['stagingAreaRightSlot', 'zevoStackerModuleV1']],
  [
    'zevoStackerModuleV1',
    'cutoutC3',
    'C3',
    ['magneticBlockV1', 'heaterShakerModuleV1 for Zevo Stacker Module GEN1'],
  ],
  [
    'stagingAreaRightSlot',
    'cutoutC3',
    'C3',
    [
      'trashBinAdapter for Staging area slot',
      'magneticBlockV1',
      'heaterShakerModuleV1 for Staging area slot',
    ],
  ],
  [
    'heaterShakerModuleV1',
    'cutoutA1',
    'B1',
    [
      'trashBinAdapter',
      'magneticBlockV1',
      'thermocyclerModuleV2Rear for Heater-Shaker Module GEN1',
      'thermocyclerModuleV2Rear for Heater-Shaker Module GEN1',
      'heaterShakerModuleV1',
    ],
  ],
])(
  'beside %s in %s, what an option at %s would drive out is known: %j',
  (fixture, cutoutId, area, expected) => {
    const deckConfig = configure({ [cutoutId]: fixture });
    // In the B1 case the configured heater-shaker stands in A1, another cutout than the place to
    // fill. That is how a thermocycler option can drive out a neighbour.
    const place = { cutoutId: area === 'B1' ? 'cutoutB1' : cutoutId, addressableAreaId: area };
    const current = deckConfig.find(entry => entry.cutoutId === place.cutoutId);
    // Spreading the current entry adds the fixture that stands in the cutout, which decides
    // whether a trash bin is still offered.
    const options = (['fixtureOptions', 'moduleOptions'] as const).flatMap(section =>
      getCutoutFixtureOptions({ ...place, ...current }, modules, section),
    );
    const described = options.map(option => {
      // Options are applied to a copy of the deck, so each one is compared with the same starting
      // point.
      const next = getDeckConfigWithOption(option, place.cutoutId, deckConfig);
      const removed = listRemovedHardware(deckConfig, next, translate).map(({ displayName }) => displayName);
      // The first entry names the whole option, which is why thermocyclerModuleV2Rear appears
      // twice: once for each attached thermocycler. An option that joins what is there has no
      // "for" part, such as a stacker beside an uncovered waste chute.
      return [option[0]!.cutoutFixtureId, ...removed].join(' for ');
    });
    expect(described).toEqual(expected);
  },
);

/**
 * Gives the hook a component to live in, with fixed clicks instead of the deck map. The modal has
 * to be rendered too, or the options could not be reached.
 */
function Tools() {
  const { addFixtureToCutout, removeFixtureFromCutout, addFixtureModal } =
    useDeckConfigurationEditingTools(false);
  return (
    <>
      <button type="button" onClick={() => addFixtureToCutout('cutoutD3', 'fakeD4')}>
        fill D4
      </button>
      <button type="button" onClick={() => removeFixtureFromCutout('cutoutA1', 'thermocyclerModuleV2Rear')}>
        free A1
      </button>
      {addFixtureModal}
    </>
  );
}

test('a stacker is found by its light, and then joins what stands in its cutout', async () => {
  const thermocycler = { cutoutA1: 'thermocyclerModuleV2Rear', cutoutB1: 'thermocyclerModuleV2Front' };
  const deckConfig = configure({ ...thermocycler, cutoutD3: 'wasteChuteRightAdapterCovered' });
  // The fake robot returns the PUT body as its answer, so the client sees its write accepted. The
  // GET handler always returns the starting deck.
  const robot = createFakeRobot({
    'GET /auth/settings/accessControlEnabled': { data: { accessControlEnabled: false } },
    'GET /deck_configuration': { data: { cutoutFixtures: deckConfig } },
    'GET /modules': { data: modules, meta: {} },
    'POST /commands': { data: { id: 'c' } },
    'PUT /deck_configuration': (request: { data: unknown }) => request.data,
  });
  // Waits for an exact number of writes before it reads the newest one, so an earlier body can't
  // be taken for the expected one. Each cutout maps to its fixture and serial number, and a
  // missing serial shows as the text "undefined".
  const getWritten = async (count: number) => {
    await vi.waitFor(() =>
      expect(robot.requests.filter(({ method }) => method === 'PUT')).toHaveLength(count),
    );
    const body = robot.requests.findLast(({ method }) => method === 'PUT')!.data;
    const { cutoutFixtures } = (body as { data: { cutoutFixtures: CutoutConfig[] } }).data;
    return Object.fromEntries(
      cutoutFixtures.map(entry => [
        entry.cutoutId,
        `${entry.cutoutFixtureId} ${entry.quillmarkModuleSerialNumber}`,
      ]),
    );
  };
  renderWithRobot(<Tools />, { robot });
  // Both edits start from the robot's current deck, so the test waits until that deck has been
  // requested before it clicks.
  await vi.waitFor(() => expect(robot.calls()).toContain('GET /deck_configuration'));

  await userEvent.click(screen.getByText('fill D4'));
  // The index is reliable only once both sections are there, so the wait includes the count. The
  // second button opens the modules.
  const [, moduleOptions] = await vi.waitFor(() => {
    const buttons = screen.getAllByRole('button', { name: 'Select options' });
    expect(buttons).toHaveLength(2);
    return buttons;
  });
  await userEvent.click(moduleOptions!);
  await userEvent.click(await screen.findByRole('button', { name: 'Identify' }));
  await userEvent.click(screen.getByRole('button', { name: 'Add' }));
  // The stacker doesn't replace the covered waste chute: the two are written as one combined
  // fixture, with the stacker's serial number.
  expect(await getWritten(1)).toMatchObject({
    cutoutD3: 'zevoStackerModuleV1WithWasteChuteRightAdapterCovered S1',
  });
  // The list must match in length and order: one command to start the light and one to stop it,
  // both for the stacker's id.
  const lights = robot.requests.filter(({ url }) => url === '/commands').map(({ data }) => data);
  expect(lights).toMatchObject([
    { data: { commandType: 'identifyModule', params: { moduleId: 's1', start: true } } },
    { data: { commandType: 'identifyModule', params: { moduleId: 's1', start: false } } },
  ]);

  await userEvent.click(screen.getByText('free A1'));
  // Removing the rear half frees both cutouts, as half a thermocycler can't stand alone. Both get
  // the plain left slot back without a serial number.
  expect(await getWritten(2)).toMatchObject({
    cutoutA1: 'singleLeftSlot undefined',
    cutoutB1: 'singleLeftSlot undefined',
  });
});
