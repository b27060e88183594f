import type { Point } from '#definitions/geometry/point.ts';

/** A labware's way over the deck. A splash marks each end that lies on it. */
export interface LabwareMove {
  from: Point;
  to: Point;
  hasSplashAtStart: boolean;
  hasSplashAtEnd: boolean;
}

/** Styles that repeat the move for ever, and the rules that they need on the page. */
export interface MoveAnimation {
  rules: string;
  deck: { animation: string };
  labware: { animation: string };
  splash: { animation: string };
  seconds: number;
}

const EASE_IN_OUT_SINE = 'cubic-bezier(0.37, 0, 0.63, 1)';

type Keyframe = [second: number, style: string];

/**
 * One step a second: the deck appears, a splash comes and goes, the labware travels, another splash, the deck
 * disappears.
 */
export function animateMove(id: string, move: LabwareMove): MoveAnimation {
  const { from, to, hasSplashAtStart, hasSplashAtEnd } = move;
  const departure = hasSplashAtStart ? 3 : 1;
  const arrival = departure + 1;
  const end = hasSplashAtEnd ? arrival + 2 : arrival;
  const seconds = end + 1;

  const keyframes: Record<'deck' | 'labware' | 'splash', Keyframe[]> = {
    deck: [
      [0, 'opacity: 0'],
      [1, 'opacity: 1'],
      [end, 'opacity: 1'],
      [seconds, 'opacity: 0'],
    ],
    labware: [
      [0, moveTo(from)],
      [departure, moveTo(from)],
      [arrival, moveTo(to)],
      [seconds, moveTo(to)],
    ],
    splash: [
      [0, 'opacity: 0'],
      ...(hasSplashAtStart ? splashFrom(1) : []),
      ...(hasSplashAtEnd ? splashFrom(arrival) : []),
      [seconds, 'opacity: 0'],
    ],
  };
  const play = (name: string) => ({
    animation: `${id}-${name} ${seconds}s ${EASE_IN_OUT_SINE} infinite`,
  });
  return {
    rules: Object.entries(keyframes)
      .map(([name, frames]) => `@keyframes ${id}-${name} { ${formatFrames(frames, seconds)} }`)
      .join('\n'),
    deck: play('deck'),
    labware: play('labware'),
    splash: play('splash'),
    seconds,
  };
}

function splashFrom(second: number): Keyframe[] {
  return [
    [second, 'opacity: 0'],
    [second + 1, 'opacity: 1'],
    [second + 2, 'opacity: 0'],
  ];
}

function moveTo({ x, y }: Point): string {
  return `transform: translate(${x}px, ${y}px)`;
}

function formatFrames(frames: Keyframe[], seconds: number): string {
  return frames.map(([second, style]) => `${(100 * second) / seconds}% { ${style} }`).join(' ');
}
