import { hasNoAnswer } from '../api/request-error.ts';

/** A press without an answer. */
export class UnansweredPressError extends Error {
  override readonly name = 'UnansweredPressError';
  /** False: the robot can't have received it. */
  readonly wasSent: boolean;

  constructor(wasSent: boolean) {
    super(wasSent ? 'The robot has not answered' : 'The robot gives no answer, and nothing was sent');
    this.wasSent = wasSent;
  }
}

/** For what a robot may have received although it hasn't answered. */
export async function tellSilence<Answer>(answer: Promise<Answer>): Promise<Answer> {
  try {
    return await answer;
  } catch (error) {
    throw hasNoAnswer(error) ? new UnansweredPressError(true) : error;
  }
}
