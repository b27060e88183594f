import { useState } from 'react';
import type { StoredProtocolData } from '#contract/protocols.ts';
import type { RunTimeParameter } from '#definitions/protocol/types.ts';

const NONE: RunTimeParameter[] = [];

/**
 * The parameters of a protocol's newest analysis as the user changes them. They begin anew with another protocol
 * and when an analysis brings others, not with every new list of protocols.
 */
export function useParameterOverrides(
  protocol: StoredProtocolData | null,
): [RunTimeParameter[], (parameters: RunTimeParameter[]) => void] {
  const analyzed = protocol?.mostRecentAnalysis?.runTimeParameters ?? NONE;
  const source = JSON.stringify([protocol?.protocolKey, analyzed]);
  const [overrides, setOverrides] = useState({ source, parameters: analyzed });
  return [
    overrides.source === source ? overrides.parameters : analyzed,
    parameters => setOverrides({ source, parameters }),
  ];
}
