/*
 * Checks how labware, lids and modules are gathered into stacks by location, and how those stacks
 * are then filtered, listed and merged. The first two stack tests run on whole robot fixtures, and
 * the others build the few items they need. Helpers reduce stacks to ids, topmost first, so that
 * the expected values show order and grouping at a glance.
 */
import { expect, test } from 'vitest';
import { getLabwareDefURI } from '#definitions/labware/uri.ts';
import { buildAnalysis, builtInLabware, finishedCommand, loadLabware, onSlot } from './fixtures/build.ts';
import { newerRobotAnalysis } from './fixtures/newer-robot.ts';
import { olderRobotAnalysis } from './fixtures/older-robot.ts';
import {
  getLabwareStackList,
  getLabwareStacks,
  getModuleStacks,
  getStacksWithLabware,
  groupLabwareWithQuantities,
  type LabwareStackItem,
  type Stack,
} from './stacks.ts';
import { getLabwareStacksByLocation } from './starting-stacks.ts';
import type { CompletedProtocolAnalysis } from './types.ts';

const tubes = builtInLabware('quillmark_10_tuberack_nest_4x50ml_6x15ml_conical');

const stacksOf = ({ commands, labware, modules }: CompletedProtocolAnalysis) =>
  getLabwareStacksByLocation(commands, labware, modules);

/**
 * Labware and modules keep their id under different keys, and the presence of labwareId tells them
 * apart.
 */
const idsOf = (stack: Stack) => stack.map(item => ('labwareId' in item ? item.labwareId : item.moduleId));

const idsByLocation = (stacks: Record<string, Stack[]>) =>
  Object.fromEntries(Object.entries(stacks).map(([location, there]) => [location, there.map(idsOf)]));

test('the deck at the start: whole stacks only, stored and spare labware, modules without labware', () => {
  const stacks = stacksOf(newerRobotAnalysis);
  expect(idsByLocation(stacks)).toEqual({
    offDeck: [['spare']],
    D1: [['plate', 'shaker']],
    C2: [['tubes']],
    B2: [['tips']],
    'STACKER B': [['stored-2', 'stored-1', 'stacker']],
    C1: [['magnet']],
  });
  // The item on top of the plate stack carries both names: the one given in the protocol and the
  // one from the definition.
  expect(stacks.D1![0]![0]).toEqual({
    labwareId: 'plate',
    definitionUri: 'quillmark/biorad_96_wellplate_200ul_pcr/1',
    displayName: 'Assay plate',
    definitionName: 'Bio-Rad 96 Well Plate 200 µL PCR',
  });

  // C1 is missing from both lists because it holds a module alone. D1 and the stacker drop out of
  // the first because a module stands under their labware, and the spare labware because it is off
  // the deck.
  expect(Object.keys(getLabwareStacks(stacks))).toEqual(['C2', 'B2']);
  expect(Object.keys(getStacksWithLabware(stacks))).toEqual(['offDeck', 'D1', 'C2', 'B2', 'STACKER B']);
  expect(getModuleStacks(stacks).C1?.moduleInStack).toEqual({
    moduleId: 'magnet',
    moduleModel: 'magneticBlockV1',
    moduleSlotName: 'C1',
  });
  // Sorted by location, unlike the lists above, which keep the order of the stacks.
  expect(getLabwareStackList(stacks).map(({ location }) => location)).toEqual([
    'B2',
    'C2',
    'D1',
    'STACKER B',
  ]);
});

test('the older deck names its slots by number and the thermocycler by all that it covers', () => {
  expect(idsByLocation(stacksOf(olderRobotAnalysis))).toEqual({
    '1': [['tips']],
    '3': [['tubes']],
    '7,8,10,11': [['plate', 'thermocycler']],
  });
});

test('a stack appears once, at its full height, with its lid; lid stacks count from the top', () => {
  // The lid shares the definition of the adapter, while the plate differs in its version and
  // therefore in its URI, so a mix-up of the two would show.
  const [lid, plate] = [tubes, { ...tubes, version: 2 }];
  const commands = [
    loadLabware('adapter', tubes, { slotName: 'A1' }, onSlot('A1'), 'Adapter'),
    loadLabware(
      'plate',
      plate,
      { labwareId: 'adapter' },
      [{ kind: 'onLabware', labwareId: 'adapter' }, ...onSlot('A1')],
      'Cells',
    ),
    finishedCommand(
      'loadLid',
      { location: { labwareId: 'plate' }, loadName: '' },
      { labwareId: 'lid', definition: lid },
    ),
    finishedCommand(
      'loadLidStack',
      { location: { slotName: 'A2' }, loadName: '', quantity: 2 },
      { labwareIds: ['bottom', 'top'], definition: lid, stackLocationSequence: onSlot('A2') },
    ),
    finishedCommand(
      'loadLidStack',
      { location: 'offDeck', loadName: '', quantity: 3 },
      { labwareIds: ['1', '2', '3'], definition: lid },
    ),
  ];
  const stacks = stacksOf(buildAnalysis({ robotType: 'RU-3 Voziredu', commands }));

  // The adapter was loaded on its own first, yet there is no second stack with it alone. The lid
  // is no item either: its id and name are fields of the plate beneath it.
  expect(stacks.A1).toEqual([
    [
      {
        labwareId: 'plate',
        definitionUri: getLabwareDefURI(plate),
        displayName: 'Cells',
        definitionName: tubes.metadata.displayName,
        lidId: 'lid',
        lidDisplayName: lid.metadata.displayName,
      },
      {
        labwareId: 'adapter',
        definitionUri: getLabwareDefURI(tubes),
        displayName: 'Adapter',
        definitionName: tubes.metadata.displayName,
      },
    ],
  ]);
  // On the deck the ids come reversed, because they are given from the bottom and a stack starts
  // at the top. Off the deck they keep their given order. A1 is left out here, which toMatchObject
  // permits.
  expect(idsByLocation(stacks)).toMatchObject({ A2: [['top', 'bottom']], offDeck: [['1', '2', '3']] });
});

test('only neighbours of one kind merge', () => {
  const item = (definitionUri: string, labwareId = ''): LabwareStackItem => ({
    definitionUri,
    labwareId,
    displayName: '',
  });
  // Both items with the id "full" hold the same water, and the merged entry still says 2: liquids
  // are counted for each item and added up, not compared.
  const volumes = { water: [{ labwareId: 'full', volumeByWell: { A1: 1 } }] };
  // The last x stays apart from the first two because y stands between them; merging looks only at
  // the group before.
  expect(
    groupLabwareWithQuantities([item('x', 'full'), item('x', 'full'), item('y'), item('x')], volumes).map(
      ({ definitionUri, quantity, liquids }) => [definitionUri, quantity, liquids],
    ),
  ).toEqual([
    ['x', 2, 2],
    ['y', 1, 0],
    ['x', 1, 0],
  ]);
});
