import { useCallback, useState } from 'react';
import {
  type AutoPromptOptions,
  useDocumentationAutoPrompt,
  useDocumentationState,
} from '../access/useDocumentationState.ts';
import type { DocumentedAction } from '../data/documentation-state.ts';

/** A list that only grows, and the function that adds to its end. */
export function useAppendOnlyList<Item>(
  initial: readonly Item[] = [],
): [readonly Item[], (item: Item) => void] {
  const [list, setList] = useState(initial);
  return [list, useCallback((item: Item) => setList(items => [...items, item]), [])];
}

/**
 * For wizards that move the robot: the note is asked for at the beginning, and the list of what it documents
 * grows with each command. The run's deletion at the end is documented by itself.
 */
export function useMaintenanceDocumentationStates(firstAction: DocumentedAction, prompt?: AutoPromptOptions) {
  const [actionsToDocument, addActionToDocument] = useAppendOnlyList<DocumentedAction>([firstAction]);
  const commandDocState = useDocumentationAutoPrompt(actionsToDocument, prompt);
  const deletionDocState = useDocumentationState();
  return {
    isLoading: commandDocState.isLoading || deletionDocState.isLoading,
    commandDocState,
    deletionDocState,
    actionsToDocument,
    addActionToDocument,
  };
}
