/*
 * Shares one step's deck data with the layers of the drawing, so that they needn't pass it down as
 * props. A provider supplies the whole object, and layers read it through the hook, which throws
 * when there is no provider above them.
 */
import { createContext, useContext } from 'react';
import type { RobotType } from '#definitions/constants.ts';
import type { DeckDefinition } from '#definitions/deck/types.ts';
import type { RunTimeCommand } from '#definitions/protocol/types.ts';
import type { InvariantContext, RobotState } from '#renderer/step-generation/robot-state/types.ts';
import type { LabwareDetailsById } from './labware-details.ts';

/** What all layers of the deck draw from. */
export interface DeckViewData {
  robotType: RobotType;
  deck: DeckDefinition;
  invariantContext: InvariantContext;
  robotState: RobotState;
  labwareDetails: LabwareDetailsById;
  colorByLiquid: Readonly<Record<string, string>>;
  /** The cutouts that are drawn with a staging area. */
  stagingAreaCutoutIds: readonly string[];
  /**
   * Undefined when there is no step to show, so layers must handle that.
   */
  command: RunTimeCommand | undefined;
  selectedSlot: string | null;
  setSelectedSlot: (slotId: string) => void;
  hoveredSlot: string | null;
  setHoveredSlot: (slotId: string | null) => void;
}

/**
 * Null marks the absence of a provider and is not a usable value.
 */
export const DeckViewContext = createContext<DeckViewData | null>(null);

export function useDeckView(): DeckViewData {
  const data = useContext(DeckViewContext);
  if (data === null) throw new Error('A layer of the deck stands outside of the deck view');
  return data;
}
