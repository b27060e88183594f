/*
 * Runs the movement check on one small deck per table row and compares both the flag and the
 * reason type. An undefined reason stands for a movement that must pass.
 */
import { expect, test } from 'vitest';
import type { NozzleLayout } from '#definitions/pipettes/nozzle-layouts.ts';
import type { PipetteName } from '#definitions/pipettes/types.ts';
import { makeDeck } from '../testing/deck.ts';
import { getPipetteMovementSafety } from './movement.ts';

test.each<[PipetteName, NozzleLayout, primaryNozzle: string, slot: string, string | undefined]>([
  ['p50_multi_zevo', 'ALL', 'A1', 'C2', undefined],
  ['p50_multi_zevo', 'SINGLE', 'A1', 'C2', undefined],
  ['p50_multi_zevo', 'SINGLE', 'H1', 'C2', 'adjacentAdressableAreaCollision'],
  ['p1000_96', 'SINGLE', 'H12', 'A1', 'outsidePipetteExtents'],
  ['p50_single_zevo', 'ALL', 'A1', 'C2', undefined],
])('%s with %s nozzles from %s over %s', (name, nozzleConfiguration, primaryNozzle, slot, reason) => {
  // Built anew in each row, since the next line writes into its state.
  const { invariantContext, robotState } = makeDeck(name, '50ul/1');
  robotState.labware.source = { stack: ['source', slot] };
  const { isSafe, reason: found } = getPipetteMovementSafety({
    robotState,
    invariantContext,
    pipetteId: 'pipette',
    labwareId: 'source',
    wellTargetName: 'A1',
    primaryNozzle,
    nozzleConfiguration,
  });
  // Checking the pair also catches a refusal without a reason, or a reason given alongside a pass.
  expect([isSafe, found?.type]).toEqual([reason === undefined, reason]);
});
