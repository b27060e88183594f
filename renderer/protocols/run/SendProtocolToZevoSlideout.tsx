import type { ReactElement } from 'react';
import type { StoredProtocolData } from '#contract/protocols.ts';

export interface SendProtocolToZevoSlideoutProps {
  storedProtocolData: StoredProtocolData;
  isExpanded: boolean;
  onCloseClick: () => void;
}

/** Puts a stored protocol on a robot's own list, without a run. */
export function SendProtocolToZevoSlideout(_: SendProtocolToZevoSlideoutProps): ReactElement | null {
  return null;
}
