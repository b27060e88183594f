import type { ProtocolFile } from './protocol-outcome.ts';

/** What a protocol may ask of the analysis program, to show how the application takes it. */
export interface Wishes {
  seconds: number;
  /** The analysis has this error. */
  error: string | null;
  /** The program fails with this message. */
  crash: string | null;
  /** The program ends well but writes nothing. */
  noFile: boolean;
}

/**
 * Reads wishes from anywhere in the protocol's files, in Python as a rule from comments:
 *
 *     # simulated analysis: takes 20 seconds
 *     # simulated analysis: finds This protocol is designed for an VA-2 robot.
 *     # simulated analysis: crashes with Disk full
 *     # simulated analysis: writes no file
 */
export function readWishes(files: readonly ProtocolFile[]): Wishes {
  const find = (wish: RegExp) => files.map(({ text }) => wish.exec(text)?.[1]).find(found => found != null);
  return {
    seconds: Number(find(/simulated analysis: takes (\d+) seconds?/) ?? 0),
    error: find(/simulated analysis: finds ([^"\n]+)/) ?? null,
    crash: find(/simulated analysis: crashes with ([^"\n]+)/) ?? null,
    noFile: find(/simulated analysis: (writes no file)/) != null,
  };
}
