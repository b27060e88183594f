import { useState } from 'react';

export interface ConditionalConfirm {
  /** For the control that starts the action, and again for the proceed button of the confirmation. */
  confirm: () => void;
  showConfirmation: boolean;
  cancel: () => void;
}

/** Stands in front of an action that may need the user's confirmation. */
export function useConditionalConfirm(handler: () => unknown, shouldBlock: boolean): ConditionalConfirm {
  const [showConfirmation, setShowConfirmation] = useState(false);

  function confirm(): void {
    if (shouldBlock && !showConfirmation) {
      setShowConfirmation(true);
      return;
    }
    setShowConfirmation(false);
    handler();
  }

  return { confirm, showConfirmation, cancel: () => setShowConfirmation(false) };
}
