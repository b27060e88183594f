/*
 * Runs one list of commands through getRequiredLabwareQuantities and compares the full result,
 * including the order of its rows. The commands refer to each other by labware id and by URI, so
 * their ids, names and counts have to be changed together.
 */
import { expect, test } from 'vitest';
import type { LabwareDefinition } from '#definitions/labware/types.ts';
import type { RunTimeCommand } from '#definitions/protocol/types.ts';
import { getRequiredLabwareQuantities } from './labware-quantities.ts';

/**
 * The namespace, name and version make up the URI used by the fill commands, such as own/rack/1.
 */
const define = (loadName: string, format = 'irregular') =>
  ({
    namespace: 'own',
    version: 1,
    parameters: { loadName, format },
    metadata: { displayName: loadName },
  }) as LabwareDefinition;
const [plate, lid, rack] = [define('plate'), define('lid'), define('rack')];

function command(commandType: string, result: object, params = {}): RunTimeCommand {
  return { commandType, params, result } as unknown as RunTimeCommand;
}

// The lid goes onto 'b', so the two plates end in separate rows. The bin has the format 'trash'
// and gets no row, nor does the unknown URI. The 9 racks fit 5 stored, 3 from the first fill and 1
// from the second, whose addedLabware has one entry despite its count of 6; loading 'i', already
// among the stored, adds nothing.
test('counts labware with and without lids, stacks of lids, and what stackers get', () => {
  const quantities = getRequiredLabwareQuantities([
    command('loadLabware', { labwareId: 'a', definition: plate }),
    command('loadLabware', { labwareId: 'b', definition: plate }),
    command('loadLid', { labwareId: 'c', definition: lid }, { location: { labwareId: 'b' } }),
    command('loadLabware', { labwareId: 'd', definition: define('bin', 'trash') }),
    command('loadLidStack', { labwareIds: ['e', 'f', 'g', 'h'], definition: lid }),
    command('zevoStacker/setStoredLabware', {
      primaryLabwareDefinition: rack,
      storedLabware: [{ primaryLabwareId: 'i' }],
      count: 5,
    }),
    command('loadLabware', { labwareId: 'i', definition: rack }),
    command('zevoStacker/fill', { primaryLabwareURI: 'own/rack/1', count: 3 }),
    command('zevoStacker/fill', { primaryLabwareURI: 'own/rack/1', count: 6, addedLabware: [{}] }),
    command('zevoStacker/fill', { primaryLabwareURI: 'own/unknown/1', count: 3 }),
  ]);
  expect(
    quantities.map(({ labwareDef, lidDisplayName, quantity }) => [
      labwareDef.parameters.loadName,
      lidDisplayName,
      quantity,
    ]),
  ).toEqual([
    ['plate', undefined, 1],
    ['plate', 'lid', 1],
    ['lid', undefined, 4],
    ['rack', undefined, 9],
  ]);
});
