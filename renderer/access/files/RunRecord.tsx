/*
 * Renders one run as an accordion: the header carries the checkbox, time, protocol name, status
 * and file count, the body a table of file names. The run and its protocol come from the parent,
 * while the data files are queried here by run id. Both feed getRunRecordFileNames, which decides
 * the lines of the table. Selection and deletion are the parent's business and are only passed
 * through to RowCheckbox.
 */
import type { ReactElement } from 'react';
import { Tag } from '#components/choices/Tag.tsx';
import { ListAccordion } from '#components/lists/ListAccordion.tsx';
import { ListItem } from '#components/lists/ListItem.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import type { ProtocolResource, RobotRun } from '#contract/robot-api/runs.ts';
import { useAllDataFilesQuery } from '#core/data/protocol-queries.ts';
import { formatTimestamp } from '#core/helpers/times.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { DisplayRunStatus } from '../../devices/run-records/run-status-chip.tsx';
import styles from './files.module.css';
import { RowCheckbox } from './RowCheckbox.tsx';
import { getRunRecordFileNames } from './run-record-file-names.ts';

/** Each record has a protocol, a log and labware offsets. */
const FILES_OF_EVERY_RUN = 3;

interface RunRecordProps {
  run: RobotRun;
  /** Undefined once it is no longer on the robot. */
  runProtocol: ProtocolResource | undefined;
  isSelected: boolean;
  isDeleting: boolean;
  onToggle: () => void;
}

/** Opens to the files of a run. */
export function RunRecord({
  run,
  runProtocol,
  isSelected,
  isDeleting,
  onToggle,
}: RunRecordProps): ReactElement {
  const { t } = useTranslation('device_details');
  // Asked for as soon as the row is mounted, not when it is opened, because the count in the
  // header needs it. Until the answer comes the list is empty and the count leaves these files
  // out.
  const dataFiles = useAllDataFilesQuery(run.id, { enabled: true }).data?.data ?? [];
  const parameterFiles = (run.runTimeParameters ?? []).filter(parameter => parameter.type === 'csv_file');
  // Undefined when there is no protocol; the header then shows the "na" text.
  const protocolName = runProtocol?.metadata.protocolName;
  const time = formatTimestamp(run.createdAt);
  // Names stand for kinds of files, so a translationKey occurs at most once and can serve as the
  // React key, while the header counts single files. A run with 3 JPEG images and nothing else
  // counts 3 + 3 = 6 but lists 4 lines: protocol, log, offsets and one for the images.
  const fileNames = getRunRecordFileNames({
    protocolName: protocolName ?? '',
    runDateTime: run.createdAt,
    hasImages: dataFiles.some(({ mimeType }) => mimeType === 'image/jpeg'),
    hasOutputFiles: dataFiles.some(({ mimeType }) => mimeType !== 'image/jpeg'),
    csvRtpFileName: parameterFiles[0]?.file?.name ?? null,
  });

  return (
    <ListAccordion
      tableHeaders={[t('file_type'), t('file_name')]}
      icon={
        // biome-ignore lint/a11y: it only keeps clicks on the checkbox from opening the record
        <span className={styles.checkbox} onClick={event => event.stopPropagation()}>
          <RowCheckbox label={time} isSelected={isSelected} isDeleting={isDeleting} onToggle={onToggle} />
        </span>
      }
      headerChild={
        <div className={styles.columns}>
          <Tag type="default" text={time} shrinkToContent />
          <StyledText as="p" desktopStyle="bodyDefaultRegular" className={styles.name}>
            {protocolName ?? t('na')}
          </StyledText>
          <div className={styles.status}>
            <DisplayRunStatus runStatus={run.status} />
          </div>
          <StyledText as="p" desktopStyle="bodyDefaultRegular">
            {FILES_OF_EVERY_RUN + dataFiles.length + parameterFiles.length}
          </StyledText>
        </div>
      }
    >
      {fileNames.map(({ translationKey, value }) => (
        <tr key={translationKey}>
          <td>
            <ListItem type="defaultOnColor" className={styles.file}>
              <StyledText as="span" desktopStyle="bodyDefaultRegular">
                {t(translationKey)}
              </StyledText>
              <StyledText as="span" desktopStyle="bodyDefaultRegular">
                {value}
              </StyledText>
            </ListItem>
          </td>
        </tr>
      ))}
    </ListAccordion>
  );
}
