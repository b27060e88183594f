/** What may go wrong though the step can be done. */
export interface CommandCreatorWarning {
  type: 'ASPIRATE_MORE_THAN_WELL_CONTENTS' | 'ASPIRATE_FROM_PRISTINE_WELL' | 'WAITING_FOR_NONEXISTENT_TASK';
  /** In English, for where no translated text exists. */
  message: string;
}

export function aspirateMoreThanWellContents(): CommandCreatorWarning {
  return { type: 'ASPIRATE_MORE_THAN_WELL_CONTENTS', message: 'Not enough liquid' };
}

export function aspirateFromPristineWell(): CommandCreatorWarning {
  return {
    type: 'ASPIRATE_FROM_PRISTINE_WELL',
    message: 'This step tries to aspirate from an empty well.',
  };
}

export function waitingForNonexistentTask(): CommandCreatorWarning {
  return {
    type: 'WAITING_FOR_NONEXISTENT_TASK',
    message: 'This step is waiting for a task that was never started.',
  };
}
