/*
 * Lays out the page of one stored protocol: header, deck card, tabs with the contents of the
 * chosen one, and two slideouts. The analysis status is obtained once and handed down, so that the
 * header, the deck and the hardware tab agree on it. The component owns the current tab and the
 * open state of both slideouts; the header opens them through the setters, and each slideout
 * closes itself through its callback.
 */
import { type ReactElement, useState } from 'react';
import type { StoredProtocolData } from '#contract/protocols.ts';
import { getStoredProtocolDisplayName } from '#core/helpers/stored-protocol-name.ts';
import { useFeatureFlag } from '#core/selectors/feature-flags.ts';
import { FutureVersionBoundary } from '../FutureVersionBoundary.tsx';
import { ChooseRobotToRunProtocolSlideout } from '../run/ChooseRobotToRunProtocolSlideout.tsx';
import { SendProtocolToZevoSlideout } from '../run/SendProtocolToZevoSlideout.tsx';
import { DeckCard } from './DeckCard.tsx';
import styles from './ProtocolDetailsContents.module.css';
import { ProtocolDetailsHeader } from './ProtocolDetailsHeader.tsx';
import { type ProtocolDetailsTab, ProtocolDetailsTabs } from './ProtocolDetailsTabs.tsx';
import { ProtocolHardware } from './ProtocolHardware.tsx';
import { ProtocolLabwareDetails } from './ProtocolLabwareDetails.tsx';
import { ProtocolLiquidsDetails } from './ProtocolLiquidsDetails.tsx';
import { ProtocolParameters } from './ProtocolParameters.tsx';
import { ProtocolStats } from './ProtocolStats.tsx';
import { useFreshAnalysis } from './useFreshAnalysis.ts';

export function ProtocolDetailsContents(protocol: StoredProtocolData): ReactElement | null {
  const { protocolKey, srcFileNames, mostRecentAnalysis, modified } = protocol;
  // This and the hooks below must run before the return for 'missing', because React needs the
  // same hooks in the same order on each render.
  const status = useFreshAnalysis(protocol);
  const areStatsShown = useFeatureFlag('protocolStats');
  // The initial value counts on the first render only, so an analysis that arrives later does not
  // move the user to another tab. With two parameters the page opens on 'parameters'; with an
  // empty list or no analysis the length is 0 or undefined, and it opens on 'robot_config'.
  const [currentTab, setCurrentTab] = useState<ProtocolDetailsTab>(
    mostRecentAnalysis?.runTimeParameters?.length ? 'parameters' : 'robot_config',
  );
  const [isRunOpen, setIsRunOpen] = useState(false);
  const [isSendOpen, setIsSendOpen] = useState(false);
  if (status === 'missing') return null;

  const displayName = getStoredProtocolDisplayName(protocolKey, srcFileNames, mostRecentAnalysis);
  // The defaults cover a null analysis as well as undefined fields, so the tab contents get arrays
  // in both cases.
  const { commands = [], liquids = [], runTimeParameters = [] } = mostRecentAnalysis ?? {};
  // Functions instead of elements, so that just the current tab's contents are built. The Record
  // type demands an entry for each tab id, so a new id does not compile until it has contents
  // here.
  const tabContents: Record<ProtocolDetailsTab, () => ReactElement | null> = {
    parameters: () => <ProtocolParameters runTimeParameters={runTimeParameters} />,
    robot_config: () => <ProtocolHardware analysis={mostRecentAnalysis} status={status} />,
    labware: () => <ProtocolLabwareDetails commands={commands} />,
    liquids: () => <ProtocolLiquidsDetails commands={commands} liquids={liquids} />,
    // The flag is checked here as well as in the tab bar. If it goes off while 'stats' is current,
    // the area becomes empty until another tab is chosen.
    stats: () => (areStatsShown ? <ProtocolStats analysis={mostRecentAnalysis} /> : null),
  };

  return (
    <div className={styles.page}>
      <FutureVersionBoundary
        protocolKey={protocolKey}
        displayName={displayName}
        analysis={mostRecentAnalysis}
      >
        <ProtocolDetailsHeader
          analysisStatus={status}
          mostRecentAnalysis={mostRecentAnalysis}
          protocolKey={protocolKey}
          protocolDisplayName={displayName}
          robotType={mostRecentAnalysis?.robotType ?? null}
          modified={modified}
          props={protocol}
          setShowChooseRobotToRunProtocolSlideout={setIsRunOpen}
          setShowSendProtocolToZevoSlideout={setIsSendOpen}
        />
        <div className={styles.columns}>
          <DeckCard analysis={mostRecentAnalysis} status={status} />
          <div className={styles.tabs}>
            <ProtocolDetailsTabs
              mostRecentAnalysis={mostRecentAnalysis}
              currentTab={currentTab}
              setCurrentTab={setCurrentTab}
            />
            <div className={styles.tab_content}>{tabContents[currentTab]()}</div>
          </div>
        </div>
        <ChooseRobotToRunProtocolSlideout
          storedProtocolData={protocol}
          showSlideout={isRunOpen}
          onCloseClick={() => setIsRunOpen(false)}
        />
        <SendProtocolToZevoSlideout
          storedProtocolData={protocol}
          isExpanded={isSendOpen}
          onCloseClick={() => setIsSendOpen(false)}
        />
      </FutureVersionBoundary>
    </div>
  );
}
