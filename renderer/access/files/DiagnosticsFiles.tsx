/*
 * Lists the kinds of diagnostic file from a fixed table and downloads the ticked ones. The
 * selection's ids go straight to downloadDiagnosticFiles, with no lookup of rows in between, and
 * toasts tell of progress, success and failure. Nothing can be deleted here, so FileSection gets
 * no deletion handler and draws no link for it.
 */
import type { ReactElement } from 'react';
import { ListItem } from '#components/lists/ListItem.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { useFailureToast } from '#core/frame/failures.ts';
import { useProgressToast } from '#core/frame/progress-toast.ts';
import { useToaster } from '#core/frame/toaster-context.ts';
import { isFileSaveCanceledError } from '#core/helpers/file-save.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { DIAGNOSTIC_FILE_TYPES } from './diagnostic-file-types.ts';
import { FileSection } from './FileSection.tsx';
import styles from './files.module.css';
import { RowCheckbox } from './RowCheckbox.tsx';
import { useDownloadDiagnosticFiles } from './useDownloadDiagnosticFiles.ts';
import { useRowSelection } from './useRowSelection.ts';

/** What a robot gives out for those who look for its faults. */
export function DiagnosticsFiles({ robotName }: { robotName: string }): ReactElement {
  const { t } = useTranslation('device_details');
  const { makeToast } = useToaster();
  const showProgress = useProgressToast();
  const showFailure = useFailureToast();
  const selection = useRowSelection(DIAGNOSTIC_FILE_TYPES);
  const { downloadDiagnosticFiles, isBusy } = useDownloadDiagnosticFiles(robotName);

  // Deals with its own errors, which is why the click handler can drop the promise.
  async function download(): Promise<void> {
    // FileSection is not told of isBusy, so its link stays clickable during a download; a second
    // click ends here.
    if (isBusy) return;
    try {
      await showProgress(t('downloading_diagnostic_files'), () =>
        downloadDiagnosticFiles(selection.selectedIds),
      );
      // Reached once the whole download has resolved; a rejection skips this and goes to the
      // catch.
      makeToast(t('files_successfully_downloaded'), 'success');
    } catch (error) {
      // A cancelled save ends quietly, with neither the success toast nor a failure.
      if (!isFileSaveCanceledError(error)) showFailure(error);
    }
  }

  return (
    <FileSection
      title={t('diagnostic_files')}
      columns={[t('file_type')]}
      selection={selection}
      onDownloadSelected={() => void download()}
    >
      {DIAGNOSTIC_FILE_TYPES.map(({ id, i18nKey }) => (
        <ListItem key={id} type="default" className={styles.row}>
          <RowCheckbox
            label={t(i18nKey)}
            isSelected={selection.selectedIds.has(id)}
            onToggle={() => selection.toggleOne(id)}
          />
          <StyledText as="p" desktopStyle="bodyDefaultRegular">
            {t(i18nKey)}
          </StyledText>
        </ListItem>
      ))}
    </FileSection>
  );
}
