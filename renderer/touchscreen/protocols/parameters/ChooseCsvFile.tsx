/*
 * Offers the robot's files and the USB drive's files side by side and holds the choice in local
 * state. Nothing reaches the parameter until the user goes back, which both saves and closes. Both
 * columns show the same selection, so choosing in one clears the other.
 */
import { type ReactElement, useMemo, useState } from 'react';
import { useProtocolDataFilesQuery } from '#core/data/protocol-queries.ts';
import { getUsbFilePaths } from '#core/selectors/shell.ts';
import { useAppSelector } from '#core/store/hooks.ts';
import type { CsvFileParameter, CsvParameterFile } from '#definitions/protocol/types.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { ChildNavigation } from '../../chrome/ChildNavigation.tsx';
import { FileColumn } from './FileColumn.tsx';
import { getFileName, isFileGone, sortCsvPaths } from './file-names.ts';
import styles from './parameters.module.css';

interface ChooseCsvFileProps {
  protocolId: string;
  parameter: CsvFileParameter;
  setParameter: (parameter: CsvFileParameter) => void;
  handleGoBack: () => void;
}

/** Takes a file that this protocol has used before, or one from a USB drive at the robot. */
export function ChooseCsvFile({
  protocolId,
  parameter,
  setParameter,
  handleGoBack,
}: ChooseCsvFileProps): ReactElement {
  const { t } = useTranslation('protocol_setup');
  // Until the query has an answer the list is empty, and the column shows its notice for no files.
  const robotFiles = useProtocolDataFilesQuery(protocolId).data?.data ?? [];
  const usbPaths = useAppSelector(getUsbFilePaths);
  // A USB file has no id of its own, so its path stands in for one. The `onChoose` handlers below
  // put the id back where it belongs, as `id` or as `filePath`.
  const usbFiles = useMemo(
    () => sortCsvPaths(usbPaths.filter(Boolean)).map(path => ({ id: path, name: getFileName(path) })),
    [usbPaths],
  );
  const [chosen, setChosen] = useState<CsvParameterFile | null>(parameter.file ?? null);
  // Derived at each render, so a file loses its mark as soon as its drive is gone. `chosen` still
  // holds it, and the mark returns if the same path does.
  const selected = isFileGone(chosen, usbPaths) ? null : chosen;

  function goBack(): void {
    // Saves `selected` rather than `chosen`; otherwise a file from a removed drive would be
    // written back.
    setParameter({ ...parameter, file: selected });
    handleGoBack();
  }

  return (
    <>
      <ChildNavigation
        header={t('choose_csv_file')}
        onClickBack={goBack}
        inlineNotification={{ type: 'neutral', heading: t('usb_drive_notification') }}
      />
      <div className={styles.files}>
        <FileColumn
          title={t('csv_files_on_robot')}
          files={robotFiles}
          selectedId={selected?.id}
          onChoose={({ id, name }) => setChosen({ id, fileName: name })}
        />
        <FileColumn
          title={t('csv_files_on_usb')}
          files={usbFiles}
          selectedId={selected?.filePath}
          onChoose={({ id, name }) => setChosen({ filePath: id, fileName: name })}
        />
      </div>
    </>
  );
}
