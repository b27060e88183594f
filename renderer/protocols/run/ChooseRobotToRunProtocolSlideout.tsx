import type { ReactElement } from 'react';
import type { StoredProtocolData } from '#contract/protocols.ts';

export interface ChooseRobotToRunProtocolSlideoutProps {
  storedProtocolData: StoredProtocolData;
  showSlideout: boolean;
  onCloseClick: () => void;
}

/** Puts a stored protocol on a robot of the user's choice and opens the new run's page. */
export function ChooseRobotToRunProtocolSlideout(
  _: ChooseRobotToRunProtocolSlideoutProps,
): ReactElement | null {
  return null;
}
