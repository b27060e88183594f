/*
 * Picks the body of a protocol's page for the chosen tab. The summary is built from the protocol
 * data passed in, while the other sections get just the protocol id. Without the data nothing is
 * rendered, whichever tab is chosen.
 */
import type { ReactElement } from 'react';
import type { ProtocolBody } from '#contract/robot-api/runs.ts';
import { Deck } from '../sections/Deck.tsx';
import { Hardware } from '../sections/Hardware.tsx';
import { Labware } from '../sections/Labware.tsx';
import { Liquids } from '../sections/Liquids.tsx';
import { Parameters } from '../sections/Parameters.tsx';
import { Summary } from '../sections/Summary.tsx';
import type { ProtocolDetailsTab } from './ProtocolSectionTabs.tsx';

const SECTIONS = {
  parameters: Parameters,
  hardware: Hardware,
  labware: Labware,
  liquids: Liquids,
  deck: Deck,
} as const;

interface ProtocolSectionContentProps {
  protocolId: string;
  protocolData: ProtocolBody | null;
  currentOption: ProtocolDetailsTab;
}

export function ProtocolSectionContent({
  protocolId,
  protocolData,
  currentOption,
}: ProtocolSectionContentProps): ReactElement | null {
  if (protocolData === null) return null;
  if (currentOption === 'summary') {
    // Absent values are turned from undefined into null before they reach Summary.
    const { metadata, createdAt } = protocolData.data;
    return (
      <Summary
        author={metadata.author ?? null}
        description={metadata.description ?? null}
        date={createdAt ?? null}
      />
    );
  }
  // The summary has returned above, so the type of currentOption is narrowed to the keys of
  // SECTIONS, and a new tab without an entry there fails to compile here.
  const Section = SECTIONS[currentOption];
  return <Section protocolId={protocolId} />;
}
