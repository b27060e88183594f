/*
 * Checks the two halves of a labware move, finding where it stands and timing its animation, and
 * then the rendered component as a whole. The first test walks small stacks built from one plate
 * definition, the second counts seconds and splashes, and the third reads the coordinates back
 * from the generated styles.
 */
import { render } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { qm3StandardDeck } from '#definitions/deck/qm3-standard.ts';
import type { LabwareLocation, LoadedLabware, LoadedModule } from '#definitions/protocol/types.ts';
import { getSampleLabware } from '../labware/sample-labware.ts';
import { getLabwareStackLocation } from './labware-stack.ts';
import { MoveLabwareOnDeck } from './MoveLabwareOnDeck.tsx';
import { animateMove } from './move-animation.ts';

const PLATE = getSampleLabware('biorad_96_wellplate_200ul_pcr');

const SHAKER: LoadedModule = {
  id: 'shaker',
  model: 'heaterShakerModuleV1',
  location: { slotName: 'D1' },
  serialNumber: '',
};

/**
 * The URI must be the one that getLabwareDefURI makes of PLATE, or each walk over these entries
 * would end in an error.
 */
function load(id: string, location: LabwareLocation): LoadedLabware {
  return { id, loadName: '', definitionUri: 'quillmark/biorad_96_wellplate_200ul_pcr/1', location };
}

const LABWARE = [
  load('on-shaker', { moduleId: 'shaker' }),
  load('on-labware', { labwareId: 'on-shaker' }),
  load('on-itself', { labwareId: 'on-itself' }),
];

function locate(targetLabwareLocation: LabwareLocation) {
  const stack = getLabwareStackLocation({
    deckDef: qm3StandardDeck,
    targetLabwareDef: PLATE,
    targetLabwareLocation,
    loadedModules: [SHAKER],
    otherLoadedLabware: LABWARE,
    otherLabwareDefinitions: [PLATE],
  });
  if (typeof stack === 'string') return stack;
  const { slotId, moduleDefinition, labwareDefinitionsTopToBottom } = stack;
  // Reduced to slot, module model and height of the stack, so that a failure doesn't print whole
  // definitions.
  return [slotId, moduleDefinition?.model ?? null, labwareDefinitionsTopToBottom.length];
}

test('finds what stands beneath a labware, down to the deck', () => {
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  // Three plates: the target, on-labware and on-shaker.
  expect(locate({ labwareId: 'on-labware' })).toEqual(['D1', 'heaterShakerModuleV1', 3]);
  expect(locate({ addressableAreaName: 'C4' })).toEqual(['C4', null, 1]);
  expect(locate('wasteChuteLocation')).toBe('offDeck');
  expect(locate({ labwareId: 'unknown' })).toBe('error');
  // With three loaded labware the stack grows to four entries before the walk gives up.
  expect(locate({ labwareId: 'on-itself' })).toBe('error');
  expect(locate({ moduleId: 'unknown' })).toBe('error');
  vi.restoreAllMocks();
});

test.each([
  [true, true, 7],
  [false, true, 5],
  [false, false, 3],
])('splashes at the start: %s, at the end: %s', (hasSplashAtStart, hasSplashAtEnd, seconds) => {
  // With both splashes the labware leaves at 3 and arrives at 4, the second splash ends at 6, and
  // the deck is gone at 7.
  const ends = { from: { x: 0, y: 0, z: 0 }, to: { x: 10, y: 20, z: 0 } };
  const animation = animateMove('move', { ...ends, hasSplashAtStart, hasSplashAtEnd });
  expect(animation.seconds).toBe(seconds);
  // The deck has two keyframes of full opacity, and each splash adds one.
  expect(animation.rules.match(/opacity: 1/g)).toHaveLength(
    2 + Number(hasSplashAtStart) + Number(hasSplashAtEnd),
  );
});

test('brings labware from before the deck', () => {
  const { container } = render(
    <MoveLabwareOnDeck
      robotType="RU-3 Voziredu"
      movedLabwareDef={PLATE}
      initialLabwareLocation="offDeck"
      finalLabwareLocation={{ slotName: 'C1' }}
      loadedLabware={[]}
      loadedModules={[]}
      labwareDefinitions={[]}
      deckConfig={[]}
    />,
  );
  const places = [
    ...container.querySelector('style')!.textContent!.matchAll(/translate\((.+?)px, (.+?)px\)/g),
  ];
  // The labware has four keyframes, start and end twice each, since it rests before and after its
  // travel. Here it moves along y alone.
  expect(places.map(([, x, y]) => [Number(x), Math.round(Number(y))])).toEqual([
    [0, -258],
    [0, -258],
    [0, 107],
    [0, 107],
  ]);
});
