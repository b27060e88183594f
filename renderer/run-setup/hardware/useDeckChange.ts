import { useDocumentationState } from '#core/access/useDocumentationState.ts';
import { useUpdateDeckConfigurationMutation } from '#core/data/hardware-writes.ts';
import { useNotifyDeckConfigurationQuery } from '#core/data/notified-queries.ts';
import { useFailureToast } from '#core/frame/failures.ts';
import type { CutoutConfig } from '#definitions/deck/types.ts';

const NO_CONFIGURATION: CutoutConfig[] = [];

/** What the deck holds, and how to write it anew. A failure is told. */
export function useDeckChange(): {
  deckConfig: readonly CutoutConfig[];
  changeDeck: (deckConfig: CutoutConfig[]) => void;
  /** Nothing can be written before the robot has told its deck and what it demands. */
  isReady: boolean;
} {
  const { data: deckConfig } = useNotifyDeckConfigurationQuery();
  const documentationState = useDocumentationState();
  const showFailure = useFailureToast();
  const { updateDeckConfiguration } = useUpdateDeckConfigurationMutation(documentationState, {
    onError: showFailure,
  });
  return {
    deckConfig: deckConfig ?? NO_CONFIGURATION,
    changeDeck: changed => updateDeckConfiguration({ from: deckConfig ?? NO_CONFIGURATION, to: changed }),
    isReady: deckConfig !== undefined && !documentationState.isLoading,
  };
}
