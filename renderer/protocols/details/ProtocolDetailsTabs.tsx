/*
 * Draws the tab buttons of the protocol page in up to four separate groups. It does not hold the
 * choice itself: the current tab comes in as a prop, and a click reports the new one through
 * setCurrentTab. Without an analysis, only the hardware and labware tabs are offered.
 */
import type { ReactElement } from 'react';
import { Tabs } from '#components/lists/Tabs.tsx';
import type { ProtocolAnalysisOutput } from '#contract/protocols.ts';
import { useFeatureFlag } from '#core/selectors/feature-flags.ts';
import { formatText } from '#renderer/localization/formats.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import styles from './ProtocolDetailsTabs.module.css';

export type ProtocolDetailsTab = 'parameters' | 'robot_config' | 'labware' | 'liquids' | 'stats';

interface ProtocolDetailsTabsProps {
  mostRecentAnalysis: ProtocolAnalysisOutput | null;
  currentTab: ProtocolDetailsTab;
  setCurrentTab: (tab: ProtocolDetailsTab) => void;
}

export function ProtocolDetailsTabs({
  mostRecentAnalysis,
  currentTab,
  setCurrentTab,
}: ProtocolDetailsTabsProps): ReactElement {
  const { t } = useTranslation('protocol_details');
  const areStatsShown = useFeatureFlag('protocolStats');
  // Any analysis counts, whatever its result, so a failed one still brings the parameters and
  // liquids tabs.
  const isAnalyzed = mostRecentAnalysis !== null;

  // Builds one entry for Tabs. All groups compare with the same currentTab, so at most one button
  // among them is active.
  const tab = (id: ProtocolDetailsTab, text: string) => ({
    text: formatText(text, 'capitalize'),
    isActive: currentTab === id,
    onClick: () => setCurrentTab(id),
  });
  return (
    <div className={styles.groups}>
      {isAnalyzed && <Tabs tabs={[tab('parameters', t('parameters'))]} />}
      <Tabs tabs={[tab('robot_config', t('hardware')), tab('labware', t('labware'))]} />
      {isAnalyzed && <Tabs tabs={[tab('liquids', t('liquids'))]} />}
      {isAnalyzed && areStatsShown && <Tabs tabs={[tab('stats', t('stats'))]} />}
    </div>
  );
}
