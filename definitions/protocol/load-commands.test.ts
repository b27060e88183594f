/*
 * Checks what is read out of a command list: pipettes, labware, deck areas and labware
 * definitions. Small hand-built commands cover the choices between duplicates and the loads
 * without a result, while the two robot fixtures cover whole protocols. Console warnings are
 * silenced and counted, and the count is cleared after each test so that one test can't affect the
 * next.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { getDeckDefFromRobotType } from '#definitions/deck/lookups.ts';
import { buildAnalysis, builtInLabware, finishedCommand, loadLabware, onSlot } from './fixtures/build.ts';
import { newerRobotAnalysis } from './fixtures/newer-robot.ts';
import { olderRobotAnalysis } from './fixtures/older-robot.ts';
import {
  getAddressableAreasInProtocol,
  getAllLabwareDefinitionsByUri,
  getLabwareFromLoadCommands,
  getLoadedLabwareDefinitionsByUri,
  getPipettesFromLoadCommands,
} from './load-commands.ts';

const trash = builtInLabware('quillmark_1_trash_3200ml_fixed');
const plate = builtInLabware('biorad_96_wellplate_200ul_pcr');
const newerDeck = getDeckDefFromRobotType('RU-3 Voziredu');

const warn = vi.spyOn(console, 'warn').mockImplementation(() => {});
// Clearing drops the recorded calls but keeps the silent implementation in place.
afterEach(() => {
  warn.mockClear();
});

// The left pipette is loaded first and still comes second. It has no result, hence the empty id,
// and the second load on the right mount is ignored.
test('pipettes: right before left, the first of each mount', () => {
  const load = (pipetteName: string, mount: 'left' | 'right', pipetteId?: string) =>
    finishedCommand('loadPipette', { pipetteName, mount }, pipetteId ? { pipetteId } : null);

  expect(
    getPipettesFromLoadCommands([
      load('p50_single', 'left'),
      load('p300_single', 'right', 'a'),
      load('p10_single', 'right', 'b'),
    ]),
  ).toEqual([
    { id: 'a', pipetteName: 'p300_single', mount: 'right' },
    { id: '', pipetteName: 'p50_single', mount: 'left' },
  ]);
});

// The trash is recognised by the definition in its result, so a load without a result stays in the
// list with its location as the only known value.
test('labware: no trash, and empty names where a load never finished', () => {
  const unfinished = {
    ...loadLabware('x', plate, { slotName: 'A1' }, []),
    result: undefined,
  };
  expect(
    getLabwareFromLoadCommands([loadLabware('trash', trash, { slotName: 'A3' }, []), unfinished]),
  ).toEqual([{ id: '', loadName: '', definitionUri: '', location: { slotName: 'A1' } }]);
});

test('places that a protocol needs, in the order of first use', () => {
  expect(getAddressableAreasInProtocol(newerRobotAnalysis, newerDeck)).toEqual([
    'heaterShakerV1D1',
    'magneticBlockV1C1',
    'zevoStackerModuleV1B4',
    'B2',
    'C2',
    'movableTrashA3',
    'D4',
  ]);
  expect(getAddressableAreasInProtocol(olderRobotAnalysis, getDeckDefFromRobotType('VA-2 Standard'))).toEqual(
    ['1', '3', 'fixedTrash'],
  );
});

// The trash is loaded first but its area comes last: the loop over the commands skips it, and the
// area is appended because of the labware list.
test('a fixed trash in A3 needs a trash bin there instead of the slot', () => {
  const commands = [
    loadLabware('trash', trash, { slotName: 'A3' }, onSlot('A3')),
    loadLabware('plate', plate, { slotName: 'B1' }, onSlot('B1')),
  ];
  const labware = [
    { id: 'trash', loadName: trash.parameters.loadName, definitionUri: '', location: { slotName: 'A3' } },
  ];
  expect(
    getAddressableAreasInProtocol(
      buildAnalysis({ robotType: 'RU-3 Voziredu', commands, labware }),
      newerDeck,
    ),
  ).toEqual(['B1', 'movableTrashA3']);
});

test('definitions by URI: which of two counts, and what is reported', () => {
  const uri = 'quillmark/biorad_96_wellplate_200ul_pcr/1';
  // The copies are equal in content but distinct objects, so toBe can tell which of them was
  // chosen.
  const [first, second, stored] = [{ ...plate }, { ...plate }, { ...plate }];
  const load = (definition: typeof plate) =>
    finishedCommand('loadLabware', { loadName: '', location: 'offDeck' }, { labwareId: '', definition });
  const unfinished = { ...load(plate), result: undefined };
  const commands = [load(first), load(second), unfinished];

  expect(getLoadedLabwareDefinitionsByUri(commands)[uri]).toBe(second);
  expect(warn).toHaveBeenCalledExactlyOnceWith(
    `could not find a labware definition in the results of load labware command: ${JSON.stringify(unfinished)}`,
  );
  expect(getAllLabwareDefinitionsByUri(commands)[uri]).toBe(first);
  const withStacker = [
    ...commands,
    finishedCommand('zevoStacker/setStoredLabware', { moduleId: '' }, { primaryLabwareDefinition: stored }),
  ];
  // The stored definition wins although its command comes last. The warning count stays at 1
  // because this lookup reports nothing, even with the unfinished load in its input.
  expect(getAllLabwareDefinitionsByUri(withStacker)[uri]).toBe(stored);
  expect(warn).toHaveBeenCalledTimes(1);
});
