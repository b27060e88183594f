/*
 * Checks which stored offsets a new run would start with. Made-up runs pass through
 * listHistoricOffsets, which sorts them, and the result goes to findOffsetCandidates together with
 * an analysis that puts one plate in several places.
 */
import { expect, test } from 'vitest';
import type { RobotRun } from '#contract/robot-api/runs.ts';
import {
  buildAnalysis,
  builtInLabware,
  finishedCommand,
  loadLabware,
} from '#definitions/protocol/fixtures/build.ts';
import { findOffsetCandidates, listHistoricOffsets } from './historic-offsets.ts';

const plate = builtInLabware('biorad_96_wellplate_200ul_pcr');
const adapter = builtInLabware('quillmark_96_flat_bottom_adapter');
const uriOf = ({ parameters, version }: typeof plate) => `quillmark/${parameters.loadName}/${version}`;
const plateUri = uriOf(plate);

/**
 * Day and index each fill one digit of a timestamp, so days run from 1 to 9 and a run takes at
 * most ten offsets. Later arguments are newer, and the id "2.1" is the second offset of day 2.
 */
function run(day: number, ...offsets: [location: object, x: number][]): RobotRun {
  const createdAt = `2026-03-0${day}T08:00:00Z`;
  const labwareOffsets = offsets.map(([location, x], index) => ({
    id: `${day}.${index}`,
    createdAt: `2026-03-0${day}T08:0${index}:00Z`,
    definitionUri: plateUri,
    location,
    vector: { x, y: 0, z: 0 },
  }));
  return { createdAt, labwareOffsets } as unknown as RobotRun;
}

test('a new run begins with the newest offset of each place that moves anything', () => {
  // An offset for a plate on an adapter on a module names all three: slot, module model and the
  // adapter's definition.
  const onShaker = { slotName: '1', moduleModel: 'heaterShakerModuleV1', definitionUri: uriOf(adapter) };
  const analysis = buildAnalysis({
    robotType: 'VA-2 Standard',
    commands: [
      finishedCommand(
        'loadModule',
        { model: 'heaterShakerModuleV1', location: { slotName: '1' } },
        { moduleId: 'shaker' },
      ),
      loadLabware('adapter', adapter, { moduleId: 'shaker' }, []),
      loadLabware('plate', plate, { labwareId: 'adapter' }, []),
      finishedCommand('moveLabware', {
        labwareId: 'plate',
        newLocation: { slotName: '5' },
        strategy: 'manualMoveWithPause',
      }),
      finishedCommand('moveLabware', {
        labwareId: 'plate',
        newLocation: 'offDeck',
        strategy: 'manualMoveWithPause',
      }),
    ],
  });
  // Passed out of order on purpose. Day 3 has a zero vector for slot 5, which is skipped, and an
  // offset for bare slot 1, which doesn't match the shaker there. Day 2 then supplies slot 5 with
  // its newer x of 4, and day 1 supplies the shaker.
  const offsets = listHistoricOffsets([
    run(1, [{ slotName: '5' }, 1], [onShaker, 2]),
    run(3, [{ slotName: '5' }, 0], [{ slotName: '1' }, 9]),
    run(2, [{ slotName: '5' }, 3], [{ slotName: '5' }, 4]),
  ]);
  // The order follows the protocol's places, not the age of the offsets: shaker first, then slot
  // 5. The move off the deck adds nothing.
  expect(findOffsetCandidates(analysis, offsets)).toMatchObject([
    { id: '1.1', labwareDisplayName: plate.metadata.displayName },
    { id: '2.1', runCreatedAt: '2026-03-02T08:00:00Z' },
  ]);
});
