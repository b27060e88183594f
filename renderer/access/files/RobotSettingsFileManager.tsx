/*
 * Stacks a robot's disk usage above the sections for its files. They all sit in one element keyed
 * by the robot's name, so a change of robot remounts them with fresh state. The audit logs appear
 * only where access control is reported as enabled, and the storage bar takes its figures from the
 * health query.
 */
import type { ReactElement } from 'react';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { StorageBar } from '#components/status/StorageBar.tsx';
import { useAccessControlEnabledQuery } from '#core/data/access-queries.ts';
import { useHealth } from '#core/data/system-queries.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { AuditLogsSection } from './AuditLogsSection.tsx';
import { DiagnosticsFiles } from './DiagnosticsFiles.tsx';
import styles from './files.module.css';
import { ProtocolRunRecords } from './ProtocolRunRecords.tsx';

/** What can be taken off a robot, and how much room is left on it. */
export function RobotSettingsFileManager({ robotName }: { robotName: string }): ReactElement {
  // Without an answer from the query this is false, so the audit section stays out until the robot
  // says yes.
  const hasAccessControl = useAccessControlEnabledQuery().data?.data.accessControlEnabled === true;
  // What was ticked on one robot isn't meant for another.
  return (
    <div key={robotName} className={styles.page}>
      <RobotStorage />
      {hasAccessControl && <AuditLogsSection robotName={robotName} />}
      <DiagnosticsFiles robotName={robotName} />
      <ProtocolRunRecords robotName={robotName} />
    </div>
  );
}

function RobotStorage(): ReactElement {
  const { t } = useTranslation('device_details');
  const { systemTotalMb = 0, systemAvailableMb = 0 } = useHealth()?.disk_details ?? {};
  // 1000 MB in total with 250 available gives 75; a total of 0, also the default without health
  // data, gives 0 instead of the NaN of 0 / 0.
  const percentUsed =
    systemTotalMb > 0 ? Math.round(((systemTotalMb - systemAvailableMb) / systemTotalMb) * 100) : 0;
  return (
    <section className={styles.section}>
      <StyledText as="h2" desktopStyle="bodyLargeSemiBold">
        {t('robot_storage')}
      </StyledText>
      <StorageBar percentUsed={percentUsed} label={t('file_capacity')} t={t} />
    </section>
  );
}
