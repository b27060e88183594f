import { createContext, useContext } from 'react';
import type { LabwareDefinition } from '#definitions/labware/types.ts';
import type { ProtocolAnalysis } from '#definitions/protocol/types.ts';

/** Selects a step by its id, or by what follows from the one selected so far. */
export type SetSelectedCommand = (
  commandId: string | null | ((previous: string | null) => string | null),
) => void;

/** What all rows of a timeline share. */
export interface Timeline {
  analysis: ProtocolAnalysis;
  allRunDefs: readonly LabwareDefinition[];
  currentCommandId: string | null;
  /** Absent where steps can't be selected. */
  setSelectedCommand?: SetSelectedCommand;
  /** Stops the playing of the whole protocol. */
  handlePause?: () => void;
  isGlobalPlaying: boolean;
  milliSecondsPerFrame: number;
  listViewportHeight: number;
  onShowErrorDetails: () => void;
}

export const TimelineContext = createContext<Timeline | null>(null);

export function useTimeline(): Timeline {
  const timeline = useContext(TimelineContext);
  if (timeline === null) throw new Error('A row of a timeline stands outside of one');
  return timeline;
}
