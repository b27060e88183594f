import type { ReactElement } from 'react';
import type { ViewableRobot } from '#core/robots/viewable-robot.ts';

export interface ChooseProtocolSlideoutProps {
  robot: ViewableRobot;
  showSlideout: boolean;
  onCloseClick: () => void;
}

/** Lets the user choose the stored protocol that a given robot runs next. */
export function ChooseProtocolSlideout(_: ChooseProtocolSlideoutProps): ReactElement | null {
  return null;
}
