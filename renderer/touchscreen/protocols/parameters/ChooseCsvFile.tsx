import { type ReactElement, type ReactNode, useState } from 'react';
import { RadioButton } from '#components/choices/RadioButton.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { useProtocolDataFilesQuery } from '#core/data/protocol-queries.ts';
import { getUsbFilePaths } from '#core/selectors/shell.ts';
import { useAppSelector } from '#core/store/hooks.ts';
import type { CsvFileParameter, CsvParameterFile } from '#definitions/protocol/types.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { ChildNavigation } from '../../chrome/ChildNavigation.tsx';
import { EmptyFile } from './EmptyFile.tsx';
import { getFileName, shortenFileName, sortCsvPaths } from './file-names.ts';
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
  const robotFiles = useProtocolDataFilesQuery(protocolId).data?.data ?? [];
  const usbPaths = useAppSelector(getUsbFilePaths);
  const [chosen, setChosen] = useState<CsvParameterFile | null>(parameter.file ?? null);
  // What lay on a drive is gone with it.
  const isGone = chosen?.filePath !== undefined && !usbPaths.includes(chosen.filePath);
  const selected = isGone ? null : chosen;

  function goBack(): void {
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
        <FileColumn title={t('csv_files_on_robot')}>
          {robotFiles.map(({ id, name }) => (
            <FileButton
              key={id}
              id={id}
              name={name}
              isSelected={selected?.id === id}
              onChoose={() => setChosen({ id, fileName: name })}
            />
          ))}
        </FileColumn>
        <FileColumn title={t('csv_files_on_usb')}>
          {sortCsvPaths(usbPaths.filter(Boolean)).map(filePath => (
            <FileButton
              key={filePath}
              id={filePath}
              name={getFileName(filePath)}
              isSelected={selected?.filePath === filePath}
              onChoose={() => setChosen({ filePath, fileName: getFileName(filePath) })}
            />
          ))}
        </FileColumn>
      </div>
    </>
  );
}

function FileColumn({ title, children }: { title: string; children: ReactNode[] }): ReactElement {
  return (
    <section className={styles.rows}>
      <StyledText as="h2" oddStyle="level4HeaderSemiBold">
        {title}
      </StyledText>
      {children.length > 0 ? children : <EmptyFile />}
    </section>
  );
}

interface FileButtonProps {
  id: string;
  name: string;
  isSelected: boolean;
  onChoose: () => void;
}

function FileButton({ id, name, isSelected, onChoose }: FileButtonProps): ReactElement {
  return (
    <RadioButton
      id={id}
      buttonLabel={shortenFileName(name)}
      buttonValue={id}
      maxLines={3}
      isSelected={isSelected}
      onChange={onChoose}
    />
  );
}
