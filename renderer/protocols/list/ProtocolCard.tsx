/*
 * Draws one stored protocol as a card that leads to the protocol's page. The display name, the
 * refusal for the older robot and the page path are derived from the stored data at every render,
 * so the card keeps no state of its own. Only the analysis info sits inside the version boundary;
 * the menu is its sibling, so it stays whatever the boundary shows. Both action callbacks pass
 * through to that menu unchanged.
 */
import type { MouseEvent, ReactElement } from 'react';
import { useNavigate } from 'react-router';
import type { StoredProtocolData } from '#contract/protocols.ts';
import { getStoredProtocolDisplayName } from '#core/helpers/stored-protocol-name.ts';
import { isQM2ProtocolRefused } from '../analysis-status.ts';
import { FutureVersionBoundary } from '../FutureVersionBoundary.tsx';
import { getProtocolPagePath } from '../protocol-page-path.ts';
import { useIsAnalyzing } from '../useIsAnalyzing.ts';
import { AnalysisInfo } from './AnalysisInfo.tsx';
import styles from './ProtocolCard.module.css';
import { ProtocolOverflowMenu } from './ProtocolOverflowMenu.tsx';

interface ProtocolCardProps {
  storedProtocolData: StoredProtocolData;
  handleRunProtocol: (protocol: StoredProtocolData) => void;
  handleSendProtocolToZevo: (protocol: StoredProtocolData) => void;
}

export function ProtocolCard({
  storedProtocolData,
  handleRunProtocol,
  handleSendProtocolToZevo,
}: ProtocolCardProps): ReactElement {
  const { protocolKey, srcFileNames, mostRecentAnalysis, modified } = storedProtocolData;
  const navigate = useNavigate();
  const isAnalyzing = useIsAnalyzing(protocolKey);
  const displayName = getStoredProtocolDisplayName(protocolKey, srcFileNames, mostRecentAnalysis);
  // One verdict serves both the analysis info and the menu, so the two can't disagree about the
  // robot.
  const isForQM2 = isQM2ProtocolRefused(mostRecentAnalysis);
  // Null when there is no page to open; a click on the card then does nothing.
  const pagePath = getProtocolPagePath(protocolKey, mostRecentAnalysis);

  function openPage({ target, detail }: MouseEvent): void {
    // Links and buttons do what they say. The second click of a double one was meant for a dialog that has just
    // closed over the card.
    const isForCard = detail < 2 && (target as Element).closest('a, button') === null;
    // A single click on plain text has detail 1 and no link or button around it, so it navigates.
    // A click on an icon within a button finds that button by closest() and is left to it.
    if (isForCard && pagePath !== null) navigate(pagePath);
  }

  return (
    // biome-ignore lint/a11y: the keyboard opens the page by the link in the card
    <div className={styles.card} onClick={openPage}>
      <FutureVersionBoundary
        protocolKey={protocolKey}
        displayName={displayName}
        analysis={mostRecentAnalysis}
      >
        <AnalysisInfo
          protocolKey={protocolKey}
          protocolDisplayName={displayName}
          mostRecentAnalysis={mostRecentAnalysis}
          isAnalyzing={isAnalyzing}
          modified={modified}
          invalidRobotType={isForQM2}
        />
      </FutureVersionBoundary>
      <div className={styles.menu}>
        <ProtocolOverflowMenu
          storedProtocolData={storedProtocolData}
          handleRunProtocol={handleRunProtocol}
          handleSendProtocolToZevo={handleSendProtocolToZevo}
          invalidRobotType={isForQM2}
        />
      </div>
    </div>
  );
}
