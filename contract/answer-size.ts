/**
 * Bytes of a robot's answer, unpacked, beyond which it isn't read on: anything on the network can call itself a robot, and
 * windows would stand still while they read what it sends. Answers stay far below.
 */
const LONGEST_ANSWER = 4_000_000;

/** For what grows with a protocol or with use, or is a file. The user has opened it. */
const LONGEST_DOCUMENT = 300_000_000;

/** The code of a request that failed as its answer was too long. */
export const ANSWER_TOO_LONG = 'ERR_ANSWER_TOO_LONG';

export function getLongestAnswer(request: { responseType?: string; isDocument?: boolean }): number {
  return request.isDocument || request.responseType !== undefined ? LONGEST_DOCUMENT : LONGEST_ANSWER;
}
