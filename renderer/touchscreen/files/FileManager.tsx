/*
 * Shows the robot's files in tabs, with buttons in the header that act on all entries of the
 * current tab. The tabs on offer follow from access control, and the current tab is derived from
 * them and the user's choice. A single overlay state decides whether the confirmation or a wizard
 * lies over the page, so the two can't be open together. Work on a single entry is left to the tab
 * contents.
 */
import { type ReactElement, useState } from 'react';
import { Tabs } from '#components/lists/Tabs.tsx';
import { useAccessControlEnabledQuery, useAuditLogPeriodsQuery } from '#core/data/access-queries.ts';
import { useNotifyAllRunsQuery } from '#core/data/notified-queries.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { ChildNavigation, type ChildNavigationProps } from '../chrome/ChildNavigation.tsx';
import { ConfirmDeleteAllModal } from './ConfirmDeleteAllModal.tsx';
import { DiagnosticFiles } from './DiagnosticFiles.tsx';
import styles from './files.module.css';
import { ProtocolRunRecords } from './ProtocolRunRecords.tsx';
import { TallyguardFiles } from './TallyguardFiles.tsx';
import { DownloadDiagnosticFilesWizard } from './wizards/DownloadDiagnosticFilesWizard.tsx';
import { LogPeriodsWizard } from './wizards/log-period-wizards.tsx';
import { RunRecordsWizard } from './wizards/run-record-wizards.tsx';

/** In the order in which the user sees them. */
const CONTENTS = {
  audit_logs: TallyguardFiles,
  diagnostic_files: DiagnosticFiles,
  protocol_run_records: ProtocolRunRecords,
};
type TabName = keyof typeof CONTENTS;

const DOWNLOAD_BUTTON = {
  buttonCategory: 'rounded',
  iconName: 'download',
  iconPlacement: 'startIcon',
} as const satisfies Partial<ChildNavigationProps>;

interface FileManagerProps {
  /** Null leads back to the list of settings. */
  setCurrentOption: (option: null) => void;
}

/** What can be taken off the robot, onto a USB drive. */
export function FileManager({ setCurrentOption }: FileManagerProps): ReactElement {
  const { t } = useTranslation('device_details');
  // False also while the answer is outstanding, so the audit logs stay hidden until the robot has
  // confirmed access control.
  const hasAccessControl = useAccessControlEnabledQuery().data?.data.accessControlEnabled === true;
  const tabs = (Object.keys(CONTENTS) as TabName[]).filter(tab => tab !== 'audit_logs' || hasAccessControl);
  const [chosenTab, setChosenTab] = useState<TabName | null>(null);
  // The choice is looked up among the visible tabs, so a chosen tab that disappears gives way to
  // the first one. With no choice made, the first tab moves from diagnostic_files to audit_logs
  // once access control is known to be on. The list is never empty, because only audit_logs can be
  // filtered out.
  const currentTab = tabs.find(tab => tab === chosenTab) ?? tabs[0]!;
  const [overlay, setOverlay] = useState<'download' | 'confirmation' | 'deletion' | null>(null);
  const logPeriodCount = useAuditLogPeriodsQuery({ enabled: hasAccessControl }).data?.data.length ?? 0;
  const runCount = useNotifyAllRunsQuery().data?.data.length ?? 0;
  // The zero for diagnostic_files is never read, as that tab is handled before the counts are
  // looked at; it only makes the record complete for every tab name.
  const entryCounts = { audit_logs: logPeriodCount, diagnostic_files: 0, protocol_run_records: runCount };
  const Content = CONTENTS[currentTab];
  const close = () => setOverlay(null);

  const downloadAll = { ...DOWNLOAD_BUTTON, buttonText: t('download_all') };
  // Stays empty for a tab without entries, so the header then offers neither deletion nor
  // download. The counts are 0 while loading, too.
  let buttons: Partial<ChildNavigationProps> = {};
  if (currentTab === 'diagnostic_files') {
    buttons = { ...downloadAll, onClickButton: () => setOverlay('download') };
  } else if (entryCounts[currentTab] > 0) {
    buttons = {
      buttonText: t('delete_all'),
      buttonType: 'alert',
      buttonCategory: 'rounded',
      // Deletion takes two steps: 'confirmation' opens the modal, and only its delete button leads
      // on to 'deletion'.
      onClickButton: () => setOverlay('confirmation'),
      secondaryButtonProps: { ...downloadAll, onClick: () => setOverlay('download') },
    };
  }

  return (
    <>
      <ChildNavigation header={t('file_manager')} onClickBack={() => setCurrentOption(null)} {...buttons} />
      <div className={styles.page}>
        <Tabs
          tabs={tabs.map(tab => ({
            text: t(tab),
            isActive: tab === currentTab,
            onClick: () => setChosenTab(tab),
          }))}
        />
        <Content />
      </div>
      {overlay === 'confirmation' && currentTab !== 'diagnostic_files' && (
        <ConfirmDeleteAllModal
          kind={currentTab}
          onDownloadAll={() => setOverlay('download')}
          onConfirmDelete={() => setOverlay('deletion')}
          onClose={close}
        />
      )}
      {(overlay === 'download' || overlay === 'deletion') && (
        <AllFilesWizard tab={currentTab} isForDeletion={overlay === 'deletion'} onClose={close} />
      )}
    </>
  );
}

interface AllFilesWizardProps {
  tab: TabName;
  isForDeletion: boolean;
  onClose: () => void;
}

/**
 * Both wizards for records take isForDeletion, while the one for diagnostic files gets onClose
 * alone because it never deletes. A tab added to CONTENTS needs a case here as well.
 */
function AllFilesWizard({ tab, ...props }: AllFilesWizardProps): ReactElement {
  switch (tab) {
    case 'audit_logs':
      return <LogPeriodsWizard {...props} />;
    case 'diagnostic_files':
      return <DownloadDiagnosticFilesWizard onClose={props.onClose} />;
    case 'protocol_run_records':
      return <RunRecordsWizard {...props} />;
  }
}
